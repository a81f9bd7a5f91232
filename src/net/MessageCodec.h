#pragma once
#include <string>
#include <string_view>

namespace google::protobuf {
class Message;
}

namespace game {

using google::protobuf::Message;

/// A message as the servers read it: required fields always, optional ones only when they differ
/// from 0 and "". (The library's own serialiser goes by what was set instead.)
std::string Encode(const Message& message);

/// Fills a new message. A field that is missing, required or not, keeps its first value. Returns
/// false if the bytes are no such message.
bool Decode(std::string_view bytes, Message& message);

/// A message on one line for the log, without its secrets.
std::string Describe(const Message* message);

}  // namespace game
