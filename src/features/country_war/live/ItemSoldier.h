#pragma once
#include "engine/motion/Clips.h"
#include "engine/objects/Object.h"
#include "features/country_war/model/LaneModel.h"

namespace game {

using namespace engine;

/// A soldier or boss on his road. He walks to the enemy's tower and on to the enemy's home, attacks
/// what stands before him, and carries his label along. Places are those of his parent's space.
class ItemSoldier final : public Component {
 public:
  enum State { Unstarted, ToTower, AtTower, ToHome, AtHome, Gone };

  struct Route {
    bool isLeft = true;                   // he walks toward greater x
    Vector3 begin{0}, target{0}, end{0};  // his own tower, the enemy's tower, the enemy's home
  };

  /// `elapsed` is how many seconds ago he set out. Only a boss has `secondsLeft`.
  void InitParam(const Route& route, const LaneRules& rules, int64_t elapsed, int64_t secondsLeft);
  void InitState(bool hasTarget);
  /// Called when his tower has fallen.
  void TargetDisActive();
  /// Jumps straight to attacking, after the player's fight.
  void FightBack(bool hasTarget);
  /// Shows the fight mark for so many seconds, or hides it. One that shows is not prolonged.
  void SetFightEffect(int seconds);

  /// How many stand in the arc before a home's wall.
  static constexpr int kSiegePlaces = 5;
  /// Returns nothing until he has a place there. He is out of sight meanwhile, and only his label
  /// is seen.
  std::optional<int> SiegePlace() const { return siegePlace; }
  void TakeSiegePlace(int place);
  bool GoesRight() const { return route.isLeft; }
  bool IsBoss() const { return mIsBoss; }

  State mState = Unstarted;
  Ref<Object> topTran;  // his label
  // Both callbacks may destroy him.
  std::function<void()> runBack;  // a walk has ended before the building that he will attack
  std::function<void()> delBack;  // a boss's time is over

 private:
  void LateFrame() override;
  void ActionMgr();
  void Run(Vector3 to, int seconds);
  void RunFinish();
  void Atk();
  void Anim();
  Vector3 PlaceAtTower() const;
  Vector3 PlaceInArc(int place) const;
  void ShowFigure(bool shown);
  void ResetTopPosition();
  void DoAnim(const char* clip);
  float Heading() const { return route.isLeft ? 1 : -1; }

  Route route;
  int timeToTarget = 1, timeToEnd = 0, timeStart = 0;  // seconds
  std::optional<int> siegePlace;
  float showTopX = 0;  // from where on he has a label
  bool mIsBoss = false, targetIsHave = true, isMoving = false;
  Call nextBlow, markEnd;
};

}  // namespace game
