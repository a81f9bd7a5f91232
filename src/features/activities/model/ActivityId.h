#pragma once

namespace game {

/// The kinds of events that the server runs. Those from 100 on are modes of the activity hub: the
/// server sends no record for them, and they always run.
enum class ActivityId {
  Expedition = 1,
  ActiveCard = 2,
  Skin = 3,
  Turntable = 4,
  doubleReward = 5,
  addEveryDayCampaignsTimes = 6,
  TotalPayReward = 7,
  TotalSpendReward = 8,
  OncePayReward = 9,
  WishPool = 10,
  Share = 11,
  PayRank = 12,
  Appraise = 13,
  LuckCardCall = 14,
  Login = 15,
  LuckCardDiscount = 16,
  FlashSale = 17,
  TotalTimes = 18,
  IncomeAddition = 19,
  CountryWar = 20,
  Consume = 21,
  GS2 = 22,
  GS1 = 23,
  FBInfo = 24,
  PropDial = 25,
  IdFestiveExchange = 27,
  PayRebate = 28,
  SalePayGold = 29,
  TimeLimited = 30,
  VipInherit = 31,
  CarnivalReward = 32,
  Explore = 100,
  Boss = 102,
  KingRiches = 104,
  DailyExpedition = 105,
  MilitaryTactics = 106,
  LotStarBattle = 107,
  CampWar = 108,
};

constexpr bool IsAlwaysOn(ActivityId id) { return id >= ActivityId::Explore; }

/// The incomes that `ActivityId::IncomeAddition` can raise.
struct ActivityAddBuffDef {
  static constexpr const char* battle = "battle";                            // the campaign map
  static constexpr const char* treasure = "treasure";                        // the treasure hunt
  static constexpr const char* buy_coin = "buy_coin";                        // the lucky cat
  static constexpr const char* atk_union_stage_win = "atk_union_stage_win";  // the guild's dungeon
};

}  // namespace game
