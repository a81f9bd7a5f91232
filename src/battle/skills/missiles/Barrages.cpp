// Casts whose missiles do not all leave at once.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Shoots at its targets one after another. If the last shot has no target and the others have
/// landed by then, it never ends by itself.
class SkillExecuter_38 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    shots = Series(repeatCount, repeatInterval, [this](int shot) {
      if (shot < std::ssize(targets) && Present(targets[size_t(shot)]))
        Fire(*targets[size_t(shot)]);
    });
  }

  void Fire(Person& target) {
    Shoot(effectPath, target, speed).WhenOver([this, &target] {
      AffectAll(target);
      if (!shots.IsPending()) EndWhenIdle();
    });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const float repeatInterval = args.Float(2);
  const int repeatCount = args.Int(3);
  Persons targets;
  Wait shots;
};

/// Sends volleys from a point, each with a missile for every target.
class SkillExecuter_69 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    pt = SelectPoint();
    if (!Require(pt)) return;
    volleys = Series(repeatCount, repeatInterval, [this](int) { Volley(); });
  }

  void Volley() {
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      Play<AniStraightTrackPerson>(effectPath, {pt, target, speed}).WhenOver([this, target] {
        AffectAll(*target);
        if (!volleys.IsPending()) EndWhenIdle();
      });
    }
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const float repeatInterval = args.Float(2);
  const int repeatCount = args.Int(3);
  Persons targets;
  Vector3 pt{0};
  Wait volleys;
};

/// Draws his bow anew for each volley. With his talent, a critical hit may earn one more series.
class SkillExecuter_606 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  static constexpr int kTalent = 602;

  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      On(target->PersonEvent.BeHpDamageBack,
         [this, target](HpDamage& hit) { RollForMore(*target, hit); });
    }
    series = Series(
        repeatCount, repeatInterval, [this](int) { Volley(); }, [this] { EndIfSpent(); });
  }

  void Volley() {
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      ++rolls[target];
      caster.Face(target->position());
      PlayOnce(action);
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        --accCount;
        AffectAll(*target);
        accCount == 0 ? Destroy() : EndIfSpent();
      });
    }
  }

  /// Every shot at a unit is one roll, and the next hit that the unit takes spends them all.
  void RollForMore(const Person& target, const HpDamage& hit) {
    for (int left = std::exchange(rolls[&target], 0); left > 0; --left) {
      if (onlyOnce || !Roll(paraSkillProbability) || !HasSkill(kTalent)) continue;
      if (!Present(hit.creator)) ++rolls[&target];
      if (!IsOwn(hit) || !hit.crit) continue;
      onlyOnce = true;
      accCount += repeatCount;
      extraSeries = Repeat(
          repeatCount, repeatInterval, [this](int) { Volley(); }, [this] { EndIfSpent(); });
    }
  }

  /// Volleys at units that are gone never arrive.
  void EndIfSpent() {
    if (!series.IsPending() && !extraSeries.IsPending()) EndWhenIdle();
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const float repeatInterval = args.Float(2);
  const int repeatCount = args.Int(3);
  const std::string action = args.Text(4);
  const float paraSkillProbability = args.Float(5);
  Persons targets;
  std::map<const Person*, int> rolls;
  Wait series, extraSeries;
  int accCount = repeatCount;  // arrivals until the end: one a volley, however many targets
  bool onlyOnce = false;
};

/// One volley, held back a moment when it has two balls or more. With his talent it hits the weak
/// harder.
class SkillExecuter_906 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  static constexpr int kTalent = 902;

  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    if (multiple < 2) return Volley();
    After(delay, [this] { Volley(); });
  }

  void Volley() {
    for (Person* target : targets) {
      if (target->destroyed()) continue;
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        const bool isPrey = HasSkill(kTalent) && target->personModel.hpPrt() < minHpPrt;
        AffectOne(*target, rows::Damage(isPrey ? damagePrt * damageTimes : damagePrt));
        EndWhenIdle();
      });
    }
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const float delay = args.Float(2);
  const float damagePrt = args.Float(3);
  const float minHpPrt = args.Float(4);
  const float damageTimes = args.Float(5);
  Persons targets;
};

}  // namespace

void AddBarrages(SkillExecuters& all) {
  all.Add<SkillExecuter_38>(38);
  all.Add<SkillExecuter_69>(69);
  all.Add<SkillExecuter_606>(606);
  all.Add<SkillExecuter_906>(906);
}

}  // namespace game
