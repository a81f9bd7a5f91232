#pragma once
#include "battle/motions/AniBase.h"

namespace engine {
class Particles;
}

// Motions that are tied to a unit.
namespace game {

/// Stays where a unit is, in a pause too, and ends when the unit is removed.
class AniFollowPerson : public AniBase {
 public:
  struct Settings {
    Person* target = nullptr;
    float length = 0, affectTime = 0;
  };
  explicit AniFollowPerson(Settings settings) : settings(settings) {}
  const Settings settings;

 protected:
  void Place() override;
  void Start() override;
  void Frame() override;
};

/// The same for `length` seconds at most.
class AniFollowPersonOnce : public AniFollowPerson {
 public:
  using AniFollowPerson::AniFollowPerson;

 protected:
  void Start() override;
};

/// The same, but it hits its unit once after `affectTime`, or never if that is 0.
class AniFollowPersonOnceFixedTime final : public AniFollowPersonOnce {
 public:
  using AniFollowPersonOnce::AniFollowPersonOnce;

 private:
  void Start() override;
};

/// Circles a unit's body from wherever its object is put. It never ends by itself.
class AniRotatePerson final : public AniBase {
 public:
  struct Settings {
    Person* target = nullptr;
    float angle = 0;  // degrees a second
  };
  explicit AniRotatePerson(Settings settings) : settings(settings) {}
  const Settings settings;

 private:
  void Step(float seconds) override;
};

/// Flies at a unit, aims anew when that moves, and ends at its x, or where it was removed.
class AniStraightTrackPerson : public AniBase {
 public:
  struct Settings {
    Vector3 start{0};
    Person* target = nullptr;
    float speed = 0;
    Persons affectPersons = {};  // whom the passing kind hits
  };
  explicit AniStraightTrackPerson(Settings settings) : settings(std::move(settings)) {}
  const Settings settings;

 protected:
  void Step(float seconds) override;
  /// Called for each stretch of the flight, before it may end.
  virtual void Pass(float from, float to) {}

 private:
  void Place() override;
  void Start() override;
  void TakeAim();

  Vector3 speedV3{0};
  float targetX = 0;  // the last that is known
};

/// The same, but it hits each of `affectPersons` that it passes.
class AniStraightTrackPersonThrough final : public AniStraightTrackPerson {
 public:
  using AniStraightTrackPerson::AniStraightTrackPerson;

 private:
  void Pass(float from, float to) override { HitCrossed(settings.affectPersons, from, to); }
};

/// A band between two units or points, for `length` seconds. The end of a unit that is removed
/// stays where it was. Between a unit and itself nothing shows.
class AniLine final : public AniBase {
 public:
  struct Settings {
    Person* start = nullptr;
    Person* target = nullptr;
    int startAttachment = 0, targetAttachment = 0;
    float length = 0;
    Vector3 startPosition{0}, targetPosition{0};  // in the world; where given, they hold
  };
  explicit AniLine(Settings settings) : settings(settings) {}
  const Settings settings;

 private:
  void Place() override;
  void Start() override;
  void FixedStep() override;

  Vector3 from = settings.startPosition, to = settings.targetPosition;
  std::vector<Ref<Particles>> bands;
};

/// Carries a unit along the lane, exactly to an x. It changes neither its state nor its facing, and
/// stays attached after its end. Without a speed the unit is there in one frame.
class PersonMoveToTarget final : public AniBase {
 public:
  struct Settings {
    float targetX = 0;
    float moveSpeed = 0;
  };
  explicit PersonMoveToTarget(Settings settings);
  const Settings settings;

  /// Returns where a unit stops that runs at another: half its reach short of him.
  static float Before(const Person& runner, const Person& targetPerson);
  void MoveComplete() { OnEnd(); }

 private:
  void Step(float seconds) override;
};

}  // namespace game
