// Buffs that raise an attribute by an amount which they work out.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/WriteToAll.h"

namespace game {
namespace {

/// Lends its units an amount that is worked out once, within an upper and a lower bound.
class ComputedGain : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  void Lend(const Persons& units) {
    float value = (kind == 0 ? factor : Measure(kind, factor).value_or(0)) + added;
    if (args.Int(kUpper) != 0) value = std::min(value, Bound(kUpper));
    if (args.Int(kLower) != 0) value = std::max(value, Bound(kLower));
    WriteToAll(units, key, value);
    AtEnd([=, this] { WriteToAll(units, key, -value); });
  }

 private:
  std::optional<float> Measure(int code, float times) const {
    using enum Amount;
    static const std::map<int, Amount> kinds{{1, OwnAttack},   {2, OwnHp},   {3, OwnHpMax},
                                             {101, ItsAttack}, {102, ItsHp}, {103, ItsHpMax},
                                             {201, Distance}};
    if (code == 4 || code == 104) return times * float(carrier.nearestHurt);
    if (!kinds.contains(code)) return std::nullopt;
    return AmountOf(kinds.at(code), times, creator, carrier);
  }

  float Bound(int index) const {
    const auto bound = Measure(args.Int(index), args.Float(index + 1));
    if (!bound)
      Debugger::LogError(Format("BuffExecuter_49 buffInfo.executeArgs[{0}]配置错误!!!", index));
    return bound.value_or(0);
  }

  const PersonAttriKeyWrite key = args.Get<PersonAttriKeyWrite>(0);
  const int kind = args.Int(1);
  const float factor = args.Float(2), added = args.Float(3);
  static constexpr int kUpper = 4, kLower = 6;  // each a kind, 0 = no amount, and its factor
};

/// Its units share in the strength of the creator or the carrier.
class BuffExecuter_49 final : public ComputedGain {
 public:
  using ComputedGain::ComputedGain;

 private:
  void StartExecute() override {
    const Persons units = Select();
    units.empty() ? Destroy() : Lend(units);
  }
};

/// The carrier is stronger for his next normal attacks.
class BuffExecuter_50 final : public ComputedGain {
 public:
  using ComputedGain::ComputedGain;

 private:
  void StartExecute() override {
    Lend({&carrier});
    On(carrier.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style != AttackStyle::Skill && ++crtTimes == times) Destroy();
    });
  }

  const int times = args.Int(8);  // 0 = no limit
  int crtTimes = 0;
};

/// Feeds an attribute of the creator with the hits on the carrier, and takes their sum back.
class FedGain : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  void Write(float amount) const { WriteToAll(ListOf(creator), key, amount); }
  void BeforeEnd() override { Write(-value); }

  const PersonAttriKeyWrite key = args.Get<PersonAttriKeyWrite>(0);
  const float k = args.Float(1);
  float value = 0;
};

/// The creator grows by each blow at the carrier, however little of it gets through.
class BuffExecuter_47 final : public FedGain {
 public:
  using FedGain::FedGain;

 private:
  void StartExecute() override {
    const float maxValue = isMax ? AmountOf(Amount::OwnAttack, args.Float(3), creator, carrier) : 0;
    On(carrier.PersonEvent.BeHpDamageBack, [=, this](HpDamage& hit) {
      if (hit.damage <= 0) return;
      const float gain = isMax ? std::min(hit.damage * k, maxValue) : hit.damage * k;
      value += gain;
      Write(gain);
    });
  }

  const bool isMax = args.Int(2) == 1;
};

/// The creator grows by each wound of the carrier, and the first one lifts him to a minimum.
class BuffExecuter_5805 final : public FedGain {
 public:
  using FedGain::FedGain;

 private:
  void StartExecute() override {
    using enum Amount;
    static const AmountCodes codes(
        {Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, Distance, LastHurt});
    maxValue = codes.Evaluate(capCode, capFactor, creator, carrier);
    minValue = codes.Evaluate(capCode, minimumFactor, creator, carrier);
    attackMinValue = Attack();
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (hit.value() > 0) Feed(std::min(k * float(hit.value()), maxValue));
    });
  }

  void Feed(float gain) {
    value += gain;
    if (value >= attackMinValue * minValue) return Write(gain);
    // The lift is no part of the sum, so the end does not undo it exactly.
    const float lift = attackMinValue * (minValue + 1) - Attack();
    if (lift > 0) Write(lift);
  }

  float Attack() const { return creator ? float(creator->personModel.attackDamage()) : 0; }

  const std::string& capCode = args.Text(2);
  const float capFactor = args.Float(3), minimumFactor = args.Float(4);
  float maxValue = 0, minValue = 0, attackMinValue = 0;
};

/// Turns the carrier's block above a cap into another attribute, which stays after the end.
class BuffExecuter_46 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.personModel.PersonModelEvent.BlockPercentBsc, [this](float before, float now) {
      const float change = std::max(now, maxValue) - std::max(before, maxValue);
      if (change == 0) return;
      AffectOne(carrier, rows::Attribute(upAttri, change * deltaValueScale, change > 0));
    });
  }

  const float maxValue = args.Float(0);
  const PersonAttriKeyWrite upAttri = args.Get<PersonAttriKeyWrite>(1);
  const float deltaValueScale = args.Float(2);
};

}  // namespace

void AddGains(Buffs& all) {
  all.Add<BuffExecuter_49>(49);
  all.Add<BuffExecuter_50>(50);
  all.Add<BuffExecuter_47>(47);
  all.Add<BuffExecuter_5805>(5805);
  all.Add<BuffExecuter_46>(46);
}

}  // namespace game
