#pragma once
#include "ui/PanelMgr.h"
#include "ui/common/CommonScreens.h"

namespace game {

/// The login over the title picture, which goes on by itself or waits for the player.
inline void OpenLogin(bool autoLogin) {
  BeginTips();  // a logout has ended them
  Open(PanelName::PanelLogin, autoLogin);
}

}  // namespace game
