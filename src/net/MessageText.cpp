#include <google/protobuf/descriptor.h>

#include "engine/text/Format.h"
#include "engine/text/Utf8.h"
#include "net/MessageCodec.h"

namespace game {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Reflection;

/// Fields that open an account, pay, or tell who the player is, by name in every message.
const std::set<std::string_view> kSecrets{
    "account",   "act",     "address", "identity_card", "key",    "mac",     "mobile",
    "openid",    "openkey", "pfkey",   "pwd",           "qq",     "receipt", "sess_id",
    "sessionid", "token",   "transid", "userid",        "verfiy", "verfy"};

void AddText(std::string_view text, std::string& out) {
  for (const char16_t unit : engine::ToUtf16(text)) {
    switch (unit) {
      case '\t':
        out += "\\t";
        break;
      case '\n':
        out += "\\n";
        break;
      case '\r':
        out += "\\r";
        break;
      case '"':
      case '\\':
        out += '\\';
        out += char(unit);
        break;
      default:
        if (unit >= 32 && unit <= 127) {
          out += char(unit);
        } else {
          char code[7];
          std::snprintf(code, sizeof code, "\\u%04X", unsigned(unit));
          out += code;
        }
    }
  }
}

void AddMessage(const Message& message, std::string& out);

/// One value, or the one at `index` of a list.
void AddValue(const Message& message, const FieldDescriptor& field, int index, std::string& out) {
  const Reflection& read = *message.GetReflection();
  const bool list = field.is_repeated();
  switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
      out += std::to_string(list ? read.GetRepeatedInt32(message, &field, index)
                                 : read.GetInt32(message, &field));
      break;
    case FieldDescriptor::CPPTYPE_INT64:
      out += std::to_string(list ? read.GetRepeatedInt64(message, &field, index)
                                 : read.GetInt64(message, &field));
      break;
    case FieldDescriptor::CPPTYPE_STRING:
      AddText(
          list ? read.GetRepeatedString(message, &field, index) : read.GetString(message, &field),
          out);
      break;
    default:
      if (list) {
        AddMessage(read.GetRepeatedMessage(message, &field, index), out);
      } else if (read.HasField(message, &field)) {
        AddMessage(read.GetMessage(message, &field), out);
      } else {
        out += "null";
      }
  }
}

void AddMessage(const Message& message, std::string& out) {
  const auto& descriptor = *message.GetDescriptor();
  out += '{' + descriptor.name() + ':';
  for (int i = 0; i < descriptor.field_count(); ++i) {
    const FieldDescriptor& field = *descriptor.field(i);
    if (i) out += ',';
    out += field.name() + ':';
    if (kSecrets.contains(field.name())) {
      out += "***";
    } else if (!field.is_repeated()) {
      AddValue(message, field, 0, out);
    } else {
      out += '[';
      for (int k = 0; k < message.GetReflection()->FieldSize(message, &field); ++k) {
        if (k) out += ',';
        AddValue(message, field, k, out);
      }
      out += ']';
    }
  }
  out += '}';
}

}  // namespace

std::string Describe(const Message* message) {
  if (!message) return "null";
  std::string text;
  AddMessage(*message, text);
  return text;
}

}  // namespace game
