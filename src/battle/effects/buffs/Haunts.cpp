// Buffs with a period of their own.
#include "battle/control/TeamController.h"
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Beat.h"

namespace game {
namespace {

/// A curse that hurts its units in beats, and passes to the nearest ally when its carrier dies.
class BuffExecuter_702 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    targets = Select();
    if (targets.empty()) return Destroy();
    beat.Start();
    shown = KeepOn(carrier, effect);
    AffectAll(targets);
  }
  void OnReset() override { beat.Start(); }

  /// The row's affects only say how many hits a beat has.
  void Tick() {
    for (Person* unit : targets) {
      for (size_t i = 0; i < buffInfo->affects.size(); ++i) AffectOne(*unit, damage);
    }
  }

  void OnCarrierDeath() override {
    const Persons allies = Without(carrier.GetPersonsBySide(Side::Self, true, false), &carrier);
    if (Person* heir = PersonSelector::GetPersonByNearestToPoint(allies, targets.front()->x())) {
      CreateAffect(&carrier, *heir, rows::AddBuff(buffInfo->id), 1, false, false);
    }
    shown.Release();
  }

  const EffectInfo effect{args.Text(0), args.Int(1), -1};
  Beat beat{*this, {.atOnce = args.Flag(3), .every = args.Float(4)}, [this] { Tick(); }};
  const AffectInfo damage = rows::Damage(args.Float(5), args.Get<DamageType>(6));
  Persons targets;
  Holding shown;
};

/// Gives balls of the carrier's ball skill in beats, while he is badly wounded.
class BuffExecuter_7404 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    constexpr float kShortest = 1;
    const int level = skillDetailInfo ? skillDetailInfo->skillLv : 1;
    Every(std::max(period - lessPerLevel * float(level - 1), kShortest), [this] { GiveBalls(); });
  }

  void GiveBalls() {
    TeamController* controller = bf3D.GetTeamController(carrier.team());
    const SkillDetailInfo* skill = carrier.personModel.activeSkill2.get();
    if (!controller || !skill || carrier.personModel.hpPrt() > atMostHp) return;
    for (int i = 0; i < addSkillNum && controller->BornSkillBall(carrier, skill, 1);) ++i;
  }

  const float period = args.Float(0);
  const float lessPerLevel = args.Float(1);
  const float atMostHp = args.Float(2);
  const int addSkillNum = args.Int(3);
};

}  // namespace

void AddHaunts(Buffs& all) {
  all.Add<BuffExecuter_702>(702);
  all.Add<BuffExecuter_7404>(7404);
}

}  // namespace game
