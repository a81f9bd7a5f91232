#pragma once
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"
#include "ui/lists/List.h"

namespace game {

/// One of several roles that a player has in a zone.
struct RoleCell : Row {
  Part<Label> LabelName{this, "LabelName"}, LabelLv{this, "LabelLv"};
};

/// Lets a player with several roles in a zone choose one. The cross leads back to the login.
class PanelRoleList final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelRoleList,
                                   .skin = "Game/Entry/PanelRoleList",
                                   .showStyle = Nomal,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // the server's answer with the roles

  std::shared_ptr<const ProtocolBuf::Resperson_Pb> persons;
  List<RoleCell> list{this, "PanelMove/UIWrap", {.perLine = 2}};
};

}  // namespace game
