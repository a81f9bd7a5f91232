#pragma once
#include "features/draws/reveal/TimeCardModelInfo.h"

namespace game {

/// Turns one card over in a flash of light, and lets the player throw it away.
class CardBagEffect final : public Row {
 public:
  std::function<void()> cardBagRolled;  // the face is shown
  std::function<void()> cardBagFlyed;   // the card has been thrown away

  /// Turns the face-down card `back` into the reward.
  void DrawItemCard(Object& back, const ItemData& reward);

 private:
  void Created() override;
  Routine Turn(Object& back, int color);
  void ShowQuality(std::optional<int> color);
  void AllowThrow(bool isAllowed);
  void ClickWhite();
  void DargEndWhite();
  void FlyCardFront(Vector2 to);

  Vector2 deltaVal{0};  // the last step of a swipe

  Part<Object> cardFront{this, "Item"};
  Part<Object> effwhite{this, "effectWhite"};
  Part<TapBox> throwBox{this, "effectWhite"};
  Part<Object> throwHint{this, "Hint"};
  Part<Object> effCommon{this, "lvsechouka"};
  Parts<Object> commonColors{this, "lvsechouka/{0}", RevealWhite, RevealGreen};
  Part<Object> effBetter{this, "lansechouka"};
  Part<Object> effGood{this, "zisechouka"};
  GuideButton guideFlash{this, BtnId::PanelLuckyCard_OneBefore};
  RoutineHandle turning;
};

}  // namespace game
