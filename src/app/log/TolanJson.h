#pragma once
#include <google/protobuf/message.h>

#include <concepts>
#include <cstdint>
#include <ranges>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/Dates.h"
#include "engine/text/Numbers.h"

namespace game {

/// Writes any object as one compact line for the developers' log: "[1,2]", "[{k:1,v:a}]",
/// "{Person:uid:1,name:b}". What opens an account or pays is left out of messages.
class TolanJson {
 public:
  /// Escaped texts can be read on any terminal; "é" is "\u00E9" in them.
  enum Texts { Escaped, AsTheyAre };
  explicit TolanJson(Texts texts = Escaped) : texts(texts) {}

  /// What a dump begins with is known to those who search the log for it.
  template <class T>
  std::string ToJson(const T& object) {
    return "解析=" + Describe(object);
  }
  template <class T>
  std::string Describe(const T& object) {
    output.clear();
    Add(object);
    return std::move(output);
  }

 private:
  template <class T>
  void Add(const T& object) {
    if constexpr (std::convertible_to<const T&, std::string_view>) {
      AddText(object);
    } else if constexpr (std::derived_from<T, google::protobuf::Message>) {
      AddMessage(object);
    } else if constexpr (std::same_as<T, bool>) {
      output += object ? "true" : "false";
    } else if constexpr (std::same_as<T, char>) {
      AddText({&object, 1});
    } else if constexpr (std::is_arithmetic_v<T>) {
      output += engine::NumberText(object);
    } else if constexpr (requires { NameOf(object); }) {
      AddText(NameOf(object));
    } else if constexpr (std::is_enum_v<T>) {
      output += std::to_string(int64_t(object));
    } else if constexpr (std::same_as<T, engine::WallTime>) {
      output += object.Text();
    } else if constexpr (std::convertible_to<const T&, std::span<const uint8_t>>) {
      AddBytes(object);
    } else if constexpr (std::ranges::range<const T>) {
      AddAll(object);
    } else if (object) {  // a pointer, which may be null
      Add(*object);
    } else {
      output += "null";
    }
  }

  template <class List>
  void AddAll(const List& list) {
    output += '[';
    const char* comma = "";
    for (const auto& entry : list) {
      output += std::exchange(comma, ",");
      if constexpr (requires { typename List::mapped_type; }) {
        output += "{k:";
        Add(entry.first);
        output += ",v:";
        Add(entry.second);
        output += '}';
      } else {
        Add(entry);
      }
    }
    output += ']';
  }

  void AddText(std::string_view text);
  void AddBytes(std::span<const uint8_t> bytes);
  void AddMessage(const google::protobuf::Message& message);
  void AddField(const google::protobuf::Message& message,
                const google::protobuf::FieldDescriptor& field, int index);

  const Texts texts;
  std::string output;
};

}  // namespace game
