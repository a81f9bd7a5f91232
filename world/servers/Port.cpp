/*
 * Binds TCP sockets to the loopback address and keeps one of them bound, without listening, for as
 * long as the port object lives. That one holds the number while servers open and close their own
 * listeners on it.
 */
#include "world/servers/Port.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace game::world {
namespace {

int BindTo(int port) {
  const int made = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int on = 1;
  // Both the keeper and the listener need this, or the second bind to the same number would fail.
  setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(uint16_t(port));
  if (bind(made, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0) return made;
  close(made);
  throw std::runtime_error("port " + std::to_string(port) + " is taken");
}

}  // namespace

Port::Port(int wanted) : keeper(BindTo(wanted)) {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  getsockname(keeper, reinterpret_cast<sockaddr*>(&address), &size);
  number = ntohs(address.sin_port);
}

Port::~Port() { close(keeper); }

int Port::Listen() const {
  const int listener = BindTo(number);
  if (listen(listener, 64) == 0) return listener;
  close(listener);
  throw std::runtime_error("nobody can listen at port " + std::to_string(number));
}

}  // namespace game::world
