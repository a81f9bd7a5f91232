/*
 * Reads the table of packs, tells whether a player has used up a pack's limit, and finds the next
 * free draw among the packs. FindFreeDraw combines the table with the player's records and uses
 * CheckIsLimit to pass over packs that cannot be drawn from now.
 */
#include "features/draws/model/CardBagDataList.h"

#include "net/messages/Cards.pb.h"

namespace game {

using ProtocolBuf::Usercb;

void CardBagDataList::Parse(Columns& row) {
  row("id", ID);
  row("name", Name);
  row("desc", Desc);
  row("pic", PicID);
  row("must_need_num", MustNeedNum);
  row("must_card_id", MustCardId);
  row("must_quality", MustQuality);
  row("best_card", BestCard);
  row("free_interval", FreeTime);
  row("need", Need);
  row("need_prop", need_prop);
  row("serial_need", serial_need);
  row("type", Type);
  row("show", Show);
  row("class", card_class);
  row("sell_type", sell_type);
  row("sell_num", sell_num);
  row("need_lv", need_lv);
}

bool CardBagDataList::CheckIsLimit(const Usercb& record, int vipLv, UnixSeconds now) const {
  if (sell_type == Unlimited) return false;
  const TextParts limit(sell_num, ':');
  const bool namesVip = limit.Count() > 1;
  // A limit of "3:10" blocks a player below VIP 3 even before the first purchase; from VIP 3 on,
  // ten purchases are allowed.
  if (namesVip && vipLv < limit.Int(0)) return true;
  if (record.buy_time() <= 0 || record.buy_num() < limit.Int(namesVip ? 1 : 0)) return false;
  // A total limit stays reached for good, while a daily one goes on to the date check.
  if (sell_type != PerDay) return sell_type == InAll;
  // Only the day of the month is compared; the server has the last word.
  return WallTime::OnDevice(record.buy_time()).day == WallTime::OnDevice(now).day;
}

FreeDraw FindFreeDraw(const ProtocolBuf::Resgetusercardbag_Pb& packs, int level, int vipLv,
                      UnixSeconds now) {
  for (const CardBagDataList& pack : LuckyCardDataInfo::GetLuckyCardList()) {
    // A pack without a record has never been drawn from, so its free draw needs no waiting.
    const bool isUntouched = std::ranges::count(packs.usercb(), pack.ID, &Usercb::b_id) == 0;
    if (pack.IsFreeCard(level) && isUntouched) return {.isReady = true};
  }
  FreeDraw draw;
  for (const Usercb& record : packs.usercb()) {
    const auto pack = LuckyCardDataInfo::GetLuckyCardInfoById(record.b_id());
    if (!pack || !pack->IsFreeCard(level) || pack->CheckIsLimit(record, vipLv, now)) continue;
    const UnixSeconds at = record.next_free();
    if (at < now) return {.isReady = true, .next = draw.next};
    // Keeps the earliest time; the first one found is compared with itself.
    draw.next = std::min(draw.next.value_or(at), at);
  }
  return draw;
}

}  // namespace game
