#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/equipment/model/EquipTipText.h"
#include "ui/Toolkit.h"

namespace game {

/// A floating card that tells all about a piece of equipment, with buttons to wear, take off and
/// enchant it. There are two at most, on the alert layer.
class DialogNewEquipTip final : public Row {
 public:
  enum class Place { Alone = 0, Candidate = 1, WornNow = 2 };

  /// It grows out of `from`. `record` is 0 for a piece that is only offered.
  void InitData(const Object& from, const NewEquipInfo& row, int record, EquipPress press,
                Place place);
  void Shrink();

 private:
  void Created() override;
  void ShowWords(const NEQModel* owned);
  void ShowButtons();
  void GrowFrom(const Object& from);
  void Dismiss();
  void Use();
  void Enchant();

  const NewEquipInfo* neqInfo = nullptr;
  int neqRecordId = 0;
  EquipPress pressType = EquipPress::Reward;
  Place moveType = Place::Alone;
  bool isClosing = false;

  Part<Object> mask{this, "BtnMask"};
  Part<Sprite> card{this, "BG"};
  Part<Object> picture{this, "BG/Top/SpriteIcon"};
  Part<Object> iconHad{this, "BG/Top/iconHad"};
  Part<Label> name{this, "BG/Top/LabelName"};
  Part<Label> head{this, "BG/Top/LabelHead"};
  Part<Label> professions{this, "BG/Top/LabelPrefession"};
  Part<ScrollView> view{this, "BG/Top/groupScroll"};
  Part<Label> attributes{this, "BG/Top/groupScroll/LabelAttribute"};
  Part<Label> desc{this, "BG/Top/groupScroll/LabelDesc"};
  Part<Object> buttons{this, "BG/Foot"};
  Part<Object> btnUse{this, "BG/Foot/BtnUse"};
  Part<Label> useCaption{this, "BG/Foot/BtnUse/Label"};
  Part<Object> btnEnchat{this, "BG/Foot/BtnEnchat"};
};

/// Shows the tip of an owned piece; with `wornRecord`, that of the worn one beside it.
void SetNewEquipTip(const Object& from, int record, EquipPress press, int wornRecord = 0);
/// Shows the tip of a reward or of goods.
void SetNewEquipTip(const Object& from, const NewEquipInfo& row);
/// Removes both tips at once.
void CloseNewEquipTip();

}  // namespace game
