// Buffs whose gain follows the course of the fight.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/WriteToAll.h"

namespace game {
namespace {

// Raises or lowers attributes, and in one case size, while a buff runs, driven by the carrier's
// life, wounds or block, or by a timer. StartExecute subscribes or sets the timer, and the
// handlers write differences while keeping a record of them. The ending hooks use that record to
// take the change back, except for the armour of BuffExecuter_3203. The table here is built on the
// first call and shared by BuffExecuter_16 and BuffExecuter_26, while BuffExecuter_22 has its own
// list.
const AmountCodes& GrowthCodes() {
  using enum Amount;
  static const AmountCodes codes(
      {Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, Distance, LastHurt});
  return codes;
}

/// Changes an attribute of its units by a step for each portion of life that the carrier loses.
class BuffExecuter_16 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    perStep = GrowthCodes().Evaluate(args.Text(3), args.Float(4), creator, carrier);
    targets = Select();
    if (targets.empty()) {
      Debugger::Log(Format("技能释放没有目标，终止执行，技能：{0}", buffInfo->id));
      return Destroy();
    }
    const int startHp = carrier.personModel.hp();
    const float portion = stepKind == 1   ? args.Float(1) * float(carrier.personModel.hpMax())
                          : stepKind == 0 ? float(args.Int(1))
                                          : 0;
    On(carrier.PersonEvent.HpChange, [=, this](int, int hp, int) {
      // The fall to zero life adds no step, and a zero portion, which an unknown stepKind also
      // gives, must not reach the division.
      if (hp == 0 || portion == 0) return;
      // Losses count as negative steps, so a gain by them needs a negative change.
      const int steps = ToInt32(float(hp - startHp) / portion);
      // The clamp ignores life above startHp. From 1000 with a portion of 100, 800 life gives -2
      // and 1200 gives 0; a portion of -100 turns the -2 into 2.
      MoveTo(portion > 0 ? std::min(steps, 0) : std::max(steps, 0));
    });
  }

  // Writes only the difference to the last step count, so healing takes steps back. With perStep
  // -5, going from 0 to -2 writes +10, and then to -1 writes -5, leaving 5 in `written`.
  void MoveTo(int steps) {
    const float change = perStep * float(steps - std::exchange(oldTimes, steps));
    written += change;
    WriteToAll(targets, key, change);
  }
  void OnCarrierDeath() override {}
  void AfterEnd() override { AffectOne(targets, rows::Attribute(key, -written)); }

  const int stepKind = args.Int(0);  // 1: a share of the full life, 0: points of life
  const PersonAttriKeyWrite key = args.Get<PersonAttriKeyWrite>(2);
  Persons targets;
  float perStep = 0, written = 0;
  int oldTimes = 0;
};

/// A bonus that fades in equal steps.
class BuffExecuter_22 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    using enum Amount;
    static const AmountCodes codes({Fixed, ItsAttack, ItsHp, ItsHpMax, OwnAttack, OwnHp, OwnHpMax});
    targets = Select();
    const std::optional<Amount> kind = codes.Find(args.Text(1));
    if (!kind || targets.empty()) return Destroy();
    // Past this check at least one step fits into the duration, so the division by stepsLeft below
    // is never by zero.
    if (buffInfo->duration < float(intervalTime) || intervalTime < 1) {
      Debugger::Log("BuffExecuter_22:不允许回复间隔>总时间");
      return Destroy();
    }
    const float amount = AmountOf(*kind, args.Float(2), creator, carrier);
    stepsLeft = Floor(buffInfo->duration / float(intervalTime));
    // A bonus of 30 with duration 10 and interval 3 has 3 steps of -10.
    backValue = -amount / float(stepsLeft);
    WriteToAll(targets, key, amount);
    Repeat(stepsLeft, float(intervalTime), [this](int) {
      --stepsLeft;
      WriteToAll(targets, key, backValue);
    });
  }
  // Takes back the steps that have not run: if 1 of 3 steps of -10 is done, this writes -20. After
  // a refused start stepsLeft is still 0 and nothing is written.
  void BeforeEnd() override {
    if (stepsLeft > 0) WriteToAll(targets, key, backValue * float(stepsLeft));
  }

  const PersonAttriKeyWrite key = args.Get<PersonAttriKeyWrite>(0);
  const int intervalTime = args.Int(3);
  Persons targets;
  float backValue = 0;
  int stepsLeft = 0;
};

/// The creator grows stronger by each wound of the carrier.
class BuffExecuter_26 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    const float maxValue = GrowthCodes().Evaluate(args.Text(2), args.Float(3), creator, carrier);
    On(carrier.PersonEvent.BeHpDamageBack, [=, this](HpDamage& damage) {
      if (damage.value() <= 0) return;
      // The cap, fixed at the start, holds for each wound and not for the sum: with k 0.1 and a
      // cap of 20, wounds of 150 and 300 give 15 and 20, and the end takes back 35.
      const float gain = std::min(maxValue, k * float(damage.value()));
      value += gain;
      WriteToAll(ListOf(creator), key, gain);
    });
  }
  void BeforeEnd() override { WriteToAll(ListOf(creator), key, -value); }

  const PersonAttriKeyWrite key = args.Get<PersonAttriKeyWrite>(0);
  const float k = args.Float(1);
  float value = 0;
};

/// Turns the carrier's chance to block above a cap into armour, which stays after the end.
class BuffExecuter_3203 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.personModel.PersonModelEvent.BlockPercentBsc, [this](float before, float now) {
      // Only the part above the cap counts: with a cap of 50, going from 40 to 70 gives 20, from
      // 70 to 60 gives -10, and from 30 to 40 nothing.
      const float change = std::max(now, maxValue) - std::max(before, maxValue);
      if (change == 0) return;
      AffectOne(carrier,
                rows::Attribute(PersonAttriKeyWrite::PhysicalResistancePct, change, change > 0));
    });
  }

  const float maxValue = args.Float(0);
};

/// Its units swell.
class BuffExecuter_24 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    constexpr float kStep = 0.025f;
    targets = Select();
    const int steps = Floor(seconds / kStep);
    // A time shorter than one step grows the units at once, which also keeps the division by steps
    // from meeting zero.
    if (steps < 1) return Grow(amount);
    Repeat(steps, kStep, [this, steps](int) { Grow(amount / float(steps)); });
  }
  void BeforeEnd() override { Grow(-value); }

  void Grow(float change) {
    // Sums the growth so far, so an early end shrinks the units by just that much and not by the
    // full amount.
    value += change;
    for (Person* unit : targets) {
      if (!unit->destroyed()) unit->GetObject().SetScale(unit->GetObject().Scale() + change);
    }
  }

  const float amount = args.Float(0);
  const float seconds = args.Float(1);
  Persons targets;
  float value = 0;
};

}  // namespace

// The classes sit in an unnamed namespace, so other files reach them through this function, and a
// new one needs its own line here.
void AddGrowths(Buffs& all) {
  all.Add<BuffExecuter_16>(16);
  all.Add<BuffExecuter_22>(22);
  all.Add<BuffExecuter_26>(26);
  all.Add<BuffExecuter_3203>(3203);
  all.Add<BuffExecuter_24>(24);
}

}  // namespace game
