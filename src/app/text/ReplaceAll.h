#pragma once
#include <string>
#include <string_view>

namespace game {

/// Returns the text with every `mark` replaced. What is put in is not searched again.
inline std::string ReplaceAll(std::string text, std::string_view mark, const std::string& with) {
  if (mark.empty()) return text;
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += with.size()) {
    text.replace(at, mark.size(), with);
  }
  return text;
}

}  // namespace game
