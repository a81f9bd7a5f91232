/*
 * Declares the panel's skin, its parts and the two buttons that the guide can point to.
 */
#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The choice between the arena and the ladder.
class PanelArenaSelect final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelArenaSelect,
                                   .skin = "Game/Home/PanelArenaSelect",
                                   .showStyle = Nomal,
                                   .maskStyle = Alpha};

 private:
  void OnInitDone() override;
  void Enter(SceneType scene);

  // The number in the pattern runs from 1 to 2 while the code counts from 0, so locks[0] is
  // Btn1/lock.
  Parts<Object> locks{this, "Btn{0}/lock", 1, 2}, conditions{this, "Btn{0}/txt", 1, 2};
  Parts<Label> levels{this, "Btn{0}/txt/Lv", 1, 2}, stages{this, "Btn{0}/txt/Num", 1, 2};
  GuideButton guideArena{this, BtnId::PanelArenaSelect_Arena, "Btn1"};
  GuideButton guideLadder{this, BtnId::PanelArenaSelect_BestKing, "Btn2"};
};

}  // namespace game
