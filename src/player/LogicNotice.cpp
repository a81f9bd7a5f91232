#include "player/LogicNotice.h"

#include "app/session/Session.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/GMString.h"
#include "app/time/TimeMgr.h"
#include "features/social/model/ChatModel.h"
#include "net/messages/Player.pb.h"
#include "player/model/UserHintModel.h"
#include "ui/tips/LogicTips.h"

namespace game {
namespace {

enum NoticeType { OnBoard = 1, Running = 2 };
constexpr float kSecondsBetweenRuns = 180;
constexpr const char* kNewestNotice = "newestNotice";  // its start time, for each player

}  // namespace

LogicNotice::LogicNotice() {
  server.On(Msg::Resnotice_Pb, [this](const Resnotice_Pb& reply) { Take(reply); });
}

void LogicNotice::ReqSystemNotice(bool tipSystemNotice2) {
  showsAtOnce = tipSystemNotice2;
  server.Send(Msg::Reqnotice_Pb);
}

void LogicNotice::Take(const Resnotice_Pb& reply) {
  onBoard.clear();
  running.clear();
  const int64_t now = ServerNow().value;
  for (int i = reply.notice_size() - 1; i >= 0; --i) {
    const Notice& notice = reply.notice(i);
    if (now < notice.start_time() || now > notice.stop_time()) continue;
    if (notice.type() != OnBoard && notice.type() != Running) continue;
    (notice.type() == OnBoard ? onBoard : running)
        .push_back({GMString(notice.title()), GMString(notice.content()), notice.url(),
                    notice.start_time(), notice.play_time()});
  }
  std::ranges::stable_sort(onBoard, {}, &SystemNotice::startTime);
  if (showsAtOnce) TipSystemNotice2();
  onNoticeChange.Raise();
}

/// A notice runs again at each login, but lights the chat's dot only once.
void LogicNotice::TipSystemNotice2() {
  UserHintModel& hints = GetModel<UserHintModel>();
  const int known = PlayerPrefsHelper::GetInt(kNewestNotice, true);
  int newest = known;
  for (const SystemNotice& notice : std::exchange(running, {})) {
    const bool wasLit = hints[hintChat];
    GetLogic<LogicTips>().AddNotice(notice.content, kSecondsBetweenRuns, notice.playTimes, true);
    GetModel<ChatModel>().AddSystem(
        ChatData::System(Channel_Country, notice.content, ServerNow().value));
    if (notice.startTime <= known) hints.Set(hintChat, wasLit);
    newest = std::max(newest, notice.startTime);
  }
  if (newest > known) PlayerPrefsHelper::SetInt(kNewestNotice, newest, true);
}

}  // namespace game
