// Affects on what a unit does, where it stands and how it looks.
#include "battle/effects/AffectExecuter.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

/// Breaks off an attack, a cast, or whatever the unit does.
class AffectExecuter_8 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    using enum PersonState;
    if (target.dead() || target.personModel.immuneControl()) return;
    const PersonState state = target.personModel.state();
    const bool isCasting = state == SkillRise || state == SkillLoop;
    if ((what == "1" && state == Attack) || (what == "2" && isCasting) || what == "3") {
      target.actionIdle.Idle();
    }
  }

  const std::string& what = args.Text(0);
};

/// Taunts the target into attacking the creator.
class AffectExecuter_10 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (!Living(creator) || target.dead() || target.personModel.immuneControl()) return;
    target.SetAttackTarget(creator);
  }
};

/// Makes the figure larger or smaller; with 0, as large as usual.
class AffectExecuter_12 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    constexpr float kUsualScale = 0.85f;
    Object& figure = target.GetObject();
    figure.SetScale(growth != 0 ? figure.Scale() + growth : Vector3(kUsualScale));
  }
  std::optional<AffectInfo> GetRevertAffect() const override {
    return AffectInfo{12, {ExactText(-growth)}};
  }

  const float growth = args.Float(0);
};

/// Silences a general of magic once more, or once less.
class AffectExecuter_13 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (target.personModel.generalInfo->species == SPECIES::Phy) return;
    target.personModel.AddCount(Condition::ForbidSkill, silences ? 1 : -1);
  }
  std::optional<AffectInfo> GetRevertAffect() const override {
    return AffectInfo{13, {ExactText(-direction)}};
  }

  const bool silences = args.Flag(0);
  const float direction = args.Float(0);
};

/// Slides a helpless unit along the lane, in a pause too, until it is at or past a point.
class Knockback final : public Component {
 public:
  Knockback(Person& unit, float way, float seconds)
      : unit(unit), wayLeft(std::abs(way)), velocity(way / seconds) {
    On(unit.PersonEvent.DieEnd, [this] { End(); });
    On(unit.PersonEvent.Destroy, [this] { End(); });
    Hold(1);
  }

 private:
  void Frame() override {
    if (wayLeft <= 0) return End();
    const float step = velocity * float(Time().FrameTime());
    wayLeft -= std::abs(step);
    unit.MoveBy(step);
  }
  void End() {
    Destroy();
    Hold(-1);
  }
  void Hold(int change) {
    using enum Condition;
    for (const Condition one : {ForbidAttack, ForbidFind, ForbidMove, ForbidSkill}) {
      unit.personModel.AddCount(one, change);
    }
  }

  Person& unit;
  float wayLeft;  // its own, since two throws against each other would never reach their ends
  const float velocity;
};

/// Throws the target back the way the creator faces, or with a negative distance pulls it in.
class AffectExecuter_16 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    constexpr float kOneFrame = 0.025f;
    if (target.personModel.immuneControl() || distance == 0) return;
    const bool awayIsRight = creator ? creator->faceRight() : target.team() == Team::Defend;
    target.GetObject().Attach<Knockback>(target, awayIsRight ? distance : -distance,
                                         std::max(seconds, kOneFrame));
  }

  const float distance = args.Float(0);
  const float seconds = Scaled(1);
};

/// Gives the target other movements for its normal attack: pairs of a clip and the moment of its
/// hit.
class AffectExecuter_18 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    std::vector<GModelInfo::AttackActionInfo> actions;
    for (int i = 0; i + 1 < args.Count(); i += 2)
      actions.push_back({args.Text(i), args.Float(i + 1)});
    target.actionAttack.SetAttackAction(std::move(actions));
  }
};

/// Makes the creator, not the target, refuse the listed kinds of buff for good.
class AffectExecuter_22 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (creator) creator->personModel.ImmuneBuffAdd(args.IntsFrom(0));
  }
};

}  // namespace

void AddBodyAndWill(Affects& all) {
  all.Add<AffectExecuter_8>(8);
  all.Add<AffectExecuter_10>(10);
  all.Add<AffectExecuter_12>(12);
  all.Add<AffectExecuter_13>(13);
  all.Add<AffectExecuter_16>(16);
  all.Add<AffectExecuter_18>(18);
  all.Add<AffectExecuter_22>(22);
}

}  // namespace game
