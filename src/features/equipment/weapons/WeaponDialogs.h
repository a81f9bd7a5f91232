#pragma once
#include "cards/model/choosing/CardGroups.h"
#include "cards/model/skills/SkillInfo.h"
#include "cards/widgets/CardGroup.h"
#include "features/equipment/model/DivineTroopsModel.h"
#include "features/shared/shops/CountPicker.h"
#include "player/model/PropWarehouseModel.h"

namespace game {

/// Asks how much of a material to quench a weapon with. Arguments: the `PropModeAndInfo`, the
/// weapon.
class PanelDivineTroopsBatch final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDivineTroopsBatch,
                                   .skin = "Game/DivineTroops/PanelDivineTroopsBatch",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  PropModeAndInfo info{};
  Part<Sprite> frame{this, "iconPanel"};
  Part<Sprite> icon{this, "icon"};
  Part<Label> labelTitle{this, "labelTitle"};
  Part<Label> desc{this, "desc"};
  CountPicker picker{this, "numPanel"};
  Part<Object> btnBuy{this, "Foot/BtnBuy"};
};

/// One skill of a weapon, and whether a level of it can be learned. Arguments: the skill, its
/// level, the weapon, the `Slot`, the weapon's total level.
class PanelDivineTroopsSkillUp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDivineTroopsSkillUp,
                                   .skin = "Game/DivineTroops/PanelDivineTroopsSkillUp",
                                   .maskStyle = BlackAlpha};
  enum Slot { First = 0, Second = 1, Exclusive = 2, Preview = 4 };

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowSkill();
  void ShowDescription(const DivineTroopsModel::Weapon* weapon);
  /// Returns nothing if a level can be learned.
  std::optional<std::string> WhyNot(const DivineTroopsModel::Weapon* weapon) const;

  const SkillInfo* skill = nullptr;
  int nowLv = 0, dtid = 0, spos = Preview, allLv = 0;

  Part<Sprite> icon{this, "SpriteHead"};
  Part<Label> name{this, "nameText"};
  Part<Label> desc{this, "descTxt"};
  Part<Label> remark{this, "remarkTxt"};
  Part<Object> level{this, "lv"};
  Part<Label> levelText{this, "lv/lvTxt"};
  Part<Object> exclusive{this, "zslabel"};
  Part<Object> unlearned{this, "wjhlabel"};
  Part<Object> btnEnter{this, "Foot/BtnEnter"};
  Part<Label> enterCaption{this, "Foot/BtnEnter/Label"};
  GuideButton guideEnter{this, BtnId::SceneDivineTroops_btnEnter, "Foot/BtnEnter"};
};

/// Lets the player pick who wears a weapon. It shares its grouping and place with the card bag.
class PanelDivineTroopCard final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDivineTroopCard,
                                   .skin = "Game/DivineTroops/PanelDivineTroopCard",
                                   .maskStyle = BlackAlpha};
  static constexpr int perRows = 7;

 private:
  void OnInitDone() override;
  void ShowCards();

  Tabs tabs{this, "PanelDivineTroopCard.tabs", CardTabNames()};
  List<CardGroup> wrap{this, "panel_scrollview/drag"};
};

}  // namespace game
