#pragma once
#include "features/activities/model/ActivityModel.h"
#include "features/draws/model/CardBagDataList.h"
#include "login/model/Vipinfo.h"
#include "net/messages/Cards.pb.h"

namespace game {

/// A discount is given in tenths of the price.
inline constexpr float kNoDiscount = 10;

// Prices are worked out in single precision throughout, as the server does.
int VipReduced(int count, int percent);
int Discounted(int count, float discount);
/// Returns the percentage that a VIP level takes off a bag's prices.
int VipPercentOf(const CardBagDataList& bag, const Vipinfo& vip);
/// Returns the first item of a price column; an empty item if the column is empty.
ItemData PriceIn(const std::string& column);

/// One bag as the draw scene lists it, with what the player has drawn from it.
class CardBagItemData {
 public:
  CardBagItemData(CardBagDataList row, ActivityRecord event = nullptr)
      : ID(row.ID), info(std::move(row)), activeData(std::move(event)) {}

  int ID;
  CardBagDataList info;
  ActivityRecord activeData;  // the event that lists it; null for a permanent bag
  int buyNum = 0;             // purchases that count against the limit now

  const std::optional<Usercb>& serverData() const { return record; }
  /// A daily limit begins anew if the record's last purchase was before today.
  void SetServerData(Usercb told, UnixSeconds now);
  void BeginDay();
  static bool lastTimeIsToday(const Usercb& record, UnixSeconds now);
  /// Counts a draw that the server has granted.
  void CountDraw(const Requsecardbag_Pb& draw, const Vipinfo& vip, UnixSeconds now);

  bool IsPermanent() const { return info.Type == kPermanent; }
  bool HasEnded(UnixSeconds now) const;
  /// What the scene shows for one draw or ten.
  ItemData Price(bool isTen, const Vipinfo& vip, float discount) const;

  // --- Limits

  int Limit() const;  // 0 = no limit
  bool IsLimited(int vipLv, UnixSeconds now) const;
  bool IsSoldOut() const { return HasLimit() && buyNum >= Limit(); }
  /// Returns nothing if the bag has no limit, or one that is not shown to a player of this VIP
  /// level.
  std::optional<int> PurchasesLeft(int vipLv) const;
  /// Returns the single draws up to the guaranteed one; nothing if the bag guarantees nothing.
  std::optional<int> DrawsToGuarantee() const;

  // --- The free draw

  bool HasFreeDraws() const { return info.FreeTime > 0 && !IsSoldOut(); }
  UnixSeconds NextFree() const { return record ? record->next_free() : 0; }
  bool IsFree(UnixSeconds now) const { return HasFreeDraws() && NextFree() <= now; }
  int FreeInterval(const Vipinfo& vip) const;  // seconds

 private:
  static constexpr int kPermanent = 1;
  bool HasLimit() const;

  std::optional<Usercb> record;
};

/// Returns the permanent bags, and an event's bag for each event that names one.
std::vector<CardBagItemData> GetCardBagInfo(const std::vector<ActivityRecord>& events);
/// Puts first what can be bought, then what the player's level allows, then the table's order.
void SortCardBags(std::vector<CardBagItemData>& bags, int level, int vipLv, UnixSeconds now);

}  // namespace game
