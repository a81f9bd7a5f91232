/*
 * Carries chat lines between sockets on one thread, which sleeps in poll until a visitor, the
 * listener or the wake event stirs, then cuts the bytes into blocks and deals with them under the
 * lock. Calls from outside share the visitors, keys and remembered lines, so they take the same
 * lock; it must be recursive, because a visitor's block can lead back into those public methods. A
 * visitor counts as a player only after he has sent the key that was made for him beforehand.
 */
#include "world/servers/ChatServer.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

namespace game::world {
namespace {

constexpr size_t kRemembered = 200;

/// Takes one block off the front: a type and what belongs to it. Blocks have no end mark, so two
/// may come as one; but no text of a player holds a "|", so the next one stands behind the type of
/// the next block.
std::array<std::string, 3> TakeBlockOff(std::string_view& bytes) {
  // From "102|0|hi102|0|yo" this takes "102", "0" and "hi": the next bar stands at 5 in
  // "hi102|0|yo", and the three bytes before it are the next type. "102|0|yo" is left.
  std::array<std::string, 3> parts;
  parts[0] = bytes.substr(0, 3);
  // A "103" has no fields, so the next block follows it directly. Something is taken off even from
  // a scrap, or the loop in Take would not end.
  if (parts[0] == "103" || bytes.size() < 4) {
    bytes.remove_prefix(std::min<size_t>(3, bytes.size()));
    return parts;
  }
  bytes.remove_prefix(4);
  const size_t bar = std::min(bytes.find('|'), bytes.size());
  parts[1] = bytes.substr(0, bar);
  bytes.remove_prefix(std::min(bar + 1, bytes.size()));
  const size_t next = bytes.find('|');
  const size_t end = next == bytes.npos || next < 3 ? bytes.size() : next - 3;
  parts[2] = bytes.substr(0, end);
  bytes.remove_prefix(end);
  return parts;
}

}  // namespace

ChatServer::ChatServer(Trouble& trouble, const WorldClock& clock, Secrets& secrets)
    : trouble(trouble), clock(clock), secrets(secrets) {}

ChatServer::~ChatServer() { Close(); }

void ChatServer::Open() {
  if (thread.joinable()) return;
  listener = port.Listen();
  wake = eventfd(0, EFD_CLOEXEC);
  thread = std::thread([this] { Run(); });
}

void ChatServer::Close() {
  if (!thread.joinable()) return;
  eventfd_write(wake, 1);
  // The lock may be taken only after this: the thread could need it to finish its round, and the
  // join would then wait forever.
  thread.join();
  const std::lock_guard held(lock);
  for (const Visitor& visitor : visitors) close(visitor.socket);
  visitors.clear();
  close(std::exchange(listener, -1));
  close(std::exchange(wake, -1));
}

void ChatServer::Run() {
  while (true) {
    std::vector<pollfd> watched{{wake, POLLIN, 0}, {listener, POLLIN, 0}};
    // Visitor i stands at i + 2, behind the wake event and the listener. No lock is needed to read
    // the list here, as only this thread changes it while it runs.
    for (const Visitor& visitor : visitors) watched.push_back({visitor.socket, POLLIN, 0});
    if (poll(watched.data(), watched.size(), -1) < 0) continue;
    if (watched[0].revents) return;

    const std::lock_guard held(lock);
    for (size_t i = 0; i < visitors.size(); ++i) {
      if (!watched[i + 2].revents || Take(visitors[i])) continue;
      // Whoever has left is only marked for now. Erasing him inside the loop would shift the
      // others away from their places in the polled list; for the same reason newcomers are
      // admitted last.
      close(std::exchange(visitors[i].socket, -1));
    }
    std::erase_if(visitors, [](const Visitor& visitor) { return visitor.socket < 0; });
    if (watched[1].revents) Admit();
  }
}

void ChatServer::Admit() {
  const int socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
  if (socket < 0) return;
  const int on = 1;
  setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  visitors.push_back({socket, ""});
}

/// Returns false if the visitor has left.
bool ChatServer::Take(Visitor& visitor) {
  char bytes[1 << 16];
  const ssize_t size = recv(visitor.socket, bytes, sizeof bytes, MSG_DONTWAIT);
  // Zero means that the other side has closed; EAGAIN only that there is nothing to read at
  // present.
  if (size <= 0) return size < 0 && errno == EAGAIN;
  for (std::string_view rest(bytes, size_t(size)); !rest.empty();) {
    const auto [type, first, second] = TakeBlockOff(rest);
    TakeBlock(visitor, type, first, second);
  }
  return true;
}

void ChatServer::TakeBlock(Visitor& visitor, const std::string& type, const std::string& first,
                           const std::string& second) {
  if (type == "100") {
    const auto key = keys.find(first);
    const bool isRight = key != keys.end() && key->second == second;
    if (isRight) visitor.uid = first;
    return Send(visitor, isRight ? "200" : "201|10000");
  }
  if (visitor.uid.empty()) return;
  if (type == "102") SayOnChannel(first, visitor.uid, second);
  if (type == "101") {
    Remember({"", visitor.uid, first, second, Now()});
    Send(visitor, "200");
    for (const Visitor& other : visitors) {
      if (other.uid == first) Send(other, "203|" + visitor.uid + "|" + second);
    }
    if (const auto answer = answers.find(first); answer != answers.end()) {
      Remember({"", first, visitor.uid, answer->second, Now()});
      Send(visitor, "203|" + first + "|" + answer->second);
    }
  }
}

void ChatServer::Send(const Visitor& visitor, const std::string& line) {
  if (trouble.IsSilent()) return;
  std::string single = line;  // a break in a player's words would begin a line of his choice
  std::ranges::replace_if(
      single, [](char byte) { return byte == '\r' || byte == '\n'; }, ' ');
  const std::string bytes = trouble.Garbled(single + "\r\n");
  // Without MSG_NOSIGNAL a closed connection could end the process by SIGPIPE, and without
  // MSG_DONTWAIT a visitor who does not read could hold up everybody while the lock is held.
  send(visitor.socket, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

void ChatServer::Remember(Said one) {
  said.push_back(std::move(one));
  // The limit is shared by all players and channels, so the oldest line goes, whoever said it.
  if (said.size() > kRemembered) said.pop_front();
}

std::string ChatServer::NewKey(const std::string& uid) {
  const std::lock_guard held(lock);
  // A new key replaces the player's former one, but connections that have already shown theirs
  // stay known.
  return keys[uid] = secrets.New();
}

void ChatServer::Say(const std::string& line) {
  const std::lock_guard held(lock);
  for (const Visitor& visitor : visitors) {
    if (!visitor.uid.empty()) Send(visitor, line);
  }
}

void ChatServer::SayOnChannel(const std::string& channel, const std::string& uid,
                              const std::string& text) {
  const std::lock_guard held(lock);
  const int now = Now();
  Remember({channel, uid, uid, text, now});
  // Only lines to the whole world tell when they were said.
  const std::string time = channel == "0" ? "|" + std::to_string(now) : "";
  Say("202|" + channel + "|" + uid + "|" + text + time);
}

void ChatServer::LeaveOnChannel(const std::string& channel, const std::string& uid,
                                const std::string& to, const std::string& text) {
  const std::lock_guard held(lock);
  std::erase_if(
      said, [&](const Said& one) { return one.uid == uid && one.to == to && one.text == text; });
  Remember({channel, uid, to, text, Now()});
}

std::vector<ChatServer::Said> ChatServer::Heard(const std::string& uid) {
  const std::lock_guard held(lock);
  std::vector<Said> heard(said.begin(), said.end());
  std::erase_if(heard, [&](const Said& one) {
    return one.deletedBy.contains(uid) || (one.uid != uid && one.to != uid);
  });
  return heard;
}

void ChatServer::DeleteTalk(const std::string& uid, const std::string& other) {
  const std::lock_guard held(lock);
  for (Said& one : said) {
    // The line is only marked, since the other player may still read it up. Lines said later carry
    // no mark and appear again.
    if (one.channel.empty() && (one.uid == other || one.to == other)) one.deletedBy.insert(uid);
  }
}

void ChatServer::SetAnswer(const std::string& uid, const std::string& text) {
  const std::lock_guard held(lock);
  answers[uid] = text;
}

// Bytes stay in their socket until Take reads them under the lock, so what has come is either
// still seen here or already dealt with. The timeout of 0 makes this a mere look.
bool ChatServer::IsBusy() {
  const std::lock_guard held(lock);
  std::vector<pollfd> watched{{listener, POLLIN, 0}};
  for (const Visitor& visitor : visitors) watched.push_back({visitor.socket, POLLIN, 0});
  return poll(watched.data(), watched.size(), 0) > 0;
}

}  // namespace game::world
