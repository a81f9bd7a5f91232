#pragma once
#include <deque>
#include <map>

#include "app/session/Watched.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserLvInfo.h"

namespace game {

// Rules of single values, beside those that all models share.

/// Experience stands still at the highest level, and until a level is known.
struct UntilHighestLevel : Clamped {
  static bool Admit(const BaseModel& user, int now, int& next);
};
/// The picture "g_" and the number of a general; no text means the plain head.
struct HeadKey : Changed {
  static bool Admit(const BaseModel& user, const std::string& now, std::string& next);
};
/// A count that only its red dot tells of.
struct UnreadCount {
  static constexpr bool isNews = false;
  static bool Admit(const BaseModel& user, int now, int& next);
};

class UserModel;

/// Something that waits for the player; its red dot is lit while there is any.
class WaitingCount final : public Watched<int, Always> {
 public:
  WaitingCount(UserModel* user, std::string_view key, Hint dot);
  using Watched::operator=;
};
/// One of several reasons for a red dot.
class HintReason final : public Watched<bool, Quiet> {
 public:
  HintReason(UserModel* user, void (UserModel::*updateDot)());
  using Watched::operator=;
};

/// The pieces of equipment that a profession forges.
enum class ForgePart { Hand, Head, Body, Other };
inline constexpr int kForgeProfessions = 6;  // numbered from 1

/// The player's account as the server last told it. -1 and an empty text mean that a value has not
/// been loaded yet, so listeners take an old value of -1 for the first load and celebrate nothing.
class UserModel final : public BaseModel {
 public:
  UserModel();

  // --- Who he is

  std::string uid, name;
  int country = 0, stateWarCountry = 0;
  int login_count = 0, register_time = 0;
  Watched<std::string, HeadKey> headString{this, "headString"};
  Watched<int> headQuality{this, "headquality"};
  int can_reName = 0;  // new names that are still free
  Event<> rechangeName;
  /// Called after the new name is stored.
  void ReName();
  /// Called when a general has risen: his portrait gets the better frame.
  void HeadQualityUp(int gid, int quality);

  // --- Level. It is written before the experience, which belongs to it.

  Watched<int, Clamped> lv{this, "lv", -1, {}, [this] { UpdateLvInfo(); }};
  Watched<int, UntilHighestLevel> exp{this, "exp", -1};
  const UserLvInfo* crtLvInfo = nullptr;   // null if the table has no such level
  const UserLvInfo* nextLvInfo = nullptr;  // null at the highest level
  bool lvIsFull() const { return !nextLvInfo; }

  // --- What he owns

  Watched<int, Clamped> coin{this, "coin", -1};
  Watched<int, Clamped> gold{this, "gold", -1};
  Watched<int, Clamped> honor{this, "honor"};
  Watched<int, Clamped> friendly{this, "friendly", -1};
  Watched<int, Clamped> general_return{this, "general_return", -1};  // general souls
  Watched<int, Clamped> countywar_feat{this, "countywar_feat", -1};
  Watched<int, Clamped> carnivalCoin{this, "carnivalCoin", -1};
  Watched<int, Clamped> action{this, "action", -1};  // stamina
  Watched<int, Clamped> actionTime{this, "actionTime"};
  Watched<int, Clamped> skill_point{this, "skill_point", -1};
  Watched<int, Clamped> skillPointTime{this, "skillPointTime"};
  int MaxSkillPoint() const;  // up to which they grow by themselves; a VIP's limit is higher

  // --- What lifts all his cards

  Watched<int, Clamped> otherPriority{this, "otherPriority"};
  Watched<int, Clamped> otherScore{this, "otherScore"};
  Watched<int, Clamped>& ForgeLv(int profession, ForgePart part);

  // --- VIP and privilege cards, whose times are the ends

  Watched<int, Clamped> vipLv{this, "vipLv", -1};
  Watched<int> vipExp{this, "vipExp"};
  Watched<int, Clamped> privilege_7_time{this, "privilege_7_time"};
  Watched<int, Clamped> privilege_30_time{this, "privilege_30_time"};
  Watched<int, Clamped> privilege_999_time{this, "privilege_999_time"};  // not 0: his for good
  bool privilege_7_opened() const;
  bool privilege_30_opened() const;
  bool privilege_999_opened() const { return privilege_999_time != 0; }

  // --- The tutorial: each guide below the current one is done

  Watched<int> guideId{this, "guideId", -1};
  Watched<int> guideStepId{this, "guideStepId"};

  // --- His guild; 0 = he is in no guild

  Watched<int, Always> UnionId{this, "SetUnionId", 0, {}, [this] { LeaveGuild(); }};
  Watched<std::string, Always> UnionName{this, "SetUnionName"};
  Watched<int, Always> UnionMoney{this, "SetUnionMoney"};

  // --- What waits for him, each with its red dot

  Watched<int, UnreadCount> mailCount{this, "mailCount", -1,
                                      [this] { Light(hintMail, mailCount > 0); }};
  HintReason hasUnreadMess{this, &UserModel::CheckFriendIcon};
  HintReason hasGiftAndApply{this, &UserModel::CheckFriendIcon};
  void CheckFriendIcon();

  HintReason hasApplyAddUnion{this, &UserModel::UnionIcon};
  HintReason hasUnionTree{this, &UserModel::UnionIcon};
  HintReason hasUnionDonate{this, &UserModel::UnionIcon};
  HintReason hasUnionAuction{this, &UserModel::UnionIcon};
  HintReason hasUnionPve{this, &UserModel::UnionIcon};
  HintReason hasUnionFood{this, &UserModel::UnionIcon};
  HintReason hasUnionRed{this, &UserModel::UnionIcon};
  HintReason hasUnionWar{this, &UserModel::UnionIcon};
  void UnionIcon();

  Watched<bool> sign_day{this, "sign_day", false, [this] { UpdateSignIn(); }};  // signed in today
  Watched<int, Clamped> sign_count{this, "sign_count", 0, [this] { UpdateSignIn(); }};
  Watched<int, Clamped> vipSign_count{this, "vipSign_count", 0, [this] { UpdateSignIn(); }};
  Watched<int, Clamped> first_status{this, "first_status", 0,
                                     [this] { Light(hintFirstReCharge, first_status == 1); }};
  WaitingCount have_achi_reward{this, "have_achi_reward", hintAchievement};
  WaitingCount overExploreTask{this, "overExploreTask", hintOverExplore};
  WaitingCount bossNum{this, "bossNum", hintBoss};
  WaitingCount treasureNum{this, "treasureNum", hintTreasure};
  WaitingCount lotFastNum{this, "lotFastNum", hintLotFast};
  WaitingCount expeditionNum{this, "expeditionNum", hintExpedition};
  WaitingCount goddessUpNum{this, "goddessUpNum", hintGoddess};
  WaitingCount hintStarMansionNum{this, "hintStarMansionNum", hintStarMansion};
  HintReason carry_end{this, &UserModel::TellEscortEnd};
  Watched<int, Always> next_online_reward_time{this, "nextonlinerewardtime", 0,
                                               [this] { UpdateOnlineReward(); }};
  void LotFastMinusOne() { lotFastNum -= 1; }

  // --- What the server counts and times for its features

  Watched<int, Always> carry_end_time{this, "carry_end_time"};
  Watched<std::string, Always> country_war_time{this, "country_war_time"};
  Watched<int, Always> drummer_end_time{this, "drummer_end_time"};
  Watched<std::string, Always> open_server_day{this, "open_server_day"};
  Watched<bool, Always> Is_ts{this, "is_ts"};
  Watched<int, Always> day_action_time{this, "get_action_time"};
  Watched<int, Always> dayRewards{this, "dayReward"};
  Watched<int, Always> gsStatus{this, "gsStatus"};
  Watched<int, Always> loginDay{this, "loginDay"};
  Watched<int, Always> mtResetNum{this, "mtNum"};
  Watched<int, Always> dayRec{this, "dayRec"};

  /// When each exploration under way ends, by its slot.
  Watched<std::map<int, int>, Always> dicExploreTime{this, "dicEndExplore"};
  /// Adds or removes a slot. A new end of a known one is no news.
  void UpdateExploreTime(int slot, int end, bool isAdded);

  /// The hour of today at which the soul shop is next refilled; 0 = not today any more.
  Watched<int, Always> nextSourShop{this, "nextSourShop"};
  void UpdateNextSourShop();

 private:
  void UpdateLvInfo();
  void LeaveGuild();
  void TellEscortEnd();
  void UpdateSignIn();
  void UpdateOnlineReward();
  static void Light(Hint hint, bool isLit);

  std::deque<Watched<int, Clamped>> forgeLevels;  // each profession's parts in order
};

}  // namespace game
