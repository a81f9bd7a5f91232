/*
 * Shows one item of a price and tells whether the player can pay it. What he owns comes from his
 * money, from his stones plus a universal prop, or from the bag, depending on the item's type;
 * colour and result then rest on the same comparison.
 */
#include "cards/widgets/CostCell.h"

#include "cards/widgets/HoldTip.h"
#include "player/model/OwnMoney.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId<2> kOwnAndUniversal{4221};
constexpr Color kEnoughColor{0, 1, 0.5f}, kShortColor{1, 0, 0};

}  // namespace

bool CostCell::Show(const ItemData& need, const Options& options) {
  LogicItem::SetItemSprite(*icon, need);
  LogicItem::SetSpritePerfect(*icon, *frame);
  LogicItem::SetItemBG(*frame, need.type, need.id);
  LogicItem::CommonItemTips(frame->GetObject(), need);
  LogicItem::AddItemSkip(frame->GetObject(), need.type, need.id);
  name->SetText(LogicItem::GetItemName(need));

  const auto& bag = GetModel<PropWarehouseModel>();
  const bool isStones = need.type == ItemType::CardLevelUpStone;
  int owned = bag.GetPropNum(need);
  // For money the balance replaces the bag's count, and the label shows just the need, shortened
  // by the given rule.
  if (const auto money = MoneyOf(need.type)) {
    owned = *money;
    num->SetText(ShortNumber(need.num, options.coins));
  } else if (isStones) {
    const int universal = bag.GetPropNumByItemIds(ItemType::Prop, options.universalProp);
    num->SetText(Format("{0}+{1}/{2}", owned, universal, need.num));
    quationText->SetText(Text(kOwnAndUniversal, owned, universal));
    if (quation) ShowWhileHeld(*quation, *quationTip);
    // A universal prop replaces one stone: with 3 stones, 4 props and a need of 6 the label reads
    // "3+4/6", and 7 is enough.
    owned += universal;
  } else {
    num->SetText(Format("{0}/{1}", owned, need.num));
  }
  quation->SetActive(isStones);
  num->SetColor(owned >= need.num ? kEnoughColor : kShortColor);
  return owned >= need.num;
}

}  // namespace game
