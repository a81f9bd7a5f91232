/*
 * Declares the three dialogs around a rebirth: an explanation, a question and a celebration. Each
 * names its panel and skin in a static spec and wires its buttons in OnInitDone. The question
 * answers through a callback, and only the celebration reads arguments.
 */
#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Explains the rebirth.
class PanelReBirthDesc final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelReBirthDesc,
                                   .skin = "Game/ReBirth/PanelReBirthDesc",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;

  Part<Label> text{this, "ScrollView/Label"};
};

/// Asks before a rebirth.
class PanelTrueRebirth final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelTrueRebirth,
                                   .skin = "Game/ReBirth/PanelTrueRebirth",
                                   .maskStyle = BlackAlpha};
  // To be set by the opener. It runs on OK alone; while it is empty, OK logs an error and closes
  // the dialog.
  std::function<void()> reBirthTrue;

 private:
  void OnInitDone() override;
};

/// Celebrates a rebirth. Arguments: the `GeneralInfo` and the `general_card_rebirthInfo`.
class PanelReBirthSuccess final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelReBirthSuccess,
                                   .skin = "Game/ReBirth/PanelReBirthSuccess",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Object> cardInfo{this, "CardInfo"};
  Part<Label> level{this, "CardInfo/Lv"};
};

}  // namespace game
