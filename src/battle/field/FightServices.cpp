// What skills and screens ask of the fight: units, pauses, presentation, reports.
#include "app/sound/SoundMgr.h"
#include "app/tools/RandomTool.h"
#include "battle/control/TeamController.h"
#include "battle/field/AniOnce.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "cards/model/CardInfo.h"

namespace game {
namespace {

/// The living unit with the least of something; the first of equals.
template <class Measure>
Person* LivingWithLeast(const Persons& team, Measure measure) {
  // Stays null when the team is empty or all of it has fallen, so callers must expect no unit at
  // all.
  Person* best = nullptr;
  for (Person* unit : team) {
    if (!unit->dead() && (!best || measure(*unit) < measure(*best))) best = unit;
  }
  return best;
}

}  // namespace

// --- Units

TeamController* Battlefield3D::GetTeamController(Team team) const {
  return (team == Team::Attack ? attackController : defendController).Get();
}

Persons Battlefield3D::GetPersonsByTeam(Team team, bool excludeDied, bool excludeInvisible) const {
  // TeamOf takes any value but Attack for the defenders, so other values are turned away here with
  // an empty list.
  if (team != Team::Attack && team != Team::Defend) return {};
  // A copy is filtered, so the fight's own list keeps its units and its order.
  Persons units = TeamOf(team);
  std::erase_if(units, [&](const Person* unit) {
    return (excludeDied && unit->dead()) || (excludeInvisible && unit->personModel.invisible());
  });
  return units;
}

Persons Battlefield3D::GetPersonsAll(bool excludeDied, bool excludeInvisible) const {
  Persons units = GetPersonsByTeam(Team::Attack, excludeDied, excludeInvisible);
  const Persons others = GetPersonsByTeam(Team::Defend, excludeDied, excludeInvisible);
  units.insert(units.end(), others.begin(), others.end());
  return units;
}

Persons Battlefield3D::GetPersonsByTeam_HasSkill2(Team team) const {
  Persons units = GetPersonsByTeam(team, false, false);
  std::erase_if(units, [](const Person* unit) { return !unit->personModel.activeSkill2; });
  return units;
}

Person* Battlefield3D::GetRandomPerson(Team team, bool excludeDied, bool excludeInvisible) const {
  return RandomTool::GetRandom(GetPersonsByTeam(team, excludeDied, excludeInvisible));
}

Person* Battlefield3D::GetFrontestPerson(Team team) const {
  return LivingWithLeast(TeamOf(team), [=](const Person& unit) {
    // Attackers advance towards greater x, so theirs is negated to make the foremost the least: of
    // units at 2 and 5, -5 wins. For defenders the smallest x is already the foremost.
    return team == Team::Attack ? -unit.x() : unit.x();
  });
}

Person* Battlefield3D::GetHpPrtLowestPerson(Team team) const {
  return LivingWithLeast(TeamOf(team), [](const Person& unit) { return unit.personModel.hpPrt(); });
}

Person* Battlefield3D::GetAttackerByCardIndex(int cardIndex) const {
  // A helper's card index is another player's, and may equal one of ours.
  const auto found = std::ranges::find_if(attackers, [=](const Person* unit) {
    return unit->personModel.cardIndex == cardIndex && !unit->personModel.isHelper;
  });
  return found == attackers.end() ? nullptr : *found;
}

// --- Pauses and close-ups

void Battlefield3D::PausePersons() {
  held = true;
  UpdatePause();
}

void Battlefield3D::UnpausePersons() {
  held = false;
  UpdatePause();
}

// Works out who moves afresh from the pause flag and the list of casters, instead of toggling
// units one by one. Pauses and close-ups can thus overlap: with A in a close-up, a pause halts A
// too, and its end sets only A moving again.
void Battlefield3D::UpdatePause() {
  for (Person* unit : GetPersonsAll(false, false)) {
    const bool waits = held || (hightLight() && !std::ranges::count(hightLightPersons, unit));
    waits ? unit->Pause() : unit->Unpause();
  }
  // Controllers and the scene alarm heed the pause alone, so a close-up does not stop them.
  for (const Ref<TeamController>& controller : {attackController, defendController}) {
    if (controller) held ? controller->Pause() : controller->Unpause();
  }
  held ? sceneTimer.Pause() : sceneTimer.Unpause();
  // The clock needs a standing wave and a fight that has not ended, so lifting a pause between
  // waves does not start it.
  !held&& waveStands&& current != State::End ? countdownTimer.Play() : countdownTimer.Stop();
}

void Battlefield3D::StartHightLightPerson(Person& caster) {
  // A caster is listed at most once, so a single stop is enough to take it out, however often it
  // was started.
  if (caster.destroyed() || std::ranges::count(hightLightPersons, &caster)) return;
  hightLightPersons.push_back(&caster);
  // Must follow the insertion, or the caster would be halted along with the others.
  UpdatePause();
  caster.SetLayer(SystemLayer::BattlefieldHighLight);
  // Casters may overlap, and only the first one opens the close-up. If A and B start and A stops,
  // it stays open until B stops too.
  if (hightLightPersons.size() > 1) return;
  field.ShowCloseUp(true);
  onCloseUp.Raise(true);
}

void Battlefield3D::StopHightLightPerson(Person& caster) {
  // Stopping a unit that is not listed ends here, so no second closing event is raised.
  if (std::erase(hightLightPersons, &caster) == 0) return;
  UpdatePause();
  caster.SetLayer(SystemLayer::Battlefield3D);
  if (hightLight()) return;
  field.ShowCloseUp(false);
  onCloseUp.Raise(false);
}

void Battlefield3D::SetLayer(Object& object) const {
  object.SetRenderLayer(hightLight() ? SystemLayer::BattlefieldHighLight
                                     : SystemLayer::Battlefield3D);
}

// --- What skills show

Object& Battlefield3D::CreateOverlay(Object& parent, Team team, const std::string& path,
                                     float length) {
  Object& effect = pool.BorrowGameObject(EffectInfo::GetEffectName(path), parent);
  effect.SetScale({team == Team::Attack ? 1 : -1, 1, 1});
  effect.Attach<AniOnce>(length);
  return effect;
}

Object& Battlefield3D::CreateUIEffect(Team team, const std::string& path, float length) {
  Debugger::LogAddKey("Player", "创建UI技能特效,path=" + path);
  // Without an interface the effect hangs under the pool's own object and is not moved to the
  // interface layer.
  Object& effect = CreateOverlay(hud ? *hud : pool.GetObject(), team, path, length);
  if (hud) effect.SetRenderLayer(SystemLayer::GameUI);
  return effect;
}

Object& Battlefield3D::CreateBgUIEffect(Team team, const std::string& path, float length) {
  Object& effect = CreateOverlay(field.BgUIContainer(), team, path, length);
  effect.SetPosition({0, 0, -1});
  return effect;
}

void Battlefield3D::CreateScene(int scene, float sceneLength) {
  onScene.Raise(scene);
  // UpdatePause halts this alarm with the fight, so the time spent in a pause does not shorten the
  // scene.
  sceneTimer.Set(sceneLength, [this] { onSceneEnd.Raise(); });
}

void Battlefield3D::PlaySound(const std::string& name) {
  if (name.empty()) return;
  constexpr int kAtOnce = 2;
  // The exchange stores this frame's number and yields that of the last sound, so the counts are
  // cleared by the first sound of a new frame.
  if (std::exchange(soundFrame, Time().FrameNumber()) != Time().FrameNumber())
    soundsInFrame.clear();
  // Cuts the trailing digits: "hit12" becomes "hit". If "hit1", "hit2" and "hit3" come in one
  // frame, the third is dropped. A name of digits alone gives an empty kind, which all such names
  // share.
  const std::string kind = name.substr(0, name.find_last_not_of("0123456789") + 1);
  if (++soundsInFrame[kind] <= kAtOnce) Service<SoundMgr>().PlaySound(name);
}

// --- Reports

/// A great skill that still lies in the row counts as the spirit that it has cost.
CardStatus Battlefield3D::StatusOf(const Person& unit, int id, int cardId) const {
  const PersonModel& model = unit.personModel;
  double mp = model.mp();
  if (const TeamController* controller = GetTeamController(unit.team())) {
    for (const auto& ball : controller->skillBalls()) {
      // The sum may exceed the maximum: with 30 of 100 and one such ball the report says 130 of
      // 100.
      if (ball->owner == &unit && ball->IsGreatSkill()) mp += model.mpMax;
    }
  }
  return {id, cardId, model.hp(), model.hpMax(), ToInt32(mp), model.mpMax};
}

std::vector<CardStatus> Battlefield3D::GetCorpsCardStatus() const {
  constexpr int kFallenMax = 10;
  std::vector<CardStatus> all;
  if (!playerData.corpsModel) return all;
  for (const CorpsMember& member : playerData.corpsModel->corpsMembers()) {
    const int cardId = member.cardInfo() ? member.cardInfo()->id : 0;
    const Person* unit = GetAttackerByCardIndex(member.cardIndex);
    all.push_back(Living(unit)
                      ? StatusOf(*unit, member.cardIndex, cardId)
                      : CardStatus{member.cardIndex, cardId, 0, kFallenMax, 0, kFallenMax});
  }
  return all;
}

std::vector<CardStatus> Battlefield3D::GetDefendStatus() const {
  std::vector<CardStatus> all;
  for (const Person* unit : defenders) {
    const PersonModel& model = unit->personModel;
    // Units at zero life may still be in the list, so they are sorted out here by their life.
    if (model.hp() == 0 || unit->isCall()) continue;
    all.push_back(StatusOf(*unit, model.isNpc() ? model.npcId() : model.cardIndex, model.cardId()));
  }
  return all;
}

int Battlefield3D::GetDefenderLost() const {
  double lost = 0;
  // With no defender left there is no life to compare, so the damage dealt by the attackers stands
  // in, capped by the full life of the line-up: 1200 dealt against 1000 of life gives 1000.
  if (defenders.empty() && attackController) {
    for (const auto& dealer : attackController->statistics.personStatistics())
      lost += dealer.damage;
    double life = 0;  // the last blow counts no further than that
    for (const auto& fallen : playerData.defenders) life += fallen->hpMax();
    if (life > 0) lost = std::min(lost, life);
  }
  for (const Person* unit : defenders) {
    // Counts the life missing now, not the damage taken, so healing lowers it: a unit at 400 of
    // 1000 adds 600.
    if (!unit->isCall()) lost += unit->personModel.hpMax() - unit->personModel.hp();
  }
  return ToInt32(lost);
}

// --- Safety

Battlefield3D::ChainStep::ChainStep(Battlefield3D& fight, const SkillDetailInfo* skill)
    : fight(fight) {
  // The longest chain of effects and the most steps in a frame: far above what a sound skill needs,
  // and far below what the stack and a frame can bear.
  constexpr int kDeepest = 48, kMostSteps = 4000;
  // Depth is zero only for the outermost step, so the count of steps starts anew there and is
  // shared by all steps nested in it.
  if (fight.chainDepth++ == 0) fight.chainSteps = 0;
  const bool wasCut = fight.chainSteps > kMostSteps;
  // Going too deep uses up the whole allowance. At depth 49 the count is lifted to 4000, the next
  // line makes it 4001, and this step and all later ones are refused until the outermost has
  // ended.
  if (fight.chainDepth > kDeepest) fight.chainSteps = std::max(fight.chainSteps, kMostSteps);
  allowed = ++fight.chainSteps <= kMostSteps;
  // Only the step that first passes the limit is logged; later ones find the count already above
  // it and stay silent.
  if (allowed || wasCut) return;
  Log::Error(Format("skill {0}: a chain of effects that cause one another was cut off",
                    skill ? skill->id : 0));
}

// Runs for refused steps too, since the constructor has counted their depth as well. Without it
// the depth would not return to zero, and the allowance would not be renewed.
Battlefield3D::ChainStep::~ChainStep() { --fight.chainDepth; }

}  // namespace game
