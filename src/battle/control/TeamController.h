#pragma once
#include <deque>
#include <memory>
#include <vector>

#include "battle/control/ComboRecoder.h"
#include "battle/control/SkillBallModel.h"
#include "battle/control/Statistics.h"
#include "engine/objects/Component.h"

namespace game {

class Battlefield3D;
class ConvertSkillLauncher;
class Goddess;
class SkillLauncher;
class SkillTriggerCombo;
enum class Team;

/// Steers one side of a fight: its row of skill balls, its combo skills and its goddess.
class TeamController final : public Component {
 public:
  static constexpr int maxConnectCount = 3;
  using Ball = std::shared_ptr<SkillBallModel>;

  TeamController();
  ~TeamController() override;

  void Init(Battlefield3D& fight, Team team);
  void StartFight();
  void EndFight();
  void Pause();
  void Unpause();

  Team team() const { return side; }
  Battlefield3D& fight() const { return *bf3D; }
  bool auto_() const { return isAuto; }
  void SetAuto(bool value);
  /// No ball can be used for so many seconds, because the other side strikes first.
  void SetMorePriority(float seconds);
  int nowPriority() const { return priorityLeft; }  // whole seconds left of that wait

  // --- The row. Slot 0 is at its right end.

  Event<const Ball&> bornSkillBall;             // appended, and not yet flying
  Event<const std::vector<int>&> useSkillBall;  // the slots that were taken, ascending
  Event<int> useComboSkill;                     // its place in `comboSkillList`
  Event<int> prioritySkillBall;                 // with `nowPriority`

  const std::vector<Ball>& skillBalls() const { return row; }
  bool isHasSkillBalls() const { return !row.empty(); }
  /// Adds as many as the row has room for, 0.1 s apart. Returns whether there was room for any.
  bool BornSkillBall(Person& unit, const SkillDetailInfo* skill, int count,
                     SkillBallModel::Type type = SkillBallModel::Type::Normal);
  bool BornSkillBall(Person& unit, const SkillDetailInfo& skill, int count) {
    return BornSkillBall(unit, &skill, count);
  }
  /// Casts a ball together with those linked to it. Returns how many were taken, 0 when refused.
  /// With `checkTrigger` it is refused while its owner cannot cast.
  int UseSkillBall(int index, bool checkTrigger);
  void RemoveAllSkillBall();

  // --- Combo skills

  std::vector<std::shared_ptr<SkillTriggerCombo>> comboSkillList;
  bool UseComboSkill(int index);
  void TryUseComboSkill();
  SkillTriggerCombo* GetComboSkill(int skillId) const;

  // --- What it owns, from `Init` on

  std::unique_ptr<ConvertSkillLauncher> convertSkillLauncher;
  std::unique_ptr<SkillLauncher> skillLauncher;
  std::unique_ptr<Goddess> goddess;            // null if the side has no goddess
  std::unique_ptr<ComboRecoder> comboRecoder;  // null for the defenders
  Statistics statistics;

 private:
  void Frame() override;
  void Destroyed() override;

  void StartBornSkillBall(Ball ball);
  void OnDelayBornTimer();
  void EndBornSkillBall();
  std::vector<int> ChainAround(int index) const;
  void RemoveSkillBall(int index);
  void SortSkillBall();
  void ConnectSkillBall();
  void AutoUseSkill();
  void PriorityOpenUseSkill();
  void InitComboSkills();
  void RunAutoTimers();

  Battlefield3D* bf3D = nullptr;
  std::vector<std::shared_ptr<SkillDetailInfo>> comboRows;
  Team side{};
  std::vector<Ball> row;
  std::deque<Ball> delayBornSkillBalls;
  Timer delayBornTimer{0.1, 0}, priorityTimer{1, 0};
  Timer autoTimerSkill{1, 0}, autoTimerComboSkill{1, 0};
  int priorityLeft = 0;
  bool priorityCanUseSkill = false;
  bool isAuto = false, autoUseLocked = false, paused = false, ended = false;
};

}  // namespace game
