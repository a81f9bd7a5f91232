#pragma once
#include "battle/screens/hud/ComboSkillBall.h"
#include "battle/screens/hud/SkillBall.h"

namespace game {

/// Our row of balls on the screen, with the preview of the next and the combo skills above.
class BallRowView final : public Row {
 public:
  /// `greatSkillLanded` is raised with each such ball, for the tutorial.
  void Init(TeamController& controller, Event<Object&>& greatSkillLanded);
  void BornComboSkillBall();
  void HideDetails() { details->GetObject().SetActive(false); }

 private:
  void OnBornSkillBall(const TeamController::Ball& model, Event<Object&>& greatSkillLanded);
  void OnUseSkillBall(const std::vector<int>& slots);
  void ShowUse(Vector3 place);
  void UpdateNextSkillVisible();

  Ref<TeamController> controller;
  std::vector<Ref<SkillBall>> skillBallList;  // by slot
  std::vector<Ref<Object>> skillBallUsePool;  // those that are hidden are free
  Call hideConvert;

  Part<Object> balls{this, "Balls"}, skillBallConvert{this, "SkillBallConvert"};
  Part<NextSkillBall> nextSkillBall{this, "NextSkillBall"};
  Copies<ComboSkillBall> comboSkillBallList{this, "Combos"};
  Part<ComboSkillDetails> details{this, "ComboSkillDonepanel"};
};

}  // namespace game
