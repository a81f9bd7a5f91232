#include "features/rewards/welfare/DayLists.h"

#include "app/text/UnitTexts.h"
#include "features/rewards/model/EventValues.h"
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/model/RewardTimes.h"
#include "login/model/SDKInterface.h"

namespace game {
namespace {

constexpr TextId kLevelMissed{1253};
constexpr TextId<1> kReachLevel{2183};
constexpr TextId<1> kLoginDay{2223};
constexpr TextId kLoginDayAhead{2224};
constexpr TextId<1> kGainGroupSkills{4211};

std::string WordsFor(TimeToLevel left) {
  if (left.unit == TimeToLevel::Missed) return Text(kLevelMissed);
  return Text(left.unit == TimeToLevel::Days ? kSoManyDays : kSoManyHours, left.count);
}

}  // namespace

// --- Login days of the event

void PanelLoginReward::OnInitDone() {
  server.On(Msg::Resgetlogininfo_Pb, [this](const Reslogininfo_Pb& reply) {
    useDays = ListedNumbers(reply.use_num());
    rewardDays = ListedNumbers(reply.can_receive_num());
    ShowTiers();
  });
  server.Send(Msg::Reqgetlogininfo_Pb);
  AskEachDay([this] {
    OnSetArgs(args());
    server.Send(Msg::Reqgetlogininfo_Pb);
  });
}

void PanelLoginReward::OnSetArgs(const Args& args) {
  activity = ActivityView(args, ActivityId::Login);
  CountDownTo(activity);
}

std::vector<ClaimTier> PanelLoginReward::Tiers() const {
  std::vector<ClaimTier> tiers;
  for (int day = 1; const EventTier& tier : EventTier::AllOf(activity.Value())) {
    tiers.push_back({day, Text(kLoginDay, day), tier.reward,
                     ClaimStateOf(Lists(rewardDays, day), Lists(useDays, day)),
                     Text(kLoginDayAhead)});
    ++day;
  }
  return tiers;
}

void PanelLoginReward::Claim(const ClaimTier& tier) {
  Reqloginreward_Pb request;
  request.set_receive_num(tier.key);
  server.Ask(Msg::Reqdogetloginreward_Pb, request, [this, tier](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    useDays.push_back(tier.key);
    ShowTiers();
    ShowRewards(tier.reward);
  });
}

// --- Login days of a new server

void PanelNewOpenReward::OnInitDone() {
  server.On(Msg::Resopenreward_Pb, [this](const Resopenreward_Pb& reply) {
    login_num = reply.login_num();
    open_use_info = ListedNumbers(reply.use_info());
    ShowTiers();
  });
  server.Send(Msg::Reqopenreward_Pb);
  AskEachDay([this] { server.Send(Msg::Reqopenreward_Pb); });
}

std::vector<ClaimTier> PanelNewOpenReward::Tiers() const {
  std::vector<ClaimTier> tiers;
  for (const NewOpenRewardInfo& row : All<NewOpenRewardInfo>()) {
    const bool isReached = row.day <= login_num;
    tiers.push_back({row.day, Text(kDayNumber, row.day), row.reward,
                     ClaimStateOf(isReached, isReached && Lists(open_use_info, row.day)), ""});
  }
  return tiers;
}

void PanelNewOpenReward::Claim(const ClaimTier& tier) {
  server.Ask(Msg::Reqopen_Pb, OnlyDay(tier.key), [this, tier](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    SDKInterface::GetInstance().OnOpServerRwdComplete(tier.key);
    CreditAndShow(tier.reward);
    open_use_info.push_back(tier.key);
    ShowTiers();
  });
}

// --- Levels

void PanelUpgradeAward::OnInitDone() {
  server.On(Msg::Resgetgolv, [this](const Resgetgolv_Pb& reply) {
    go_lv_over = ListedNumbers(reply.over());
    go_lv_use = ListedNumbers(reply.use_info());
    ShowTiers();
  });
  server.Send(Msg::Reqgetgolv);
}

std::vector<ClaimTier> PanelUpgradeAward::Tiers() const {
  const int64_t age = ServerNow() - GetModel<UserModel>().register_time;
  std::vector<ClaimTier> tiers;
  for (const UpgradeAwardInfo& row : All<UpgradeAwardInfo>()) {
    const TimeToLevel left = TimeToLevel::Of(row.need_time, age);
    tiers.push_back({row.lv, Text(kReachLevel, row.lv), row.reward,
                     ClaimStateOf(Lists(go_lv_over, row.lv), Lists(go_lv_use, row.lv)),
                     WordsFor(left), left.unit == TimeToLevel::Missed});
  }
  return tiers;
}

void PanelUpgradeAward::Claim(const ClaimTier& tier) {
  server.Ask(Msg::Requsegolv, OnlyDay(tier.key), [this, tier](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    SDKInterface::GetInstance().OnLevelUpRwdComplete(tier.key);
    go_lv_use.push_back(tier.key);
    ShowTiers();
    CreditAndShow(tier.reward);
  });
}

// --- Group skills

void PanelGroupSkillsReward::OnInitDone() {
  OnButton("BtnGo", [] { SwitchTo(SceneType::SceneHandbook); });
  server.On(Msg::ResGetSkillInfo, [this](const Resskillsinfo_Pb& reply) {
    skills_num = reply.skills_num();
    receive_num = ListedNumbers(reply.receive_num());
    ShowTiers();
  });
  AskEachDay([this] { OnShowDone(); });
}

void PanelGroupSkillsReward::OnShowDone() {
  content->SetText(ClientConfig::GetString("skills_Des"));
  CountDownTo(
      AfterOpening(GetModel<UserModel>().open_server_day, DBConfig::GetInt("skills_open_days"))
          .value_or(0));
  server.Send(Msg::ReqGetSkillInfo);
}

std::vector<ClaimTier> PanelGroupSkillsReward::Tiers() const {
  std::vector<ClaimTier> tiers;
  for (const SkillsRewardInfo& row : All<SkillsRewardInfo>()) {
    const bool isReached = skills_num >= row.num;
    tiers.push_back({row.num, Text(kGainGroupSkills, row.num), row.reward,
                     ClaimStateOf(isReached, isReached && Lists(receive_num, row.num))});
  }
  return tiers;
}

void PanelGroupSkillsReward::Claim(const ClaimTier& tier) {
  Reqdoskillsreward_Pb request;
  request.set_skills_num(tier.key);
  server.Ask(Msg::ReqDoSkillReward, request, [this, tier](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    ShowRewards(tier.reward);
    receive_num.push_back(tier.key);
    ShowTiers();
  });
}

}  // namespace game
