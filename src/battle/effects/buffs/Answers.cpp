// Buffs that answer what is done to their carrier.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/OutcomeProc.h"
#include "battle/effects/shapes/Proc.h"

namespace game {
namespace {

/// Throws a share of each hit back at the attacker, but never a hit that was itself thrown back.
class BuffExecuter_10 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (!Present(hit.creator) || hit.creator == &carrier || !hit.hit) return;
      if (hit.skillDetailInfo && hit.skillDetailInfo == skillDetailInfo) return;
      if (hit.buffInfo && hit.buffInfo->executeId == buffInfo->executeId) return;
      Reflect(*hit.creator, percent * float(hit.value()));
    });
  }

  void Reflect(Person& attacker, float amount) {
    HpDamage answer = SkillDamage(amount, damageType, creator, attacker);
    answer.buffInfo = buffInfo;
    attacker.personAffect.BeHpDamage(answer);
    ShowOn(carrier, carrierEffect);
    ShowOn(attacker, targetEffect);
  }

  const float percent = args.Float(0);
  const DamageType damageType = args.Get<DamageType>(1);
  const EffectInfo carrierEffect = args.Effect(2), targetEffect = args.Effect(3);
};

/// Blades stand around the carrier and strike back by chance, even at the blow that fells him.
class BuffExecuter_4403 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    if (buffInfo->hasDisplay()) SpreadDisplays();
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (!Roll(attackProbability) || !Living(hit.creator) || !hit.hit) return;
      if (hit.buffInfo) return;  // an answer itself: two such units would strike for ever
      HpDamage answer =
          SkillDamage(percent * float(hit.value()), damageType, creator, *hit.creator);
      answer.buffInfo = buffInfo;
      hit.creator->personAffect.BeHpDamage(answer);
    });
  }
  void OnCarrierDeath() override {}

  void SpreadDisplays() const {
    std::vector<Ref<Object>> copies;
    for (const Ref<Object>& child : displayParent().Children()) {
      if (child->Name().find(buffInfo->effectInfo->path) != std::string::npos)
        copies.push_back(child);
    }
    for (size_t i = 0; i < copies.size(); ++i) {
      copies[i]->SetActive(false);
      copies[i]->SetEuler({0, float(360 * i / copies.size()), 0});
      copies[i]->SetActive(true);
    }
  }

  const float attackProbability = args.Float(0);
  const float percent = args.Float(1);
  const DamageType damageType = args.Get<DamageType>(2);
};

/// Answers hits of one style on the carrier, by chance and not too often.
class ChanceAnswer : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  virtual void Answer(const HpDamage& hit) = 0;
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if ((damageStyle == 0 || damageStyle == int(hit.style)) && proc.Fires()) Answer(hit);
    });
  }

  const int damageStyle = args.Int(0);  // 0 = any
  Proc proc{{.chance = args.Float(1), .coolDown = args.Float(2), .startsReady = false}};
};

/// A hit on the carrier may bring him the affects.
class BuffExecuter_27 final : public ChanceAnswer {
 public:
  using ChanceAnswer::ChanceAnswer;

 private:
  void Answer(const HpDamage&) override { AffectAll(carrier); }
};

/// A hit on the carrier may bring the attacker the affects.
class BuffExecuter_28 final : public ChanceAnswer {
 public:
  using ChanceAnswer::ChanceAnswer;

 private:
  void Answer(const HpDamage& hit) override { AffectAll(ListOf(hit.creator)); }
};

/// A blocked, dodged or critical hit on the carrier may bring him the affects.
class BuffExecuter_41 final : public OutcomeProc {
 public:
  using OutcomeProc::OutcomeProc;

 private:
  void StartExecute() override {
    OnOutcome(carrier.PersonEvent.BeHpDamageBack, [this] { AffectAll(carrier); });
  }
};

/// Affects the units chosen at its start whenever one skill reaches the carrier.
class SkillEcho : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  template <class Record>
  bool IsOfTheSkill(const Record& record) const {
    return record.style == AttackStyle::Skill && record.skillDetailInfo &&
           record.skillDetailInfo->id == targetSkillId;
  }

  const int targetSkillId = args.Int(0);
};

/// When that skill strikes the carrier, even with a miss, the living of its units are affected.
class BuffExecuter_37 final : public SkillEcho {
 public:
  using SkillEcho::SkillEcho;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageBack, [this, targets = Select()](HpDamage& hit) {
      if (!IsOfTheSkill(hit)) return;
      for (Person* unit : targets) {
        if (!unit->dead()) AffectAll(*unit);
      }
    });
  }
};

/// When that skill heals the carrier, its units are affected.
class BuffExecuter_38 final : public SkillEcho {
 public:
  using SkillEcho::SkillEcho;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpHealingBack, [this, targets = Select()](HpHealing& healing) {
      if (IsOfTheSkill(healing)) AffectAll(targets);
    });
  }
};

}  // namespace

void AddAnswers(Buffs& all) {
  all.Add<BuffExecuter_10>(10);
  all.Add<BuffExecuter_4403>(4403);
  all.Add<BuffExecuter_27>(27);
  all.Add<BuffExecuter_28>(28);
  all.Add<BuffExecuter_41>(41);
  all.Add<BuffExecuter_37>(37);
  all.Add<BuffExecuter_38>(38);
}

}  // namespace game
