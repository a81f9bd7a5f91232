/*
 * Runs a small TCP server for tests that need control over the raw bytes. One thread accepts
 * connections and starts a thread with a `Peer` for each, on which the test's handler reads and
 * writes. Sockets and threads are kept in lists until the destructor, which has to stop accepting
 * before it ends the connections.
 */
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <mutex>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace engine {

/// A server of the test's own on this machine. Each connection is served on its own thread.
class LoopbackServer {
 public:
  /// One connection as its handler sees it.
  class Peer {
   public:
    explicit Peer(int socket) : socket(socket) {}
    std::string Read();  // what has come, "" at the end
    /// A whole request, with the body that its "Content-Length" tells.
    std::string ReadRequest();
    void Write(std::string_view bytes);
    void Answer(std::string_view body, std::string_view status = "200 OK",
                std::string_view headers = "");

   private:
    int socket;
  };

  explicit LoopbackServer(std::function<void(Peer&)> serve);
  ~LoopbackServer();  // ends all connections
  int Port() const { return port; }
  std::string Address(const std::string& path = "/") const {
    return "http://127.0.0.1:" + std::to_string(port) + path;
  }

 private:
  void Accept();
  std::function<void(Peer&)> serve;
  int listener = -1, port = 0;
  std::mutex lock;
  std::vector<int> open;
  std::vector<std::thread> threads;
  std::thread accepting;
};

inline std::string LoopbackServer::Peer::Read() {
  char piece[4096];
  const ssize_t size = recv(socket, piece, sizeof piece, 0);
  // An error also gives "", so a handler sees it as the end of the connection.
  return {piece, size > 0 ? size_t(size) : 0};
}

inline std::string LoopbackServer::Peer::ReadRequest() {
  std::string request;
  // The size is unknown until the head is complete, and until then this largest value keeps the
  // loop reading.
  size_t whole = std::string::npos;
  while (request.size() < whole) {
    const std::string piece = Read();
    if (piece.empty()) return "";
    request += piece;
    const size_t head = request.find("\r\n\r\n");
    if (head == std::string::npos) continue;
    const size_t length = request.find("Content-Length: ");
    // With the blank line found at 100 and a length of 20, the whole is 124 bytes. A missing
    // length gives `npos`, which is not below `head`, so the body counts as empty; so does a match
    // inside the body.
    whole = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
  }
  return request;
}

inline void LoopbackServer::Peer::Write(std::string_view bytes) {
  // The flag turns a write to a closed connection into an error instead of a signal that would end
  // the test program.
  send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
}

// Each line in `headers` must bring its own "\r\n", as the blank line before the body is added
// right after them.
inline void LoopbackServer::Peer::Answer(std::string_view body, std::string_view status,
                                         std::string_view headers) {
  Write("HTTP/1.1 " + std::string(status) + "\r\nContent-Length: " + std::to_string(body.size()) +
        "\r\n" + std::string(headers) + "\r\n" + std::string(body));
}

inline LoopbackServer::LoopbackServer(std::function<void(Peer&)> serve) : serve(std::move(serve)) {
  listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  auto* plain = reinterpret_cast<sockaddr*>(&address);
  // The port in `address` is still 0, so the system picks a free one, and `getsockname` reads it
  // back.
  if (bind(listener, plain, size) != 0 || listen(listener, 16) != 0 ||
      getsockname(listener, plain, &size) != 0) {
    throw std::runtime_error("no port for a test's server");
  }
  port = ntohs(address.sin_port);
  accepting = std::thread([this] { Accept(); });
}

inline void LoopbackServer::Accept() {
  while (true) {
    const int socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
    if (socket < 0) return;
    const std::lock_guard held(lock);
    open.push_back(socket);
    threads.emplace_back([this, socket] {
      Peer peer(socket);
      serve(peer);
      // The socket is only shut down, not closed, so its number cannot be reused while `open`
      // still lists it.
      shutdown(socket, SHUT_RDWR);
    });
  }
}

inline LoopbackServer::~LoopbackServer() {
  // This wakes the waiting `accept4` with an error, which ends `Accept`. Once that thread is
  // joined, neither list can grow, so the rest needs no lock.
  shutdown(listener, SHUT_RDWR);
  accepting.join();
  close(listener);
  // Handlers waiting in `Read` get "" from this; otherwise the joins could wait forever.
  for (const int socket : open) shutdown(socket, SHUT_RDWR);
  for (std::thread& thread : threads) thread.join();
  for (const int socket : open) close(socket);
}

}  // namespace engine
