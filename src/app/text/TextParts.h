#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// One entry of a packed text such as "8:301:5|1:0:500", read by position. What is not there reads
/// as "" or 0, so a short text from a server does no harm.
class TextParts {
 public:
  TextParts(std::string_view entry, char separator);

  /// Returns the entries of a text; "" and "0" are empty lists. With `numbers`, an entry that does
  /// not begin with so many whole numbers is logged and dropped.
  static std::vector<TextParts> Entries(std::string_view text, char entrySeparator = '|',
                                        char fieldSeparator = ':', int numbers = 0);

  int Count() const { return int(parts.size()); }
  bool IsInt(int index) const;
  int Int(int index) const;
  float Float(int index) const;
  const std::string& Text(int index) const;

 private:
  std::vector<std::string> parts;
};

/// The parts between the separators, empty ones too; no parts in an empty text.
std::vector<std::string> SplitText(std::string_view text, char separator = '|');

/// The whole numbers of a list such as "3|5|8"; a part that is no number is logged and left out.
std::vector<int> ParseInts(std::string_view text, char separator = '|');

}  // namespace game
