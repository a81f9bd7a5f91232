/*
 * Puts the parts of the fight's screen together and lets the battle's events drive them.
 * OnInitDone hands each part its source and then listens: arriving attackers fill the generals'
 * bars, a new round looks for a boss, and a change of state slides the bottom bar in or out.
 * StartFight comes later and brings the first balls. The lane for notices is shared with other
 * screens, so it is lowered here and put back on destruction.
 */
#include "battle/screens/hud/UIFighting.h"

#include "app/assets/ResourceMgr.h"
#include "battle/field/AniOnce.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield2D.h"
#include "battle/field/Battlefield3D.h"
#include "battle/screens/Player.h"

namespace game {
namespace {

constexpr Vector3 kBottomIn{0}, kBottomOut{0, -220, 0};
constexpr float kWarningSeconds = 5;
constexpr float kBelowBars = -68;

/// The generals' bars lie where notices run.
void MoveNoticeLane(float y) {
  // OnDestroyFront comes through here too, and the layers may be gone by then.
  if (!LayerMgr::hasInstance()) return;
  Object& lane = LayerMgr::GetInstance().GetLayer(LayerType::Tips).GetObject();
  lane.SetPosition({lane.Position().x, y, lane.Position().z});
}

}  // namespace

UIFighting::UIFighting(Player& player) : player(player), bf3D(*player.battlefield->bf3D) {
  SetMainSkinPath("Game/Player/UIFighting/UIFighting");
}

void UIFighting::OnInitDone() {
  TeamController& ours = *bf3D.attackController;
  top->Init(player, bf3D);
  skillPool->Init(ours, player.onActiveSkillEnabled);
  goddess->Init(ours);
  combo->Init(*ours.comboRecoder);
  if (const auto& texts = player.battlefield->bf2D) {
    texts->KeepClear(combo->GetObject());
    texts->KeepClear(bossStatus->GetObject());
  }
  // The bar starts off screen, in step with isBottomIn being false; SlideBottom relies on the two
  // agreeing.
  bottomTrans->SetPosition(kBottomOut);
  MoveNoticeLane(kBelowBars);
  On(bf3D.BattleEvent.AttackerCome, [this] { SetGStatuses(); });
  On(bf3D.BattleEvent.RoundChange, [this] { OnRoundChange(); });
  On(bf3D.BattleEvent.StateChange, [this](BattleState state) { OnStateChange(state); });
}

void UIFighting::OnDestroyFront() { MoveNoticeLane(0); }

void UIFighting::StartFight() { skillPool->BornComboSkillBall(); }

/// The front of the line is on the right, as on the stage.
void UIFighting::SetGStatuses() {
  gStatuses.Show(Persons(bf3D.attackers.rbegin(), bf3D.attackers.rend()),
                 [](GStatus& bar, Person* unit) {
                   bar.GetObject().SetName(Format("person_{0}", bar.index));
                   bar.SetPerson(unit);
                 });
}

void UIFighting::OnRoundChange() {
  const auto boss = std::ranges::find_if(
      bf3D.defenders, [](const Person* unit) { return unit->personModel.isBoss(); });
  if (boss != bf3D.defenders.end()) {
    bossStatus->SetPerson(*boss);
  } else if (player.playerData.type != PlayerType::Country || !player.playerData.countryIsCalled) {
    return;
  }
  if (const auto warning =
          ResourceMgr::CreateGameObject("Effects/Player/Scence_Boss Warning", skin())) {
    warning->Attach<AniOnce>(kWarningSeconds, false);
  }
}

void UIFighting::OnStateChange(BattleState state) {
  if (state == BattleState::End) {
    // At the end the bar vanishes at once and no notice goes to the guide, so the flag is reset
    // here and not through SlideBottom.
    isBottomIn = false;
    Tween::Move(*bottomTrans, kBottomOut, {.seconds = 0});
    return;
  }
  if (state == BattleState::Running) skillPool->HideDetails();
  SlideBottom(state == BattleState::Fighting);
}

void UIFighting::SlideBottom(bool in) {
  // Leaves early only if the bar was out and stays out, as when one state other than Fighting
  // follows another. Moving in is repeated even when the bar is in already, and the guide is told
  // again.
  if (!std::exchange(isBottomIn, in) && !in) return;
  Tween::Move(*bottomTrans, in ? kBottomIn : kBottomOut, {.seconds = 0.25f, .curve = 2});
  TellGuide(in ? "SkillBallsShow" : "SkillBallsHide");
}

}  // namespace game
