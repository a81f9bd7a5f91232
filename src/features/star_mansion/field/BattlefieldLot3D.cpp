/*
 * Places the units of both teams, wakes the boss when the generals come near, and clears away the
 * fallen. StartFight creates the attackers once, while OnPrepareComplete runs for the first boss
 * and again for each later one, putting him to sleep and the state back to Running. Frame then
 * measures the gap to the focus, the foremost living attacker, whom the camera follows too. Pauses
 * and close-ups share UpdatePause, which decides anew for all units.
 */
#include "features/star_mansion/field/BattlefieldLot3D.h"

#include <numeric>

#include "app/tools/RandomTool.h"
#include "battle/screens/ground/BattlefieldGround.h"
#include "features/star_mansion/field/BattlefieldLot.h"

namespace game {
namespace {

/// Lets each attacker halt a step behind the one before him, so that none hides another.
void SpreadOut(const PersonModels& attackers) {
  constexpr float kLongestStep = 0.95f, kRoom = 4.75f;
  for (size_t i = 1; i < attackers.size(); ++i) {
    // Five attackers get steps of 0.95 and ten get 0.475, so the steps together stay below kRoom.
    // Reaches of 1, 1 and 3 become 1, 1.95 and 3. This relies on the models being sorted by reach.
    const float step = std::min(kLongestStep, kRoom / float(attackers.size()));
    float& distance = attackers[i]->attackDistance;
    distance = std::max(distance, attackers[i - 1]->attackDistance + step);
  }
}

}  // namespace

BattlefieldLot3D::BattlefieldLot3D(BattlefieldLot& field) : field(field), pool(field.pool) {}

void BattlefieldLot3D::StartFight() {
  constexpr float kFocusPeriod = 0.5f;
  CreateTeam(Team::Attack);
  // Done at once, as the timer first fires after half a period.
  UpdateFocusTarget();
  OnPrepareComplete();
  Every(kFocusPeriod, kFocusPeriod, [this] { UpdateFocusTarget(); });
}

void BattlefieldLot3D::OnPrepareComplete() {
  CreateTeam(Team::Defend);
  // Each new boss sleeps again, whatever the last one did. Init is raised last, when the state is
  // already Running.
  InactiveDefender();
  SetState(State::Running);
  for (const Ref<PersonLot>& boss : defenders) boss->PersonEvent.Init.Raise();
}

void BattlefieldLot3D::Frame() {
  constexpr float kWakingGap = 4.5f;
  // With the boss at x 10, a focus at 5.6 leaves 4.4 and wakes him. The change to Fighting ends
  // this test until the next boss.
  if (current == State::Running && !defenders.empty() && focus &&
      defenders.front()->x() - focus->x() < kWakingGap) {
    ActiveDefender();
  }
}

void BattlefieldLot3D::SetState(State value) {
  // The new value is in place before listeners run, and setting the same state again is silent.
  if (std::exchange(current, value) != value) BattleEvent.StateChange.Raise(value);
}

void BattlefieldLot3D::ActiveDefender() {
  if (std::exchange(defendersAct, true)) return;
  SetState(State::Fighting);
  field.onBossEngaged.Raise();
}

// --- Coming

std::vector<Vector3> BattlefieldLot3D::posVectors(int personNum) {
  constexpr float DISTANCE_X = 0.72f, DISTANCE_Z = 1.2f;
  // A larger team closes up, or its last would stand in the sky and behind the boss.
  constexpr int kRoomyTeam = 5;
  // Up to five units keep full steps. Ten get half, 0.36 and 0.6, and so take up the same depth as
  // five.
  const float closeness = float(kRoomyTeam) / float(std::max(personNum, kRoomyTeam));
  const float stepX = DISTANCE_X * closeness, stepZ = DISTANCE_Z * closeness;
  const float startZ =
      (PlayerDef::BATTLE_Z_MIN + PlayerDef::BATTLE_Z_MAX - float(personNum) * stepZ) / 2;
  std::vector<Vector3> places;
  for (int i = 1; i <= personNum; ++i) {
    places.emplace_back(float(i) * stepX, 0, startZ + float(i) * stepZ);
  }
  return places;
}

/// Those of the shortest reach stand nearest to the enemy, the taller further back.
void BattlefieldLot3D::CreateTeam(Team team) {
  const PlayerLotData& data = *field.playerLotData;
  const bool attacks = team == Team::Attack;
  const PersonModels& models = attacks ? data.attackers : data.defenders;
  // Sized for the larger team, so that a lone boss can be centred on the rows of the generals.
  const auto slots = posVectors(int(std::max(data.attackers.size(), models.size())));
  const float left = attacks ? field.view.x() : field.view.right();
  std::vector<size_t> byHeight(models.size());
  std::iota(byHeight.begin(), byHeight.end(), 0);
  // Sorts indices, not models, because x follows the order of reach while depth follows height.
  std::ranges::stable_sort(byHeight, {}, [&](size_t i) { return models[i]->gModelInfo->height; });

  if (attacks) SpreadOut(models);
  // Sized beforehand, since the loop fills the places in order of height, not of index.
  TeamOf(team).assign(models.size(), nullptr);
  // One boss against five generals starts at row (5 - 1) / 2 = 2, the middle one. The first of
  // five attackers takes the last slot's x, which is nearest to the enemy.
  for (size_t depth = (slots.size() - models.size()) / 2; const size_t i : byHeight) {
    const float x = left + slots[attacks ? models.size() - 1 - i : i].x;
    TeamOf(team)[i] = CreatePersonLot(models[i], int(i), {x, 0, slots[depth++].z});
  }
  (attacks ? BattleEvent.AttackerCome : BattleEvent.DefenderCome).Raise();
}

PersonLot& BattlefieldLot3D::CreatePersonLot(std::shared_ptr<PersonLotModel> model, int index,
                                             Vector3 place) {
  const bool attacks = model->team == Team::Attack;
  Object& figure = pool.BorrowGeneral(*model->gModelInfo, model->skin, GetObject());
  figure.SetName(Format("{0}_{1}", attacks ? "attacker" : "defender", model->gModelInfo->id));
  figure.SetScale(model->figureScale());
  figure.SetPosition(place);
  figure.SetEuler({0, attacks ? 90 : 270, 0});
  SetLayer(figure);
  // The model is handed over here, so whatever reads it must come earlier.
  auto& unit = figure.Attach<PersonLot>(*this, std::move(model), figure);
  unit.index = index;
  unit.Init();
  return unit;
}

// --- Going

void BattlefieldLot3D::DiePersonLot(PersonLot& unit) {
  unit.personLotModel->SetState(PersonState::Died);
  BattleEvent.PersonDie.Raise(unit);
  unit.PersonEvent.DieEnd.Raise();
  // Looked at again because listeners have run since the state was set, and may have changed it.
  if (unit.state() == PersonState::Died) {
    unit.FadeOut(false);
    unit.personLotAttachments.SetEnabled(false);  // which takes the shadow away
    unit.SetEnabled(false);
  }
  if (current != State::End) DestroyPersonLot(unit);
}

void BattlefieldLot3D::DestroyPersonLot(PersonLot& unit) {
  // Listeners still find the unit in its team. The erase does nothing for a boss whose place a new
  // one has taken.
  BattleEvent.PersonDestroy.Raise(unit);
  std::erase(TeamOf(unit.team()), Ref<PersonLot>(unit));
  unit.Destroy();
  unit.FadeOut(true);
}

void BattlefieldLot3D::ClearTeam(Team team) {
  while (!TeamOf(team).empty()) DestroyPersonLot(*TeamOf(team).back());
}

// --- Looking for units

PersonLots BattlefieldLot3D::GetPersonLotsByTeam(Team team, bool excludeDied) {
  // Returns a copy, so a caller may destroy units while walking it.
  PersonLots units = TeamOf(team);
  if (excludeDied) std::erase_if(units, [](const Ref<PersonLot>& unit) { return unit->dead(); });
  return units;
}

PersonLots BattlefieldLot3D::GetPersonLotsAll(bool excludeDied) {
  PersonLots units = GetPersonLotsByTeam(Team::Attack, excludeDied);
  std::ranges::copy(GetPersonLotsByTeam(Team::Defend, excludeDied), std::back_inserter(units));
  return units;
}

Ref<PersonLot> BattlefieldLot3D::GetRandomPersonLot(Team team, bool excludeDied) {
  return RandomTool::GetRandom(GetPersonLotsByTeam(team, excludeDied));
}

void BattlefieldLot3D::UpdateFocusTarget() {
  focus = nullptr;
  for (const Ref<PersonLot>& unit : attackers) {
    if (!unit->dead() && (!focus || unit->x() > focus->x())) focus = unit;
  }
  // With no attacker alive the camera keeps its last goal, and the boss is not woken.
  if (focus) field.view.xTarget = focus->xRight();
}

// --- Pauses and close-ups

void BattlefieldLot3D::PausePersonLots() {
  paused = true;
  UpdatePause();
}

void BattlefieldLot3D::UnpausePersonLots() {
  paused = false;
  UpdatePause();
}

void BattlefieldLot3D::UpdatePause() {
  for (const Ref<PersonLot>& unit : GetPersonLotsAll(false)) {
    const bool standsBy =
        !hightLightPersonLots.empty() && std::ranges::count(hightLightPersonLots, unit) == 0;
    // Both reasons are weighed together, so the end of a close-up does not lift a general pause,
    // nor the reverse.
    paused || standsBy ? unit->Pause() : unit->Unpause();
  }
}

void BattlefieldLot3D::StartHightLightPersonLot(PersonLot& caster) {
  if (std::ranges::count(hightLightPersonLots, Ref<PersonLot>(caster)) > 0) return;
  hightLightPersonLots.emplace_back(caster);
  UpdatePause();
  // Only the first caster opens the close-up; later ones join it.
  if (hightLightPersonLots.size() == 1) {
    field.ShowCloseUp(true);
    field.bfGround.HideFront();
  }
  caster.SetLayer(SystemLayer::BattlefieldHighLight);
}

void BattlefieldLot3D::StopHightLightPersonLot(PersonLot& caster) {
  if (std::erase(hightLightPersonLots, Ref<PersonLot>(caster)) == 0) return;
  UpdatePause();
  // While others remain, the caster just goes back to the units' layer and the close-up stays.
  if (!hightLightPersonLots.empty()) return caster.SetLayer(SystemLayer::Battlefield3D);
  field.ShowCloseUp(false);
  field.bfGround.ShowFront();
}

void BattlefieldLot3D::SetLayer(Object& object) const {
  object.SetRenderLayer(hightLightPersonLots.empty() ? SystemLayer::Battlefield3D
                                                     : SystemLayer::BattlefieldHighLight);
}

}  // namespace game
