#pragma once
#include "app/start/AppData.h"
#include "net/Messages.h"
#include "net/messages/Login.pb.h"

namespace game {

/// What request 8 says: the account, and the role that it logs in. Without one the server finds it,
/// or says what the account has to do first.
inline Reqlogin_Pb LoginRequest(const std::string& role = "") {
  const AppData& app = AppData::Get();
  Reqlogin_Pb login;
  login.set_account(app.channelUidChecked);
  login.set_is_debug(0);
  if (!role.empty()) login.set_use_id(role);
  login.set_version(app.gmVersion);
  login.set_from(app.bundleId);
  return login;
}

}  // namespace game
