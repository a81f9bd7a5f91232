#pragma once
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A lasting connection that carries lines of text. It is made and read on a thread of its own;
/// what happened waits here until the main thread takes it. Each connection is a new one: nothing
/// that an old one still does reaches its successor.
class Socket {
 public:
  enum class News { Connected, Failed, Lost };

  Socket() = default;
  Socket(const Socket&) = delete;
  ~Socket() { Close(); }

  /// Ends the former connection and begins a new one in the background.
  void Connect(const std::string& host, int port);
  /// Success or failure of the connection, and its loss by the other side or a failed read: each
  /// is told once.
  std::optional<News> TakeNews();

  /// Returns the next line that has come, without its "\r\n". Those that came before a close can
  /// still be taken after it.
  std::optional<std::string> TakeLine();

  /// Sends at once. Returns false if there is no connection or it is broken.
  bool Write(std::string_view bytes);
  void Close();
  /// Forgets the lines of closed connections that nobody has taken yet.
  void DropLines() { lines.clear(); }

  /// How many connections have something on its way that their thread has not taken in yet; a
  /// play's clock stands still meanwhile.
  static int InFlight();

  class Connection;

 private:
  std::shared_ptr<Connection> connection;
  std::deque<std::string> lines;  // taken over from connections, closed ones too
};

}  // namespace engine
