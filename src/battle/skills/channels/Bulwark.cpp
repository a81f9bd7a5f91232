// A guard that gathers the blows meant for others.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// While the caster channels, his wards take only a share of each hit. He then hurls the rest at
/// his enemies, split among them. It ends by itself only if his whole side has fallen.
class SkillExecuter_7101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons wards = Select();
    After(absorbLength, [this] { Hurl(); });
    PlayLoop(actionA);
    shownA = KeepOn(caster, effectA);
    for (Person* ward : wards) {
      onWards.On(ward->PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
        hit.absorb = true;
        if (hit.value() == 0) return;
        damage += (1 - absorbDamagePrt) * float(hit.value());
        hit.SetValue(ToInt32(absorbDamagePrt * float(hit.value())));
      });
    }
    if (executing()) AffectAll(caster);
  }

  /// He goes on absorbing until the release or the end of the clip, whichever comes first.
  void Hurl() {
    shownA.Release();
    const float length = PlayOnce(actionB);
    KeepOn(caster, effectB);
    After(delayTime, [this] {
      StopAbsorbDamage();
      const Persons enemies = executing() ? InSight(Side::Other) : Persons();
      for (Person* enemy : enemies)
        Hurt(*enemy, damage * percent / float(enemies.size()), DamageType::Physical);
    });
    After(length, [this] {
      StopLoop();
      StopAbsorbDamage();
    });
  }

  void StopAbsorbDamage() { OfSide(Side::Self).empty() ? Destroy() : onWards.Clear(); }

  const std::string actionA = args.Text(0), actionB = args.Text(3);
  const EffectInfo effectA = args.Effect(1, 2), effectB = args.Effect(4, 5);
  const float absorbDamagePrt = args.Float(6);  // the share that still reaches a ward
  const float absorbLength = args.Float(7);
  const float delayTime = args.Float(8);
  const float percent = args.Float(9);  // of what he has gathered
  Listeners onWards{this};
  Holding shownA;
  float damage = 0;
};

}  // namespace

void AddBulwark(SkillExecuters& all) { all.Add<SkillExecuter_7101>(7101); }

}  // namespace game
