/*
 * Turns a card's row into what the player sees of its quality and rebirths: a coloured name, and a
 * badge placed in a frame or above a label. The calls that take a card id look up the row first,
 * and the badge calls all end in the one that takes a count. Nothing is stored between calls.
 */
#include "cards/LogicRebirth.h"

#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "ui/generals/RebirthBadge.h"

namespace game {
namespace {

constexpr int kBadgeRoom = 34;
constexpr Vector3 kAboveName{-35, 55, 0};

// Id 0 means no card, so it gives null without a lookup, and the callers then leave their widget
// as it was.
const CardInfo* RowUnlessEmpty(int cardId) {
  return cardId == 0 ? nullptr : CardInfoList::GetCardInfoById(cardId);
}

}  // namespace

void LogicRebirth::SetCardRebirthIcon(Object& parent, int rebirth, Vector3 position,
                                      bool noRebirthIsDestroy) {
  // The `game::` is needed: the plain name would find this member first and call it without end.
  game::SetCardRebirthIcon(parent, rebirth, position, noRebirthIsDestroy);
}

void LogicRebirth::SetCardRebirthIcon(Object& parent, const CardInfo& card, Vector3 position,
                                      bool noRebirthIsDestroy) {
  SetCardRebirthIcon(parent, card.rebirth, position, noRebirthIsDestroy);
}

void LogicRebirth::SetIconInCardBG(Sprite& frame, int cardId, bool noRebirthIsDestroy) {
  const CardInfo* card = RowUnlessEmpty(cardId);
  if (!card) return;
  // Offsets from the centre, with half the badge's room kept inside the edge: a frame of 134 by
  // 154 gives (-50, 60).
  const Vector3 corner(-(frame.Width() - kBadgeRoom) / 2, (frame.Height() - kBadgeRoom) / 2, 0);
  SetCardRebirthIcon(frame.GetObject(), *card, corner, noRebirthIsDestroy);
}

void LogicRebirth::SetIconInCardName(Label& name, int cardId, bool noRebirthIsDestroy) {
  const CardInfo* card = RowUnlessEmpty(cardId);
  if (!card) return;
  SetNameColor(name, *card);
  SetCardRebirthIcon(name.GetObject(), *card, kAboveName, noRebirthIsDestroy);
}

void LogicRebirth::SetNameColor(Label& name, const CardInfo& card) {
  const GeneralInfo* general = card.generalInfo();
  const QualityInfo* quality = card.qualityInfo();
  if (!general || !quality) return;
  // A `lv` of 2 appends "+2", while 0 appends nothing.
  const std::string step = quality->lv > 0 ? "+" + std::to_string(quality->lv) : "";
  name.SetText(QualityInfoList::GetNameColorByQualityId(quality->color) + general->name + step +
               "[-]");
  name.SetGradient({});
}

}  // namespace game
