/*
 * Carries a buff from its making to its end and gives it its means of acting. `Make` builds the
 * class registered for the row, shows the display and plays the sound; `Start` then runs the
 * class's own code and sets the timer for the duration. The timer, `Break` and the carrier's death
 * lead by default to `Destroy`, which releases what the buff holds in a fixed order. Affects go
 * through `CreateAffect` to the target, and `GetPersons` turns a selector of the row into units.
 * Buffs of one row may share a display, which passes to another of them when its holder ends.
 */
#include "battle/effects/BuffExecuter.h"

namespace game {
namespace {

constexpr float kSealGap = 0.48f;

struct AllBuffs : Buffs {
  AllBuffs() : Buffs("buff") { AddBuffs(*this); }
};

}  // namespace

Buffs& BuffExecuter::All() { return Service<AllBuffs>(); }

// The initialiser of `args` reads the members `buffInfo` and `skillDetailInfo`, so both must stay
// declared before it. `keptSkill` shares ownership of the skill where it has a shared owner, so
// that the plain pointer stays valid as long as the buff.
BuffExecuter::BuffExecuter(const Given& given)
    : Scope(given.carrier.battle),
      buffInfo(given.buffInfo),
      creator(given.creator),
      carrier(given.carrier),
      skillDetailInfo(given.skillDetailInfo),
      skillMultiple(given.skillMultiple),
      args(buffInfo->executeArgs,
           {skillDetailInfo ? skillDetailInfo->id : 0, "buff", buffInfo->id}),
      keptSkill(skillDetailInfo ? skillDetailInfo->weak_from_this().lock() : nullptr) {}

std::shared_ptr<BuffExecuter> BuffExecuter::Make(BuffRow buffInfo, Person* creator, Person& carrier,
                                                 const SkillDetailInfo* skillDetailInfo,
                                                 int skillMultiple) {
  // Turning the family's unique pointer into a shared one is what makes `shared_from_this` work in
  // `Destroy`.
  const std::shared_ptr<BuffExecuter> buff =
      All().Make(buffInfo->executeId, {buffInfo, creator, carrier, skillDetailInfo, skillMultiple});
  if (!buff) return nullptr;
  buff->CreateDisplay();
  carrier.battle.PlaySound(buffInfo->snd);
  return buff;
}

std::string BuffExecuter::Describe() const {
  return Format("buff {0} on {1}", buffInfo->id, carrier.name());
}

// --- Its life

void BuffExecuter::Start() {
  if (current != State::Init) return;  // somebody who heard of it has broken it already
  current = State::Start;
  // This comes before `StartExecute`, so that motions which the class starts on a paused carrier
  // are paused as well.
  if (carrier.paused()) Pause();
  On(carrier.PersonEvent.DieStart, [this] { OnCarrierDeath(); });
  StartExecute();
  // `StartExecute` may have ended the buff already; a timer is set only for one that still lives
  // and has a limit.
  if (!IsAlive() || buffInfo->forever()) return;
  // Seconds added before the start count here: a duration of 5 with -2 added runs for 3, and with
  // -5 it breaks at once.
  const float length = buffInfo->duration + exaTime;
  if (!(length > 0)) return Break();
  durationTimer = After(length, [this] { OnDurationTimer(); });
}

void BuffExecuter::ResetExecute() {
  if (!IsAlive()) return;
  durationTimer.Restart();
  for (const BuffExecuter* same : carrier.personBuff.GetBuffExecuters(*buffInfo)) {
    // A shared display may belong to another buff of the row, so with `effectSingle` each of them
    // is asked; otherwise only this buff's own display restarts.
    const Ref<Object> shown = same == this || buffInfo->effectSingle ? same->Display() : nullptr;
    if (!shown) continue;
    shown->SetActive(false);
    shown->SetActive(true);
  }
  BuffExecuterEvent.Reset.Raise();
  // A listener to `Reset` may have ended the buff, and one that has not started yet has nothing to
  // reset.
  if (current == State::Start && IsAlive()) OnReset();
}

void BuffExecuter::AddDuration(float duration) {
  // Only `Start` reads this value; once the buff runs, a call takes effect through the timer
  // alone.
  exaTime = duration;
  if (duration >= -durationTimer.Interval()) durationTimer.Lengthen(duration);
}

void BuffExecuter::Break() {
  if (!IsAlive()) return;
  // Listeners hear this while the buff is still whole. If one of them destroys it, the call below
  // returns at once.
  BuffExecuterEvent.Break.Raise();
  Destroy();
}

void BuffExecuter::Destroy() {
  if (!IsAlive()) return;
  // Listeners and releases below may drop the last pointer to the buff, so it is kept in memory
  // while this call runs.
  bf3D.KeepForFrame(shared_from_this());
  Silence();
  // Read before the state changes, since both hooks depend on it: a buff that ends before its
  // start gets neither.
  const bool started = current == State::Start;
  // The hook has to precede `ReleaseAll`, because classes may still use what they hold in it.
  if (started) BeforeEnd();
  ReleaseAll();
  current = State::End;
  RemoveDisplay();
  BuffExecuterEvent.Destroy.Raise();
  BuffExecuterEvent.Affect.Clear();
  if (started) AfterEnd();
}

// --- Its display

Object& BuffExecuter::displayParent() const {
  const int point = buffInfo->hasDisplay() ? buffInfo->effectInfo->attachment : 0;
  // The number comes from the row, so its range is checked before it becomes an `AttachmentDef`.
  // An unknown point, or one that the model lacks, is logged and replaced by `Body`, which the
  // model must have.
  const bool known = point >= 0 && size_t(point) < PersonAttachments::kPoints;
  if (const auto parent = known ? carrier.personAttachments.At(AttachmentDef(point)) : nullptr) {
    return *parent;
  }
  Debugger::LogError(Format("Buff{0},挂点{1},在载体模型{2}身上未找到挂点", buffInfo->id, point,
                            carrier.personModel.gModelInfo->id));
  return *carrier.personAttachments.At(AttachmentDef::Body);
}

Ref<Object> BuffExecuter::Display() const { return display ? &display->GetObject() : nullptr; }

Object& BuffExecuter::CreateAnimation(Object& parent, const std::string& path) const {
  const std::string skinned = Present(creator) ? creator->personModel.SkinEffect(path) : path;
  Object& effect = bf3D.pool.BorrowEffect(skinned);
  effect.PutUnder(parent);
  return effect;
}

void BuffExecuter::CreateDisplay() {
  if (!buffInfo->hasDisplay() || carrier.destroyed()) return;
  // With `effectSingle` a buff of the same row that the carrier already has provides the display,
  // and this one stays without.
  if (buffInfo->effectSingle && carrier.personBuff.GetBuffExecuter(*buffInfo)) return;
  display = CreateAnimation(displayParent(), buffInfo->effectInfo->path).Get<Loan>();
  ArrangeSeals();
}

void BuffExecuter::RemoveDisplay() {
  if (!display) return;
  for (BuffExecuter* heir : carrier.personBuff.GetBuffExecuters(buffInfo->id)) {
    // An heir must be alive and have no display yet. The object stays where it hangs, so nothing
    // is returned or rearranged in that case.
    if (!buffInfo->effectSingle || !heir->IsAlive() || heir->display) continue;
    heir->display = std::exchange(display, nullptr);
    return;
  }
  display->Return();
  ArrangeSeals();
}

/// Puts what hangs over the carrier's head side by side.
void BuffExecuter::ArrangeSeals() const {
  if (buffInfo->effectInfo->attachment != int(AttachmentDef::HeadDummy)) return;
  const auto seals = displayParent().Children();
  // The row is centred on the point: three seals stand at -0.48, 0 and 0.48, two at -0.24 and
  // 0.24. The signed size keeps the sum from wrapping when there are none.
  float x = -kSealGap * float(std::ssize(seals) - 1) / 2;
  for (const Ref<Object>& seal : seals) seal->SetPosition({std::exchange(x, x + kSealGap), 0, 0});
}

// --- Affects

const AffectInfo& BuffExecuter::AffectAt(size_t index) const {
  if (index < buffInfo->affects.size()) return buffInfo->affects[index];
  args.Complain(int(index), "the affect is missing");
  return rows::Nothing();
}

std::shared_ptr<AffectExecuter> BuffExecuter::CreateAffect(Person* affectCreator,
                                                           Person& affectTarget,
                                                           const AffectInfo& affectInfo,
                                                           float affectFactor, bool createEffect,
                                                           bool createSnd) {
  if (affectTarget.destroyed()) return nullptr;
  // A dead unit gets no hit effects or sound, but the affect is still passed on to it.
  if (!affectTarget.dead()) {
    for (const EffectInfo& effect : buffInfo->affectEffects) {
      if (createEffect) ShowAt(affectTarget, effect);
    }
    if (createSnd) bf3D.PlaySound(buffInfo->affectSnd);
  }
  auto affect = affectTarget.personAffect.ExecuteAffect(affectInfo, affectCreator, affectFactor,
                                                        skillDetailInfo, skillMultiple);
  // Raised even when the affect was refused and `affect` is null.
  BuffExecuterEvent.Affect.Raise();
  return affect;
}

std::shared_ptr<AffectExecuter> BuffExecuter::AffectOne(Person& unit, const AffectInfo& affect) {
  return CreateAffect(creator, unit, affect);
}

void BuffExecuter::AffectOne(const Persons& units, const AffectInfo& affect) {
  // The loop runs over a copy, so an affect that changes the caller's list cannot disturb it.
  for (Person* unit : Persons(units)) AffectOne(*unit, affect);
}

void BuffExecuter::AffectAll(Person& unit) {
  for (const AffectInfo& affect : buffInfo->affects) AffectOne(unit, affect);
}

void BuffExecuter::AffectAll(const Persons& units) {
  // One unit receives all affects of the row before the next unit receives its first.
  for (Person* unit : Persons(units)) AffectAll(*unit);
}

HpDamage BuffExecuter::SkillDamage(float amount, DamageType type, Person* dealer,
                                   Person& victim) const {
  return HpLogic::SkillDamage(amount, type, dealer, victim, skillDetailInfo, skillMultiple);
}

// --- Choosing units

Persons BuffExecuter::Select(size_t index) const {
  if (index < buffInfo->personSelectors.size()) return GetPersons(buffInfo->personSelectors[index]);
  args.Complain(int(index), "the selector is missing");
  return {};
}

Persons BuffExecuter::GetPersons(const PersonSelectorInfo& selector) const {
  using enum BuffSelectPersonType;
  using Pick = PersonSelector;
  const auto type = BuffSelectPersonType(selector.type);
  if (type < Carrier || type > CarrierAttackTargetRound) {
    Debugger::LogError(Format(
        "Buff执行选择单位时，无效的BuffSelectPersonType,buff'id={0},BuffSelectPersonType={1}",
        buffInfo->id, selector.type));
    return {};
  }
  // Handled before the test of the creator, so a buff without one can still choose its carrier.
  if (type == Carrier) return ListOf(carrier.dead() ? nullptr : &carrier);
  if (!Present(creator)) return {};

  const bool onlyInSight = type == Other || type == CarrierAttackTargetRound;
  // Argument 0 is the side for each type from here on. Two types look only at units in sight.
  const Persons side = creator->GetPersonsBySide(Side(ToInt32(selector.Arg(0))), true, onlyInSight);
  const auto around = [&](const Person* centre) {
    return Present(centre) ? Pick::GetPersonsByCenterRadius(side, centre->x(), selector.Arg(1))
                           : Persons();
  };
  // Argument 1 depends on the type: a count for `Rd`, an attribute key for `MaxAttri` and
  // `MinAttri`, and a radius where `around` reads it.
  const int number = ToInt32(selector.Arg(1));
  switch (type) {
    case Creator:
      return ListOf(creator->dead() ? nullptr : creator);
    case Frontest:
      return ListOf(Pick::GetFrontest(side));
    case Backest:
      return ListOf(Pick::GetBackest(side));
    case Rd:
      return Pick::GetPersonsByRandom(side, number);
    case MaxAttri:
      return ListOf(Pick::GetPersonByMaxAttri(side, PersonAttriKeyRead(number)));
    case MinAttri:
      return ListOf(Pick::GetPersonByMinAttri(side, PersonAttriKeyRead(number)));
    case CarrierRound:
      return Without(around(&carrier), &carrier);
    case CarrierRoundIncCarrier:
      return around(&carrier);
    case Other:
      return Without(side, creator);
    case AttackTarget:
      return ListOf(FindAttackTarget(*creator));
    case CarrierAttackTargetRound:
      // Centres on the creator's target. If there is none in sight, `around` gives an empty list;
      // otherwise up to argument 2 units are drawn at random, after the carrier has been taken
      // out.
      return Pick::GetPersonsByRandom(
          Without(around(IfInSight(*creator, FindAttackTarget(*creator))), &carrier),
          ToInt32(selector.Arg(2)));
    default:
      return side;
  }
}

}  // namespace game
