// Blasts at points, each with a rule of its own on whom they hit and how hard.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

class CraterCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  AniBase& BlastAt(Vector3 pt) {
    return Play<AniFixedPointOnceFixedTime>(
               effectPath, {.pt = pt, .length = effectLength, .affectTime = affectTime})
        .WhenOver([this] { EndWhenIdle(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);
};

/// The effect only marks the point: the chosen units are hit wherever they stand, in a pause too.
class SkillExecuter_40 final : public CraterCast {
 public:
  using CraterCast::CraterCast;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    const Persons targets = Select();
    if (!Require(pt) || !Require(targets)) return;
    After(affectTime, [=, this] {
      for (Person* target : targets) AffectOneByOne(*target);
    }).RunsOn();
    BlastAt(pt);
  }
};

/// A row of blasts, one for each of its points. It ends as soon as none shows, or a point is
/// missing. A pause holds only those that have not begun.
class SkillExecuter_55 final : public CraterCast {
 public:
  using CraterCast::CraterCast;

 private:
  void OnExecute() override {
    Series(int(skillExeInfo.pointSelectors.size()), interval, [this](int number) {
      const Vector3 pt = SelectPoint(size_t(number));
      if (!Require(pt)) return;
      BlastAt(pt).RunsOn().WhenHit([=, this] { AffectAll(Near(affectSide, pt.x, affectRadius)); });
    });
  }

  const Side affectSide = args.Get<Side>(3);
  const float affectRadius = args.Float(4);
  const float interval = args.Float(5);
};

/// One blast, whose first affect is scaled against those who stand idle.
class SkillExecuter_5505 final : public CraterCast {
 public:
  using CraterCast::CraterCast;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    BlastAt(pt).WhenHit([=, this] {
      for (Person* unit : Near(affectSide, pt.x, affectRadius)) Hit(*unit);
    });
  }

  void Hit(Person& unit) {
    const bool isIdle = unit.personModel.state() == PersonState::Idle;
    for (int i = 0; i < std::ssize(skillExeInfo.affects) && executing(); ++i) {
      AffectOne(unit, AffectAt(i), i == 0 && isIdle ? damageScale : 1);
    }
  }

  const Side affectSide = args.Get<Side>(3);
  const float affectRadius = args.Float(4);
  const float damageScale = args.Float(5);
};

}  // namespace

void AddCraters(SkillExecuters& all) {
  all.Add<SkillExecuter_40>(40);
  all.Add<SkillExecuter_55>(55);
  all.Add<SkillExecuter_5505>(5505);
}

}  // namespace game
