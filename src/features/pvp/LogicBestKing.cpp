/*
 * Connects the ladder's messages with BestKingModel. The constructor registers what each reply
 * does, mostly raising an event of the model, and the other methods only send, so results come
 * back through those events. The honor reply is the exception and goes straight into UserModel.
 */
#include "features/pvp/LogicBestKing.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "net/WithId.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"

namespace game {

LogicBestKing::LogicBestKing() {
  BestKingModel& model = GetModel<BestKingModel>();
  server.On(Msg::Resgetmultsports, [&model](auto& reply) { model.SetMainInfo(reply); });
  server.On(Msg::Resbuyatknum, [&model](auto& reply) { model.SetBuyAtkNum(reply); });
  server.Relay(Msg::Resmultgetreward, model.getrankreward);
  server.Relay(Msg::Resmultgetcanatk, model.getcanatk);
  // Raises the same event as the reply above, so a listener treats a fetched and a refreshed list
  // of rivals alike.
  server.Relay(Msg::Resmultrefreshcanatk, model.getcanatk);
  server.On(Msg::Resdoworship, [&model](const Rescommon_Pb& reply, const Answer& answer) {
    // The reply only says whether it worked, so listeners get the request it answers. A refusal
    // raises nothing.
    if (reply.is_ok() == 1) model.worshipped.Raise(answer.Asked<Reqmultsportsworship_Pb>());
  });
  server.Relay(Msg::Resgetmultsportuserinfo, model.userInfo);
  server.Relay(Msg::Resgetmultsportranklist, model.lvRank);
  server.Relay(Msg::Resgetmultsportsportslog, model.warLog);
  server.Relay(Msg::Resgetsportspropprice, model.sportsMallPrice);
  server.OnAny(Msg::Resmultsportendwar, [&model](const Resmultsportsendwar_Pb* reply) {
    // An empty reply arrives as null. There is no result to show then, so a battle still on the
    // screen is stopped instead.
    if (reply) return model.endWar.Raise(*reply);
    if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
  });
  server.On(Msg::Resgetuserhonour,
            [](const Resuserhonour_Pb& reply) { GetModel<UserModel>().honor = reply.honour(); });
  server.On(Msg::Resshopbuy_Pb, [&model](const Resshopbuy_Pb& reply, const Answer& answer) {
    // The request goes along, so listeners can tell which purchase was answered.
    model.buyGoods.Raise(reply, answer.Asked<Reqshopbuy_Pb>());
  });
}

void LogicBestKing::doWorship(const std::string& uid, int type) {
  Reqmultsportsworship_Pb request;
  request.set_uid(uid);
  request.set_type(type);
  server.Send(Msg::Reqdoworship, request);
}

void LogicBestKing::endWar() {
  const Ref<Player> battle = LogicPlayer::player();
  // Without a battle there is no result to report, and nothing is sent.
  if (!battle) return;
  Reqendsports_Pb result;
  result.set_id(battle->playerData.bestKingAtkUid);
  *result.mutable_endwar_pb() = battle->GetEndwar_pb();
  server.Send(Msg::Reqmultsportendwar, result);
}

/// Every shop is answered with this message, and their goods share numbers.
void LogicBestKing::getShopInfo() {
  // The handler belongs to this one request. A general one for this message would also take the
  // answers meant for other shops.
  server.Ask(Msg::Reqgetsportsshop, [](const Resupshopitem_Pb& counts) {
    GetModel<BestKingModel>().shopInfo.Raise(counts);
  });
}

void LogicBestKing::buyShopGoods(int type, int id, int num) {
  auto purchase = WithId<Reqshopbuy_Pb>(id, num);
  // Goods numbers are shared between shops, so the id alone does not name the article.
  purchase.set_type(type);
  server.Send(Msg::Reqshopbuy_Pb, purchase);
}

}  // namespace game
