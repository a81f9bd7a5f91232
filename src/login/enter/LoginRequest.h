#pragma once
#include "app/start/AppData.h"
#include "net/ServerLink.h"
#include "net/messages/Login.pb.h"

namespace game {

/// Logs a role in; without one the server says what the account has to do first. `PanelReadyGo`
/// hears the answer.
inline void ReqLogin(ServerLink& server, const std::string& role = "") {
  const AppData& app = AppData::Get();
  Reqlogin_Pb login;
  login.set_account(app.channelUidChecked);
  login.set_is_debug(0);
  if (!role.empty()) login.set_use_id(role);
  login.set_version(app.gmVersion);
  login.set_from(app.bundleId);
  server.Send(8, login);
}

}  // namespace game
