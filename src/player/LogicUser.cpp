#include "player/LogicUser.h"

#include "app/log/Debugger.h"
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/start/SystemSetting.h"
#include "app/tables/Settings.h"
#include "app/text/TextParts.h"
#include "app/time/TimeMgr.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/equipment/ForgeInfo.h"
#include "features/campaign/model/PveModel.h"
#include "features/rewards/model/RewardTimes.h"
#include "features/rewards/model/WelfareDots.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/Shops.pb.h"
#include "net/messages/Social.pb.h"
#include "player/LoginRequest.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

/// How far the experience may pass a level's end before the server is asked what became of it.
constexpr int kExpTolerance = 10;
constexpr int kSecondLogin = 2;  // the player has stayed

/// The minutes of each hour at which something that grows every so many seconds has grown. Growth
/// at the full hour waits for the next one.
std::vector<int> GrowthMinutes(int seconds) {
  std::vector<int> minutes;
  for (int at = seconds; at > 0 && at < 3600; at += seconds) minutes.push_back((at + 59) / 60);
  return minutes;
}

UserModel& User() { return GetModel<UserModel>(); }

/// Lights the dots of what waits in the welfare hub. The badge at home sums them up, so it stays
/// lit when a page that is opened outside the hub puts out its own.
void AskForWelfareDots(ServerLink& server) {
  server.Ask(Msg::Reqgetwonderfulactivityhints_Pb, [](const Resgetwonderfulactivityhints_Pb& dots) {
    for (const WelfareDot& dot : WelfareDots(dots)) {
      if (dot.waits) GetModel<UserHintModel>().Set(dot.hint, true);
    }
  });
}

}  // namespace

LogicUser::LogicUser() {
  ListenToServer();
  ListenToPlayer();
  KeepTime();
}

void LogicUser::ListenToServer() {
  server.OnAny(Msg::Resusermain_Pb, [this](const Resusermain_Pb* main) {
    if (!main) return Debugger::LogError("LogicUser.OnReceiveData,Resusermain_Pb 获取失败!");
    Fill(*main);
    AskForWelfareDots(server);
    OnReqUserMainFinish.Raise();
  });
  server.On(Msg::Resusercoin_Pb, [](auto& reply) { User().coin = reply.coin(); });
  server.On(Msg::Resusergold_Pb, [this](auto& reply) { SetGold(reply.gold()); });
  server.On(Msg::Resuseraction_Pb, [](auto& reply) {
    User().action = reply.action();
    User().actionTime = reply.action_time();
  });
  server.On(Msg::Resuserfvalue_Pb, [](auto& reply) { User().friendly = reply.f_value(); });
  server.On(Msg::Resuserskillpoint_Pb, [](auto& reply) {
    User().skill_point = reply.skill_point();
    User().skillPointTime = reply.skill_point_time();
  });
  server.On(Msg::Resuserexp_Pb, [](auto& reply) {
    User().lv = reply.lv();
    User().exp = reply.exp();
  });
  server.On(Msg::Resuserprivilege_Pb, [this](auto& reply) {
    User().privilege_7_time = reply.p_7_time();
    User().privilege_30_time = reply.p_30_time();
    User().privilege_999_time = reply.p_999_time();
    OnUserPrivilegeFinish.Raise();
  });
  server.On(Msg::Resuserotherscore_Pb, [](auto& reply) { User().otherScore = reply.score(); });
  server.On(Msg::Resuserfeat_Pb, [](auto& reply) { User().countywar_feat = reply.feat(); });
  server.On(Msg::Resupcarrylv,
            [](auto& reply) { Open(PanelName::PanelEscortLvUp, reply.lv(), reply.skill()); });
  server.On(Msg::Res_rename_Pb, [](auto& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    User().name = answer.Asked<Reqcheckname_Pb>().name();
    User().ReName();
  });
  server.On(Msg::Resuserotherpriority_Pb, [](auto& reply) { User().otherPriority = reply.num(); });
  server.On(Msg::Resgetuserforge, [this](auto& reply) { SetForgeLv(reply); });
  server.On(Msg::Resgetusercarnivalcoin,
            [](auto& reply) { User().carnivalCoin = reply.carnival_coin(); });
}

void LogicUser::ListenToPlayer() {
  On(User().lv, [this](int before, int now) { OnLevel(before, now); });
  On(User().guideId, [this](int before, int now) { OnGuide(before, now); });
  On(GetModel<PveModel>().onLastStageChange,
     [this](int, int stage) { Announce(Where(&UnlockInfo::unlockStage, stage)); });
  On(User().exp, [this](int, int now) {
    if (now > User().nextLvInfo->needExp + kExpTolerance) server.Send(Msg::Reqgetuserexp);
  });
  // The channel hears of changes, not of the first load.
  On(User().gold, [](int before, int now) {
    if (before != -1) SDKInterface::GetInstance().OnMoneyChange(now - before);
  });
  On(User().vipLv, [](int before, int now) {
    if (before != -1) SDKInterface::GetInstance().OnUserVipLVUP(before, now);
  });
}

void LogicUser::KeepTime() {
  TimeMgr& time = Service<TimeMgr>();
  const auto grows = [&](const char* interval, void (LogicUser::*refresh)()) {
    const TimePoint when{.minute = GrowthMinutes(DBConfig::GetInt(interval)), .second = {{0}}};
    time.OnTimePoint(*this, when, [this, refresh] { (this->*refresh)(); });
  };
  grows("add_action_interval", &LogicUser::RefreshAction);
  grows("add_skill_point_interval", &LogicUser::RefreshSkillPoint);
  time.OnTimePoint(*this, {.hour = {{0}}, .minute = {{0}}, .second = {{0}}},
                   [this] { nextDay = After(1, [this] { ReqLoginInNextDay(); }); });
  // Meals are served by the device's clock, whose hour may turn at the server's half hour.
  time.OnHalfHour(*this, [] {
    if (OpenDayAction()) GetModel<UserHintModel>().Set(hintDayAction, true);
  });
  const int errandHour = DBConfig::GetInt("errand_refresh_hour");
  time.OnTimePoint(*this, {.hour = {{errandHour}}, .minute = {{1}}, .second = {{0}}},
                   [this] { onErrandHour.Raise(); });
}

// --- What the server tells

void LogicUser::Fill(const Resusermain_Pb& main) {
  UserModel& user = User();
  user.uid = main.uid();
  user.name = main.name();
  user.country = main.country();
  user.login_count = main.login_count();

  user.lv = main.lv();
  user.exp = main.exp();
  user.vipLv = main.vip_lv();
  user.coin = main.coin();
  user.gold = main.gold();
  user.mailCount = main.new_mail();
  user.action = main.action();
  user.actionTime = main.action_time();
  user.friendly = main.f_value();
  user.headQuality = main.head_quality() == 0 ? 1 : main.head_quality();
  user.headString = main.head();
  user.vipExp = main.vip_exp();
  user.guideId = main.guide_id();
  user.guideStepId = main.guide_step();
  user.general_return = main.general_return();
  user.carry_end_time = main.carry_over();
  user.next_online_reward_time = main.next_online_reward_time();
  user.can_reName = main.change_name();

  std::map<int, int> explorations;
  for (const TextParts& one : TextParts::Entries(main.explore_end_time(), '|', ':', 2)) {
    explorations[one.Int(0)] = one.Int(1);
  }
  if (!explorations.empty()) user.dicExploreTime = std::move(explorations);

  user.otherScore = main.other_score();
  user.otherPriority = main.other_priority();
  user.have_achi_reward = main.achi_hints();
  user.register_time = main.register_time();
  user.first_status = main.first_status();
  user.UnionId = main.union_id();
  user.UnionName = main.union_name();
  user.skill_point = main.skill_point();
  user.skillPointTime = main.skill_point_time();
  user.drummer_end_time = main.drummer_end_time();
  user.Is_ts = main.is_ts() == 1;
  user.open_server_day = main.open_server_day();
  user.day_action_time = main.use_action_time();
  user.dayRewards = main.day_reward();
  user.gsStatus = main.gs_status();
  user.loginDay = main.login_day();

  UserHintModel& hints = GetModel<UserHintModel>();
  hints.Set(hintArmGroup, main.union_hints() == 1);
  User().hasGiftAndApply = main.friend_hints() == 1;
  hints.Set(hintEscort, main.carry_hints() == 1);
  hints.Set(hintSigIn, main.sign_hints() == 1);
  hints.Set(hintRevenueReward, main.activity_hints() == 1);
  hints.Set(hintWealReward, main.wonderful_activity_hints() == 1);
  hints.Set(hintLuckCat, main.buy_coin_hints() == 1);
  hints.Set(hintWar, main.war_hints() == 1);
  user.overExploreTask = main.explore_hints();  // lights the sum again if other fights wait
  hints.Set(hintGoddess, main.goddess_hints() == 1);
  hints.Set(hintStarMansion, main.star_mansion_hints() == 1);

  SystemSetting::Get().fightOpen = main.is_study() == 1;

  // The channel may ask for anything of the player, so it hears of him last.
  if (user.login_count == kSecondLogin) SDKInterface::GetInstance().OnRegister();
}

/// While the wheel of the reward hub turns, it shows the new gold itself when it stops.
void LogicUser::SetGold(int gold) {
  const bool wheelTurns = CurrentScene() == SceneType::SceneRevenueRewardEntry &&
                          PanelMgr::GetInstance().GetPanelByName(PanelName::PanelTurntable);
  if (!wheelTurns) User().gold = gold;
}

void LogicUser::SetForgeLv(const Resgetuserforge_Pb& forge) {
  UserModel& user = User();
  const auto rowOf = [](int id) { return game::Find<ForgeInfo>(id).value_or(ForgeInfo()); };
  for (const Forgeitem& item : forge.forgeitem()) {
    const int profession = rowOf(item.forge_1()).profession;
    if (profession < 1 || profession > kForgeProfessions) continue;
    user.ForgeLv(profession, ForgePart::Hand) = rowOf(item.forge_1()).lv;
    user.ForgeLv(profession, ForgePart::Head) = rowOf(item.forge_2()).lv;
    user.ForgeLv(profession, ForgePart::Body) = rowOf(item.forge_3()).lv;
    user.ForgeLv(profession, ForgePart::Other) = rowOf(item.forge_4()).lv;
  }
}

// --- What is celebrated. A value before of -1 is the first load.

void LogicUser::OnLevel(int before, int now) {
  if (before == -1) return;
  auto features = All<UnlockInfo>();
  std::erase_if(features, [=](const UnlockInfo* feature) {
    return feature->unlockLv <= before || feature->unlockLv > now;
  });
  std::ranges::stable_sort(features, std::greater(), &UnlockInfo::unlockLv);
  if (!features.empty()) Announce(features);
  const auto *from = game::Find<UserLvInfo>(before), *to = game::Find<UserLvInfo>(now);
  if (from && to) GetModel<CardLibraryModel>().cardMaxGrid += to->gsNum - from->gsNum;
  ShowLevelUp(before, now);
  SDKInterface::GetInstance().OnUserLvUp(before, now);
  AskForWelfareDots(server);  // the level has earned something
}

void LogicUser::ShowLevelUp(int before, int now) {
  After(0.5, [before, now] { Open(PanelName::PanelLevelUp, before, now); });
}

/// A feature opens once the guide that it waits for is behind the player.
void LogicUser::OnGuide(int before, int now) {
  if (before == -1) return;
  auto features = All<UnlockInfo>();
  std::erase_if(features, [=](const UnlockInfo* feature) {
    return feature->unlockGuide < before || feature->unlockGuide >= now;
  });
  if (!features.empty()) Announce(features);
}

void LogicUser::Announce(const std::vector<const UnlockInfo*>& features) {
  bool hasOpened = false;
  for (const UnlockInfo* feature : features) {
    if (!CheckUnlock(feature)) continue;
    hasOpened = true;
    if (!feature->pic.empty()) Open(PanelName::PanelUnlockTips, feature);
  }
  onAnnounced.Raise(hasOpened);
}

// --- What the clock brings. The server is a little ahead or behind, so it is asked a second later.

void LogicUser::RefreshAction() {
  const UserModel& user = User();
  if (!user.crtLvInfo || user.action >= user.crtLvInfo->maxAction) return;
  nextAction = After(1, [this] { ReqAction(); });
}

void LogicUser::RefreshSkillPoint() {
  const UserModel& user = User();
  if (user.lv <= 0 || user.skill_point >= user.MaxSkillPoint()) return;
  nextSkillPoint = After(1, [this] { ReqSkillPoint(); });
}

void LogicUser::ReqSkillPoint() {
  if (User().skill_point < User().MaxSkillPoint()) server.Send(Msg::Requserskillpoint_Pb);
}

/// The login of yesterday ends at midnight.
void LogicUser::ReqLoginInNextDay() {
  server.Ask(Msg::Reqlogin_Pb, LoginRequest(AppData::Get().uid), [this](auto& reply) {
    // A refusal brings no new one, and the old one may still hold.
    if (!reply.verfiy().empty()) AppData::Get().verfy = reply.verfiy();
    OnDayChange();
  });
}

void LogicUser::OnDayChange() {
  onNewDay.Raise();
  ReqUserMain();
  ReqForgeLv();
}

}  // namespace game
