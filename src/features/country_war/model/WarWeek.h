#pragma once
#include "features/country_war/model/CountryWarTables.h"

namespace game {

/// The week of the country war: support, roster, then a sign-up and a war for each of three
/// theaters. Stages are the ids of "country_war_status".
struct WarWeek {
  static constexpr int kNoStage = 0, kSupport = 1, kRoster = 2, kFirstSignUp = 3, kLastWar = 8;
  static constexpr int kTheaters = 3;

  /// Returns 0 for a stage that belongs to no theater.
  static constexpr int TheaterOf(int stage) {
    return stage >= kFirstSignUp && stage <= kLastWar ? (stage - 1) / 2 : 0;
  }
  static constexpr bool IsSignUp(int stage) { return TheaterOf(stage) != 0 && stage % 2 == 1; }
  static constexpr bool IsWar(int stage) { return TheaterOf(stage) != 0 && stage % 2 == 0; }
  /// An unknown theater counts as the last.
  static constexpr int SignUpOf(int theater) { return theater == 1 ? 3 : theater == 2 ? 5 : 7; }
  static constexpr int WarOf(int theater) { return SignUpOf(theater) + 1; }

  /// Returns the stage that has begun last in this week; it stays the current one in a gap.
  static int StageAt(WeekTime now);
  static bool checkIsStatusCountry(int stage, int country);
};

/// The end of one stage and the start of the next.
struct StageTurn {
  enum Status { Running = 1, Between = 2, NextBegun = 3 };

  WeekTime end, nextStart;

  /// Returns nothing for an unknown stage. One without a successor turns at its end.
  static std::optional<StageTurn> After(int stage);
  StageTurn InWholeHours() const { return {end.WholeHour(), nextStart.WholeHour()}; }

  Status StatusAt(WeekTime now) const {
    return now < end ? Running : now < nextStart ? Between : NextBegun;
  }
  /// Returns the seconds to the end while the stage runs, else to the next start; negative once
  /// that is past.
  int SecondsLeft(WeekTime now) const { return (now < end ? end : nextStart) - now; }
};

}  // namespace game
