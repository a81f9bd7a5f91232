// Casts that strike the same units several times in a row.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// While a flurry lasts, no hit of the caster on its targets has an outcome that the row denies.
class Flurry : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  /// The argument has a flag each for hit, crit, dodge and block.
  void WatchTargets(int attackEffect) {
    std::vector<std::string> allowed = args.Texts(attackEffect);
    if (allowed.size() < 4) args.Complain(attackEffect, "it needs four flags");
    allowed.resize(4, "1");
    onTargets.Clear();
    for (Person* target : targets) {
      onTargets.On(target->PersonEvent.BeHpDamageFront, [=, this](HpDamage& hit) {
        if (!IsOwn(hit)) return;
        if (allowed[0] != "1") hit.DelHit();
        if (allowed[2] != "1") hit.DelDodge();
        if (allowed[1] != "1") hit.DelCrit();
        if (allowed[3] != "1") hit.DelBlock();
      });
    }
  }

  Persons targets;
  Listeners onTargets{this};
};

/// A row of strikes without an effect of its own. A first one that comes at once is denied nothing.
class SkillExecuter_25 final : public Flurry {
 public:
  using Flurry::Flurry;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    NowOrAfter(affectTime, [this] {
      Series(
          attackMacCount, affectInterval, [this](int) { AffectAll(targets); },
          [this] { Destroy(); });
    });
    WatchTargets(kAttackEffect);
  }

  const int attackMacCount = args.Int(0);
  const float affectTime = args.Float(1);
  const float affectInterval = args.Float(2);
  static constexpr int kAttackEffect = 3;
};

/// A row of strikes while an effect plays at a point.
class FlurryAtPoint : public Flurry {
 public:
  using Flurry::Flurry;

 protected:
  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const int attackMaxCount = args.Int(2);
  const float affectTime = args.Float(3);
  const float affectInterval = args.Float(4);
  static constexpr int kAttackEffect = 5;
};

/// It lasts two intervals beyond its last strike, and its effect goes with it.
class SkillExecuter_2901 final : public FlurryAtPoint {
 public:
  using FlurryAtPoint::FlurryAtPoint;

 private:
  void OnExecute() override {
    targets = Select();
    const Vector3 pt = SelectPoint();
    if (!Require(targets)) return;
    Play<AniFixedPointOnce>(effectPath, {.pt = pt, .length = effectLength});
    const auto beat = [this](int number) {
      if (number == 0 || number < attackMaxCount) AffectAll(targets);
    };
    After(affectTime,
          [=, this] { Series(attackMaxCount + 2, affectInterval, beat, [this] { Destroy(); }); });
    WatchTargets(kAttackEffect);
  }
};

/// It ends with its last strike; when a target has died, an enemy from near the first takes over.
class SkillExecuter_2905 final : public FlurryAtPoint {
 public:
  using FlurryAtPoint::FlurryAtPoint;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    targets = Select();
    if (!Require(targets)) return;
    Show<AniFixedPointOnce>(effectPath, {.pt = pt, .length = effectLength});
    targetX = targets.front()->x();
    After(affectTime, [this] {
      Series(
          attackMaxCount, affectInterval, [this](int) { Strike(); }, [this] { Destroy(); });
    });
    WatchTargets(kAttackEffect);
  }

  void Strike() {
    for (size_t i = 0; i < targets.size() && executing(); ++i) {
      targets[i]->dead() ? SearchRoundPerson() : AffectAll(*targets[i]);
    }
  }

  /// It is the first target who makes room, whichever has died; then all are struck.
  void SearchRoundPerson() {
    constexpr float kRadius = 1;
    targets.erase(targets.begin());
    const Persons near =
        PersonSelector::GetPersonsByCenterRadius(InSight(Side::Other), targetX, kRadius);
    for (Person* next :
         PersonSelector::GetPersonsByRandom(Without(near, caster.attackTarget()), 1)) {
      targets.push_back(next);
    }
    WatchTargets(kAttackEffect);
    AffectAll(targets);
  }

  float targetX = 0;
};

}  // namespace

void AddFlurries(SkillExecuters& all) {
  all.Add<SkillExecuter_25>(25);
  all.Add<SkillExecuter_2901>(2901);
  all.Add<SkillExecuter_2905>(2905);
}

}  // namespace game
