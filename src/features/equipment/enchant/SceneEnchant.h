#pragma once
#include "cards/model/equipment/CardNEquipModel.h"
#include "cards/model/equipment/EquipTables.h"
#include "cards/widgets/CostCell.h"
#include "ui/ReturnsAsLeft.h"
#include "ui/Toolkit.h"
#include "ui/buttons/DoubleTap.h"

namespace game {

/// Lays an enchant on a piece of equipment, in place of the one that it had. Optional argument: the
/// piece's record.
class SceneEnchant final : public SceneBase, public ReturnsAsLeft {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneEnchant,
                                  .skin = "Game/CardLibrary/NewCardEquip/SceneEnchant",
                                  .music = "scene_02home_music"};

  /// Makes a piece the one to enchant.
  void ClickItemSelectBack(int record);

 private:
  struct EnchantRow : Row {
    Part<Sprite> ground{this, "bg01"};
    Part<Sprite> icon{this, "icon"};
    Part<Label> name{this, "Name"};
    Part<Sprite> slot{this, "pos"};
  };

  Args ReturnArgs() const override { return Args(currentNEQid); }
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;
  void TakeNews(EquipNews news, int value);
  EquipRecord Chosen() const;
  const EnchatInfo* Highlighted() const;

  void ListEnchants();
  void InitItem(EnchantRow& row, const EnchatInfo& enchant);
  void SetShow(bool shows);
  void InitInfoPanel(bool shows);
  void ShowUses(const EnchatInfo& enchant);
  void ShowCosts(const EnchatInfo& enchant);
  void InitNEqItem();
  void showSelect();
  void Use();

  CardNEquipModel& neqModel = GetModel<CardNEquipModel>();
  int currentNEQid = 0;
  int curSelectCard = 0;  // whose pieces the picker shows first
  std::vector<EnchatInfo> infos;
  std::optional<TextId<>> IsEngoin;  // why the costs cannot be paid
  DoubleTap tap;

  SlidePane scrollPanel{this,
                        "PanelContent/ScrollViewPanel",
                        {.hidden = {-762, -34, -20}, .shown = {-386, -34, -20}}};
  List<EnchantRow> wrap{this, "PanelContent/ScrollViewPanel/scrollview/Child"};
  Part<Object> infoPanel{this, "PanelContent/InfoPanel"};
  Part<Label> lblName{this, "PanelContent/InfoPanel/labelName"};
  Part<Label> lblCount{this, "PanelContent/InfoPanel/labelLaseTime"};
  Part<Label> lblPos{this, "PanelContent/InfoPanel/labelUsePos"};
  Part<Label> lblInfoAtt{this, "PanelContent/InfoPanel/TranAtt/labelAtt"};
  Copies<CostCell> itemList{this, "PanelContent/InfoPanel/need"};
  Part<Object> itemTran{this, "PanelContent/EffctPanel/Item"};
  Part<Object> picture{this, "PanelContent/EffctPanel/Item/Piece"};
  Part<Object> addSprite{this, "PanelContent/EffctPanel/Item/addSprite"};
  Part<Label> labelTip{this, "PanelContent/EffctPanel/Item/labelTip"};
  Part<Object> effItem{this, "PanelContent/EffctPanel/Item/fumotexiao"};
  Part<Object> attributePanel{this, "PanelContent/AttributePanel"};
  Part<Label> lblAttribute{this, "PanelContent/AttributePanel/label3"};
};

}  // namespace game
