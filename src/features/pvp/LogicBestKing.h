#pragma once
#include "features/pvp/model/BestKingModel.h"
#include "net/LogicBase.h"
#include "net/Requests.h"

namespace game {

/// Sends the ladder's requests, and turns their replies into the events of `BestKingModel`.
class LogicBestKing final : public LogicBase {
 public:
  LogicBestKing();

  void getMultSports() { server.Send(Msg::Reqgetmultsports); }
  void buyAtkNum() { server.Send(Msg::Reqbuyatknum); }
  void getReward() { server.Send(Msg::Reqmultgetreward); }
  void getRankList(int page) { server.Send(Msg::Reqgetmultsportranklist, OnlyId(page)); }
  void getSportsLog() { server.Send(Msg::Reqgetmultsportsportslog); }
  void doWorship(const std::string& uid, int type);

  // --- Rivals and fights
  void getCanAtk() { server.Send(Msg::Reqmultgetcanatk); }
  void refreshCanAtk() { server.Send(Msg::Reqmultrefreshcanatk); }
  void getUserInfo(const std::string& uid) {
    server.Send(Msg::Reqgetmultsportuserinfo, OnlyUid(uid));
  }
  void startWar(const std::string& uid) { server.Send(Msg::Reqmultsportstartwar, OnlyUid(uid)); }
  /// Reports the battle that is on the screen.
  void endWar();

  // --- The honor shop
  void getHonor() { server.Send(Msg::Reqgetuserhonour); }
  void getShopInfo();
  void getSportsPropPrice() { server.Send(Msg::Reqgetsportspropprice); }
  void buyShopGoods(int type, int id, int num);
};

}  // namespace game
