#pragma once
#include "engine/widgets/text/Label.h"
#include "login/pay/LogicInternalPay.h"
#include "ui/PanelBase.h"

namespace game {

/// Lets the player choose with which of two services he pays the makers.
class PanelInternalPay final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelInternalPay,
                                   .skin = "Game/InternalPay/PanelInternalPay",
                                   .layerType = LayerType::Alert,
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  bool AcceptsClick() override;
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // the order's text, and the row of what is bought

  void Pay(int type);
  void Prepare(const std::string& order);

  enum { None, Alipay, WeChat };
  int internalPayType = 0;  // the chosen service, while its payment is being prepared
  LogicInternalPay::Purchase purchase;
  Part<Label> labelName{this, "LabelName"};
};

}  // namespace game
