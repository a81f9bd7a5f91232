#pragma once
#include <string>
#include <unordered_map>
#include <vector>

namespace game {

/// What the servers say by number when they refuse something: the table "lang".
class ReportTexts {
 public:
  /// The text with its arguments in red; an unknown key gives a text that says so.
  std::string Get(int key, const std::vector<std::string>& args);
  std::string Get(int key);

 private:
  const std::string* Find(int key);
  void
  Load();  // tried again as long as the texts are missing, since the table may still be downloaded

  std::unordered_map<int, std::string> texts;
};

}  // namespace game
