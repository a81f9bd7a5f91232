#pragma once
#include "cards/model/CardLibraryModel.h"
#include "cards/model/choosing/CardGroups.h"
#include "net/LogicBase.h"

namespace game {

/// Keeps the player's cards as the server tells them, sends what he does with them in the card bag
/// and the soul shop, and reminds him of free draws.
class LogicCardLib final : public LogicBase {
 public:
  LogicCardLib();

  // --- The cards

  Event<> onRefreshCardLibraryFinish;  // the complete list has arrived
  void RefreshCardLibrary();
  void ReqCardGridNum();

  void SellCard(const std::vector<int>& records);
  /// Releases cards for souls, and shows what they gave.
  void DecomposeCard(const std::vector<int>& records);
  /// Asks what a reset costs.
  void ReqBackUse(int record);
  /// Resets a card to level 1.
  void CardBack(int record);

  // --- Where the card bag was left

  GROUP_TYPE SaveGroupType = GROUP_TYPE::Quality;
  float SaveClickFrom = 0;  // lines scrolled past, with their fraction

  // --- The soul shop

  void ReqSoulShopData();
  void ReqBuyCardBySoul(int position);  // from 1

  // --- Draws

  Event<> onRefreshCardBagFinish;  // heard once: the state of the packs has arrived
  /// With `notifiesScreens` the answer is passed on as `CardLibraryModel::RefleshCardBug`.
  void ReqCardBugInfo(bool notifiesScreens);
  void SendReqGetCard(int pack, bool isFree, bool isTenfold);
  /// Returns the seconds until the next free draw; empty while that is unknown, or if none is to
  /// come.
  std::optional<int> GetFreeTime() const;

 private:
  void TakeCards(const Resupgbagitem_Pb& news);
  void ShowReleased(const Resdodecompose_Pb& reply);
  void TakeSoulShop(const Resreturnshop_Pb& shop);
  void MarkBought(int position);
  void RefleshCardTime(const Resgetusercardbag_Pb& packs);

  int uncreditedSouls = 0;  // of releases whose rewards are still shown
  bool isNotifiUI = false;
  std::optional<UnixSeconds> nextFreeTime;
  Call reminder;
};

}  // namespace game
