#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "login/model/Server.h"
#include "ui/PanelBase.h"

namespace game {

/// Shows the zone in which the player was last, and enters it.
class PanelServerLogin final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelServerLogin,
                                   .skin = "Game/Entry/PanelServerLogin",
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

  /// Writes what state a zone is in; an unknown one changes nothing.
  static void SetServerStatus(Label& label, int status);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // the zone that was chosen from the list

  Routine ReqGetLastLogin();
  void UpdateServer();
  void SetNotice(const StopNotice& notice);

  void Login(bool inner);
  void ReqLogin();
  void TakeLogin(const ProtocolBuf::Respassportlogin_Pb* reply);

  std::shared_ptr<const Server> zone;  // null until one is known
  Part<Object> btnLoginInner{this, "BtnLoginInner"};
  Part<Label> serverName{this, "ServerName"}, serverStatus{this, "ServerStatus"};
  Part<Object> notice{this, "Notice"};
  Part<Label> noticeTitle{this, "Notice/Title"}, noticeContent{this, "Notice/ScrollView/Content"};
  Part<ScrollView> noticeView{this, "Notice/ScrollView"};
};

}  // namespace game
