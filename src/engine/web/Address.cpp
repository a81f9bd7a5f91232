/*
 * Escapes texts for use in web addresses and recognizes addresses by how they begin. Escaped and
 * Sendable share one loop and differ only in which bytes they replace.
 */
#include "engine/web/Address.h"

#include <strings.h>

namespace engine {
namespace {

std::string EscapedWhere(std::string_view text, auto isBad) {
  std::string result;
  for (const char c : text) {
    // Unsigned, because a negative char would give a negative index below. "é" is the bytes C3 A9
    // and becomes "%C3%A9".
    const auto byte = static_cast<unsigned char>(c);
    if (!isBad(byte)) {
      result += c;
      continue;
    }
    result += '%';
    result += "0123456789ABCDEF"[byte >> 4];
    result += "0123456789ABCDEF"[byte & 15];
  }
  return result;
}

bool IsPlain(unsigned char byte) {
  return (byte >= '0' && byte <= '9') || (byte >= 'a' && byte <= 'z') ||
         (byte >= 'A' && byte <= 'Z') ||
         std::string_view("-_.~").find(char(byte)) != std::string_view::npos;
}

bool StartsWith(std::string_view address, std::string_view scheme) {
  // Asks for at least one character more than the scheme, which IsOnThisMachine relies on when it
  // reads the next one.
  return address.size() > scheme.size() &&
         strncasecmp(address.data(), scheme.data(), scheme.size()) == 0;
}

}  // namespace

std::string Escaped(std::string_view text) {
  return EscapedWhere(text, [](unsigned char byte) { return !IsPlain(byte); });
}

std::string Sendable(std::string_view address) {
  // Leaves "%" alone, so an address that is already escaped is not escaped twice: "a b%20c"
  // becomes "a%20b%20c".
  return EscapedWhere(address, [](unsigned char byte) { return byte <= ' ' || byte >= 127; });
}

bool IsWebAddress(std::string_view address) {
  return StartsWith(address, "http://") || StartsWith(address, "https://");
}

bool IsOnThisMachine(std::string_view address) {
  for (const std::string_view host : {"http://127.0.0.1", "http://localhost", "http://[::1]"}) {
    if (!StartsWith(address, host)) continue;
    const char next = address[host.size()];
    if (next == ':' || next == '/') return true;
  }
  return false;
}

}  // namespace engine
