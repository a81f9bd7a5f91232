#include "features/state_war/points/PanelStateWarBatchBuy.h"

namespace game {

void PanelStateWarBatchBuy::OnSetArgs(const Args& args) {
  constexpr int kMostAtOnce = 999;
  const auto kind = WarPoints(args.Int(0));
  const bool isAction = kind == WarPoints::Action;
  const int had = args.Int(1), left = std::clamp(args.Int(2) - had, 0, kMostAtOnce);
  const std::string formula = ClientConfig::GetString(isAction ? "action_formula" : "move_formula");
  icon->SetSpriteName(isAction ? "label_jl" : "label_xjl");
  labelName->SetText(NameOfPoints(kind));
  labelMaxNum->SetText(left);
  picker.changed = [=, this, points = args.Int(3)](int count) {
    labelCoin->SetText(WarPointsPrice(kind, formula, had, count));
    batchLabel->SetText(points * count);
    // With 0 left the button stays, so that a click tells why.
    SetLook(btnBuy, "btn_1", count > 0 || left == 0 ? ButtonLook::Normal : ButtonLook::Disabled);
  };
  picker.Begin(1, left);
}

}  // namespace game
