#pragma once
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/dialogs/QuestionDialog.h"

namespace game {

/// Asks before premium currency is spent: a question, the amount with its icon, OK and Cancel.
class PanelPayAlertMsg final : public QuestionDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelPayAlertMsg,
                                   .skin = "Public/Prefab/PanelPayAlertPromp",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

  void OnInitDelegate(std::function<void()> ok, std::function<void()> cancel,
                      const std::string& text, int kind, const std::string& amount);

 private:
  void OnInitDone() override;

  Part<Label> question{this, "LabelText"}, amountLabel{this, "PayLabelText"};
  Part<Label> okLabel{this, "GroupBtn/BtnEnter/Label"},
      cancelLabel{this, "GroupBtn/BtnCancle/Label"};
  Part<Sprite> payIcon{this, "PayIcon"};
};

}  // namespace game
