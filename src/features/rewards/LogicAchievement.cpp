/*
 * Turns the server's messages about achievements into events of AchievementModel, which
 * SceneAchievement listens to. Answers that concern one id are raised together with the id from
 * the request. News of completed achievements and the claiming of all rewards are handled here
 * instead, and both end by asking for a fresh overview if the scene is open.
 */
#include "features/rewards/LogicAchievement.h"

#include "features/rewards/widgets/Claiming.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "player/model/Unlock.h"

namespace game {

LogicAchievement::LogicAchievement() {
  AchievementModel& model = GetModel<AchievementModel>();
  // The handler also runs without a reply. The event then carries an empty list, so a listener
  // still learns that its sub-type was answered.
  server.OnAny(Msg::Resachievement_Pb,
               [&model](const Resupachievementitem_Pb* reply, const Answer& answer) {
                 const auto& asked = answer.Asked<Reqonlyidint_Pb>();
                 if (!asked.has_id()) return;
                 std::vector<Achievement> told;
                 if (reply) told.assign(reply->achievement().begin(), reply->achievement().end());
                 model.UpdateAch.Raise(asked.id(), told);
               });
  server.On(Msg::Resupoverachievement_Pb, [this](auto& news) { Announce(news); });
  server.Relay(Msg::Resgetachievementpandect_Pb, model.UpdateAchPanedect);
  server.On(Msg::Resgetreward_Pb, [&model](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqonlyidint_Pb>();
    // Raised whether or not the claim succeeded; SceneAchievement checks is_ok itself.
    if (asked.has_id()) model.UpdateReward.Raise(asked, reply);
  });
  server.On(Msg::Resdodecompose_ach_Pb, [this](const Resdodecompose_Pb& reply) {
    CreditAndShow(ToItems(reply.getitems_pb().iteminfo()));
    RefreshOpenScene();
  });
}

void LogicAchievement::Announce(const Resupoverachievement_Pb& news) {
  if (news.over().empty()) return;
  std::vector<AchievementInfo> completed;
  for (const int id : news.over()) {
    // An id without a row in the table is left out of the banner but still reported to the SDK.
    // The counter below rises by one for each message, not for each id: news of three achievements
    // adds 1.
    if (const auto* row = AchievementInfoList::GetAchievementInfoById(id))
      completed.push_back(*row);
    SDKInterface::GetInstance().OnAchievementComplete(id);
  }
  if (!completed.empty() && CheckUnlock(UnlockId::Achievement)) {
    Open(PanelName::PanelAchDoneDialog, std::move(completed));
  }
  GetModel<UserModel>().have_achi_reward += 1;
  RefreshOpenScene();
}

void LogicAchievement::RefreshOpenScene() {
  if (CurrentScene() == SceneType::SceneAchievement) GetAchievementPandect();
}

}  // namespace game
