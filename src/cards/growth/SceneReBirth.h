#pragma once
#include "cards/growth/CardUpgradeScene.h"
#include "cards/model/growth/CardLevels.h"

namespace game {

/// Rebirth: a general of the highest quality begins a new path, with new skills.
class SceneReBirth final : public CardUpgradeScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneReBirth,
                                  .skin = "Game/ReBirth/SceneReBirth",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeDetails(const Resgetgeneral_Pb& details) override;
  void OnUpgraded() override;

  std::optional<std::string> WhyNot();
  void AskRebirth();

  std::optional<general_card_rebirthInfo> rebirthInfo;  // empty if the tables know no rebirth
  RequirementRow mReqSkill{this, "PanelConten/GroupRequie/Req3"};
};

}  // namespace game
