// Buffs that apply their affects once and take them back at the end.
#include "battle/effects/shapes/RevertList.h"

namespace game {
namespace {

class RevertingBuff : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  void ApplyAll(const Persons& units) {
    for (Person* unit : units) {
      for (const AffectInfo& affect : buffInfo->affects) applied.Apply(*unit, affect);
    }
  }
  void AfterEnd() override { applied.RevertAll(); }

  RevertList applied{*this};
};

/// Strengthens or weakens its units for a while.
class BuffExecuter_2 final : public RevertingBuff {
 public:
  using RevertingBuff::RevertingBuff;

 private:
  void StartExecute() override {
    const Persons units = Select();
    units.empty() ? Destroy() : ApplyAll(units);
  }
};

/// An aura: its first affect lies on whoever is near the carrier, or on a whole side.
class BuffExecuter_3 final : public RevertingBuff {
 public:
  using RevertingBuff::RevertingBuff;

 private:
  void StartExecute() override {
    constexpr float kEvery = 0.1f;
    Every(kEvery, [this] { Check(); });
    Check();
  }

  void Check() {
    const Persons inside = GetPersons(reach);
    applied.RevertIf([&](const Person* unit) { return !IsAmong(unit, inside); });
    for (Person* unit : inside) {
      if (IsAlive() && !applied.Holds(unit)) applied.Apply(*unit, AffectAt(0));
    }
  }

  const bool isWholeSide = args.Text(1) == "0";
  const PersonSelectorInfo reach{
      {int(isWholeSide ? BuffSelectPersonType::All : BuffSelectPersonType::CarrierRoundIncCarrier),
       {args.Float(0), args.Float(1)}}};
};

/// Ends early when the carrier turns to another foe, or that foe is hit while the carrier's life is
/// past a mark.
class BuffExecuter_34 final : public RevertingBuff {
 public:
  using RevertingBuff::RevertingBuff;

 private:
  enum Ending { BelowMark = 1, AboveMark };

  void StartExecute() override {
    On(carrier.PersonEvent.AttackTargetChange, [this] { OnTargetChange(); });
    const auto& selectors = buffInfo->personSelectors;
    if (selectors.size() == 1) return ApplyAll(Select());
    for (size_t i = 0; i < selectors.size(); ++i) {
      // Every selector has the kind of the first.
      for (Person* unit : GetPersons({{selectors[0].type, selectors[i].args}})) {
        applied.Apply(*unit, AffectAt(i));
      }
    }
  }

  void OnTargetChange() {
    if (endOnAttackTargetChange) return Destroy();
    watch.End();
    if (!carrier.attackTarget()) return;
    watch = On(carrier.attackTarget()->PersonEvent.BeHpDamageBack, [this] {
      const float life = carrier.personModel.hpPrt();
      if ((revertEvt == BelowMark && life < mark) || (revertEvt == AboveMark && life > mark))
        Destroy();
    });
  }

  const int revertEvt = args.Int(0);
  const float mark = args.Float(1);
  const bool endOnAttackTargetChange = args.Flag(2);
  Subscription watch;
};

/// Tells which events wear a buff out.
struct Wear {
  // clang-format off
  enum Counted {
    AttackHits = 1, AnyHits, AttackCrits, AnyCrits,
    AttacksDodged = 5, AnyDodged, AttacksBlocked, AnyBlocked,
    HpBelow = 9, HpAbove, ShareBelow, ShareAbove,
    BuffAdded = 13, BuffAddedToo, Wounds, HitsTaken
  };
  // clang-format on

  bool CountsDealt(const HpDamage& damage) const {
    return (Is(AttackHits, AnyHits, damage) && damage.hit) ||
           (Is(AttackCrits, AnyCrits, damage) && damage.crit);
  }
  bool CountsTaken(const HpDamage& damage) const {
    return (Is(AttacksDodged, AnyDodged, damage) && damage.dodge) ||
           (Is(AttacksBlocked, AnyBlocked, damage) && damage.block) ||
           (endBuffType == Wounds && damage.hit && damage.value() > 0) ||
           (endBuffType == HitsTaken && damage.hit);
  }
  bool CountsLife(const PersonModel& model) const {
    return (endBuffType == HpBelow && model.hp() < args.Int(kMark)) ||
           (endBuffType == HpAbove && model.hp() > args.Int(kMark)) ||
           (endBuffType == ShareBelow && model.hpPrt() < args.Float(kMark)) ||
           (endBuffType == ShareAbove && model.hpPrt() > args.Float(kMark));
  }
  bool CountsBuff(const BuffExecuter& buff) const {
    const bool countsBuffs = endBuffType == BuffAdded || endBuffType == BuffAddedToo;
    return countsBuffs && buff.buffInfo->id == args.Int(kMark);
  }
  bool Is(Counted ofAttacks, Counted ofAny, const HpDamage& damage) const {
    return endBuffType == ofAny ||
           (endBuffType == ofAttacks && damage.style == AttackStyle::Attack);
  }

  const ExeArgs& args;
  const int endBuffType = args.Int(0);
  static constexpr int kMark = 2;  // the argument that only some kinds have
};

/// Is used up by a number of hits, wounds or buffs of the carrier.
class BuffExecuter_15 final : public RevertingBuff {
 public:
  using RevertingBuff::RevertingBuff;

 private:
  void StartExecute() override {
    for (Person* unit : Select()) applied.Apply(*unit, AffectAt(0));
    PersonEvents& events = carrier.PersonEvent;
    On(events.CreateHpDamageBack, [this](HpDamage& damage) { CountIf(wear.CountsDealt(damage)); });
    On(events.BeHpDamageBack, [this](HpDamage& damage) { CountIf(wear.CountsTaken(damage)); });
    On(events.HpChange, [this] { CountIf(wear.CountsLife(carrier.personModel)); });
    On(events.BuffAdd, [this](BuffExecuter& buff, Person*) { CountIf(wear.CountsBuff(buff)); });
  }

  void CountIf(bool counts) {
    if (counts && ++count >= maxCounts) Destroy();
  }

  const Wear wear{args};
  const int maxCounts = args.Int(1);
  int count = 0;
};

}  // namespace

void AddReverted(Buffs& all) {
  all.Add<BuffExecuter_2>(2);
  all.Add<BuffExecuter_3>(3);
  all.Add<BuffExecuter_34>(34);
  all.Add<BuffExecuter_15>(15);
}

}  // namespace game
