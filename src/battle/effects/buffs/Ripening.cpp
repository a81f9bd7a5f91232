// Curses that get worse with every beat.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Beat.h"
#include "battle/effects/shapes/Charges.h"

namespace game {
namespace {

/// Beats on the units chosen at its start. Adding it again restarts the beat, but not the count.
class Ripening : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  virtual Beat::Settings Pulse() const = 0;
  virtual void Tick() = 0;

  Persons targets;
  int count = 0;  // of the beats, the present one included

 private:
  void StartExecute() override {
    targets = Select();
    beat.emplace(*this, Pulse(), [this] {
      ++count;
      Tick();
    });
    beat->Start();
  }
  void OnReset() override {
    if (beat) beat->Start();
  }

  std::optional<Beat> beat;
};

/// Each beat affects its units and lays a charge on them. A hit sets off all of a unit's charges,
/// and each may bring the second affect if the creator has the talent for it.
class BuffExecuter_40 final : public Ripening {
 public:
  using Ripening::Ripening;

 private:
  Beat::Settings Pulse() const override {
    const bool isEndless = allTimeLength == int(affectStart);
    return {affectStart, interval, isEndless ? Timers::kEndless : allTimeLength};
  }

  void Tick() override {
    for (Person* unit : targets) {
      if (!Present(creator) || unit->dead()) continue;
      charges.LayOn(*unit);
      AffectOne(*unit, AffectAt(0));
    }
  }

  bool SetOff(Person& unit) {
    if (!creator->personSkill.HasSkill(sId) || !Roll(random)) return false;
    if (fuse.path.empty()) {
      if (!unit.dead()) AffectOne(unit, AffectAt(1));
      return true;
    }
    AniBase& burning =
        PlayOnBody(unit, fuse).WhenOver([this, &unit] { AffectOne(unit, AffectAt(1)); });
    On(burning.AniEvent.Destroy, [this] { EndIfSpent(); });
    return false;  // not before it has burnt down
  }
  void EndIfSpent() {
    if (count == allTimeLength) Destroy();
  }

  const int allTimeLength = args.Int(0);  // in beats; if it is 0 after the start, they never stop
  const bool affectStart = args.Flag(1);
  const float interval = args.Float(2);
  const EffectInfo fuse = args.Has(3) ? args.Effect(3, 4, 5) : EffectInfo();
  const int sId = args.Int(6);
  const float random = args.Float(7);
  Charges charges{*this, std::bind_front(&BuffExecuter_40::SetOff, this), [this] { EndIfSpent(); }};
};

/// Hurts its units more with each beat; the first already has one step of growth.
class BuffExecuter_5205 final : public Ripening {
 public:
  using Ripening::Ripening;

 private:
  Beat::Settings Pulse() const override { return {.atOnce = affectStart, .every = interval}; }

  void Tick() override {
    AffectOne(targets, rows::Damage(defaultDamage + upDamageValue * float(count), damageType));
  }

  const bool affectStart = args.Flag(0);
  const float interval = args.Float(1);
  const float defaultDamage = args.Float(2);  // times the creator's attack
  const DamageType damageType = args.Get<DamageType>(3);
  const float upDamageValue = args.Float(4);
};

}  // namespace

void AddRipening(Buffs& all) {
  all.Add<BuffExecuter_40>(40);
  all.Add<BuffExecuter_5205>(5205);
}

}  // namespace game
