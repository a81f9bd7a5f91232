#pragma once
#include "ui/PanelMgr.h"
#include "ui/common/Tips.h"

namespace game {

/// The login over the title picture, which goes on by itself or waits for the player.
inline void OpenLogin(bool autoLogin) {
  if (!Open(PanelName::PanelLogin, autoLogin)) Warn("登录界面正在搭建中");
}

}  // namespace game
