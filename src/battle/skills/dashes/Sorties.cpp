// Casts in which the caster goes into the enemy's ranks and comes back.
#include "app/sound/SoundMgr.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Carries a unit along the lane toward the enemy's end, and after `Turn` the other way.
class Gallop {
 public:
  void Start(Scope& scope, Person& rider, float speed) {
    crtPt = rider.position();
    right = rider.team() == Team::Attack;
    steps = scope.EachFrame([this, &rider, speed](float seconds) {
      crtPt.x += (right ? speed : -speed) * seconds;
      rider.GetObject().SetPosition(crtPt);
    });
  }
  void Turn() { right = !right; }
  void Stop() { steps.Cancel(); }

 private:
  Vector3 crtPt{0};
  bool right = true;
  Wait steps;
};

/// Rides out and back, striking all around him in beats. Nothing hurts or stops him meanwhile.
class SkillExecuter_1101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.BeHpDamageFrontLast, [](HpDamage& hit) { hit.Clear(); });
  }

  void OnExecute() override {
    KeepOn(caster, effect);
    PlayLoop(actionNameMove);
    HoldOn(caster, {Condition::ImmuneControl});
    gallop.Start(*this, caster, moveSpeed);
    Repeat(
        2, moveTime, [this](int) { gallop.Turn(); }, [this] { Halt(); });
    affectTimer = Every(affectInterval, [this] {
      const Persons foes = InSight(Side::Other);
      ForEachLiving(PersonSelector::GetPersonsByCenterRadius(foes, caster.x(), affectRadius),
                    [this](Person& foe) { AffectAll(foe); });
    });
  }

  void Halt() {
    gallop.Stop();
    affectTimer.Cancel();
    After(PlayOnce(actionNameOver), [this] { Destroy(); });
  }

  void BeforeEnd() override {
    if (!skillExeInfo.sndExe.empty()) Service<SoundMgr>().StopSound(skillExeInfo.sndExe);
  }

  const EffectInfo effect{args.Text(0), args.Has(0) ? args.Int(1) : 0, 1000};
  const std::string actionNameMove = args.Text(2), actionNameOver = args.Text(3);
  const float moveSpeed = args.Float(4), moveTime = args.Float(5);  // the time of each way
  const float affectInterval = args.Float(6), affectRadius = args.Float(7);
  Gallop gallop;
  Wait affectTimer;
};

/// Leaps to a point, strikes the units around it as he lands, and is soon back where he stood.
class SkillExecuter_34 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    const Vector3 startPt = caster.position();
    AtEnd([=, this] { caster.GetObject().SetPosition(startPt); });
    Drive<AniTwoPointParabola>(
        caster, {.ptStart = startPt, .ptTarget = pt, .angleStart = angleStart, .speedX = speedX})
        .WhenOver([=, this] { Land(pt); });
  }

  void Land(Vector3 pt) {
    caster.GetObject().SetPosition(pt);
    After(effectLength, [this] { Destroy(); });
    KeepOn(caster, {effectPath, int(AttachmentDef::BodyDummy), -1});
    AffectAll(Near(affectSide, pt.x, affectRadius));
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);  // how long he stays
  const float speedX = args.Float(2);
  const float angleStart = args.Float(3);
  const Side affectSide = args.Get<Side>(4);
  const float affectRadius = args.Float(5);
};

}  // namespace

void AddSorties(SkillExecuters& all) {
  all.Add<SkillExecuter_1101>(1101);
  all.Add<SkillExecuter_34>(34);
}

}  // namespace game
