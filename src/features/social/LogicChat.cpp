#include "features/social/LogicChat.h"

#include "app/Toolkit.h"
#include "net/messages/Social.pb.h"
#include "ui/PanelMgr.h"
#include "ui/common/WayOut.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kOkText{50}, kAwayTooLongText{4220};
constexpr int kLongestPause = 300;  // seconds, unless the settings say otherwise

void LogOut() {
  Debugger::LogAddKey("SDK", "ChatServer Close!! Login Out!!");
  Service<WayOut>().logOut(true);
}

}  // namespace

LogicChat::LogicChat()
    : link(this, ChatServer::GetInstance(), [this] { server.Send(Msg::Reqchatconfig_Pb); }) {
  server.OnAny(Msg::Reschatconfig_Pb, [this](const auto* config) { link.Enter(config); });
  On(link.onRefused, [](TextId<> text) { Warn(text); });
}

void LogicChat::Paused(bool paused) {
  if (paused) {
    backTime = Time().DeviceTime();
    return link.Pause();
  }
  if (!backTime) return;  // it was in the background already when the chat began
  const double away = Time().DeviceTime() - *std::exchange(backTime, {});
  if (away > ClientConfig::GetInt("appPauseReLogin", kLongestPause)) {
    PanelMgr::GetInstance().Alert(Text(kAwayTooLongText), Text(kOkText), true, &LogOut, {});
  } else if (!link.Resume()) {
    LogOut();
  }
}

}  // namespace game
