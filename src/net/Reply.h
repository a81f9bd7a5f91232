#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "net/ProtocolInfo.h"

namespace game {

/// One message out of a reply.
struct Arrival {
  const ProtocolInfo* info = nullptr;
  int id = 0;
  std::shared_ptr<const Message> message;
};

/// A reply that cannot be what a server meant.
struct BrokenReply : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Takes a reply apart: a head, its message, the next head and so on. `headLengths` lists the bytes
/// of each head, as in "7|7". Messages that the table does not know are logged and left out; when
/// the lengths do not add up or a known message is no such message, all of it fails.
std::vector<Arrival> ReadReply(std::string_view headLengths, std::string_view body,
                               const ProtocolInfoList& table);

/// A reply as it travels.
struct ReplyBytes {
  std::string headLengths, body;
};

/// The other way round, for the servers that run beside the client: numbers and encoded messages.
ReplyBytes WriteReply(const std::vector<std::pair<int, std::string>>& messages);

}  // namespace game
