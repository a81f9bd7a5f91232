#include "player/bag/PropCell.h"

#include "app/session/Session.h"
#include "ui/items/LogicItem.h"

namespace game {

void PropCell::Show(const PropRecord& shown, bool isChosen) {
  record = shown;
  GetObject().SetName(std::to_string(record->id));
  LogicItem::SetItemSprite(*icon, record->item_type, record->item_id);
  if (const Ref<Sprite> frame = Get<Sprite>()) {
    LogicItem::SetItemBG(*frame, record->item_type, record->item_id);
    LogicItem::SetSpritePerfect(*icon, *frame);
  }
  count->SetText(record->item_num > 1 ? std::to_string(record->item_num) : "");
  SetChosen(isChosen);
  const bool isEquipment = record->item_type == ItemType::CardNewEquip;
  const auto piece =
      isEquipment ? GetModel<CardNEquipModel>().GetNEQModelById(record->content) : nullptr;
  stars.Show(piece.get());
}

}  // namespace game
