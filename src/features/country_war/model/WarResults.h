#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "battle/model/BattleTypes.h"
#include "net/Messages.h"

// How fights, wars, theaters and weeks of the country war have ended.
namespace game {

/// Returns whether the server has agreed to a join, a buff or a revival: any answer but a refusal.
bool IsGrantedInWar(const Rescommon_Pb& reply);

/// One of the three lines of a week in the history.
struct HistoryLine {
  std::optional<int> entry;  // which of the server's entries it shows
  int medal = 0;             // 1 to 3

  friend bool operator==(const HistoryLine&, const HistoryLine&) = default;
};
/// Deals the entries out by their places. Countries that share a place share its medal.
std::array<HistoryLine, 3> PlaceInHistory(const std::vector<int>& places);

/// A side's result in one slot.
enum WarVerdict { WarWon = 1, WarDrawn = 2, WarLost = 3, WarWalkover = 4, WarVoid = 5 };
/// Returns the picture of a win, a draw or a loss; anything else gets that of a void war.
std::string SealOfVerdict(int verdict);

/// The sums of a theater. The country that is named first stands on the left.
struct TheaterTotals {
  int leftId = 0, rightId = 0;
  int64_t leftTotal = 0, rightTotal = 0;

  /// Counts a slot's points. Returns true if they belong to the left side.
  bool Add(int country, int points);
  /// Returns nothing for a country that has not fought here.
  std::optional<WarVerdict> VerdictFor(int country) const;
};

/// What is left of a soldier's troop after a fight, as the end request tells it.
struct LaneFightReport {
  static constexpr int kBrokenOff = 1000;  // in place of `redinfo`

  LaneFightReport(int round, const std::vector<CardStatus>& defenders);

  int redinfo = 0;      // percent of life
  std::string meminfo;  // "round|id:life-id:life", the life in ten-thousandths
};

}  // namespace game
