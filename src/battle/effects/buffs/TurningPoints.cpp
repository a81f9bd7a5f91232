// Buffs that wait for their carrier to cast, to attack or to die.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/SkillTrigger.h"
#include "battle/effects/shapes/HitLimit.h"

namespace game {
namespace {

/// Affects its units whenever the carrier begins the wind-up or the loop of a skill.
class BuffExecuter_45 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    const auto burst = [this] {
      ShowOn(carrier, effect);
      AffectAll(Select());
    };
    On(carrier.PersonEvent.SkillRiseStart, burst);
    On(carrier.PersonEvent.SkillLoopStart, burst);
  }

  const EffectInfo effect = args.Has(0) ? args.Effect(0, 1, 2) : EffectInfo();
};

/// Its units get the first affect if the carrier dies, and the second if he outlasts it.
class BuffExecuter_60 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override { targets = Select(); }
  void OnCarrierDeath() override {
    AffectOne(targets, AffectAt(0));
    Break();
  }
  void OnDurationTimer() override {
    if (buffInfo->affects.size() > 1) AffectOne(targets, AffectAt(1));
    Destroy();
  }

  Persons targets;
};

/// The carrier casts one of his skills with each of his next attacks.
class BuffExecuter_70 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.personModel.PersonModelEvent.State, [this](PersonState, PersonState now) {
      if (now != PersonState::Attack) return;
      const SkillTrigger* skill = carrier.personSkill.GetSkillTrigger(skillID);
      if (skill) carrier.personSkill.TriggerSkill(*skill->skillDetailInfo, &carrier, 1);
      limit.Count();
    });
  }

  const int skillID = args.Int(0);
  HitLimit limit{*this, args.Int(1)};
};

}  // namespace

void AddTurningPoints(Buffs& all) {
  all.Add<BuffExecuter_45>(45);
  all.Add<BuffExecuter_60>(60);
  all.Add<BuffExecuter_70>(70);
}

}  // namespace game
