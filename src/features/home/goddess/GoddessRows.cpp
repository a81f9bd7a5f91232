/*
 * Fills two kinds of list rows: an attribute with its bonus, and one item of a price. Both
 * functions are static and take the row first, so that a list can call them with each row and its
 * data.
 */
#include "features/home/goddess/GoddessRows.h"

#include "cards/model/CardTexts.h"
#include "cards/model/EffectInfoConfig.h"
#include "player/model/PropInfo.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"
#include "ui/items/LogicItem.h"

namespace game {

void GoddessEffectRow::Fill(GoddessEffectRow& row, const GoddessEffect& effect) {
  // Ids up to kPriority share one fixed word; only higher ones are looked up.
  if (effect.id <= GoddessEffect::kPriority) {
    row.name->SetText(Text(kPriorityWord));
  } else {
    const auto kind = EffectInfoList::GetAttributeInfoById(effect.id);
    row.name->SetText(kind ? kind->name : "");
  }
  row.value->SetText(Format("+ {0}", effect.value));
}

void GoddessCostRow::Fill(GoddessCostRow& row, const ItemData& need) {
  LogicItem::SetItemSprite(*row.icon, need);
  LogicItem::AddItemSkip(row.icon->GetObject(), need.type, need.id);
  if (need.type == ItemType::Prop && need.id == PropDef::PropId_GoddessTear) {
    const int held = GetModel<PropWarehouseModel>().GetPropNum(need);
    // Holding 3 of 5 gives "[ff0000]3/5[-]" in red, while 5 of 5 is already green.
    row.value->SetText(
        Format("[{0}]{1}/{2}[-]", held < need.num ? "ff0000" : "00ff00", held, need.num));
    return;
  }
  const std::string price = ShortNumber(need.num, {.limit = 99999});
  row.value->SetText(GetModel<UserModel>().coin < need.num ? "[ff0000]" + price + "[-]" : price);
}

}  // namespace game
