#pragma once
#include <set>

#include "app/Toolkit.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Rewards.pb.h"

namespace game {

using namespace ProtocolBuf;

/// One cell of the calendar.
struct SignInfo {
  int day = 0;  // 0 for a blank before the first
  ItemData item;
  int vip = 0;          // the VIP level from which the reward is doubled; 0 = never
  bool isDay = false;   // it is today
  bool sign = false;    // it is signed
  bool supply = false;  // it can be made up

  bool isnull() const { return day == 0; }
  ItemData RewardFor(int vipLevel) const;
};

/// A VIP day that a top-up has unlocked.
struct VipSignInfo {
  int id = 0;
  bool istake = false;
  int payDay = 0;  // of the month
};

enum class VipSignStatus { none = 1, pay, take, close };

/// The player's month of signing in.
struct SignMonth {
  static constexpr int kChests[] = {7, 14, 21};
  static constexpr int MaxCountSign = 21;

  SignMonth(const Resserversign_Pb& reply, const WallTime& today, UnixSeconds registered);

  /// Returns null if the month has no such day.
  SignInfo* Day(int day);
  SignInfo* Today();
  /// Marks a day as signed, and counts it.
  void Sign(SignInfo& day);
  /// The first week in sight, so that today lies in one of the first three.
  int FirstWeek() const;

  bool IsChestReady(int days) const { return countDay >= days && !countDaysReward.contains(days); }
  static Items ChestReward(int days);

  VipSignStatus VipStatus(int vipDay, int dayOfMonth) const;
  int VipDaysWaiting() const;

  WallTime first;               // the month's first day
  std::vector<SignInfo> cells;  // from the Sunday of its week on
  int countDay;
  std::set<int> countDaysReward;  // the chests that are claimed
  std::vector<VipSignInfo> vipSignInfos;
  std::vector<Items> vipItemdatas;
};

/// Passes the server's answers on to the sign-in scene.
class SignModel final : public BaseModel {
 public:
  Event<const Resserversign_Pb&> UpdateUserSignInfo;
  Event<const Rescommon_Pb&> ReqSigning;
  Event<const Reqonlyday_Pb&, const Rescommon_Pb&> ReqOnlyDay, ResUseCountDay, ReqVipSigning;
};

}  // namespace game
