// Buffs that make hits harder or softer.
#include "battle/effects/shapes/HitLimit.h"
#include "battle/effects/shapes/Hits.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

class AmountBuff : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  void Change(HpDamage& damage) {
    using enum DamageType;
    if (!damage.hit || (damage.type == Physical && !physical) || (damage.type == Magic && !magic) ||
        (damage.type == Holy && !holy)) {
      return;
    }
    const float before = float(damage.value());
    const int changed = isFixed ? damage.value() + ToInt32(value) : Floor((value + 1) * before);
    damage.SetValue(value < 0 ? std::max(changed, 0) : changed);
    limit.Count();
  }

  HitLimit limit{*this, args.Int(0)};
  const bool physical = args.Flag(1), magic = args.Flag(2), holy = args.Flag(3);
  const bool isFixed = args.Int(4) == 1;  // else `value` is a share
  const float value = args.Float(5);
};

/// The carrier takes more damage, or less.
class BuffExecuter_20 final : public AmountBuff {
 public:
  using AmountBuff::AmountBuff;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& damage) { Change(damage); });
  }
};

/// The carrier deals more damage, or less.
class BuffExecuter_21 final : public AmountBuff {
 public:
  using AmountBuff::AmountBuff;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageFront, [this](HpDamage& damage) { Change(damage); });
  }
};

/// The carrier takes less, and the creator takes a share of the rest in his place.
class BuffExecuter_39 final : public AmountBuff {
 public:
  using AmountBuff::AmountBuff;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& damage) {
      Change(damage);
      Share(damage);
    });
  }

  void Share(HpDamage& damage) {
    // Two who guard each other would pass one hit to and fro for ever.
    if (changeDamagePrt == 0 || damage.target == creator || std::exchange(sharing, true)) return;
    const float share = changeDamagePrt * float(damage.value());
    AffectOne(ListOf(creator), rows::FixedDamage(share, DamageType::Holy));
    damage.SetValue(Floor((1 - changeDamagePrt) * float(damage.value())));
    sharing = false;
  }

  const float changeDamagePrt = args.Float(6);
  bool sharing = false;
};

/// Those of its units who serve the chosen countries take more damage.
class BuffExecuter_32 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    for (Person* unit : Select()) {
      if (!IsChosen(unit->personModel.generalInfo->country)) continue;
      On(unit->PersonEvent.BeHpDamageFront,
         [this](HpDamage& damage) { ScaleHit(damage, damageTimes); });
    }
  }

  bool IsChosen(int country) const {
    constexpr int kCountries[] = {2, 1, 3};  // the flags come as Shu, Wei, Wu
    for (size_t i = 0; i < std::min(flags.size(), std::size(kCountries)); ++i) {
      if (kCountries[i] == country) return flags[i] == 1;
    }
    return false;
  }

  const std::vector<int> flags = args.Ints(0);
  const float damageTimes = args.Float(1);
};

}  // namespace

void AddHitAmounts(Buffs& all) {
  all.Add<BuffExecuter_20>(20);
  all.Add<BuffExecuter_21>(21);
  all.Add<BuffExecuter_39>(39);
  all.Add<BuffExecuter_32>(32);
}

}  // namespace game
