#pragma once
#include "app/tables/Tables.h"
#include "engine/text/Dates.h"
#include "net/messages/Classes.h"

namespace game {

/// A pack that cards are drawn from.
struct CardBagDataList {
  static constexpr TableSpec spec{.name = "general_card_bag", .key = "id"};
  enum SellType { Unlimited = 1, PerDay = 2, InAll = 3 };

  int ID = 0;
  std::string Name, Desc, PicID;
  int MustNeedNum = 0;  // so many single draws make a guaranteed one; 0 or less = never
  int MustCardId = 0, MustQuality = 0;
  std::string BestCard;
  int FreeTime = 0;         // seconds between free draws; 0 or less = never free
  std::string Need;         // the price of one draw
  std::string need_prop;    // an item that pays for it instead
  std::string serial_need;  // the price of ten
  int Type = 0;             // 1 = always there; others come with an activity
  int Show = 0;             // its place among those of its type
  int card_class = 0;
  int sell_type = Unlimited;
  std::string sell_num;  // the limit, or "lowest VIP level:limit"
  int need_lv = 0;

  void Parse(Columns& row);

  /// Returns whether a player of this level gets free draws from it.
  bool IsFreeCard(int level) const { return FreeTime > 0 && need_lv < level; }
  /// Returns whether the player may not buy from it now.
  bool CheckIsLimit(const ProtocolBuf::Usercb& record, int vipLv, UnixSeconds now) const;
};

struct LuckyCardDataInfo {
  static std::vector<CardBagDataList> GetLuckyCardList() { return All<CardBagDataList>(); }
  static std::optional<CardBagDataList> GetLuckyCardInfoById(int id) {
    return Find<CardBagDataList>(id);
  }
};

/// When the player's next free draw comes.
struct FreeDraw {
  bool isReady = false;
  std::optional<UnixSeconds> next =
      {};  // of the next free draw, while it is not ready; empty if no free draw is to come
};
FreeDraw FindFreeDraw(const ProtocolBuf::Resgetusercardbag_Pb& packs, int level, int vipLv,
                      UnixSeconds now);

}  // namespace game
