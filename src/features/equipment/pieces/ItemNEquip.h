#pragma once
#include "cards/model/equipment/CardNEquipModel.h"
#include "features/equipment/model/EquipRules.h"
#include "ui/Toolkit.h"
#include "ui/items/RefiningStars.h"

namespace game {

/// A piece of equipment in its frame, with its stars. A skin may leave out the name and the marks.
class ItemNEquip : public Row {
 public:
  int recordid = 0;

  /// `owned` is null for a piece that is only offered.
  void Show(const NewEquipInfo& row, const NEQModel* owned);
  /// Shows a piece, and names the object "neqItem_" and the record. The piece has to have a row.
  void Show(const NEQModel& piece);
  /// Shows a piece of the library: a tap shows its tip, beside that of the piece that the general
  /// wears there.
  void InitDataLib(const NEQModel& piece, EquipStatus status, const NEQModel* worn);
  /// Shows a piece of the enchant picker: a tap on the frame shows its tip.
  void InitDataEnchantSelect(const NEQModel& piece);
  void SetSelect(bool value) { select->SetActive(value); }
  /// Shows other stars than the piece's own.
  void SetStars(int count);

 private:
  Part<Sprite> frame{this, "bg"};
  Part<Sprite> icon{this, "icon"};
  RefiningStars stars{this, "star"};
  Part<Label> name{this, "name", Optional};
  Part<Object> select{this, "select", Optional};
  Part<Object> better{this, "tip", Optional};
  Part<Object> mask{this, "mask", Optional};
  Part<Label> score{this, "fight_val", Optional};
  Part<Label> enchant{this, "ench", Optional};
};

}  // namespace game
