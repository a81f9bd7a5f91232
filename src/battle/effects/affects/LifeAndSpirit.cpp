// Affects that give life and spirit.
#include "battle/effects/AffectExecuter.h"

namespace game {
namespace {

/// Returns the codes from 0 to `last` as healing reads them.
AmountCodes HealingCodes(size_t last, std::string logsAs) {
  using enum Amount;
  std::vector kinds{Fixed,    OwnAttack, OwnHp,        OwnHpMax,        ItsHp,
                    ItsHpMax, Distance,  ItsMissingHp, ItsMissingShare, ComboAttack};
  kinds.resize(last + 1);
  return {std::move(kinds), std::move(logsAs) + ",AffectDate.executeArges[0]无效:"};
}

/// Plain healing.
class AffectExecuter_2 : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 protected:
  void StartExecute() override { HealWith(coefficient); }
  void HealWith(float times, size_t lastCode = 9) const {
    const AmountCodes codes = HealingCodes(lastCode, "AffectExecuter_2");
    Heal(target, codes.Evaluate(code, times, creator, target, skillDetailInfo) + constant);
  }

  const std::string& code = args.Text(0);
  const float coefficient = Scaled(1);
  const float constant = args.Float(2);
};

/// Heals more when the creator has a certain talent.
class AffectExecuter_31 final : public AffectExecuter_2 {
 public:
  using AffectExecuter_2::AffectExecuter_2;

 private:
  void StartExecute() override {
    if (!creator) return;
    const bool hasTalent = talent == 0 || creator->personSkill.HasSkill(talent);
    HealWith(coefficient + (hasTalent ? bonus : 0));
  }

  const int talent = args.Int(3);  // 0 = always
  const float bonus = args.Float(4);
};

/// Heals the badly wounded more when the creator has the talent for it.
class AffectExecuter_2206 final : public AffectExecuter_2 {
 public:
  using AffectExecuter_2::AffectExecuter_2;

 private:
  void StartExecute() override {
    constexpr int kTalent = 2203;
    if (!creator) return;
    const bool isUrgent =
        creator->personSkill.HasSkill(kTalent) && target.personModel.hpPrt() < below;
    HealWith(coefficient + (isUrgent ? bonus : 0), 7);
  }

  const float below = args.Float(3);
  const float bonus = args.Float(4);
};

/// Gives or takes spirit, which other effects can prevent.
class AffectExecuter_3 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    const AmountCodes codes = HealingCodes(6, "AffectExecuter_3");
    target.personAffect.BeMp(ToInt32(codes.Evaluate(code, coefficient, creator, target)));
  }

  const std::string& code = args.Text(0);
  const float coefficient = Scaled(1);
};

/// Gives a share of the full life past all rules of healing, and so raises the dead.
class AffectExecuter_9 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    PersonModel& model = target.personModel;
    model.SetHp(int64_t(model.hp()) + Floor(share * float(model.hpMax())));
  }

  const float share = args.Float(0);
};

/// Gives or takes spirit, unseen and unhindered.
class AffectExecuter_32 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    PersonModel& model = target.personModel;
    model.SetMp(int64_t(model.mp()) + ToInt32(float(change) * affectFactor));
  }

  const int change = args.Int(0);
};

}  // namespace

void AddLifeAndSpirit(Affects& all) {
  all.Add<AffectExecuter_2>(2);
  all.Add<AffectExecuter_31>(31);
  all.Add<AffectExecuter_2206>(2206);
  all.Add<AffectExecuter_3>(3);
  all.Add<AffectExecuter_9>(9);
  all.Add<AffectExecuter_32>(32);
}

}  // namespace game
