/*
 * Shows how much mp the goddess has gathered and lets a tap call her. Init binds the gauge to the
 * side's goddess, and from then on her events drive it: a change of mp redraws count, fill and
 * glow, and her appearance puts up a short-lived banner. The tap only asks her to appear; the
 * banner waits for onAppear.
 */
#include "battle/screens/hud/GoddessGauge.h"

#include "app/assets/ResourceMgr.h"
#include "battle/control/Goddess.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield2D.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"

namespace game {

// The division works on mp - 1, so an exact multiple leaves the gauge full instead of empty. With
// a price of 50, 100 mp give a count of 1 and a fill of 1, while 120 mp give 2 and 0.4.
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
    On(goddess->onAppear, [this, &controller, goddess, row = *row] {
      ShowCall(row, goddess->goddessStarInfo);
      if (const auto& texts = controller.fight().field.bf2D) texts->KeepClear(*call);
    });
  }
  On(PointerEvents::Of(*btnGoddess).click, [&controller, goddess] {
    if (!controller.auto_()) goddess->Appear();
  });
  On(goddess->onMpChange, [this, goddess] { OnGoddessMpChange(*goddess); });
  // Draws the state she is in now, without waiting for her first change of mp.
  OnGoddessMpChange(*goddess);
}

void GoddessGauge::ShowCall(const GoddessInfo& goddess, const GoddessStarInfo& stars) {
  constexpr float kSeconds = 1.8f;
  // An earlier banner goes before `call` is overwritten, so two never stand over each other.
  if (call) call->Destroy();
  // The gauge leaves the screen with the balls, so this goes beside it.
  Object& hud = *GetObject().Parent()->Parent();
  call = ResourceMgr::CreateGameObject("Game/Player/UIFighting/GoddessCall", hud);
  call->Find("Head")->Get<PictureWidget>()->SetPath(goddess.HeadPath());
  call->Find("Name")->Get<Label>()->SetText(goddess.name);
  call->Find("Deed")->Get<Label>()->SetText(stars.buff);
  endCall = After(kSeconds, [this] { call->Destroy(); });
}

void GoddessGauge::OnGoddessMpChange(const Goddess& goddess) {
  constexpr float kSpentAlpha = 0.35f;
  const int price = BattleConstants::Get().goddessExeMp;
  const Charge charge = ChargeOf(goddess.mp(), price);
  if (goddess.mp() == 0 && goddess.mpRest() == 0) btnGoddess->SetAlpha(kSpentAlpha);
  goddessLabel->GetObject().SetActive(charge.count > 0);
  goddessLabel->SetText(charge.count);
  goddessProgress->SetFillAmount(charge.fill);
  goddessEffectGO->SetActive(goddess.mp() >= price);
}

}  // namespace game
