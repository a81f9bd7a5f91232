/*
 * Fills one cell with a piece of equipment. Both list variants go through Show for the frame,
 * icon, name and stars, then add their own marks and a tap that opens the tip.
 */
#include "features/equipment/pieces/ItemNEquip.h"

#include "features/equipment/model/EquipTexts.h"
#include "features/equipment/pieces/DialogNewEquipTip.h"
#include "ui/items/LogicItem.h"

namespace game {

void ItemNEquip::Show(const NewEquipInfo& row, const NEQModel* owned) {
  recordid = owned ? owned->recordid : 0;
  LogicItem::SetItemBG(*frame, row.quality);
  LogicItem::SetItemSprite(*icon, ItemType::CardNewEquip, row.id);
  LogicItem::SetSpritePerfect(*icon, *frame);
  name->SetText(row.name);
  // Only a row with a refining_id above 0 has stars at all, and a piece that is merely offered
  // shows none of them lit.
  stars.Show(row.refining_id > 0, owned ? owned->Stars() : 0);
}

void ItemNEquip::Show(const NEQModel& piece) {
  GetObject().SetName(Format("neqItem_{0}", piece.recordid));
  Show(*piece.eqInfo, &piece);
}

void ItemNEquip::SetStars(int count) { stars.Show(true, count); }

void ItemNEquip::InitDataLib(const NEQModel& piece, EquipStatus status, const NEQModel* worn) {
  Show(piece);
  mask->SetActive(status == EquipStatus::Unusable);
  better->SetActive(status == EquipStatus::Better);
  // The worn piece is captured as a record number, so the tap does not depend on the pointer still
  // being valid.
  OnTap(this, [this, wornRecord = worn ? worn->recordid : 0] {
    auto& model = GetModel<CardNEquipModel>();
    // Read before the news is raised: the library panel answers it by refreshing, which can fill
    // this cell anew.
    const int record = recordid;
    SetNewEquipTip(GetObject(), record, EquipPress::Library, wornRecord);
    model.RefleshUI.Raise(EquipNews::Tapped, record);
  });
}

void ItemNEquip::InitDataEnchantSelect(const NEQModel& piece) {
  Show(piece);
  score->SetText(Format("{0} {1}", Text(kScoreCaption), piece.Score()));
  // An id below 1 means no enchantment, and an id without a row is shown the same way.
  const auto row = piece.enchatId >= 1 ? Find<EnchatInfo>(piece.enchatId) : std::nullopt;
  enchant->SetText(row ? "[A257FF]" + Text(kEnchantCaption) + ":" + row->name + "[-]"
                       : Text(kHasNoEnchant));
  OnTap(frame, [this] { SetNewEquipTip(GetObject(), recordid, EquipPress::Enchant); });
}

}  // namespace game
