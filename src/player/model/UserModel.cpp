/*
 * Keeps what depends on the player's values in step with them. The Admit rules correct or refuse a
 * new value, and the callbacks given to the watched values refresh the level's table rows or a red
 * dot in UserHintModel. The level has to be written before the experience, because
 * UntilHighestLevel asks lvIsFull, which rests on the row that UpdateLvInfo last looked up.
 */
#include "player/model/UserModel.h"

#include "app/session/Session.h"
#include "app/tables/Settings.h"
#include "app/text/TextParts.h"
#include "app/time/TimeMgr.h"
#include "engine/text/Format.h"
#include "login/model/Vipinfo.h"

namespace game {
namespace {

// Has to match both the values of ForgePart and the inner list in ForgeKeys, since ForgeLv
// computes its index with it.
constexpr int kForgeParts = 4;

/// Names such as "forge_tank_head_lv", which outlive every model.
const std::vector<std::string>& ForgeKeys() {
  static const std::vector<std::string> keys = [] {
    std::vector<std::string> all;
    // The order is the numbering of the professions from 1, and the parts follow ForgePart;
    // reordering either list would make ForgeLv return another piece's level.
    for (const char* profession : {"nearPhy", "nearMag", "tank", "farPhy", "farMag", "heal"}) {
      for (const char* part : {"hand", "head", "body", "other"}) {
        all.push_back(Format("forge_{0}_{1}_lv", profession, part));
      }
    }
    return all;
  }();
  return keys;
}

}  // namespace

bool UntilHighestLevel::Admit(const BaseModel& user, int now, int& next) {
  return !static_cast<const UserModel&>(user).lvIsFull() && Clamped::Admit(user, now, next);
}

bool HeadKey::Admit(const BaseModel& user, const std::string& now, std::string& next) {
  if (next == now) return false;
  // Empty text and mere white space both find no other character, so both become the plain head.
  if (next.find_first_not_of(" \t\r\n") == next.npos) next = "g_0";
  return true;
}

bool UnreadCount::Admit(const BaseModel& user, int now, int& next) {
  // The count starts at -1, so a first load of 0 still passes as a change.
  next = std::max(next, 0);
  return next != now;
}

WaitingCount::WaitingCount(UserModel* user, std::string_view key, Hint dot)
    : Watched(user, key, 0, [this, dot] { GetModel<UserHintModel>().Set(dot, Get() > 0); }) {}

HintReason::HintReason(UserModel* user, void (UserModel::*updateDot)())
    : Watched(user, "", false, [user, updateDot] { (user->*updateDot)(); }) {}

UserModel::UserModel() {
  for (const std::string& key : ForgeKeys()) forgeLevels.emplace_back(this, key);
}

void UserModel::ReName() {
  --can_reName;
  rechangeName.Raise();
}

void UserModel::HeadQualityUp(int gid, int quality) {
  // Only the general now shown as the portrait matters, and the frame never gets worse. A special
  // head "s_5" matches no general.
  if (quality > headQuality && headString.Get() == Format("g_{0}", gid)) headQuality = quality;
}

void UserModel::UpdateLvInfo() {
  crtLvInfo = Find<UserLvInfo>(lv.Get());
  nextLvInfo = Find<UserLvInfo>(lv + 1);
}

Watched<int, Clamped>& UserModel::ForgeLv(int profession, ForgePart part) {
  // Profession 3 with Head gives (3 - 1) * 4 + 1 = 9, the place of "forge_tank_head_lv". A number
  // outside 1 to 6 makes at() throw.
  return forgeLevels.at(size_t(profession - 1) * kForgeParts + size_t(part));
}

int UserModel::MaxSkillPoint() const {
  const auto vip = VipInfoList::GetVipInfoById(vipLv);
  return DBConfig::GetInt("skill_point_upper_limit") + (vip ? vip->skill_point_max_value : 0);
}

bool UserModel::privilege_7_opened() const {
  // The end itself no longer counts, and a time of 0 reads as closed.
  return Service<TimeMgr>().ServerTime() < privilege_7_time;
}

bool UserModel::privilege_30_opened() const {
  return Service<TimeMgr>().ServerTime() < privilege_30_time;
}

void UserModel::LeaveGuild() {
  if (UnionId == 0) Light(hintArmGroup, false);
}

/// Nothing else puts the dot out but the escort's own state.
void UserModel::TellEscortEnd() {
  if (carry_end) Light(hintEscort, true);
}

void UserModel::Light(Hint hint, bool isLit) { GetModel<UserHintModel>().Set(hint, isLit); }

// Either reason keeps the dot lit, so clearing one must look at both again.
void UserModel::CheckFriendIcon() { Light(hintFriends, hasUnreadMess || hasGiftAndApply); }

void UserModel::UnionIcon() {
  Light(hintArmGroup, hasApplyAddUnion || hasUnionTree || hasUnionDonate || hasUnionAuction ||
                          hasUnionPve || hasUnionFood || hasUnionRed || hasUnionWar);
}

void UserModel::UpdateSignIn() { GetModel<UserHintModel>().UpdateHintSigin(); }
void UserModel::UpdateOnlineReward() { GetModel<UserHintModel>().UpdateHintOnlineReward(); }

void UserModel::UpdateExploreTime(int slot, int end, bool isAdded) {
  std::map<int, int> ends = dicExploreTime;
  const bool isKnown = ends.contains(slot);
  if (isAdded) {
    ends[slot] = end;
  } else {
    ends.erase(slot);
  }
  // Equal flags mean that the set of slots is the same: a known slot got a new end, or an unknown
  // one was to be removed. With slot 1 known, adding slot 2 is news, but adding it again with a
  // later end is not.
  if (isAdded == isKnown) return dicExploreTime.SetQuietly(std::move(ends));
  dicExploreTime = std::move(ends);
}

void UserModel::UpdateNextSourShop() {
  const int now = WallTime::OnDevice(ServerNow()).hour;
  const std::vector<int> hours = ParseInts(DBConfig::GetString("general_return_shop_reset_hour"));
  // Takes the first later hour, so the setting has to list them in ascending order. With 9, 12 and
  // 18, hour 12 gives 18, and hour 18 gives 0.
  const auto next = std::ranges::find_if(hours, [now](int hour) { return hour > now; });
  nextSourShop = next == hours.end() ? 0 : *next;
}

}  // namespace game
