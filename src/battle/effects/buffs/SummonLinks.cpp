// Buffs that tie their creator to the beings that he calls.
#include "battle/effects/BuffExecuter.h"

namespace game {
namespace {

/// Follows the newest being that a unit with the creator's card calls, until any such being falls.
class SummonLink : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  virtual void Link(Person& called) = 0;
  virtual void Unlink() = 0;

  void WatchCalls() {
    On(bf3D.BattleEvent.CallPerson, [this](Person& unit) {
      if (!Matches(unit)) return;
      Unlink();
      Link(unit);
    });
    On(bf3D.BattleEvent.PersonDie, [this](Person& unit) {
      if (Matches(unit)) Unlink();
    });
  }

 private:
  bool Matches(const Person& unit) const {
    return creator && unit.isCall() &&
           unit.creator->personModel.cardId() == creator->personModel.cardId();
  }
};

/// While the being lives, it and the creator are healed in beats.
class BuffExecuter_4503 final : public SummonLink {
 public:
  using SummonLink::SummonLink;

 private:
  void StartExecute() override { WatchCalls(); }
  void Link(Person& called) override {
    timer = Every(float(intervalTime), [this, &called] {
      if (called.destroyed() || !Present(creator)) return;
      AffectOne({&called, creator}, rows::Heal(rows::HealBy::OwnHpMax, backToHpPrt));
    });
  }
  void Unlink() override { timer.Cancel(); }

  const float backToHpPrt = args.Float(0);
  const int intervalTime = args.Int(1);
  Wait timer;
};

/// The creator and his beings are critical more often, for good, and such attacks may give a ball.
class BuffExecuter_4504 final : public SummonLink {
 public:
  using SummonLink::SummonLink;

 private:
  void StartExecute() override {
    WatchCalls();
    AffectOne(ListOf(creator), keenness);
    WatchCrits(carrier);
  }
  void Link(Person& called) override {
    AffectOne(called, keenness);
    onCalled = WatchCrits(called);
  }
  void Unlink() override { onCalled.End(); }

  Subscription WatchCrits(Person& unit) {
    return On(unit.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      constexpr int kBallSkill = 4506;
      if (!hit.crit || hit.style != AttackStyle::Attack || !Roll(critPob)) return;
      AffectOne(ListOf(creator), rows::SkillBalls(kBallSkill));
    });
  }

  const AffectInfo keenness = rows::Attribute(PersonAttriKeyWrite::CritPercentBsc, args.Float(0));
  const float critPob = args.Float(1);
  Subscription onCalled;
};

}  // namespace

void AddSummonLinks(Buffs& all) {
  all.Add<BuffExecuter_4503>(4503);
  all.Add<BuffExecuter_4504>(4504);
}

}  // namespace game
