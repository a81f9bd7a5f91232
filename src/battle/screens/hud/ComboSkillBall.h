#pragma once
#include "battle/control/TeamController.h"
#include "ui/Toolkit.h"

namespace game {

struct SkillInfo;

/// Tells for two seconds what a combo skill does.
class ComboSkillDetails final : public Row {
 public:
  /// Lies above the button, as far as the screen's edge allows.
  void Show(const SkillInfo& skill, float buttonX);

 private:
  Part<Label> name{this, "Name"}, txt{this, "Txt"};
  Part<Sprite> bg{this, "BG"};
  Call hide;
};

/// The button of one combo skill. Its ring fills as the partners cast; when it is full, a tap fires
/// it. It is covered while too few of them stand.
class ComboSkillBall final : public Row {
 public:
  /// `index` must be its place in the controller's list.
  void Init(TeamController& controller, ComboSkillDetails& details);

 private:
  void FixedStep() override;
  void SetEnable();
  void OnClickSkillButton(TeamController& controller, ComboSkillDetails& details);

  Ref<SkillTriggerCombo> skillTriggerCombo;
  std::optional<double> preTime;  // when the details were last shown, in real seconds
  Part<Sprite> icon{this, "icon"}, fg{this, "fg"};
  Part<Object> bg1{this, "bg1"}, hideBG{this, "bg2"};
  Part<Object> parGameObject{this, "Scence_Even with skills_War"};
};

}  // namespace game
