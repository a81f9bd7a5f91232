#pragma once
#include "ui/Toolkit.h"

namespace game {

/// After a fight with a stranger's general: offers to ask that player for his friendship.
/// Argument 0: the shared `Helplist` record.
class PanelAddHelper final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAddHelper,
                                   .skin = "Game/Friends/PanelAddHelper",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  std::string mAddId;
  Part<Label> name{this, "PanelContent/Name"};
  Part<Label> level{this, "PanelContent/Lv"};
  Part<Object> card{this, "PanelContent/CommonCard"};
  GuideButton guideAdd{this, BtnId::PanelAddHelper_OK, "PanelContent/BtnAddFriend"};
};

}  // namespace game
