#include "app/log/TolanJson.h"

#include <google/protobuf/descriptor.h>

#include <set>

#include "engine/storage/Bytes.h"
#include "engine/text/Utf8.h"

namespace game {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

/// Fields that open an account, pay, or tell who the player is, by name in every message.
const std::set<std::string_view> kSecrets{
    "account",   "act",     "address", "identity_card", "key",    "mac",     "mobile",
    "openid",    "openkey", "pfkey",   "pwd",           "qq",     "receipt", "sess_id",
    "sessionid", "token",   "transid", "userid",        "verfiy", "verfy"};

}  // namespace

void TolanJson::AddText(std::string_view text) {
  if (texts == AsTheyAre) {
    output += text;
    return;
  }
  for (const char16_t unit : engine::ToUtf16(text)) {
    switch (unit) {
      case '\t':
        output += "\\t";
        break;
      case '\n':
        output += "\\n";
        break;
      case '\r':
        output += "\\r";
        break;
      case '"':
      case '\\':
        output += '\\';
        output += char(unit);
        break;
      default:
        if (unit >= 32 && unit <= 127) {
          output += char(unit);
        } else {
          char code[7];
          std::snprintf(code, sizeof code, "\\u%04X", unsigned(unit));
          output += code;
        }
    }
  }
}

void TolanJson::AddBytes(std::span<const uint8_t> bytes) {
  output += engine::ToBase64({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

/// One value, or the one at `index` of a list.
void TolanJson::AddField(const Message& message, const FieldDescriptor& field, int index) {
  const Reflection& read = *message.GetReflection();
  const bool list = field.is_repeated();
  switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
      return Add(list ? read.GetRepeatedInt32(message, &field, index)
                      : read.GetInt32(message, &field));
    case FieldDescriptor::CPPTYPE_INT64:
      return Add(list ? read.GetRepeatedInt64(message, &field, index)
                      : read.GetInt64(message, &field));
    case FieldDescriptor::CPPTYPE_STRING:
      return AddText(list ? read.GetRepeatedString(message, &field, index)
                          : read.GetString(message, &field));
    default:
      if (list) return AddMessage(read.GetRepeatedMessage(message, &field, index));
      if (read.HasField(message, &field)) return AddMessage(read.GetMessage(message, &field));
      output += "null";
  }
}

void TolanJson::AddMessage(const Message& message) {
  const auto& descriptor = *message.GetDescriptor();
  output += '{' + descriptor.name() + ':';
  for (int i = 0; i < descriptor.field_count(); ++i) {
    const FieldDescriptor& field = *descriptor.field(i);
    if (i) output += ',';
    output += field.name() + ':';
    if (kSecrets.contains(field.name())) {
      output += "***";
    } else if (!field.is_repeated()) {
      AddField(message, field, 0);
    } else {
      output += '[';
      for (int k = 0; k < message.GetReflection()->FieldSize(message, &field); ++k) {
        if (k) output += ',';
        AddField(message, field, k);
      }
      output += ']';
    }
  }
  output += '}';
}

}  // namespace game
