#include "battle/screens/hud/GoddessGauge.h"

#include "battle/control/Goddess.h"
#include "battle/control/TeamController.h"
#include "battle/model/BattleConstants.h"

namespace game {

GoddessGauge::Charge GoddessGauge::ChargeOf(int mp, int price) {
  if (mp <= 0 || price <= 0) return {};
  const int count = (mp - 1) / price;
  return {count, float(mp - count * price) / float(price)};
}

void GoddessGauge::Init(TeamController& controller) {
  Goddess* goddess = controller.goddess.get();
  GetObject().SetActive(goddess != nullptr);
  if (!goddess) return;
  if (const auto row = Find<GoddessInfo>(goddess->goddessStarInfo.id)) {
    goddessIcon->SetPath(row->HeadPath());
    name->SetText(row->name);
  }
  On(PointerEvents::Of(*btnGoddess).click, [&controller, goddess] {
    if (!controller.auto_()) goddess->Appear();
  });
  On(goddess->onMpChange, [this, goddess] { OnGoddessMpChange(*goddess); });
  OnGoddessMpChange(*goddess);
}

void GoddessGauge::OnGoddessMpChange(const Goddess& goddess) {
  const int price = BattleConstants::Get().goddessExeMp;
  const Charge charge = ChargeOf(goddess.mp(), price);
  if (goddess.mp() == 0 && goddess.mpRest() == 0) goddessIcon->GetObject().SetActive(false);
  goddessLabel->GetObject().SetActive(charge.count > 0);
  goddessLabel->SetText(charge.count);
  goddessProgress->SetFillAmount(charge.fill);
  goddessEffectGO->SetActive(goddess.mp() >= price);
}

}  // namespace game
