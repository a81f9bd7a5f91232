// Curses that get worse with every beat.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Beat.h"

namespace game {
namespace {

/// Each beat affects its units and lays a charge on them. A hit sets off all of a unit's charges,
/// and each may bring the second affect if the creator has the talent for it.
class BuffExecuter_40 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    targets = Select();
    beat.Start();
  }
  void OnReset() override { beat.Start(); }

  void Tick() {
    ++count;
    for (Person* unit : targets) {
      if (!Present(creator) || unit->dead()) continue;
      Once(unit->PersonEvent.BeHpDamageBack, [this, unit](HpDamage&) { SetOff(*unit); });
      AffectOne(*unit, AffectAt(0));
    }
  }

  void SetOff(Person& unit) {
    if (!creator->personSkill.HasSkill(sId) || !Roll(random)) return;
    const auto endIfSpent = [this] { count == allTimeLength ? Destroy() : void(); };
    if (fuse.path.empty()) {
      if (!unit.dead()) AffectOne(unit, AffectAt(1));
      return endIfSpent();
    }
    AniBase& burning =
        PlayOnBody(unit, fuse).WhenOver([this, &unit] { AffectOne(unit, AffectAt(1)); });
    On(burning.AniEvent.Destroy, endIfSpent);
  }

  const int allTimeLength = args.Int(0);  // beats; with none left after the start, they never stop
  const bool affectStart = args.Flag(1);
  const EffectInfo fuse = args.Has(3) ? args.Effect(3, 4, 5) : EffectInfo();
  const int sId = args.Int(6);
  const float random = args.Float(7);
  Beat beat{*this,
            {.atOnce = affectStart,
             .every = args.Float(2),
             .times = allTimeLength == int(affectStart) ? Timers::kEndless : allTimeLength},
            [this] { Tick(); }};
  Persons targets;
  int count = 0;
};

/// Hurts its units more with each beat; the first already has one step of growth.
class BuffExecuter_5205 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    targets = Select();
    beat.Start();
  }
  void OnReset() override { beat.Start(); }

  void Tick() {
    ++timerCount;
    AffectOne(targets, rows::Damage(defaultDamage + upDamageValue * float(timerCount), damageType));
  }

  Beat beat{*this, {.atOnce = args.Flag(0), .every = args.Float(1)}, [this] { Tick(); }};
  const float defaultDamage = args.Float(2);  // times the creator's attack
  const DamageType damageType = args.Get<DamageType>(3);
  const float upDamageValue = args.Float(4);
  Persons targets;
  int timerCount = 0;
};

}  // namespace

void AddRipening(Buffs& all) {
  all.Add<BuffExecuter_40>(40);
  all.Add<BuffExecuter_5205>(5205);
}

}  // namespace game
