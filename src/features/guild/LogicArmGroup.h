#pragma once

#include "features/guild/model/ArmGroupModel.h"
#include "net/LogicBase.h"

namespace game {

/// Sends the guild's requests, and turns their replies and the guild's chat lines into the state
/// and the events of `ArmGroupModel`, whoever has asked.
class LogicArmGroup final : public LogicBase {
 public:
  LogicArmGroup();

  Event<> CreateCorpsCallback;  // the player has founded a guild
  Event<int> AddUnionCallback;  // his application to this guild is registered

  // --- Joining
  void GetCanAddUnion() { server.Send(Msg::Reqcanaddunion_Pb); }
  void FindUnion(const std::string& uname);
  void CreateUnion(const std::string& uname, int limitType, int limitValue);
  void ApplyAddUnion(int unionId);

  // --- The guild and its members
  void GetSelfUnion() { server.Send(Msg::Reqselfunion_Pb); }
  void GetUnionInfo(int unionid);
  void GetUnionRank(int type);
  void GetMemberSelfUnion() { server.Send(Msg::Requnionmem_Pb); }
  void Getmeminfo(const std::string& memId);
  void Getlog(int page, int num);
  void ImpeachTeamer() { server.Send(Msg::ReqImpeachLeader); }

  // --- Running it
  void GetApplyInfo() { server.Send(Msg::Requnionapply_Pb); }
  void AgreeApply(const std::string& memId);
  void CancelApply(const std::string& memId);
  /// With the player's own uid he leaves the guild.
  void FireMem(const std::string& id);
  void ChangeMemRank(const std::string& id, ArmPost rank);
  void ChangeDesc(const std::string& desc);
  void GetCheckType() { server.Send(Msg::Reqgetchecktype); }
  void ChangeCheckType(int type, int value);

  // --- Red gifts
  /// Orders a pack, which is paid for with real money.
  void SendRedBaG(int id, const std::string& desc);
  void LookRedBaGInfo(int id);
  void ReqGetMoneyInfo(int id);
  void GetMoneyRobs() { server.Send(Msg::Requnionmoneyrobs_Pb); }
  void GetSendMoneyLog() { server.Send(Msg::Requnionsendmoneylog_Pb); }
  void GetGetMoneyLog() { server.Send(Msg::Requniongetmoneylog_Pb); }

  // --- The dungeon. The battle starts and ends its fights by itself.
  void GetUnionStage() { server.Send(Msg::Requnionstage_Pb); }
  void CreateUnionStage(int id);

  // --- Salaries, money and the shop
  void GetFoodInfo() { server.Send(Msg::Requnionsalariesinfo_Pb); }
  void SendFood() { server.Send(Msg::Reqsendsalaries); }
  void GetFood() { server.Send(Msg::Reqgetsalaries); }
  void SendFoodLog() { server.Send(Msg::Requnionsendsalarieslog_Pb); }
  void Getuserunionmoney() { server.Send(Msg::Requserunionmoney_Pb); }
  void Getuserbuygold() { server.Send(Msg::Reqgetuserbuygold_Pb); }
  void Getunionshop() { server.Send(Msg::Requnionshop_Pb); }
  void GetUnionPropPrice() { server.Send(Msg::Requnionpropprice_Pb); }

  /// The answer raises `ArmGroupModel::ReceivedUserTechEft`.
  void GetUnionTechEft() { server.Send(Msg::Reqgetusertecheft); }

  /// Leads from a scene of the guild to the home scene. Does nothing anywhere else.
  void LeaveBackToHome(bool is_self_leave);

 private:
  void ListenToJoining();
  void ListenToMembers();
  void ListenToManaging();
  void ListenToRedGifts();
  void ListenToEarnings();
  void TakeGuilds(const Rescanaddunion_Pb* reply, const Answer& answer,
                  std::vector<CanAddUnionData>& list, Event<>& news);
  void TakeOwnGuild(const Resselfunion_Pb& own);
  void TakeRemoval(const std::string& uid);
  void TakePost(const std::string& uid, ArmPost post);
  void ForgetGuild();

  ArmGroupModel& armModel;
  uint64_t lastTold = 0;  // the exchange that last told which guild is his, or that he left it
  Listeners untilShown{this};
};

}  // namespace game
