/*
 * Reports the end of a fight to the server and turns the reply into a `BattleEnd` for the caller.
 * Stage, expedition, elite, dungeon and tower fights share one path: `ReportStage` sends the stage
 * id and result, a small function picks the rewards out of the reply, experience is credited, and
 * then `answered` runs. The treasure hunt sends a body of its own, with the life left on both
 * sides, and credits no experience here.
 */
#include "app/Toolkit.h"
#include "battle/model/kinds/BattleRequests.h"
#include "net/ServerLink.h"
#include "net/ToItems.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

/// Sends the end request of a stage. `take` reads the reply.
template <class Reply, class Take>
void ReportStage(EndRequest& end, RequestId<GameServer, Reqendwar_Pb, Reply> request, Take take) {
  // The body is shared because the reply handler outlives this call and hands the same request on
  // in `BattleEnd`.
  const auto body = std::make_shared<Reqendwar_Pb>();
  body->set_id(end.stageId);
  *body->mutable_endwar_pb() = end.result;
  ServerLink server(&end.owner);
  server.OnAny(ReplyId<GameServer, Reply>(request.replies[0]),
               [answered = end.answered, body, take](const Reply* reply, const Answer& answer) {
                 // A null reply is passed on as null, so `answered` has to tell failure from an
                 // end without rewards.
                 if (!reply) return answered(nullptr);
                 // `held` lives only while `answered` runs. A receiver that needs it longer must
                 // copy it or its shared pointers. `take` has to fill the rewards before the
                 // experience is credited from them.
                 BattleEnd held;
                 held.reqendwar_Pb = body;
                 take(answer.Keep(*reply), held);
                 CreditExperience(held.rewards);
                 answered(&held);
               });
  server.Send(request, *body);
}

void TakeStageEnd(const std::shared_ptr<const Resendwar_Pb>& reply, BattleEnd& held) {
  held.resendwar_Pb = reply;
  held.rewards = ToItems(reply->waritem());
}

/// Returns "id:life|id:life", with the life in ten-thousandths. `idOf` names a unit.
std::string LifeText(const std::vector<CardStatus>& units, int (*idOf)(const CardStatus&)) {
  std::string text;
  for (const CardStatus& unit : units) {
    // The separator goes before an entry unless it is the first: units 12 and 15 with 10000 and
    // 2500 parts give "12:10000|15:2500". No units give an empty text.
    text += Format("{0}{1}:{2}", text.empty() ? "" : "|", idOf(unit), unit.LifeParts());
  }
  return text;
}

}  // namespace

void CreditExperience(const Items& rewards) {
  // The search runs from the back, so the last experience entry counts: 50 and then 80 add 80.
  // Without such an entry the player's experience stays as it is.
  const auto last = std::find_if(rewards.rbegin(), rewards.rend(),
                                 [](const ItemData& item) { return item.type == ItemType::Exp; });
  if (last != rewards.rend()) GetModel<UserModel>().exp += last->num;
}

void Ends::Stage(EndRequest& end) { ReportStage(end, Msg::Reqendwar_Pb, TakeStageEnd); }
void Ends::Expedition(EndRequest& end) { ReportStage(end, Msg::Reqendseniorwar_Pb, TakeStageEnd); }
void Ends::Elite(EndRequest& end) { ReportStage(end, Msg::reqelteendtwar, TakeStageEnd); }

void Ends::Dungeon(EndRequest& end) {
  // The guild reply is another message type with its own reward field, so `TakeStageEnd` does not
  // fit.
  ReportStage(end, Msg::Requnionendwar_Pb, [](auto reply, BattleEnd& held) {
    held.resunionendwar_Pb = reply;
    held.rewards = ToItems(reply->unionwaritem());
  });
}

void Ends::Tower(EndRequest& end) {
  ReportStage(end, Msg::ReqEightbattleformationStartEnd,
              [](auto reply, BattleEnd& held) { held.rewards = ToItems(reply->towerwaritem()); });
}

void Ends::Treasure(EndRequest& end) {
  Reqendtreasurewar_Pb body;
  body.set_atk(LifeText(end.attackers, [](const CardStatus& unit) { return unit.id; }));
  // A player's general goes by his card, an NPC by his own id.
  body.set_dfd(LifeText(
      end.defenders, [](const CardStatus& unit) { return unit.cardId ? unit.cardId : unit.id; }));
  *body.mutable_endwar_pb() = end.result;
  ServerLink(&end.owner)
      .Ask(Msg::Reqendtreasurewar_Pb, body, [answered = end.answered](auto& reply) {
        BattleEnd held;
        held.rewards = ToItems(reply.getitems_pb().iteminfo());
        answered(&held);
      });
}

}  // namespace game
