// Buffs by which a unit gains something from its own blows.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/OutcomeProc.h"

namespace game {
namespace {

/// After each of his attacks the carrier may get the affects.
class BuffExecuter_36 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.AttackEnd, [this] {
      if (Roll(random)) AffectAll(carrier);
    });
  }

  const float random = args.Float(0);
};

/// A blocked, dodged or critical hit of the carrier may bring its units the affects.
class BuffExecuter_61 final : public OutcomeProc {
 public:
  using OutcomeProc::OutcomeProc;

 private:
  void StartExecute() override {
    OnOutcome(carrier.PersonEvent.CreateHpDamageBack, [this] { AffectAll(Select()); });
  }
};

/// Looks at one hit of the carrier a second; any but a plain one may bring him the affects.
class BuffExecuter_42 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (!isOn || !proc.IsReady()) return;
      proc.StartCoolDown();
      if ((hit.block || hit.dodge || hit.crit) && proc.Rolls()) AffectAll(carrier);
    });
  }

  const bool isOn = args.Int(0) == 1;
  Proc proc{{.chance = args.Float(3), .coolDown = 1, .startsReady = false}};
};

/// The carrier gets the affects just before a blow of his that is enough to kill.
class BuffExecuter_44 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (style != 0 && style != int(hit.style)) return;
      if (hit.value() >= hit.target->personModel.hp()) AffectAll(carrier);
    });
  }

  const int style = args.Int(1);  // 0 = any
};

/// Marks prey: each normal attack of the creator on it gives him another buff. It ends when either
/// dies.
class BuffExecuter_1002 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    if (!creator || !skillDetailInfo) return;
    On(creator->PersonEvent.DieStart, [this] { Break(); });
    On(creator->PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style != AttackStyle::Attack || hit.target != &carrier) return;
      creator->personBuff.AddBuffExecuter(skillDetailInfo->GetBuffInfo(otherBuffId), creator,
                                          skillDetailInfo, skillMultiple);
    });
  }

  const int otherBuffId = args.Int(0);
};

/// Each normal attack of the carrier, and each affect of his skills, may give the creator a ball.
class BuffExecuter_5102 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (hit.style == AttackStyle::Attack) OfferBall(attackRandom);
    });
    On(carrier.PersonEvent.ExecuteSkillAffectTargetFront, [this] { OfferBall(skillRandom); });
  }

  void OfferBall(float chance) {
    constexpr int kBallSkill = 5106;
    AffectOne(ListOf(creator), rows::SkillBalls(kBallSkill, 1, chance));
  }

  const float attackRandom = args.Float(0), skillRandom = args.Float(1);
};

}  // namespace

void AddSparks(Buffs& all) {
  all.Add<BuffExecuter_36>(36);
  all.Add<BuffExecuter_61>(61);
  all.Add<BuffExecuter_42>(42);
  all.Add<BuffExecuter_44>(44);
  all.Add<BuffExecuter_1002>(1002);
  all.Add<BuffExecuter_5102>(5102);
}

}  // namespace game
