#pragma once
#include "battle/control/TeamController.h"
#include "ui/Toolkit.h"

namespace game {

/// One ball on the screen: a general's head in the colour of his place. It glides to its slot, and
/// a tap casts it.
class SkillBall final : public Row {
 public:
  SkillBall(TeamController& controller, TeamController::Ball model)
      : skillBallModel(std::move(model)), controller(controller) {}

  const TeamController::Ball skillBallModel;
  /// Shows the seconds until it may be used, while they are above 0.
  void UpdatePTime(int seconds);

 private:
  void Created() override;
  void Frame() override;
  void UpdateView();
  void UpdateConnected();
  void OnLanded() const;
  void TellGuideInFight(const char* notice) const;
  void OnClickSkillButton();

  Ref<TeamController> controller;
  Listeners onOwner{this};
  Part<Sprite> icon{this, "Icon"}, iconBg{this, "IconBg"}, connectedPrev{this, "ConnectedPrev"};
  Part<Object> effectConnnectting{this, "Box of special effects_glowloop"};
  Part<Label> timeLabel{this, "LabelS"};
};

/// Shows whose ball comes next, and how soon.
class NextSkillBall final : public Row {
 public:
  void Init(SkillLauncher& launcher);

 private:
  void OnLaunchCDChange(float counted, float full);

  Listeners onOwner{this};
  int shownSeconds = -1;
  Part<Sprite> icon{this, "Icon"}, iconBg{this, "IconBg"}, pct{this, "Pct"};
  Part<Label> label{this, "Time"};
};

}  // namespace game
