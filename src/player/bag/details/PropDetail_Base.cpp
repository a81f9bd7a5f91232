#include "player/bag/details/PropDetail_Base.h"

#include "ui/items/LogicItem.h"

namespace game {

void PropDetail_Base::SetData(const PropRecord& record, const ItemTypeInfo* itsKind) {
  if (record == prop && itsKind == kind) {
    // The bag may have changed while another family was shown.
    OnItemCountChange();
    return OnWarehuseModelUpdateFinish();
  }
  prop = record;
  kind = itsKind;
  // Elsewhere all chips look alike, but in the bag each has the look of its own row.
  const bool isChip = prop->item_type == ItemType::SkinChip;
  const ItemType look = isChip ? ItemType::Prop : prop->item_type;
  LogicItem::SetItemSprite(*headSprite, look, prop->item_id);
  LogicItem::SetItemBG(*qualitySprite, look, prop->item_id);
  LogicItem::SetSpritePerfect(*headSprite, *qualitySprite);
  nameLabel->SetText(LogicItem::GetItemName(look, prop->item_id));
  typeLabel->SetText(kind ? kind->name : "");
  Explain(LogicItem::GetItemDescribe(look, prop->item_id));
  PropDetail_Base::OnItemCountChange();
  Draw();
}

void PropDetail_Base::OnItemCountChange() { countLabel->SetText(prop->item_num); }

void PropDetail_Base::Explain(const std::string& text) {
  const bool isColoured = text.starts_with("[322213]");
  describeLabel->SetText(isColoured ? text : "[322212]" + text + "[-]");
}

}  // namespace game
