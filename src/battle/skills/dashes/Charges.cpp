// Casts in which the caster runs forward, strikes and walks back.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Charges at a unit, and with the blow earns a skill ball. If the unit dies first the cast breaks,
/// and the caster stays where he is.
class SkillExecuter_5303 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (targets.empty() || targets.front()->destroyed()) return Destroy();
    Person& target = *targets.front();
    homeX = caster.x();
    onTargetDeath = On(target.PersonEvent.DieStart, [this] { Break(); });
    chargeEffect = KeepOn(caster, {"53/1_5303_02_1", int(AttachmentDef::Foot)});
    Drive<PersonMoveToTarget>(caster, {PersonMoveToTarget::Before(caster, target), forwardSpeed})
        .WhenOver([this, &target] { StartAttack(target); });
    PlayLoop("skill3_1");
  }

  void StartAttack(Person& target) {
    constexpr float kBlowAt = 0.5f, kEffectLength = 0.7f;
    constexpr int kBallSkill = 5306;
    chargeEffect.Release();
    ShowOn(caster, {"53/1_5303_1_0.7", int(AttachmentDef::Foot), kEffectLength});
    After(kBlowAt, [this, &target] {
      onTargetDeath.End();
      AffectAll(target);
      if (executing()) AffectOne(caster, rows::SkillBalls(kBallSkill));
    });
    After(PlayOnce("skill3_2"), [this] { RunBack(homeX, backTime, "skill3_3"); });
  }

  const float forwardSpeed = args.Float(0);
  const float backTime = args.Float(1);
  float homeX = 0;
  Holding chargeEffect;
  Subscription onTargetDeath;
};

/// Leaves an effect behind, dashes a set way along x whichever way he faces, and hits the enemies
/// around him there. However it ends, he is put back.
class SkillExecuter_5404 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    startPt = caster.position();
    Keep(CreateAnimation(effectPath));
    Drive<PersonMoveToTarget>(caster, {caster.x() + forwardDistance, forwardSpeed})
        .WhenOver([this] {
          AffectAll(PersonSelector::GetPersonsByCenterRadius(InSight(Side::Other), caster.x(),
                                                             affectRadius));
          RunBack(startPt.x, backTime, backAction);
        });
    PlayOnce(forwardAction);
  }

  void BeforeEnd() override { PutBack(startPt); }

  const std::string effectPath = args.Text(0);
  const std::string forwardAction = args.Text(1);
  const float forwardSpeed = args.Float(2);
  const float forwardDistance = args.Float(3);
  const float affectRadius = args.Float(4);
  const std::string backAction = args.Text(5);
  const float backTime = args.Float(6);
  Vector3 startPt{0};
};

}  // namespace

void AddCharges(SkillExecuters& all) {
  all.Add<SkillExecuter_5303>(5303);
  all.Add<SkillExecuter_5404>(5404);
}

}  // namespace game
