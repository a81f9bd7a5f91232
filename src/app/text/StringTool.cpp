#include "app/text/StringTool.h"

#include "app/text/TextParts.h"
#include "engine/text/Pattern.h"

namespace game {

int StringTool::ConvertTimeToSecond(std::string_view clockText) {
  const TextParts parts(clockText, ':');
  return parts.Int(0) * 3600 + parts.Int(1) * 60 + parts.Int(2);
}

std::string StringTool::TransNumberToChinese(int digit) {
  static constexpr const char* digits[] = {"零", "一", "二", "三", "四",
                                           "五", "六", "七", "八", "九"};
  return digit >= 0 && digit <= 9 ? digits[digit] : "";
}

bool StringTool::IsEmail(std::string_view text) {
  // A name, then a bracketed address of numbers or the parts of a domain.
  static const auto pattern = engine::Pattern::Compile(
      R"(^([\w.-]+)@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.)|(([\w-]+\.)+))([a-zA-Z]{2,4}|[0-9]{1,3})(\]?)$)");
  return pattern->IsIn(text);
}

bool StringTool::IsNumAndEnCh(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, [](unsigned char letter) {
    return letter < 128 && std::isalnum(letter);
  });
}

}  // namespace game
