#pragma once
#include "cards/model/CardModel.h"
#include "features/equipment/stones/StoneViews.h"

namespace game {

/// The stone tab: a general's three slots, and the rune word that they spell or might spell.
class CardStone final : public Row {
 public:
  /// Called when a stone has been set or taken out.
  std::function<void()> CardStoneChangeNotifiler;

  void GetCardId(CardRecord card);

 private:
  struct ItemCardStone : ItemStone {
    Part<Label> lblName{this, "name"};
    Part<Label> lblLevel{this, "lv"};
    Part<Label> lblValue{this, "value"};
    Part<Label> lblRule{this, "rule"};
    Part<Object> empty{this, "add"};
    Part<Object> lock{this, "lock"};
    Part<Object> select{this, "select"};
    Part<Object> btnDel{this, "btnDel"};
  };
  struct stoneItemRune : Row {
    void InitData(const rune_wordConfig& word, const WornStones& worn, bool isrune);

    Part<Label> lblName{this, "labelName"};
    Part<Label> lblValue{this, "labelValue"};
    Parts<Label> lblrune{this, "rule{0}", 1, kStoneSlots};
  };

  void Created() override;
  void ShowSlots();
  void FillSlot(ItemCardStone& item, int slot);
  void SetRule();
  bool IsLocked(int slot) const;
  void OnClickIcon(int slot);
  void SendReqAddStone(int slot, const StoneStack& stone);
  void SendReqDelStone(int slot);
  void Changed();

  // Slots count from 1.
  CardRecord cardModel;
  WornStones worn;
  int highlighted = -1;

  ServerLink server{this};
  Copies<ItemCardStone> itemStones{this, "groupItem"};
  Part<Label> lblStoneTitle{this, "Affix/label"};
  Copies<stoneItemRune> runeList{this, "Affix/grid"};
  Part<Object> fxAddSuccess{this, "panel/Hunshi"};
  Call hidingEffect;
  GuideButton guideSlot{this, BtnId::SceneCardInfo_StonePos};
};

}  // namespace game
