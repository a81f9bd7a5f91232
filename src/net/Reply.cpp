/*
 * Splits a reply into messages and builds one in the same layout. Heads and messages alternate in
 * the body; the lengths of the heads travel apart, while each head gives the length of its
 * message. ReadReply moves two views forward in step, one length per head, and looks up the class
 * of each message in the table.
 */
#include "net/Reply.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

using engine::Format;

/// Cuts so many bytes off the front of `rest`.
std::string_view Take(std::string_view& rest, int length, const char* what) {
  if (length < 0 || size_t(length) > rest.size()) {
    throw BrokenReply(Format("a {0} of {1} bytes, {2} are left", what, length, rest.size()));
  }
  const std::string_view taken = rest.substr(0, size_t(length));
  rest.remove_prefix(size_t(length));
  return taken;
}

// For "7|12" this returns 7 and leaves "12". At the last length there is no bar, so both ends are
// clamped to the size and nothing is left.
int TakeHeadLength(std::string_view& lengths) {
  const size_t end = std::min(lengths.find('|'), lengths.size());
  const auto length = engine::ParseInt(lengths.substr(0, end));
  if (!length) throw BrokenReply("a head without a length");
  lengths.remove_prefix(std::min(end + 1, lengths.size()));
  return *length;
}

}  // namespace

std::vector<Arrival> ReadReply(std::string_view headLengths, std::string_view body,
                               const ProtocolInfoList& table) {
  std::vector<Arrival> arrivals;
  while (!body.empty()) {
    ProtocolBuf::Order_Pb head;
    if (!Decode(Take(body, TakeHeadLength(headLengths), "head"), head)) {
      throw BrokenReply("a head that cannot be read");
    }
    // Taken before the lookup, so that the next head is found even when this message is skipped.
    const std::string_view bytes = Take(body, head.length(), "message");
    const ProtocolInfo* info = table.Find(head.id());
    if (!info || !info->resType) {
      engine::Log::Warn(
          Format("收到数据包：ResId={0}但在协议配置表中没有找到。不处理!", head.id()));
      continue;
    }
    std::shared_ptr<Message> message(info->resType->New());
    if (!Decode(bytes, *message)) {
      throw BrokenReply(Format("message {0} cannot be read", head.id()));
    }
    arrivals.push_back({info, head.id(), std::move(message)});
  }
  return arrivals;
}

ReplyBytes WriteReply(const std::vector<std::pair<int, std::string>>& messages) {
  if (messages.empty()) return {"0", ""};
  ReplyBytes reply;
  for (const auto& [id, message] : messages) {
    ProtocolBuf::Order_Pb head;
    head.set_id(id);
    // The message alone, without its head: a 5-byte head and a 20-byte message give length 20, "5"
    // in `headLengths` and 25 bytes of body.
    head.set_length(int(message.size()));
    const std::string bytes = Encode(head);
    if (!reply.headLengths.empty()) reply.headLengths += '|';
    reply.headLengths += std::to_string(bytes.size());
    reply.body += bytes + message;
  }
  return reply;
}

}  // namespace game
