#include "net/MessageCodec.h"

#include <google/protobuf/descriptor.h>

#include "app/log/TolanJson.h"

namespace game {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Reflection;
using google::protobuf::io::CodedOutputStream;

enum WireType { Varint = 0, Delimited = 2 };

void PutVarint(uint64_t value, std::string& out) {
  uint8_t bytes[10];
  const uint8_t* end = CodedOutputStream::WriteVarint64ToArray(value, bytes);
  out.append(reinterpret_cast<char*>(bytes), size_t(end - bytes));
}

void PutKey(const FieldDescriptor& field, WireType type, std::string& out) {
  PutVarint(uint64_t(field.number()) << 3 | type, out);
}

/// Negative numbers take ten bytes, 32-bit ones too.
void PutNumber(const FieldDescriptor& field, int64_t value, std::string& out) {
  PutKey(field, Varint, out);
  PutVarint(uint64_t(value), out);
}

void PutText(const FieldDescriptor& field, const std::string& text, std::string& out) {
  PutKey(field, Delimited, out);
  PutVarint(text.size(), out);
  out += text;
}

void PutFields(const Message& message, std::string& out);

void PutMessage(const FieldDescriptor& field, const Message& inner, std::string& out) {
  PutKey(field, Delimited, out);
  const size_t start = out.size();
  PutFields(inner, out);
  std::string length;
  PutVarint(out.size() - start, length);
  out.insert(start, length);
}

void PutList(const Message& message, const Reflection& read, const FieldDescriptor& field,
             std::string& out) {
  std::string scratch;
  const int count = read.FieldSize(message, &field);
  for (int i = 0; i < count; ++i) {
    switch (field.cpp_type()) {
      case FieldDescriptor::CPPTYPE_INT32:
        PutNumber(field, read.GetRepeatedInt32(message, &field, i), out);
        break;
      case FieldDescriptor::CPPTYPE_INT64:
        PutNumber(field, read.GetRepeatedInt64(message, &field, i), out);
        break;
      case FieldDescriptor::CPPTYPE_STRING:
        PutText(field, read.GetRepeatedStringReference(message, &field, i, &scratch), out);
        break;
      default:
        PutMessage(field, read.GetRepeatedMessage(message, &field, i), out);
    }
  }
}

void PutOne(const Message& message, const Reflection& read, const FieldDescriptor& field,
            std::string& out) {
  const auto putNumber = [&](int64_t value) {
    if (value != 0 || field.is_required()) PutNumber(field, value, out);
  };
  switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
      return putNumber(read.GetInt32(message, &field));
    case FieldDescriptor::CPPTYPE_INT64:
      return putNumber(read.GetInt64(message, &field));
    case FieldDescriptor::CPPTYPE_STRING: {
      std::string scratch;
      const std::string& text = read.GetStringReference(message, &field, &scratch);
      if (!text.empty() || field.is_required()) PutText(field, text, out);
      return;
    }
    default:
      if (field.is_required() || read.HasField(message, &field)) {
        PutMessage(field, read.GetMessage(message, &field), out);
      }
  }
}

void PutFields(const Message& message, std::string& out) {
  const auto& descriptor = *message.GetDescriptor();
  const Reflection& read = *message.GetReflection();
  for (int i = 0; i < descriptor.field_count(); ++i) {
    const FieldDescriptor& field = *descriptor.field(i);
    field.is_repeated() ? PutList(message, read, field, out) : PutOne(message, read, field, out);
  }
  // What a newer server added is handed back unread.
  if (const auto& unknown = read.GetUnknownFields(message); !unknown.empty()) {
    std::string kept;
    unknown.SerializeToString(&kept);
    out += kept;
  }
}

}  // namespace

std::string Encode(const Message& message) {
  std::string bytes;
  PutFields(message, bytes);
  return bytes;
}

bool Decode(std::string_view bytes, Message& message) {
  return bytes.size() <= size_t(std::numeric_limits<int>::max()) &&
         message.ParsePartialFromArray(bytes.data(), int(bytes.size()));
}

std::string Describe(const Message* message) { return TolanJson().Describe(message); }

}  // namespace game
