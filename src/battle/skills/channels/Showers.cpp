// Casts that come in waves, each of which chooses its targets anew.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

class ShowerCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Wave() = 0;

  void OnExecute() override {
    waves = Repeat(times == 0 ? Timers::kEndless : times, interval, [this](int) { Wave(); });
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);  // after each wave; 0 = at once
  const float interval = args.Float(3);    // before the first wave too
  const int times = args.Int(4);           // 0 = until it is broken
  Wait waves;
};

/// The effects fall where the targets stand. The affects are always for the latest wave's targets,
/// and the first that come after the last wave end the cast.
class SkillExecuter_41 final : public ShowerCast {
 public:
  using ShowerCast::ShowerCast;

 private:
  void Wave() override {
    targets = Select();
    for (const Person* target : targets) {
      if (Present(target)) Show<AniFixedPointOnce>(effectPath, {target->position(), effectLength});
    }
    NowOrAfter(affectTime, [this] {
      AffectAll(targets);
      if (!waves.IsPending()) Destroy();
    });
  }

  Persons targets;
};

/// Each effect follows its own target. If the last wave finds nobody and nothing shows any more, it
/// never ends by itself.
class SkillExecuter_42 final : public ShowerCast {
 public:
  using ShowerCast::ShowerCast;

 private:
  void Wave() override {
    for (Person* target : Select()) {
      if (target->destroyed() || !executing()) continue;
      Play<AniFollowPersonOnceFixedTime>(effectPath, {target, effectLength, affectTime})
          .WhenHit([this](Person& unit) { AffectAll(unit); })
          .WhenOver([this] {
            if (!waves.IsPending()) EndWhenIdle();
          });
      if (affectTime == 0) AffectAll(*target);
    }
  }
};

}  // namespace

void AddShowers(SkillExecuters& all) {
  all.Add<SkillExecuter_41>(41);
  all.Add<SkillExecuter_42>(42);
}

}  // namespace game
