#pragma once
#include "battle/motions/AniBase.h"

// Motions that travel from one point to another. Only x tells when they have arrived.
namespace game {

/// Flies straight from `start` to `end`, facing the way.
class AniTwoPointStraight : public AniBase {
 public:
  struct Settings {
    Vector3 start{0}, end{0};
    float speed = 0;
    Persons affectPersons = {};  // whom the passing kinds hit
    bool affectSingle = false;   // each of them once at most
  };
  explicit AniTwoPointStraight(Settings settings) : settings(std::move(settings)) {}
  const Settings settings;

 protected:
  void Place() override;
  void Step(float seconds) override;
  /// Called for each stretch of the flight, before it may arrive.
  virtual void Pass(float from, float to) {}
  virtual void Arrive() { OnEnd(); }
  void SetOut(Vector3 goal);

 private:
  Vector3 speedV3{0};
  float fromX = 0, goalX = 0;
};

/// The same, but it hits each of `affectPersons` that it passes.
class AniTwoPointStraightThrough : public AniTwoPointStraight {
 public:
  using AniTwoPointStraight::AniTwoPointStraight;

 private:
  void Pass(float from, float to) override;
};

/// Turns at `end` and flies back, hitting on both ways.
class AniTwoPointPingPongThrough final : public AniTwoPointStraightThrough {
 public:
  using AniTwoPointStraightThrough::AniTwoPointStraightThrough;

 private:
  void Arrive() override;
  bool back = false;
};

/// Slides from `start` exactly to `end` without turning.
class AniTwoPointStraightOutRorate final : public AniTwoPointStraight {
 public:
  using AniTwoPointStraight::AniTwoPointStraight;

 private:
  void Place() override { GetObject().SetPosition(settings.start); }
  void Step(float seconds) override;
};

/// Flies on an arc and ends beyond the x of `ptTarget`. Without a way along x, or a speed, it is
/// there in one frame.
class AniTwoPointParabola : public AniBase {
 public:
  struct Settings {
    Vector3 ptStart{0}, ptTarget{0};
    float angleStart = 0;  // degrees above the horizontal
    float speedX = 0;
    bool IsRotate = false;  // it tilts along its path
  };
  explicit AniTwoPointParabola(Settings settings) : settings(settings) {}
  const Settings settings;

 private:
  void Place() override;
  void Step(float seconds) override;
  void Tilt();

  Vector3 speed{0};
  float acc = 0, yaw = 0;
};

/// The field lies at the origin of the world, so the arc between world points is the same.
using AniTwoPointParabolaFixedDirection = AniTwoPointParabola;

/// Flies on a random arc from `TargetGO` to `StartGO`, in that order, and rests there. It never
/// ends by itself.
class AniTwoPointIrregular final : public AniBase {
 public:
  struct Settings {
    Ref<Object> TargetGO, StartGO;
    float SpeedX = 1;  // whole ways a second
  };
  explicit AniTwoPointIrregular(Settings settings) : settings(std::move(settings)) {}
  const Settings settings;

 private:
  void Place() override;
  void Start() override;
  void Step(float seconds) override;

  Vector3 bend{0};
  float way = 0;  // from 0 to 1
};

}  // namespace game
