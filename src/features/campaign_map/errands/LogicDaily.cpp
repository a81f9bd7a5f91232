/*
 * Carries errand data between the server and `DaliyListModel`. Requests go out through small
 * methods, and the handlers set up in the constructor merge the answers into the model or raise
 * its events. Screens listen to these events and do not see the messages themselves. A claim ends
 * either in `errandClaimed` or in `onClaimFailed`.
 */
#include "features/campaign_map/errands/LogicDaily.h"

#include "net/Requests.h"
#include "net/ToItems.h"
#include "net/WithId.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/Unlock.h"
#include "ui/Toolkit.h"
#include "ui/common/LogicController.h"
#include "ui/items/RewardsInARow.h"

namespace game {

LogicDaily::LogicDaily() : modelList(GetModel<DaliyListModel>()) {
  On(GetLogic<LogicUser>().onErrandHour, [this] { GetDailyData(); });
  server.On(Msg::Resuperranditem_Pb, [this](const Resuperranditem_Pb& list) { Merge(list); });
  // Unlike the other handlers, this one is also called without a reply, which is how a failed
  // claim is noticed.
  server.OnAny(Msg::Resovererrand_Pb, [this](const Resovererrand_Pb* reply, const Answer& answer) {
    if (!reply) return onClaimFailed.Raise();
    const Items rewards = ToItems(reply->ereward());
    CreditPlayer(rewards);
    ShowRewardsInARow(rewards);
    // The id comes from the request being answered. It is raised last, after the rewards are
    // credited, because a listener may send the next claim straight away.
    modelList.errandClaimed.Raise(answer.Asked<Reqovererrand_Pb>().id());
  });
  server.On(Msg::Resgetuserlive, [this](const Resuserlive_Pb& reply) {
    modelList.livenessTold.Raise({reply.getlive(), ParseInts(reply.getreward())});
  });
  server.On(Msg::Resdolivereward, [this](const Resovererrand_Pb& reply) {
    modelList.chestOpened.Raise(ToItems(reply.ereward()));
  });
}

void LogicDaily::Merge(const Resuperranditem_Pb& list) {
  std::vector<DailyModel> told;
  for (const Erranditem& record : list.erranditem()) {
    // Records that `From` cannot turn into an errand are skipped.
    if (auto errand = DailyModel::From(record)) told.push_back(std::move(*errand));
  }
  modelList.UpDateDaily(told);
  // Removal follows the update, so an errand named in both parts of the message ends up removed.
  if (!list.del().empty()) modelList.RemoveDaily({list.del().begin(), list.del().end()});
  // Raised once the model holds the complete result, as listeners may read it at once.
  if (list.is_new() == 1) onGetDailyDataFinish.Raise();
}

void LogicDaily::GetDaliyAttach(int errand) {
  server.Send(Msg::Reqovererrand_Pb, WithId<Reqovererrand_Pb>(errand));
}

void LogicDaily::GetLivenessReward(int threshold) {
  server.Send(Msg::Reqdolivereward, OnlyId(threshold));
}

void LogicDaily::GoToDaliy(int errand) {
  const DailyModel* model = modelList.GetDailyModelById(errand);
  if (!model) return;
  // Copied, so that the steps below do not depend on `model` still pointing into the list.
  const ErrandInfo row = model->errandInfo;
  // An `unlockId` of 0 means that the errand's link has no condition.
  if (row.unlockId != 0 && !CheckUnlock(row.unlockId, true)) return;
  GetLogic<LogicController>().ExecuteController(row.go_show);
}

}  // namespace game
