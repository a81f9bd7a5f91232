#pragma once
#include "ui/Toolkit.h"
#include "ui/generals/CommonHead.h"

namespace game {

/// All heads that the player owns, the best first. A click makes one his own.
class PanelHeadSelect final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelHeadSelect,
                                   .skin = "Game/User/PanelHeadSelect",
                                   .showStyle = Nomal,
                                   .maskStyle = Alpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowHeads(const ProtocolBuf::Resuserallhead_Pb& reply);
  void SetHead(int id, int type);

  std::vector<HeadInfo> HeadList;
  List<CommonHead> heads{this, "GroupScroll/grid", {.perLine = 5}};
};

}  // namespace game
