#pragma once
#include "features/state_war/WarWidgets.h"

namespace game {

/// Asks before a march, with a box to tick for not being asked again.
class PanelStateWarAlert final : public WarPanel {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStateWarAlert,
                                   .skin = "Game/StateWars/PanelStateWarAlert",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};

  std::function<void(bool showNextTime)> okBack;

  void InitData(const std::string& content, bool showTipLabel, const std::string& tips,
                const std::string& okText) {
    label->SetText(content);
    tiplabel->GetObject().Parent()->SetActive(showTipLabel);
    tiplabel->SetText(tips);
    labelOK->SetText(okText);
  }

 private:
  void OnInitDone() override {
    OnButton("BtnSelect", [this] { tick->SetActive(!tick->IsActive()); });
    OnButton("BtnCancel", [this] { Close(); });
    OnButton("BtnOK", [this] {
      if (const auto answer = std::exchange(okBack, nullptr)) answer(!tick->IsActive());
      Close();
    });
  }

  Part<Label> label{this, "LabelText"};
  Part<Object> tick{this, "BtnSelect/Tick"};
  Part<Label> tiplabel{this, "BtnSelect/TipLabel"};
  Part<Label> labelOK{this, "Foot/BtnOK/Label"};
};

}  // namespace game
