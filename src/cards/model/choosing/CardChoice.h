#pragma once
#include "cards/model/CardModel.h"
#include "cards/model/choosing/CardSelector.h"

namespace game {

/// What a feature asks of the general picker.
struct CardChoice {
  /// The order of the answer: as chosen, the shortest reach first, or the lowest quality first.
  enum class SortType { None = 0, Atk_dictance = 1, Quality = 2 };

  int selectLimit = 0;  // 0 or less = any number
  /// The candidates. Left out, they are all owned cards, and the picker sorts the store itself.
  std::optional<CardRecords> cardList = {};
  std::vector<int> hadSelectRecords = {};  // chosen at the start
  bool showHadUp = false;                  // members of line-ups are marked
  bool isCanSelectSameGeneral = true;
  bool selectOverIsTip = true;  // if false, a card beyond the limit replaces the last one
  std::optional<CardSelector> cardSelect = {};
  std::vector<int> ExploringList = {};  // records that are away and cannot be chosen
  SortType sortType = SortType::None;
  /// Called with the chosen records when the player confirms. The list may be empty.
  std::function<void(const std::vector<int>&)> OnClickBack = {};
};

}  // namespace game
