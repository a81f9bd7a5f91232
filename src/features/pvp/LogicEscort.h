#pragma once
#include "features/pvp/model/EscortModel.h"
#include "net/LogicBase.h"
#include "net/Requests.h"

namespace game {

/// Sends the escort's requests, and turns their replies into the state and the events of
/// `EscortModel`. The server judges every rule.
class LogicEscort final : public LogicBase {
 public:
  LogicEscort();

  void Dorequsercarry() { server.Send(Msg::Reqgetusercarry_Pb); }
  void GetOutSupplies() { server.Send(Msg::Reqoutsupplies_Pb); }
  void OpenCountryAdd() { server.Send(Msg::Reqopencountryadd_Pb); }
  void GetTalent() { server.Send(Msg::Reqgettalent_Pb); }
  void UpLvTalent(int id) { server.Send(Msg::Requplvtalent_Pb, OnlyId(id)); }

  // --- The own carriage
  void GetTask() { server.Send(Msg::Reqcarrytask_Pb); }
  void RefreshTask() { server.Send(Msg::Reqrefreshtask_Pb); }
  /// With `isBuy` the missing supplies are paid in gold. The chosen helper comes along.
  void StartCarry(bool isBuy, const std::vector<int>& generals);
  void GetCarryInfo() { server.Send(Msg::Reqcarryinfo_Pb); }
  void GetVictimInfo() { server.Send(Msg::Reqcaryyvictim_Pb); }
  void EndCarry() { server.Send(Msg::Reqendcarry_Pb); }

  // --- Helpers
  void GetFriendByCountrty() { server.Send(Msg::Reqgetfriendbycountry_Pb); }
  void GetCarryCorpMem(const std::string& uid) {
    server.Send(Msg::Reqgetcarrycorpmem, OnlyUid(uid));
  }
  void GetHelpLog() { server.Send(Msg::Reqgethelplog_Pb); }

  // --- The carriages of others
  void GetCanIntercept() { server.Send(Msg::Reqcanintercept_Pb); }
  void GetInterceptInfo(const std::string& uid) {
    server.Send(Msg::Reqinterceptinfo_Pb, OnlyUid(uid));
  }
  /// Reports the battle that is on the screen.
  void EndWar(const std::string& uid);
  void ClearInterceptTime() { server.Send(Msg::Reqclearintercepttime_Pb); }

  // --- The ranking
  void GetCurRank() { server.Send(Msg::Reqcarrycurrank_Pb); }
  void ReqYesterdayRank() { server.Send(Msg::Reqcarryoldrank_Pb); }
  void GetRankRw() { server.Send(Msg::Reqgetrankreward_Pb); }

 private:
  template <class Reply, class Handler>
  void Hear(ReplyId<GameServer, Reply> id, Handler handler);
  template <class Reply>
  void Relay(ReplyId<GameServer, Reply> id, Event<const Reply&>& event);
  void TakeTask(const Rescarrytask_Pb& task);

  EscortModel& model = GetModel<EscortModel>();
};

}  // namespace game
