#pragma once
#include "ui/Toolkit.h"
#include "ui/generals/CommonCard.h"
#include "ui/generals/GPreview.h"

namespace game {

/// The foes in a stage's dialog: a card for each, and their leader as a figure.
class StageFoes {
 public:
  explicit StageFoes(PartOwner* owner)
      : cards(owner, "Enemy/grid"), leaderPlace(owner, "Screen/Figure") {}

  /// The leader comes last. `mark` may change each card once it is filled.
  void Show(const std::vector<int>& npcIds, const std::function<void(CommonCard&)>& mark = {});

 private:
  Copies<CommonCard> cards;
  Part<Object> leaderPlace;
  Ref<GPreview> leader;
};

}  // namespace game
