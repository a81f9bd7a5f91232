#pragma once
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "net/LogicBase.h"

namespace game {

struct CardInfo;

/// Writes a card's name in the colour of its quality, and shows how often its general was reborn.
/// A card without a row changes nothing. With `noRebirthIsDestroy` a badge that is not needed is
/// destroyed instead of hidden.
class LogicRebirth final : public LogicBase {
 public:
  static void SetCardRebirthIcon(Object& parent, int rebirth, Vector3 position,
                                 bool noRebirthIsDestroy = false);
  static void SetCardRebirthIcon(Object& parent, const CardInfo& card, Vector3 position,
                                 bool noRebirthIsDestroy = false);
  /// The badge in the upper left corner of a frame.
  static void SetIconInCardBG(Sprite& frame, int cardId, bool noRebirthIsDestroy = false);
  /// The coloured name, with the badge above it.
  static void SetIconInCardName(Label& name, int cardId, bool noRebirthIsDestroy = false);
  static void SetNameColor(Label& name, const CardInfo& card);
};

}  // namespace game
