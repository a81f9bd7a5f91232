/*
 * Keeps a TCP connection that delivers text lines, with a thread of its own for connecting and
 * reading. The thread puts news and finished lines into queues under a lock, and the owner fetches
 * them with TakeNews and TakeLine without waiting for the network; Write sends directly from the
 * caller's thread. Close wakes the thread through an eventfd and then joins it, or detaches it
 * during a name lookup.
 */
#include "engine/web/Socket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Log.h"

namespace engine {
namespace {

constexpr size_t kLongestLine = 1 << 20;
constexpr size_t kPiece = 4096;
constexpr timeval kWriteLimit{5, 0};  // the main thread waits no longer for a full line

}  // namespace

/// One connection with its thread, which holds on to it until it has ended.
class Socket::Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(std::string host, int port) : host(std::move(host)), port(port) {}
  ~Connection() {
    if (socket >= 0) close(socket);
    close(wake);
  }

  void Begin() {
    // Needs the shared pointer to exist already, so this cannot move into the constructor. The
    // thread's own reference keeps the connection alive even when it is detached.
    thread = std::thread([self = shared_from_this()] { self->Run(); });
  }
  /// Waits for the thread, unless it looks up a name: that cannot be interrupted.
  void End() {
    // Nobody reads this value back, so `wake` stays readable and each later WaitFor returns false
    // at once.
    eventfd_write(wake, 1);
    looksUp ? thread.detach() : thread.join();
  }

  std::optional<News> TakeNews() {
    const std::lock_guard held(lock);
    if (news.empty()) return {};
    const News first = news.front();
    news.pop_front();
    return first;
  }

  std::deque<std::string> TakeLines() {
    const std::lock_guard held(lock);
    // Takes the whole queue in one go, so the lock is held only briefly.
    return std::exchange(lines, {});
  }

  bool Write(std::string_view bytes) {
    {
      // Only the check is locked. The sending is not, so the thread can go on reading while a full
      // line blocks; `socket` no longer changes once `connected` is set.
      const std::lock_guard held(lock);
      if (!connected) return false;
    }
    while (!bytes.empty()) {
      // Without MSG_NOSIGNAL a broken connection would raise SIGPIPE, which ends the process by
      // default. When the time limit runs out, send fails and Write returns false, though a part
      // may have gone out already.
      const ssize_t sent = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
      if (sent < 0 && errno == EINTR) continue;
      if (sent <= 0) return false;
      bytes.remove_prefix(size_t(sent));
    }
    return true;
  }

  bool IsInFlight() {
    const std::lock_guard held(lock);
    // Still connecting counts as in flight, a failed attempt does not.
    if (!connected) return !over;
    pollfd readable{socket, POLLIN, 0};
    return !over && poll(&readable, 1, 0) > 0;
  }

 private:
  void Run() {
    const int made = Open();
    {
      const std::lock_guard held(lock);
      // All of this changes under one lock, so nobody sees the news before the state that belongs
      // to it.
      socket = made;
      connected = made >= 0;
      over = !connected;
      news.push_back(connected ? News::Connected : News::Failed);
    }
    while (made >= 0 && WaitFor(made, POLLIN) && ReadPiece()) {
    }
  }

  // Returns false if the connection has been ended from here.
  bool WaitFor(int at, short what) const {
    pollfd both[] = {{at, what, 0}, {wake, POLLIN, 0}};
    while (poll(both, 2, -1) < 0 && errno == EINTR) {
    }
    // If both are ready, the ending wins. Errors on the socket end the poll too and show in the
    // call that follows.
    return both[1].revents == 0;
  }

  int Open() {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_socktype = SOCK_STREAM;
    const int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
    // From here on the thread waits only in WaitFor, which `wake` interrupts, so End may join it.
    looksUp = false;
    if (error != 0) return -1;
    int made = -1;
    // Tries the addresses in the order given until one connects.
    for (const addrinfo* one = found; one && made < 0; one = one->ai_next) made = OpenTo(*one);
    freeaddrinfo(found);
    return made;
  }

  int OpenTo(const addrinfo& address) const {
    // Without blocking, connect returns EINPROGRESS and the waiting happens in WaitFor, where End
    // can cut it short.
    const int kind = address.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC;
    const int made = ::socket(address.ai_family, kind, address.ai_protocol);
    if (made < 0) return -1;
    int error = connect(made, address.ai_addr, address.ai_addrlen) == 0 ? 0 : errno;
    if (error == EINPROGRESS) {
      socklen_t size = sizeof error;
      const bool ended = !WaitFor(made, POLLOUT);
      // Being writable only means that the attempt is over; SO_ERROR tells how it went.
      if (ended || getsockopt(made, SOL_SOCKET, SO_ERROR, &error, &size) != 0) error = ECANCELED;
    }
    if (error != 0) {
      close(made);
      return -1;
    }
    const int on = 1;
    // Blocking again, so that send in Write waits for room, up to the limit set below.
    fcntl(made, F_SETFL, fcntl(made, F_GETFL) & ~O_NONBLOCK);
    setsockopt(made, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    setsockopt(made, SOL_SOCKET, SO_SNDTIMEO, &kWriteLimit, sizeof kWriteLimit);
    return made;
  }

  // Reads under the lock, so that what has come is at each moment either unread or a line.
  bool ReadPiece() {
    const std::lock_guard held(lock);
    char piece[kPiece];
    // Must not block even if poll was mistaken, because the lock is held.
    const ssize_t size = recv(socket, piece, sizeof piece, MSG_DONTWAIT);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return true;
    // Starts at the last old character, as a line end may be split: after "PING\r" the search
    // begins at 4 and finds the pair once "\n" arrives.
    size_t searched = unfinished.empty() ? 0 : unfinished.size() - 1;
    if (size > 0) unfinished.append(piece, size_t(size));
    size_t begin = 0;
    for (size_t end; (end = unfinished.find("\r\n", searched)) != unfinished.npos;) {
      lines.push_back(unfinished.substr(begin, end - begin));
      begin = searched = end + 2;
    }
    unfinished.erase(0, begin);
    // Falls through on a closed connection, an error or an overlong rest. The lines found above
    // are queued before Lost, so they can still be taken.
    if (size > 0 && unfinished.size() <= kLongestLine) return true;
    if (size > 0) Log::Error("a server sent a line without end");
    over = true;
    news.push_back(News::Lost);
    return false;
  }

  const std::string host;
  const int port;
  const int wake = eventfd(0, EFD_CLOEXEC);
  std::thread thread;
  std::atomic<bool> looksUp = true;

  // Guards the members below, which the thread and the owner share.
  std::mutex lock;
  int socket = -1;
  bool connected = false, over = false;
  std::deque<News> news;
  std::deque<std::string> lines;
  std::string unfinished;
};

namespace {

std::vector<std::weak_ptr<Socket::Connection>>& AllConnections() {
  // Weak, so that the list keeps no connection alive. It has no lock, so Connect and InFlight
  // belong on one thread.
  static std::vector<std::weak_ptr<Socket::Connection>> all;
  return all;
}

}  // namespace

void Socket::Connect(const std::string& host, int port) {
  Close();
  connection = std::make_shared<Connection>(host, port);
  connection->Begin();
  std::erase_if(AllConnections(), [](const auto& one) { return one.expired(); });
  AllConnections().push_back(connection);
}

std::optional<Socket::News> Socket::TakeNews() {
  return connection ? connection->TakeNews() : std::nullopt;
}

std::optional<std::string> Socket::TakeLine() {
  // Refills only when empty, so lines kept from a closed connection come before those of the next.
  if (lines.empty() && connection) lines = connection->TakeLines();
  if (lines.empty()) return {};
  std::string line = std::move(lines.front());
  lines.pop_front();
  return line;
}

bool Socket::Write(std::string_view bytes) { return connection && connection->Write(bytes); }

void Socket::Close() {
  if (!connection) return;
  // Lines already read remain available to TakeLine after closing; news not yet taken goes with
  // the connection.
  std::ranges::move(connection->TakeLines(), std::back_inserter(lines));
  connection->End();
  connection.reset();
}

int Socket::InFlight() {
  return int(std::ranges::count_if(AllConnections(), [](const auto& one) {
    // Holds the connection during the question, as a detached thread might let go of it meanwhile.
    const auto held = one.lock();
    return held && held->IsInFlight();
  }));
}

}  // namespace engine
