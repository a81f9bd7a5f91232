#include "battle/field/Battlefield3D.h"

#include <numeric>

#include "battle/control/TeamController.h"
#include "battle/field/Battlefield.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/kinds/PlayerData.h"
#include "cards/model/GeneralInfo.h"
#include "engine/motion/Clips.h"
#include "ui/buttons/GuideButton.h"

namespace game {
namespace {

constexpr float kFocusSeconds = 0.5f;    // between two looks for the leading attacker
constexpr float kWakingDistance = 4.5f;  // at which the defenders start to act
constexpr float kBossDistance = 1.5f;    // in screens; other waves stand one screen away
constexpr int kTutorialWave = 2;

std::string NameOnField(const PersonModel& model) {
  return Format(model.team == Team::Attack ? "attacker_{0}" : "defender_{0}", model.gModelInfo->id);
}

int Grade(float value, int mostForThree, int mostForTwo) {
  return value <= float(mostForThree) ? 3 : value <= float(mostForTwo) ? 2 : 1;
}

}  // namespace

Battlefield3D::Battlefield3D(Battlefield& field)
    : field(field), playerData(field.playerData), pool(field.pool), view(field.view) {}

// --- Beginning and end

void Battlefield3D::Init(bool autoMode, int attackPriority, int defendPriority) {
  const auto control = [this](Team team, bool isAuto, bool isSlower) -> TeamController& {
    auto& controller = GetObject().Attach<TeamController>();
    (team == Team::Attack ? attackController : defendController) = controller;
    controller.Init(*this, team);
    controller.SetAuto(isAuto);
    controller.SetMorePriority(isSlower ? BattleConstants::Get().priorityTime : 0);
    return controller;
  };
  control(Team::Attack, autoMode, attackPriority < defendPriority);
  if (playerData.IsPVP() || playerData.type == PlayerType::KingRiches) {
    control(Team::Defend, true, defendPriority < attackPriority);
  }
  On(countdownTimer.onTimer, [this] { onClockTick.Raise(countdownTimer.Count()); });
  On(countdownTimer.onTimerComplete, [this] { OnTimeOut(); });
}

void Battlefield3D::StartWaves() {
  CreateAttackers();
  UpdateFocusTarget();
  countdownTimer.repeatCount = std::max(playerData.roundMax, 1) * kSecondsPerWave;
  NextRound();
  Every(kFocusSeconds, kFocusSeconds, [this] { UpdateFocusTarget(); });
}

void Battlefield3D::StartControllers() {
  for (const Ref<TeamController>& controller : {attackController, defendController}) {
    if (controller) controller->StartFight();
  }
}

void Battlefield3D::EndFight() {
  for (Person* unit : GetPersonsAll(false, false)) {
    unit->personSkill.EndFight();
    unit->personBuff.EndFight();
  }
  for (const Ref<TeamController>& controller : {attackController, defendController}) {
    if (controller) controller->EndFight();
  }
}

void Battlefield3D::Destroy() {
  ending = true;
  EndFight();
  const Persons all = GetPersonsAll(false, false);
  for (auto unit = all.rbegin(); unit != all.rend(); ++unit) (*unit)->Destroy();
  attackers.clear();
  defenders.clear();
  countdownTimer.Stop();
  sceneTimer.Cancel();
  for (const Ref<TeamController>& controller : {attackController, defendController}) {
    if (controller) controller->Destroy();
  }
  Component::Destroy();
}

void Battlefield3D::Frame() {
  std::exchange(kept, {});  // what ends now may hand over more
  if (current == State::Running && !defendersAct && !defenders.empty() && focus &&
      defenders.front()->x() - focus->x() < kWakingDistance) {
    ActiveDefender();
  }
}

void Battlefield3D::SetState(State value) {
  if (current == State::End || std::exchange(current, value) == value) return;
  BattleEvent.StateChange.Raise(value);
  if (playerData.type == PlayerType::PveNormal && value == State::Fighting &&
      wave == kTutorialWave) {
    TellGuide("PlayerRound3");
  }
  if (value == State::End) TellGuide("PlayerClose");
}

// --- Units

Person& Battlefield3D::CreatePerson(Object& figure, std::shared_ptr<PersonModel> model) {
  if (!figure.Get<PersonAttachments>()) {
    Debugger::LogError(Format("模型没有挂上虚挂点,name={0},id={1}", model->generalInfo->name,
                              model->generalInfo->id));
  }
  figure.SetName(NameOnField(*model));
  Person& unit = figure.Attach<Person>(*this, std::move(model), figure);
  if (!unit.personAttachments.At(AttachmentDef::UnderFeet)) unit.personAttachments.Init();
  unit.personAttachments.CreateShadow(unit.radius());
  unit.ShowSide();
  unit.Init();
  Persons& team = unit.team() == Team::Attack ? attackers : defenders;
  unit.index = int(team.size());
  team.push_back(&unit);
  return unit;
}

Person& Battlefield3D::PlacePerson(std::shared_ptr<PersonModel> model, Vector3 position) {
  Object& figure = pool.BorrowGeneral(*model->gModelInfo, model->skin, GetObject());
  SetLayer(figure);
  figure.SetScale(model->figureScale());
  figure.SetPosition(position);
  figure.SetEuler({0, model->team == Team::Attack ? 90 : -90, 0});
  return CreatePerson(figure, std::move(model));
}

Person& Battlefield3D::CallPerson(Person& creator, std::shared_ptr<PersonModel> personModel,
                                  Vector3 bornVt, bool deadFollowCreator, float lifespan,
                                  bool saveAfterDie) {
  Person& unit = PlacePerson(std::move(personModel), bornVt);
  unit.SetCreator(&creator, deadFollowCreator);
  unit.SetLiftSpan(lifespan);
  unit.saveAfterDie = saveAfterDie;
  BattleEvent.CallPerson.Raise(unit);
  unit.PersonEvent.Init.Raise();
  return unit;
}

void Battlefield3D::CreateAttackers() {
  for (int place = 0; const auto& model : playerData.attackers) {
    const int modelId = model->gModelInfo->id;
    if (const Ref<Object> figure = Find(Battlefield::FormationName(modelId))) {
      CreatePerson(*figure, model).index = place;
    } else {
      Debugger::LogError(Format("Battlefield3D.CreateAttackers时未找到模型{0}", modelId));
    }
    ++place;
  }
  BattleEvent.AttackerCome.Raise();
}

void Battlefield3D::CreateDefenders() {
  const PersonModels& models = playerData.defenders;
  const float screens = playerData.HasBossInRound() ? kBossDistance : 1;
  const float front = battleCenter() + screens * PlayerDef::BATTLE_CAMERA_WIDTH;
  const std::vector<Vector3> places = PlacesOfSide(models);
  for (size_t i = 0; i < places.size(); ++i) {
    PlacePerson(models[i], places[i] + Vector3(front, 0, 0));
  }
  BattleEvent.DefenderCome.Raise();
}

std::vector<Vector3> Battlefield3D::PlacesOfSide(const PersonModels& models) {
  const size_t count = std::min<size_t>(models.size(), PlayerDef::PERSON_NUM);
  std::vector<size_t> byHeight(count);
  std::iota(byHeight.begin(), byHeight.end(), 0);
  std::ranges::stable_sort(byHeight, {}, [&](size_t i) { return models[i]->gModelInfo->height; });
  std::vector<Vector3> places(count);
  for (size_t depth = (PlayerDef::PERSON_NUM - count) / 2; const size_t i : byHeight) {
    places[i] = {PlayerDef::INIT_POS[i].x, 0, PlayerDef::INIT_POS[depth++].z};
  }
  return places;
}

// --- Waves

void Battlefield3D::NextRound() {
  countdownTimer.Stop();
  ++wave;
  SetState(State::Running);
  if (wave == 0) return OnPrepareComplete();
  for (Person* unit : GetPersonsByTeam(Team::Attack, true, false)) unit->actionIdle.Idle();
  onPrepared.On(field.OnPrepareComplete, [this] { OnPrepareComplete(); });
  field.Prepare(wave);
}

void Battlefield3D::OnPrepareComplete() {
  onPrepared.Clear();
  if (current == State::End) return;  // the last attacker has fallen meanwhile
  waveStands = true;
  CreateDefenders();
  UpdatePause();
  InactiveDefender();
  BattleEvent.RoundChange.Raise(wave);
  if (wave == 0) {
    for (Person* unit : Persons(attackers)) unit->PersonEvent.Init.Raise();
  } else {
    HoldBackLongReach();
  }
  for (Person* unit : Persons(defenders)) unit->PersonEvent.Init.Raise();
  if (wave > 0 && defenders.empty()) CheckTeam(Team::Defend);
}

/// Those who strike from afar let the first attacker pass before they walk on.
void Battlefield3D::HoldBackLongReach() {
  const Persons living = GetPersonsByTeam(Team::Attack, true, false);
  if (living.empty()) return;
  const Person& first = *living.front();
  for (Person* unit : living) {
    const PersonModel& model = unit->personModel;
    if (model.attackDistance <= first.personModel.attackDistance || unit->x() <= first.x())
      continue;
    if (model.moveSpeed() > 0) {
      unit->DelayRun((unit->x() - first.x() + first.radius()) / model.moveSpeed());
    }
  }
}

// --- Death

bool Battlefield3D::CountsForStars(const Person& unit) const {
  return current != State::End && !unit.isCall() && unit.team() == Team::Attack;
}

void Battlefield3D::DiePerson(Person& unit) {
  if (CountsForStars(unit)) ++attackDieCount;
  unit.personModel.SetState(PersonState::Died);
  BattleEvent.PersonDie.Raise(unit);
  unit.PersonEvent.DieEnd.Raise();
  if (unit.destroyed() || unit.personModel.state() != PersonState::Died) return;
  unit.FadeOut();
  unit.personSkill.RemoveSkillTrigger();
  unit.personAttachments.SetEnabled(false);
  unit.SetEnabled(false);
  CheckTeam(unit.team());
  if (current != State::End && !unit.saveAfterDie) DestroyPerson(unit);
}

void Battlefield3D::RevivePerson(Person& unit) {
  // One who is still falling has not been counted yet.
  const bool wasCounted = unit.personModel.state() == PersonState::Died;
  if (wasCounted && CountsForStars(unit)) --attackDieCount;
  if (!unit.IsEnabled()) {
    unit.StopFadeOut();
    unit.personAttachments.SetEnabled(true);
    unit.SetEnabled(true);
    unit.personSkill.InitSkillTrigger();
  }
  unit.personModel.SetState(PersonState::Idle);
  if (unit.personModel.state() == PersonState::Idle) unit.actionIdle.Idle();
  unit.PersonEvent.Revive.Raise();
  BattleEvent.PersonRevive.Raise(unit);
}

void Battlefield3D::DestroyPerson(Person& unit) {
  if (Remove(unit)) CheckTeam(unit.team());
}

bool Battlefield3D::Remove(Person& unit) {
  Persons& team = unit.team() == Team::Attack ? attackers : defenders;
  if (std::erase(team, &unit) == 0) return false;
  BattleEvent.PersonDestroy.Raise(unit);
  unit.Destroy();
  unit.FadeOut();
  StopHightLightPerson(unit);
  return true;
}

// --- The outcome

/// When a whole team has fallen it is cleared away, and the wave or the battle is over.
void Battlefield3D::CheckTeam(Team team) {
  const auto hasFallen = [](const Person* unit) {
    return unit->personModel.state() == PersonState::Died;
  };
  if (ending || current == State::End || !std::ranges::all_of(TeamOf(team), hasFallen)) return;
  if (team == Team::Defend && !std::exchange(waveStands, false)) return;
  ending = true;  // removing one unit may remove others
  while (!TeamOf(team).empty()) Remove(*TeamOf(team).back());
  ending = false;
  if (team == Team::Defend && wave + 1 < playerData.roundMax) return NextRound();
  Cheer(OtherTeam(team));
  Decide(team == Team::Defend);
}

void Battlefield3D::Cheer(Team team) {
  for (Person* unit : GetPersonsByTeam(team, true, false)) {
    if (!unit->clips.Has(ActionName::Cheer)) {
      unit->actionIdle.Idle();
    } else if (unit->clips.Wrap(ActionName::Cheer) == ClipWrap::Loop) {
      unit->actionIdle.Idle(ActionName::Cheer);
    } else {
      unit->actionIdle.Idle(ActionName::Cheer, ActionName::Idle);
    }
  }
}

void Battlefield3D::Decide(bool won) {
  countdownTimer.Stop();
  SetState(State::End);
  OnOver(won);
}

void Battlefield3D::OnTimeOut() {
  if (playerData.type == PlayerType::LocalNpcs) return;
  if (current == State::End) return Debugger::LogError("战场已经结束，倒计时未停止!");
  Decide(false);
}

void Battlefield3D::OnOver(bool won) {
  if (!std::exchange(reported, true)) onDecided.Raise(won);
}

int Battlefield3D::StarCount() const {
  const BattleConstants& limits = BattleConstants::Get();
  const float perWave = float(countdownTimer.Count()) / float(std::max(playerData.roundMax, 1));
  return std::min(Grade(float(attackDieCount), limits.StarLimitDie3, limits.StarLimitDie2),
                  Grade(perWave, limits.StarLimitTime3, limits.StarLimitTime2));
}

// --- The camera

void Battlefield3D::SetFocusTarget(Person* unit) {
  if (std::exchange(focus, unit) == unit) {
    // A skill that has put him back tells no move. One that carries him forward leaves the view.
    if (battleCenter() < view.xTarget) ApplyBattleCenter();
    return;
  }
  onFocusMoved.End();
  if (focus) onFocusMoved = On(focus->PersonEvent.Move, [this] { ApplyBattleCenter(); });
  ApplyBattleCenter();
}

float Battlefield3D::battleCenter() const { return focus ? focus->xRight() : view.xTarget; }
void Battlefield3D::ApplyBattleCenter() { view.xTarget = battleCenter(); }

}  // namespace game
