#include "features/guild/LogicArmGroup.h"

#include "app/start/AppData.h"
#include "features/guild/model/Granted.h"
#include "features/guild/model/UnionMoneyInfo.h"
#include "features/social/LogicChat.h"
#include "login/model/SDKInterface.h"
#include "login/pay/LogicPay.h"
#include "net/Requests.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

constexpr TextId kThrownOut{3058}, kNoAnnouncement{3059};

/// The server refuses the list of guilds to a player who has one.
constexpr int kReportIsInGuild = Msg::Reqcanaddunion_Pb;

enum ApplyAnswer { Registered = 1, JoinedAtOnce = 2 };

bool IsGuildScene(SceneType scene) {
  using enum SceneType;
  constexpr SceneType kScenes[] = {SceneArmGroupMgr,  SceneArmGroupDup,  SceneArmGroupShare,
                                   SceneArmGroupTech, SceneAGBossSelect, SceneArmGroupTree,
                                   SceneAGBoss,       SceneAGAuction,    SceneCorpsMall,
                                   SceneRedGift,      SceneArmGroupWar};
  return std::ranges::count(kScenes, scene) > 0;
}

std::string AnnouncementOf(const std::string& desc) {
  return desc.empty() ? Text(kNoAnnouncement) : PlainLine(desc);
}

UnionMember MemberOf(const auto& told) {
  return {.uid = told.uid(),
          .mem_name = PlainName(told.name()),
          .user_lv = told.user_lv(),
          .head_quality = told.head_quality(),
          .head = told.head(),
          .post = ArmPost(told.post()),
          .mem_exp = told.mem_exp(),
          .last_time = told.last_login_time()};
}

}  // namespace

LogicArmGroup::LogicArmGroup() : armModel(GetModel<ArmGroupModel>()) {
  ListenToJoining();
  ListenToMembers();
  ListenToManaging();
  ListenToRedGifts();
  ListenToEarnings();
  ChatModel& chat = GetModel<ChatModel>();
  On(chat.onLeftUnion, [this](bool wentByHimself) {
    ForgetGuild();
    LeaveBackToHome(wentByHimself);
  });
  On(chat.onUnionMemChange, [this](UnionMemChange change, const std::string& about) {
    armModel.NoticeUnionMemChange(change, about);
  });
  // The way back, or an old line of the chat, may lead into a guild that he has lost meanwhile.
  On(SceneMgr::GetInstance().OnSwitchingSceneHandler, [this](SceneType from, SceneType to) {
    const bool comesFromOutside = from != SceneType::SceneAddCorps && !IsGuildScene(from);
    if (comesFromOutside && IsGuildScene(to) && GetModel<UserModel>().UnionId == 0)
      After(0, [this] { LeaveBackToHome(true); });
  });
}

// --- Joining

void LogicArmGroup::FindUnion(const std::string& uname) {
  server.Send(Msg::Reqonlyname_Pb, OnlyName(uname));
}

void LogicArmGroup::CreateUnion(const std::string& uname, int limitType, int limitValue) {
  Reqcreateunion_Pb guild;
  guild.set_name(uname);
  guild.set_type(limitType);
  guild.set_need_score(limitValue);
  server.Send(Msg::ReqCUonlyname_Pb, guild);
}

void LogicArmGroup::ApplyAddUnion(int unionId) {
  server.Send(Msg::Reqapplyaddunion, OnlyId(unionId));
}

void LogicArmGroup::ListenToJoining() {
  server.OnAny(Msg::Rescanaddunion_Pb,
               [this](const Rescanaddunion_Pb* reply, const Answer& answer) {
                 TakeGuilds(reply, answer, armModel.canAddList, armModel.CanAddList);
               });
  server.OnAny(Msg::ResFUcanaddunion_Pb,
               [this](const Rescanaddunion_Pb* reply, const Answer& answer) {
                 TakeGuilds(reply, answer, armModel.findCanAddList, armModel.FindCanAddList);
               });
  server.On(Msg::ResCUcommon_Pb, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) CreateCorpsCallback.Raise();
  });
  server.On(Msg::Resapplyaddunion, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() == JoinedAtOnce) SwitchTo(SceneType::SceneArmGroupMgr);
    if (reply.is_ok() == Registered) AddUnionCallback.Raise(answer.Asked<Reqonlyidint_Pb>().id());
  });
  server.On(Msg::Resreport_Pb, [](const Resreport_Pb& report) {
    if (report.id() == kReportIsInGuild) SwitchTo(SceneType::SceneArmGroupMgr);
  });
}

void LogicArmGroup::TakeGuilds(const Rescanaddunion_Pb* reply, const Answer& answer,
                               std::vector<CanAddUnionData>& list, Event<>& news) {
  list.clear();
  if (!reply) return news.Raise();
  for (const Canaddunion& guild : reply->canaddunion()) {
    const bool hasReq = std::ranges::count(reply->apply_union(), guild.id()) > 0;
    list.push_back({guild.id(), PlainName(guild.name()), guild.lv(), guild.num(), guild.country(),
                    hasReq, AnnouncementOf(guild.desc())});
  }
  news.Raise();
  // Only a player without a guild is offered others, but he may have joined one since he asked.
  if (GetModel<UserModel>().UnionId == 0 || answer.exchange < lastTold) return;
  ForgetGuild();
  armModel.onGuildLost.Raise();
}

void LogicArmGroup::ForgetGuild() {
  UserModel& user = GetModel<UserModel>();
  armModel.CleanUnionData();
  user.UnionId = 0;
  user.UnionName = "";
}

void LogicArmGroup::LeaveBackToHome(bool wentByHimself) {
  if (!IsGuildScene(CurrentScene())) return;
  if (!wentByHimself) Done(kThrownOut);
  SwitchTo(SceneType::SceneHome);
}

// --- The guild and its members

void LogicArmGroup::GetUnionInfo(int unionid) {
  server.Send(Msg::Reqonlyidint_Pb, OnlyId(unionid));
}

void LogicArmGroup::GetUnionRank(int type) { server.Send(Msg::Reqonlytype_Pb, OnlyType(type)); }

void LogicArmGroup::Getmeminfo(const std::string& memId) {
  server.Send(Msg::Reqonlyuid_Pb, OnlyUid(memId));
}

void LogicArmGroup::Getlog(int page, int num) { server.Send(Msg::Reqpage_Pb, PageOf(page, num)); }

void LogicArmGroup::ListenToMembers() {
  server.On(Msg::Resselfunion_Pb, [this](const Resselfunion_Pb& own, const Answer& answer) {
    if (answer.exchange < lastTold) return;  // he has left it since
    lastTold = answer.exchange;
    TakeOwnGuild(own);
  });
  server.On(Msg::Resunioninfo_Pb,
            [this](const Resunioninfo_Pb& guild) { armModel.UnionRank = guild.rank(); });
  server.On(Msg::Resunionmeminfo_Pb, [this](const Resunionmeminfo_Pb& detail) {
    UnionMember member = MemberOf(detail);
    member.mem_lv = detail.mem_lv();
    member.avg_exp = detail.average_exp();
    member.day_exp = detail.day_exp();
    member.mem_title = detail.title();
    if (armModel.UnionMemDic.contains(member.uid)) armModel.UpdateUnionMem({member});
    armModel.onMemberDetail.Raise(detail);
  });
  server.On(Msg::Resunionmem_Pb, [this](const Resunionmem_Pb& reply) {
    std::vector<UnionMember> members;
    for (const Unionmemlist& told : reply.unionmemlist()) members.push_back(MemberOf(told));
    armModel.ReplaceUnionMem(members);
    armModel.onMemberList.Raise(members);
  });
  server.OnAny(Msg::Resunionlog_Pb,
               [this](const Resunionlog_Pb* page) { armModel.onLogPage.Raise(page); });
  server.On(Msg::ResImpeachLeader, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) armModel.ImpeachLeaderSuccess.Raise();
  });
}

void LogicArmGroup::TakeOwnGuild(const Resselfunion_Pb& own) {
  const Union_Pb& guild = own.union_pb();
  armModel.SelfUnionData =
      UnionData{guild.id(),  PlainName(guild.name()),      guild.country(), guild.lv(), guild.exp(),
                guild.num(), AnnouncementOf(guild.desc()), guild.action()};
  UserModel& user = GetModel<UserModel>();
  user.UnionId = guild.id();
  user.UnionName = PlainName(guild.name());
  armModel.MyUnionInfoReflesh(own);
}

// --- Running it

void LogicArmGroup::AgreeApply(const std::string& memId) {
  server.Send(Msg::Reqagreeapply, OnlyUid(memId));
}

void LogicArmGroup::CancelApply(const std::string& memId) {
  server.Send(Msg::Reqcancelapply, OnlyUid(memId));
}

void LogicArmGroup::FireMem(const std::string& id) { server.Send(Msg::Reqfiremem, OnlyUid(id)); }

void LogicArmGroup::ChangeMemRank(const std::string& id, ArmPost rank) {
  Requnionrank_Pb change;
  change.set_id(id);
  change.set_rank(int(rank));
  server.Send(Msg::Requnionrank_Pb, change);
}

void LogicArmGroup::ChangeDesc(const std::string& desc) {
  Requniondesc_Pb change;
  change.set_desc(desc);
  server.Send(Msg::Requniondesc_Pb, change);
}

void LogicArmGroup::ChangeCheckType(int type, int value) {
  Requnionchecktype_Pb change;
  change.set_type(type);
  change.set_need_score(value);
  server.Send(Msg::Reqchangechecktype, change);
}

void LogicArmGroup::ListenToManaging() {
  server.Relay(Msg::Resunionapply_Pb, armModel.onApplications);
  for (const bool isAccepted : {true, false}) {
    server.OnAny(isAccepted ? Msg::Resagreeapply : Msg::Rescancelapply,
                 [=, this](const Rescommon_Pb* reply, const Answer& answer) {
                   const bool isGranted = reply && IsGranted(*reply);
                   if (isGranted) armModel.ApplyNum -= 1;
                   if (!isGranted) armModel.selfMgrApplyNum = false;
                   armModel.onApplicationDecided.Raise(answer.Asked<Reqonlyuid_Pb>().id(),
                                                       isAccepted, isGranted);
                 });
  }
  server.On(Msg::Resfiremem, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (!IsGranted(reply) || !answer.request) return;
    const std::string& uid = answer.Asked<Reqonlyuid_Pb>().id();
    if (uid == AppData::Get().uid) lastTold = answer.exchange;
    TakeRemoval(uid);
  });
  server.On(Msg::Resunionrank_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Requnionrank_Pb>();
    if (IsGranted(reply) && asked.has_id()) TakePost(asked.id(), ArmPost(asked.rank()));
  });
  server.On(Msg::Resuniondesc_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    std::optional<UnionData> guild = armModel.SelfUnionData;
    if (!IsGranted(reply) || !guild) return;
    guild->desc = AnnouncementOf(answer.Asked<Requniondesc_Pb>().desc());
    armModel.SelfUnionData.SetQuietly(guild);
    armModel.onAnnouncementSaved.Raise(guild->desc);
  });
  server.Relay(Msg::Resgetchecktype, armModel.ReceivedCheckType);
  server.On(Msg::Reschangechecktype, [this](const Rescommon_Pb& reply) {
    armModel.ReceivedChangeCheckType.Raise(reply.is_ok() == 1);
  });
}

void LogicArmGroup::TakeRemoval(const std::string& uid) {
  const bool isOwn = uid == AppData::Get().uid;
  armModel.UnionMemDic.erase(uid);
  if (isOwn) ForgetGuild();
  armModel.onMemberResult.Raise(isOwn ? MemberResult::SelfLeft : MemberResult::Fired, uid);
}

void LogicArmGroup::TakePost(const std::string& uid, ArmPost post) {
  using enum MemberResult;
  armModel.SetPostOf(uid, post);
  if (post == ArmPost::Admin) {
    armModel.SetPostOf(AppData::Get().uid, ArmPost::Mass);
    armModel.MyPost = ArmPost::Mass;
    armModel.ApplyNum = 0;  // they are no longer his to decide
  }
  armModel.onMemberResult.Raise(post == ArmPost::Admin     ? HandedOver
                                : post == ArmPost::Mamager ? Appointed
                                : post == ArmPost::Mass    ? Dismissed
                                                           : Other,
                                uid);
}

// --- Red gifts

void LogicArmGroup::SendRedBaG(int id, const std::string& desc) {
  const auto pack = Find<UnionMoneyInfo>(id);
  if (!pack) return Log::Error(Format("there is no red gift {0} to be sent", id));
  GetLogic<LogicPay>().payString = Format("2|{0}", id);
  Requnionsendmoney_Pb order;
  order.set_desc(LogicChat::ClearWords(desc));  // it becomes a field of a chat line
  order.set_id(id);
  order.set_no_apple(1);
  server.Send(Msg::Requnionsendmoney_Pb, order);
  SDKInterface::GetInstance().OnClickPayBtn(id, NumberText(pack->price));
}

void LogicArmGroup::LookRedBaGInfo(int id) {
  server.Send(Msg::Requnionsendmoneyinfo_Pb, OnlyId(id));
}

void LogicArmGroup::ReqGetMoneyInfo(int id) { server.Send(Msg::Requniongetmoney_Pb, OnlyId(id)); }

void LogicArmGroup::ListenToRedGifts() {
  server.On(Msg::Resunionsendmoney_Pb, [](const Resgetpayorder_Pb& order, const Answer& answer) {
    SDKInterface::GetInstance().OnUnionGetPayOrderSuccess(answer.Asked<Requnionsendmoney_Pb>(),
                                                          order);
  });
  server.On(Msg::Resunionsendmoneyinfo_Pb, [this](const auto& gift, const Answer& answer) {
    Open(PanelName::PanelReceivedRedGift, answer.Keep(gift));
    armModel.GetRDReceivedData.Raise(gift);
  });
  server.On(Msg::Resuniongetmoney_Pb, [this](const auto& share, const Answer& answer) {
    untilShown.Clear();
    untilShown.On(PanelMgr::GetInstance().OnPanelShowed, [this] {
      untilShown.Clear();
      armModel.GetMoneyData.Raise();
    });
    Open(PanelName::PanelReceiveRedGift, answer.Keep(share));
  });
  server.OnAny(Msg::Resunionmoneyrobs_Pb,
               [this](const Resunionmoneyrobs_Pb* gifts) { armModel.GetRedGiftData.Raise(gifts); });
  server.Relay(Msg::Resunionsendmoneylog_Pb, armModel.SendRedGiftLogData);
  server.Relay(Msg::Resuniongetmoneylog_Pb, armModel.ReceivedRedGiftLogData);
}

// --- Dungeon, salaries and money

void LogicArmGroup::CreateUnionStage(int id) { server.Send(Msg::Reqcreateunionstage, OnlyId(id)); }

void LogicArmGroup::ListenToEarnings() {
  server.Relay(Msg::Resunionstage_Pb, armModel.onStages);
  server.On(Msg::Rescreateunionstage, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqonlyidint_Pb>();
    if (IsGranted(reply) && asked.has_id()) armModel.onStageCreated.Raise(asked.id());
  });
  server.On(Msg::Resunionsalariesinfo_Pb, [this](const Resunionsalariesinfo_Pb& state) {
    armModel.SelfMemLv = state.mem_lv();
    armModel.onSalaryState.Raise(state);
  });
  server.Relay(Msg::Ressendsalaries, armModel.onSalaryPaid);
  server.On(Msg::Resgetsalaries, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) armModel.onSalaryTaken.Raise();
  });
  server.Relay(Msg::Resunionsendsalarieslog_Pb, armModel.onSalaryLog);
  for (const auto money : {Msg::ResGetunionrank_Pb, Msg::Resuserunionmoney_Pb}) {
    server.On(money, [this](const Resuserunionmoney_Pb& reply) {
      armModel.Union_Money = reply.union_money();
    });
  }
  server.Relay(Msg::Resgetusertecheft, armModel.ReceivedUserTechEft);
}

}  // namespace game
