// Buffs that put a unit into a state for as long as they last.
#include "battle/effects/BuffExecuter.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

/// Makes its units invisible.
class BuffExecuter_12 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    for (Person* unit : Select()) HoldOn(*unit, {Condition::Invisible});
  }
};

/// The carrier takes no damage of the chosen types.
class BuffExecuter_13 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    if (immunePhysical) HoldOn(carrier, {Condition::ImmunePhysicalDamage});
    if (immuneMagic) HoldOn(carrier, {Condition::ImmuneMagicDamage});
    if (immuneHoly) HoldOn(carrier, {Condition::ImmuneHolyDamage});
  }

  const bool immunePhysical = args.Flag(0), immuneMagic = args.Flag(1), immuneHoly = args.Flag(2);
};

/// Does nothing itself: it is a mark that other skills ask for.
class BuffExecuter_23 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;
};

/// Silences a general of magic, until he becomes immune to control.
class BuffExecuter_25 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    if (carrier.personModel.generalInfo->species == SPECIES::Phy) return Destroy();
    HoldOn(carrier, {Condition::ForbidSkill});
    On(carrier.personModel.PersonModelEvent.ImmuneControl, [this](bool, bool immune) {
      if (immune) Destroy();
    });
  }
};

/// The carrier cannot be healed, or his spirit cannot change. It outlasts him.
class BuffExecuter_31 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    if (noneHp)
      On(carrier.PersonEvent.BeHpHealingFront, [](HpHealing& healing) { healing.Clear(); });
    if (nonePower) On(carrier.PersonEvent.BeMpHealingFront, [](int& amount) { amount = 0; });
  }
  void OnCarrierDeath() override {}

  const bool noneHp = args.Int(0) == 1, nonePower = args.Int(1) == 1;
};

/// The carrier refuses new buffs of the listed kinds.
class BuffExecuter_35 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override { carrier.personModel.ImmuneBuffAdd(executeIds); }
  void BeforeEnd() override { carrier.personModel.ImmuneBuffRemove(executeIds); }

  const std::vector<int> executeIds = args.IntsFrom(0);
};

}  // namespace

void AddStates(Buffs& all) {
  all.Add<BuffExecuter_12>(12);
  all.Add<BuffExecuter_13>(13);
  all.Add<BuffExecuter_23>(23);
  all.Add<BuffExecuter_25>(25);
  all.Add<BuffExecuter_31>(31);
  all.Add<BuffExecuter_35>(35);
}

}  // namespace game
