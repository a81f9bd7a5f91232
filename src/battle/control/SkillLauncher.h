#pragma once
#include <vector>

#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

class Person;
class TeamController;

/// The steady source of balls: five when a side comes on, then one after each countdown, of a
/// general drawn by lot. The leader has more lots than the others.
class SkillLauncher final : public Owner {
 public:
  explicit SkillLauncher(TeamController& teamController);

  Event<Person&> onAutoLauncher;  // a countdown has brought his ball
  Event<Person&> onNextChange;
  Event<float, float> onCDChange;  // the seconds counted, of so many

  Person* next() const { return coming; }  // whose ball comes next; null before the first draw
  float cd() const;                        // the seconds that a draw made now waits; 0 = nobody

  /// Called once a frame while the side is not paused.
  void OnUpdate();

 private:
  struct Lot {
    Person* unit;
    float weight;
  };

  void InitPool();
  void AddToPool(Person& unit, float weight);
  void RemoveFromPool(const Person& unit);
  void LauncherInit();
  void CreateNext();
  Person& Draw();
  void LaunchBallOf(Person& unit);

  TeamController& teamController;
  std::vector<Lot> pool;
  Person* coming = nullptr;
  float nextCD = 0, cdCrt = 0;
  size_t indexForLocalNpcs = 0;
};

}  // namespace game
