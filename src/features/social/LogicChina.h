#pragma once
#include <optional>
#include <vector>

#include "engine/text/Pattern.h"
#include "net/LogicBase.h"

namespace game {

/// Masks the forbidden words of the table "bagwords" in what the player is about to send.
class LogicChina final : public LogicBase {
 public:
  /// Trims the text and puts one "*" in place of each match.
  std::string ReplaceGagWord(std::string_view input);
  /// Returns the first forbidden word, also one that is broken up by blanks or punctuation.
  std::optional<std::string> FindGagWord(std::string_view input);

 private:
  void InitBagWords();

  std::vector<engine::Pattern> bagWords;
};

}  // namespace game
