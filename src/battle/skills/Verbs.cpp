// What the classes of casts are written with.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

// Gives the team's name for the log text in Apply; whatever is not Attack reads as "Defend".
std::string_view TeamName(const Person& unit) {
  return unit.team() == Team::Attack ? "Attack" : "Defend";
}

}  // namespace

// --- Targets and points

Persons SkillExecuter::Select(size_t index) {
  // An index past the end is reported and yields an empty list, which Require then turns into an
  // early end of the cast.
  const auto& selectors = skillExeInfo.personSelectors;
  if (index < selectors.size()) return GetPersons(caster, trigger, selectors[index]);
  args.Complain(int(index), "the selector of units is missing");
  return {};
}

// A missing selector yields the zero point, the same value that Require and PutBack read as "no
// point".
Vector3 SkillExecuter::SelectPoint(size_t index) {
  const auto& selectors = skillExeInfo.pointSelectors;
  if (index < selectors.size()) return GetPoint(caster, trigger, selectors[index]);
  args.Complain(int(index), "the selector of a point is missing");
  return Vector3(0);
}

// The list is taken by value, so a visit may change the list it came from. Both conditions are
// asked again before each unit, because an earlier visit can end the cast or remove a later unit.
void SkillExecuter::ForEach(Persons units, const std::function<void(Person&)>& visit) {
  for (Person* unit : units) {
    if (executing() && Present(unit)) visit(*unit);
  }
}

void SkillExecuter::ForEachLiving(Persons units, const std::function<void(Person&)>& visit) {
  for (Person* unit : units) {
    if (executing() && Living(unit)) visit(*unit);
  }
}

// Only x is passed on, so the reach is measured along x. Units are gathered at the moment of the
// call; the area casts call this from WhenHit to strike whoever stands there then.
Persons SkillExecuter::Near(Side side, float x, float radius) const {
  return PersonSelector::GetPersonsByCenterRadius(OfSide(side), x, radius);
}

// On false the cast has already been destroyed through GiveUp, so the caller has to return at once
// and start nothing more.
bool SkillExecuter::Require(const Persons& units, std::string_view complaint) {
  if (units.empty()) GiveUp(complaint);
  return !units.empty();
}

bool SkillExecuter::Require(Vector3 point, std::string_view complaint) {
  // The origin stands for a missing point, so no cast can aim at exactly that place.
  const bool found = !SamePoint(point, {});
  if (!found) GiveUp(complaint);
  return found;
}

void SkillExecuter::GiveUp(std::string_view complaint) {
  if (!complaint.empty()) Debugger::Log(Format("{0}{1}", complaint, skillDetailInfo->id));
  Destroy();
}

// --- Affects

const AffectInfo& SkillExecuter::AffectAt(int index) const {
  // The cast to size_t turns a negative index into a huge one, so this single comparison rejects
  // both ends: -1 fails it just as an index past the last affect does.
  if (size_t(index) < skillExeInfo.affects.size()) return skillExeInfo.affects[size_t(index)];
  args.Complain(index, "the affect is missing");
  return rows::Nothing();
}

bool SkillExecuter::MayAffect(const Person& unit) const {
  if (destroyed()) Debugger::LogError("CreateAffect出现错误：技能执行已结束");
  return !destroyed() && !unit.destroyed();
}

// Checks nothing itself; AffectOne and AffectList ask MayAffect first.
void SkillExecuter::Apply(Person& unit, const AffectInfo& affect, float factor) {
  unit.personAffect.ExecuteAffect(affect, &caster, factor, skillDetailInfo, multiple);
  if (!Debugger::Writes("Default")) return;
  Debugger::Log(Format("{0}方的{1}发动技能{2},对{3}方的{4}产生效果{5}", TeamName(caster),
                       caster.name(), skillDetailInfo->id, TeamName(unit), unit.name(),
                       affect.ToString()));
}

void SkillExecuter::AffectOne(Person& unit, const AffectInfo& affect, float factor) {
  if (!MayAffect(unit) || caster.destroyed()) return;
  caster.PersonEvent.ExecuteSkillAffectTargetFront.Raise(*skillDetailInfo, multiple, unit, &affect);
  Apply(unit, affect, factor);
  caster.PersonEvent.ExecuteSkillAffectTargetBack.Raise(*skillDetailInfo, multiple, unit, &affect);
  // A unit killed by the affect shows no hit effects and makes no sound, but the Back event has
  // been raised for it by then.
  if (unit.dead()) return;
  ShowHitEffects(unit);
  PlaySndAffect();
}

// Handles the list as one blow: one sound and one Back event, whose affect is null because it
// stands for them all. No Front event is raised, unlike in AffectOne.
void SkillExecuter::AffectList(Person& unit, std::span<const AffectInfo> affects, float factor) {
  if (!MayAffect(unit)) return;
  for (const AffectInfo& affect : affects) {
    Apply(unit, affect, factor);
    ShowHitEffects(unit);
  }
  PlaySndAffect();
  caster.PersonEvent.ExecuteSkillAffectTargetBack.Raise(*skillDetailInfo, multiple, unit, nullptr);
}

void SkillExecuter::AffectAll(Person& unit, float factor) {
  AffectList(unit, skillExeInfo.affects, factor);
}

// An affect may end this very cast, and the loops stop there.

void SkillExecuter::AffectOne(const Persons& units, const AffectInfo& affect) {
  // Walks a copy, since an affect may change the list that the caller passed by reference.
  for (Person* unit : Persons(units)) {
    if (!destroyed()) AffectOne(*unit, affect);
  }
}

// Goes through AffectOne, so three affects raise three Front and three Back events, where
// AffectAll would raise a single Back event.
void SkillExecuter::AffectOneByOne(Person& unit) {
  for (const AffectInfo& affect : skillExeInfo.affects) {
    if (!destroyed()) AffectOne(unit, affect);
  }
}

void SkillExecuter::AffectPlaces(Person& unit, std::span<const int> places) {
  for (const int place : places) {
    // Places count from 1: place 1 is affect 0. Place 0 becomes index -1, which AffectAt reports.
    if (!destroyed()) AffectOne(unit, AffectAt(place - 1));
  }
}

void SkillExecuter::AffectAll(const Persons& units) {
  for (Person* unit : Persons(units)) {
    if (!destroyed()) AffectAll(*unit);
  }
}

void SkillExecuter::PlaySndAffect() {
  const int limit = skillExeInfo.sndAffectTimes;
  // A limit of 0 means no limit and leaves the count alone. Otherwise each call counts, including
  // those past the limit that stay silent.
  if (limit == 0 || sndAffectCount++ < limit) bf3D.PlaySound(skillExeInfo.sndAffect);
}

HpDamage SkillExecuter::Hurt(Person& victim, float amount, DamageType type) {
  HpDamage hit = HpLogic::SkillDamage(amount, type, &caster, victim, skillDetailInfo, multiple);
  // The damage is worked out and returned even when the victim is not living, but then it is not
  // dealt.
  if (Living(&victim)) victim.personAffect.BeHpDamage(hit);
  return hit;
}

HpHealing SkillExecuter::Heal(Person& patient, float amount) {
  HpHealing healing = HpLogic::SkillHealing(amount, &caster, patient, skillDetailInfo, multiple);
  patient.personAffect.BeHpHealing(healing);
  return healing;
}

void SkillExecuter::OnNextOwnHit(Owner& listener, Person& unit,
                                 std::function<void(const HpDamage&)> handler) {
  // The handler has to end a subscription that exists only after On returns, so both share this
  // holder, which is filled in afterwards.
  const auto watch = std::make_shared<Subscription>();
  *watch = listener.On(unit.PersonEvent.BeHpDamageBack, [=, dealer = &caster](HpDamage& hit) {
    // Hits by others leave the watch in place; it waits on for the caster's own.
    if (hit.creator != dealer || dealer->destroyed()) return;
    // Ended before the handler runs, so a further hit caused by the handler is not taken for
    // another "next" one.
    watch->End();
    handler(hit);
  });
}

// --- Effects

/// The effects of a ball skill grow with its balls.
float SkillExecuter::EffectSize() const {
  return skillDetailInfo->isActive2() ? ByMultiple(multiple, 1.0f, 1.3f, 1.7f) : 1;
}

void SkillExecuter::ShowHitEffects(Person& unit) {
  for (const EffectInfo& effect : skillExeInfo.skillCreateEffects) {
    const Ref<Object> shown = ShowAt(unit, effect);
    if (!shown) continue;
    shown->SetRotation(caster.GetObject().Rotation());  // a cut falls the way he faces
    shown->SetScale(EffectSize());
  }
}

Object& SkillExecuter::CreateAnimation(const std::string& path) {
  if (caster.destroyed()) {
    Debugger::LogError(
        Format("施法者已被删除，施法者技能依然在创建特效,caster.name={0},skillId={1}",
               caster.name(), skillDetailInfo->id));
    // Callers get a reference in every case, so they can go on setting up the object without a
    // check.
    return Unseen();
  }
  Object& effect =
      path.empty() ? Unseen() : bf3D.pool.BorrowEffect(caster.personModel.SkinEffect(path));
  if (Debugger::Writes("Player")) Debugger::LogAddKey("Player", "创建技能特效,path=" + path);
  effect.SetRenderLayer(caster.GetObject().RenderLayer());
  effect.SetPosition(caster.position());
  effect.SetRotation(caster.GetObject().Rotation());
  effect.SetScale(EffectSize());
  return effect;
}

AniStraightTrackPerson& SkillExecuter::Shoot(const std::string& path, Person& target, float speed) {
  return Play<AniStraightTrackPerson>(path, {ProjectilePoint(), &target, speed});
}

// Only layer and rotation follow the given unit; position and size stay those of the caster. The
// first call sets layer and rotation too, so these lines must come after it.
Object& SkillExecuter::CreateAnimation(const std::string& path, const Person& like) {
  Object& effect = CreateAnimation(path);
  effect.SetRenderLayer(like.GetObject().RenderLayer());
  effect.SetRotation(like.GetObject().Rotation());
  return effect;
}

// Counts motions only, not waits. A cast with more to start must check that first, as the volleys
// of SkillExecuter_100016 do with IsPending, or a gap between them would end it.
void SkillExecuter::EndWhenIdle() {
  if (MotionsUnderWay() == 0) Destroy();
}

// --- The caster's body

float SkillExecuter::PlayLoop(std::string_view clip, ClipWrap wrap) {
  if (!IsAlive()) return 0;
  // Registered once, however often the clip changes; the one handler stops the loop when the cast
  // ends.
  if (!loop.IsHeld()) loop = AtEnd([this] { caster.actionSkill.StopLoop(*this); });
  caster.actionSkill.PlayLoop(*this, clip, wrap);
  return caster.clips.Length(clip);
}

void SkillExecuter::RunBack(float x, float seconds, std::string_view clip) {
  constexpr float kOneFrame = 0.025f;
  // Speed is signed distance over time: from x 4 to 10 in 0.5 seconds gives 12, and back gives
  // -12. With 0 seconds the floor of 0.025 avoids a division by zero and gives 240.
  Drive<PersonMoveToTarget>(caster, {x, (x - caster.x()) / std::max(seconds, kOneFrame)});
  // The wait comes from PlayOnce, so the clip and not the run's seconds decides when the cast
  // ends.
  After(PlayOnce(clip), [this] { Destroy(); });
}

void SkillExecuter::PutBack(Vector3 point) {
  if (!caster.destroyed() && !SamePoint(point, {})) caster.GetObject().SetPosition(point);
}

}  // namespace game
