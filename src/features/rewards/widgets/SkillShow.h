#pragma once
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// The skills of a featured general. While one is held, a box tells what it does on his best card.
/// The screen's skin has the nodes "SkillList" and "skillDescPanel" below `path`.
class SkillShow {
 public:
  SkillShow(PartOwner* screen, const std::string& path);

  void Show(const GeneralInfo& general, int skillLevel);
  void Hide() {
    icons.Show(0, [](SkillIcon&, int) {});
  }

 private:
  struct SkillIcon : Row {
    Part<Sprite> icon{this, "icon"};
    Part<Sprite> frame{this, "skillbg"};
  };

  void Describe(const SkillInfo& skill, const CardInfo* card, int level, const Object& icon);

  Copies<SkillIcon> icons;
  Part<Sprite> box;
  Part<Label> skillName, skillType, skillDesc;
};

}  // namespace game
