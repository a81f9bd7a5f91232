// Casts in which the caster goes into the enemy's ranks and comes back.
#include "app/sound/SoundMgr.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Rides out and back, striking all around him in beats. Nothing hurts or stops him meanwhile.
class SkillExecuter_1101 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.BeHpDamageFrontLast, [](HpDamage& hit) { hit.Clear(); });
  }

  void OnExecute() override {
    if (!effectPath.empty()) KeepOn(caster, {effectPath, args.Int(kEffectAttachment), 1000});
    PlayLoop(actionNameMove);
    HoldOn(caster, {Condition::ImmuneControl});
    crtPt = caster.position();
    ride = EachFrame([this](float seconds) {
      crtPt.x += (right ? moveSpeed : -moveSpeed) * seconds;
      caster.GetObject().SetPosition(crtPt);
    });
    Repeat(
        2, moveTime, [this](int) { right = !right; }, [this] { Halt(); });
    affectTimer = Every(affectInterval, [this] {
      const Persons foes = InSight(Side::Other);
      for (Person* foe : PersonSelector::GetPersonsByCenterRadius(foes, caster.x(), affectRadius)) {
        if (executing() && !foe->dead()) AffectAll(*foe);
      }
    });
  }

  void Halt() {
    ride.Cancel();
    affectTimer.Cancel();
    After(PlayOnce(actionNameOver), [this] { Destroy(); });
  }

  void BeforeEnd() override {
    if (!skillExeInfo.sndExe.empty()) Service<SoundMgr>().StopSound(skillExeInfo.sndExe);
  }

  const std::string effectPath = args.Text(0);
  static constexpr int kEffectAttachment = 1;
  const std::string actionNameMove = args.Text(2), actionNameOver = args.Text(3);
  const float moveSpeed = args.Float(4);
  const float moveTime = args.Float(5);  // of each way
  const float affectInterval = args.Float(6);
  const float affectRadius = args.Float(7);
  Vector3 crtPt{0};
  bool right = caster.team() == Team::Attack;
  Wait ride, affectTimer;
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
