#pragma once
#include "cards/growth/CardUpgradeScene.h"

namespace game {

/// Raises a card to its next quality. Argument 1: the row's `up_q_type`, which tells an awakening
/// from a plain advance.
class SceneAdvanced final : public CardUpgradeScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneAdvanced,
                                  .skin = "Game/Composition/SceneAdvanced",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnUpgraded() override;

  std::optional<std::string> WhyNot();
  void Advance();

  const CardInfo* nextCardInfo = nullptr;  // at the end of the path, the card's own row
  bool isAwaking = false;
  int newScore = 0, newLv = 0;
  std::shared_ptr<const Generalinfo_Pb> oldGeneralInfo;  // null until the server has told it

  Part<Label> scoreBefore{this, "PanelConten/GroupItem/item_1/label_Fight"};
  Part<Label> scoreAfter{this, "PanelConten/GroupItem/item_2/label_Fight"};
  Part<Object> advanceEffect{this, "PanelConten/GroupCardInfo/Jinjie"};
  Part<Object> awakeningEffect{this, "PanelConten/GroupCardInfo/Juexing"};
  GuideButton guideBack{this, BtnId::SceneAdvanced_Back};
  GuideButton guideEquipment{this, BtnId::SceneAdvanced_GoEquipUp,
                             "PanelConten/GroupRequie/Req1/gotoDoing"};
  GuideButton guideLevel{this, BtnId::SceneAdvanced_GoLvUp,
                         "PanelConten/GroupRequie/Req2/gotoDoing"};
  GuideButton guideAdvance{this, BtnId::SceneAdvanced_Advanced, "PanelConten/GroupBG/BtnAdvanced"};
};

}  // namespace game
