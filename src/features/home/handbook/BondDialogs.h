#pragma once
#include "battle/screens/formation/BondRows.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {

/// Who a general was, and the bonds that he belongs to. Argument 0: the general.
class PanelGeneralAbout final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelGeneralAbout,
                                   .skin = "Game/Handbook/PanelGeneralAbout",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void Fill();

  Part<ScrollView> view{this, "PanelScrollView"};
  Part<Label> labelDes{this, "PanelScrollView/LabelText"};
  Part<Object> comboGO{this, "PanelScrollView/Combo"};
  Copies<ComboSkillItem> comboSkillItems{this, "PanelScrollView/Combo"};
};

/// All bonds. Argument 0: the collected generals, who are shown in colour.
class PanelComboSkills final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelComboSkills,
                                   .skin = "Game/Handbook/PanelComboSkills",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<ScrollView> view{this, "ScrollView"};
  Copies<ComboSkillItem> table{this, "ScrollView/Table"};
};

}  // namespace game
