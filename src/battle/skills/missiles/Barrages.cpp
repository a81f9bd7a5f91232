// Casts whose missiles do not all leave at once.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

constexpr int kExtraSeriesTalent = 602, kPreyTalent = 902;

/// Shoots at the units that it has chosen at its start.
class Barrage : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void OpenFire() = 0;
  virtual void Fire(Person& target) = 0;

  void OnExecute() final {
    targets = Select();
    if (Require(targets)) OpenFire();
  }
  void Volley() {
    ForEach(targets, [this](Person& target) { Fire(target); });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  Persons targets;
};

/// A barrage of several rounds.
class RepeatedBarrage : public Barrage {
 public:
  using Barrage::Barrage;

 protected:
  virtual void Round(int number) { Volley(); }
  virtual void AfterRounds() {}

  void OpenFire() override { rounds = Series(repeatCount, repeatInterval, Tick(), Done()); }
  /// Begins as many rounds again, the first after one interval.
  void AddRounds() { extraRounds = Repeat(repeatCount, repeatInterval, Tick(), Done()); }
  void EndIfSpent() {
    if (!rounds.IsPending() && !extraRounds.IsPending()) EndWhenIdle();
  }

  const float repeatInterval = args.Float(2);
  const int repeatCount = args.Int(3);

 private:
  std::function<void(int)> Tick() {
    return [this](int number) { Round(number); };
  }
  std::function<void()> Done() {
    return [this] { AfterRounds(); };
  }

  Wait rounds, extraRounds;
};

/// Shoots at its targets one after another. If the last shot has no target and the others have
/// landed by then, it never ends by itself.
class SkillExecuter_38 final : public RepeatedBarrage {
 public:
  using RepeatedBarrage::RepeatedBarrage;

 private:
  void Round(int shot) override {
    if (shot < std::ssize(targets) && Present(targets[size_t(shot)])) Fire(*targets[size_t(shot)]);
  }

  void Fire(Person& target) override {
    Shoot(effectPath, target, speed).WhenOver([this, &target] {
      AffectAll(target);
      EndIfSpent();
    });
  }
};

/// Sends volleys from a point, each with a missile for every target.
class SkillExecuter_69 final : public RepeatedBarrage {
 public:
  using RepeatedBarrage::RepeatedBarrage;

 private:
  void OpenFire() override {
    pt = SelectPoint();
    if (Require(pt)) RepeatedBarrage::OpenFire();
  }

  void Fire(Person& target) override {
    Play<AniStraightTrackPerson>(effectPath, {pt, &target, speed}).WhenOver([this, &target] {
      AffectAll(target);
      EndIfSpent();
    });
  }

  Vector3 pt{0};
};

/// Draws his bow anew for each volley. With his talent, a critical hit may earn one more series.
class SkillExecuter_606 final : public RepeatedBarrage {
 public:
  using RepeatedBarrage::RepeatedBarrage;

 private:
  void OpenFire() override {
    for (Person* unit : targets) {
      On(unit->PersonEvent.BeHpDamageBack, [=, this](HpDamage& hit) { RollForMore(*unit, hit); });
    }
    RepeatedBarrage::OpenFire();
  }
  void AfterRounds() override { EndIfSpent(); }  // volleys at units that are gone never arrive

  void Fire(Person& target) override {
    ++rolls[&target];
    caster.Face(target.position());
    PlayOnce(action);
    Shoot(effectPath, target, speed).WhenOver([this, &target] {
      ++arrived;
      AffectAll(target);
      arrived == (hasExtra ? 2 : 1) * repeatCount ? Destroy() : EndIfSpent();
    });
  }

  /// Every shot at a unit is one roll, and the next hit that the unit takes spends them all.
  void RollForMore(const Person& target, const HpDamage& hit) {
    for (int left = std::exchange(rolls[&target], 0); left > 0; --left) {
      if (hasExtra || !Roll(paraSkillProbability) || !HasSkill(kExtraSeriesTalent)) continue;
      if (!Present(hit.creator)) ++rolls[&target];
      hasExtra = IsOwn(hit) && hit.crit;
      if (hasExtra) AddRounds();
    }
  }

  const std::string action = args.Text(4);
  const float paraSkillProbability = args.Float(5);
  std::map<const Person*, int> rolls;
  int arrived = 0;  // it ends after one for each volley, however many targets there are
  bool hasExtra = false;
};

/// One volley, held back a moment when it has two balls or more. With his talent it hits the weak
/// harder.
class SkillExecuter_906 final : public Barrage {
 public:
  using Barrage::Barrage;

 private:
  void OpenFire() override {
    if (multiple < 2) return Volley();
    After(delay, [this] { Volley(); });
  }

  void Fire(Person& target) override {
    Shoot(effectPath, target, speed).WhenOver([this, &target] {
      const bool isPrey = HasSkill(kPreyTalent) && target.personModel.hpPrt() < minHpPrt;
      AffectOne(target, rows::Damage(isPrey ? damagePrt * damageTimes : damagePrt));
      EndWhenIdle();
    });
  }

  const float delay = args.Float(2);
  const float damagePrt = args.Float(3);
  const float minHpPrt = args.Float(4);
  const float damageTimes = args.Float(5);
};

}  // namespace

void AddBarrages(SkillExecuters& all) {
  all.Add<SkillExecuter_38>(38);
  all.Add<SkillExecuter_69>(69);
  all.Add<SkillExecuter_606>(606);
  all.Add<SkillExecuter_906>(906);
}

}  // namespace game
