#pragma once
#include "battle/motions/AniBase.h"

// Motions that stay where they are.
namespace game {

/// What the motions at a point take; each reads the fields that its comment names.
struct PointMotion {
  Vector3 pt{0};
  float length = 0;  // seconds until the end
  float affectTime = 0, affectInterval = 0;
  float affectLength = 0, affectRadius = 0;
  Persons affectPersons = {};  // whom a sweep can hit
  bool affectSingle = false;   // each of them once at most
};

/// Stands at `pt` until it is removed.
class AniFixedPoint : public AniBase {
 public:
  using Settings = PointMotion;
  explicit AniFixedPoint(Settings settings) : settings(std::move(settings)) {}
  const Settings settings;

 protected:
  void Place() override { GetObject().SetPosition(settings.pt); }
};

/// Stands at `pt` for `length` seconds.
class AniFixedPointOnce : public AniFixedPoint {
 public:
  using AniFixedPoint::AniFixedPoint;

 protected:
  void Start() override;
};

/// Hits once after `affectTime`; with 0, at its start.
class AniFixedPointOnceFixedTime final : public AniFixedPointOnce {
 public:
  using AniFixedPointOnce::AniFixedPointOnce;

 private:
  void Start() override;
};

/// Hits after every `affectInterval`.
class AniFixedPointOnceInterval final : public AniFixedPointOnce {
 public:
  using AniFixedPointOnce::AniFixedPointOnce;

 private:
  void Start() override;
};

// The skin of an effect decides whether it loops.
using AniFixedPointLoop = AniFixedPointOnce;
using AniFixedPointLoopInterval = AniFixedPointOnceInterval;

/// A line that starts at `pt` and runs `affectLength` the way the object faces.
class AniFixedPointOnceNearToFar : public AniFixedPointOnce {
 public:
  using AniFixedPointOnce::AniFixedPointOnce;

 protected:
  void Step(float seconds) override { Sweep(0, 1, seconds); }
  void Sweep(float first, float direction, float seconds);

 private:
  float travelled = 0;
};

/// A line that starts `affectLength` ahead of `pt` and comes back to it.
class AniFixedPointOnceFarToNear final : public AniFixedPointOnceNearToFar {
 public:
  using AniFixedPointOnceNearToFar::AniFixedPointOnceNearToFar;

 private:
  void Step(float seconds) override { Sweep(settings.affectLength, -1, seconds); }
};

/// Two fronts that spread out from `pt` to `affectRadius`, although its name says otherwise.
class AniFixedPointOnceOutsideToInside : public AniFixedPointOnce {
 public:
  using AniFixedPointOnce::AniFixedPointOnce;

 protected:
  void Step(float seconds) override { MoveFronts(0, 1, seconds); }
  void MoveFronts(float first, float direction, float seconds);

 private:
  float travelled = 0;
};

/// Two fronts that close in on `pt` from `affectRadius`, although its name says otherwise.
class AniFixedPointOnceInsideToOutside final : public AniFixedPointOnceOutsideToInside {
 public:
  using AniFixedPointOnceOutsideToInside::AniFixedPointOnceOutsideToInside;

 private:
  void Step(float seconds) override { MoveFronts(settings.affectRadius, -1, seconds); }
};

/// Hits a living unit each time it has moved `distance`, once a frame at most. It stays after its
/// end, until it is removed.
class AniFixedPointDistance final : public AniBase {
 public:
  struct Settings {
    Person* target = nullptr;
    float distance = 0, length = 0;
  };
  explicit AniFixedPointDistance(Settings settings);
  const Settings settings;

 private:
  void Start() override;
  void Step(float seconds) override;

  float pt;  // the x from which the next step counts
};

/// Leaves its object where it is and ends after `length`. It hits `target` once after
/// `affectTime`, and never when that is 0.
class AniOnceFixedTime final : public AniBase {
 public:
  struct Settings {
    Person* target = nullptr;
    float length = 0, affectTime = 0;
  };
  explicit AniOnceFixedTime(Settings settings) : settings(settings) {}
  const Settings settings;

 private:
  void Start() override;
};

}  // namespace game
