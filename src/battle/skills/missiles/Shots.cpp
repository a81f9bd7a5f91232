// Casts that send missiles at each of their targets.
#include "app/tools/RandomTool.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Volleys of one missile for each target, who is affected when it arrives.
class MissileForEach : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Send(Person& target) = 0;

  void Loose(int repeatCount = 1, float repeatInterval = 0) {
    targets = Select();
    if (!Require(targets)) return;
    const auto volley = [this](int) {
      for (Person* target : targets) Send(*target);
    };
    volleys = Series(repeatCount, repeatInterval, volley, [this] { EndWhenIdle(); });
  }

  void LandOn(Person& target, AniBase& missile) {
    missile.WhenOver([this, &target] {
      AffectAll(target);
      if (!volleys.IsPending()) EndWhenIdle();
    });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);  // of an arc: along x
  Persons targets;
  Wait volleys;
};

/// Each missile follows its unit, and affects it on arrival.
class SkillExecuter_10 : public MissileForEach {
 public:
  using MissileForEach::MissileForEach;

 protected:
  void OnExecute() override { Loose(); }
  void Send(Person& target) override { LandOn(target, Shoot(effectPath, target, speed)); }
};

/// The same in several volleys.
class SkillExecuter_29 final : public SkillExecuter_10 {
 public:
  using SkillExecuter_10::SkillExecuter_10;

 private:
  void OnExecute() override { Loose(repeatCount, repeatInterval); }

  const float repeatInterval = args.Float(2);
  const int repeatCount = args.Int(3);
};

/// Each missile follows its unit, and affects every target that it passes on the way.
class SkillExecuter_11 final : public MissileForEach {
 public:
  using MissileForEach::MissileForEach;

 private:
  void OnExecute() override { Loose(); }

  void Send(Person& target) override {
    Play<AniStraightTrackPersonThrough>(effectPath, {ProjectilePoint(), &target, speed, targets})
        .WhenHit([this](Person& unit) { AffectAll(unit); })
        .WhenOver([this] { EndWhenIdle(); });
  }
};

/// Each missile flies in an arc to where its unit stood, and affects it wherever it is by then.
class SkillExecuter_12 : public MissileForEach {
 public:
  using MissileForEach::MissileForEach;

 protected:
  void OnExecute() override { Loose(); }

  void Send(Person& target) override {
    if (target.destroyed()) return;
    const Vector3 body = target.personAttachments.GetBodyBattlePoint();
    LandOn(target, Play<AniTwoPointParabola>(effectPath, {.ptStart = ProjectilePoint(),
                                                          .ptTarget = body,
                                                          .angleStart = angleStart,
                                                          .speedX = speed,
                                                          .IsRotate = true}));
  }

  const float angleStart = args.Float(2);
};

/// The same in several volleys.
class SkillExecuter_30 final : public SkillExecuter_12 {
 public:
  using SkillExecuter_12::SkillExecuter_12;

 private:
  void OnExecute() override { Loose(repeatCount, repeatInterval); }

  const float repeatInterval = args.Float(3);
  const int repeatCount = args.Int(4);
};

/// Each missile strikes and leaves one of several buffs, by chance. It never ends by itself.
class SkillExecuter_20806 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets, kSilently)) return;
    for (const Person* target : targets) {
      const Vector3 body = target->personAttachments.GetBodyBattlePoint();
      Play<AniTwoPointStraight>(effUrl, {ProjectilePoint(), body, effseed}).WhenOver([this] {
        Serve(*targets[index++]);  // in the order of their choice, whichever missile has come
      });
    }
  }

  void Serve(Person& unit) {
    AffectOne(unit, AffectAt(0));
    if (executing()) AffectOne(unit, rows::AddBuff(RandomTool::GetRandom(buffids)));
  }

  void BeforeEnd() override { LetMotionsRunOut(); }

  const std::vector<int> buffids = args.Ints(0);
  const std::string effUrl = args.Text(1);
  const float effseed = args.Float(2);  // the speed
  Persons targets;
  size_t index = 0;
};

}  // namespace

void AddShots(SkillExecuters& all) {
  all.Add<SkillExecuter_10>(10);
  all.Add<SkillExecuter_29>(29);
  all.Add<SkillExecuter_11>(11);
  all.Add<SkillExecuter_12>(12);
  all.Add<SkillExecuter_30>(30);
  all.Add<SkillExecuter_20806>(20806);
}

}  // namespace game
