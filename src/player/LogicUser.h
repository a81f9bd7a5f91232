#pragma once
#include "net/LogicBase.h"
#include "player/model/UnlockInfo.h"

namespace game {

/// Keeps the player's account as the server tells it, has stamina, skill points and the day renewed
/// in time, and celebrates new levels and features. What is open to the player is asked with
/// `CheckUnlock`.
class LogicUser final : public LogicBase {
 public:
  LogicUser();

  Event<> OnReqUserMainFinish, OnUserPrivilegeFinish;
  /// Raised after features were announced, with whether any of them has opened.
  Event<bool> onAnnounced;
  /// Raised after the login was renewed at the servers' midnight, before the player's page is asked
  /// for.
  Event<> onNewDay;
  /// Raised one minute after the hour at which the daily errands are renewed.
  Event<> onErrandHour;

  void ReqUserMain() { server.Send(Msg::Requsermain_Pb); }
  void ReqForgeLv() { server.Send(Msg::Reqgetuserforge); }
  void ReqUserPrivilege() { server.Send(Msg::Requserprivilege_Pb); }
  void ReqAction() { server.Send(Msg::Requseraction_Pb); }
  void ReqSkillPoint();
  void ResUserOtherScore() { server.Send(Msg::Requserotherscore_Pb); }
  void ReqUserFeat() { server.Send(Msg::Requserfeat_Pb); }
  void ReqUserFriendly() { server.Send(Msg::Requserfvalue_Pb); }
  void ReqUserCarnivalCoin() { server.Send(Msg::Reqgetusercarnivalcoin); }

  void ShowLevelUp(int before, int now);

 private:
  void ListenToServer();
  void ListenToPlayer();
  void KeepTime();

  void Fill(const ProtocolBuf::Resusermain_Pb& main);
  void SetGold(int gold);
  void SetForgeLv(const ProtocolBuf::Resgetuserforge_Pb& forge);

  void OnLevel(int before, int now);
  void OnGuide(int before, int now);
  void Announce(const std::vector<const UnlockInfo*>& features);

  void RefreshAction();
  void RefreshSkillPoint();
  void ReqLoginInNextDay();
  void OnDayChange();

  Call nextAction, nextSkillPoint, nextDay;
};

}  // namespace game
