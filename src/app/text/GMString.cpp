#include "app/text/GMString.h"

#include <string_view>

namespace game {

std::string GMString(std::string text) {
  constexpr std::pair<std::string_view, std::string_view> marks[] = {
      {"<br/>", "\n"}, {"<br>", "\n"}, {"&nbsp;", " "}};
  for (const auto& [mark, shown] : marks) {
    for (size_t at = text.find(mark); at != text.npos; at = text.find(mark, at)) {
      text.replace(at, mark.size(), shown);
    }
  }
  return text;
}

}  // namespace game
