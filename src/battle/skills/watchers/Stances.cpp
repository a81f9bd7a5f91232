// Casts that go from one state to the next for the rest of the fight.
#include "battle/effects/shapes/Hits.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

constexpr auto kArmourBreak = PersonAttriKeyWrite::PhysicalResistanceBreakPercentPct;

/// Returns true for a freeze, stun, sleep, fear or confusion.
bool IsControl(const BuffInfo& row) {
  constexpr int kFirstControl = 4, kLastControl = 9;
  return row.executeId >= kFirstControl && row.executeId <= kLastControl;
}

/// The caster hits harder until he is hit, then shakes off control until he is left alone.
class SkillExecuter_203 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override { OnAttack(); }
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (executing() && !isDefend && upDamagePrt != 0) ScaleHit(hit, 1 + upDamagePrt);
    });
    On(caster.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (!executing()) return;
      OnDefend();
      ScaleHit(hit, 1 - breaksDamgagePrt);  // the life is gone; only later readers see this
    });
    On(caster.PersonEvent.BuffAdd, [this](BuffExecuter& buff, Person*) {
      if (!isDefend || downControlBuffTime == 0 || !IsControl(*buff.buffInfo)) return;
      buff.AddDuration(-downControlBuffTime * buff.buffInfo->duration);
    });
  }

  void OnAttack() { Switch(false, upArmorPrt, attackEffect); }
  void OnDefend() {
    if (!isDefend) Switch(true, -upArmorPrt, defendEffect);
    calm.Cancel();
    calm = After(time, [this] { OnAttack(); });
  }
  void Switch(bool defend, float armourBreak, const EffectInfo& effect) {
    isDefend = defend;
    AffectOne(caster, rows::Attribute(kArmourBreak, armourBreak));
    PlayOnBody(caster, effect);
  }

  const EffectInfo defendEffect = args.Effect(0, 1, 2), attackEffect = args.Effect(3, 4, 5);
  const float time = args.Float(6);  // without a hit, until he attacks again
  const float breaksDamgagePrt = args.Float(7), upArmorPrt = args.Float(8);
  const float upDamagePrt = args.Float(9), downControlBuffTime = args.Float(10);
  bool isDefend = false;
  Wait calm;
};

}  // namespace

void AddStances(SkillExecuters& all) { all.Add<SkillExecuter_203>(203); }

}  // namespace game
