#pragma once
#include "features/home/hall/GeneralStage.h"
#include "features/home/model/GuideTeamInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// A recommended line-up on the terrace. A tap on a name opens that general in the handbook.
class GuideTeam final : public GeneralStage {
 public:
  GuideTeam() : GeneralStage({.plate = "Game/GuideTeam/GuideTeamGLabel"}) {}
  void UpdateTeam(const GuideTeamInfo& team);

 private:
  struct GuideTeamGLabel : Row {
    Part<Label> uilabel{this, "Label"};
    Part<Sprite> camp{this, "Camp"}, professional{this, "Camp/Professional"};
  };

  void Created() override { FollowSceneEffect(true); }
  void FillPlate(Object& plate, int spot) override;

  std::vector<Actor> team;
};

/// Line-ups that work well. Argument 0: where the player comes `From`.
class SceneGuideTeam final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneGuideTeam,
                                  .skin = "Game/GuideTeam/SceneGuideTeam",
                                  .music = "scene_02home_music",
                                  .zSpace = 500};
  enum From { Undefine, Formation, Home, LuckCard };

 private:
  struct Choice : Row {
    Part<Sprite> plate{this, ""};
    Part<Label> name{this, "Label"};
  };

  void OnInitDone() override;
  void SetCrtGuideTeamInfo(int index);
  void OnClickBack();

  std::vector<GuideTeamInfo> guideTeamInfos;
  int shown = -1;

  Part<Object> terrace{this, "Terrace"};
  Part<Label> desLabel{this, "UI/Label"};
  Copies<Choice> radioBtns{this, "UI/Bottom"};
};

}  // namespace game
