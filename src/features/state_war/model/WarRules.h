#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Dates.h"
#include "features/state_war/model/StateWarTables.h"
#include "net/Messages.h"

// The sums and wordings of the state war's windows.
namespace game {

/// Returns the name of a side, 1 to 4, as the war's windows say it; "" for any other.
std::string WarCountryName(int country);
/// Returns the name of a post, or "" if there is no such post.
std::string PostName(int post);
/// Returns what a city does to its fights, as "A+10%,B-5". Unknown effects are left out.
std::string CityEffectsText(std::string_view war_eft);
/// Returns "02:04"; the minutes are not capped.
std::string MinutesText(int seconds);
/// Returns whether the season's event is listed, and the end in its value has passed.
bool IsWarSeasonOver();

enum class JingZhouState { Announced, Running, BetweenRounds, Ended, Counting };

// --- Requests

/// With `canAttack` the server lists only those who can be attacked now.
PBCountry::Reqgetcityuser_Pb CityPage(int city, int page, bool canAttack = false);
/// The uid "0" is nobody, and the city 0 is JingZhou.
PBCountry::Reqgetdfdcorps_Pb DefenderOf(int city, const std::string& uid);

// --- Points

enum class WarPoints { Action = 1, Move };

std::string NameOfPoints(WarPoints kind);
/// Returns the gold that `count` more purchases cost after `had` of them.
int WarPointsPrice(WarPoints kind, std::string_view formula, int had, int count);

// --- Errands

/// An errand, and how far the player is with it.
struct StateWarsTaskData {
  enum ButType { overReward = 1, unfinished, doReward };

  StateWarsTaskInfo info;
  int complete = 0;
  ButType butType = unfinished;
};

/// Returns every errand of the table, with no progress.
std::vector<StateWarsTaskData> ListWarErrands();
/// Moves the errands on, never back, and sorts them: claimable, unfinished, claimed.
void AdvanceWarErrands(std::vector<StateWarsTaskData>& errands,
                       const PBCountry::Resgeterrandinfo_Pb& progress);

// --- The camp

/// The day's reward and what the bonuses add to it.
struct WarDayReward {
  WarDayReward(int base, int percent);

  int base;
  float bonus;
  int total;  // without the bonus's fraction
};

/// Returns the first band of a ranking that holds the rank.
std::optional<StateWarsRewardData> RankRewardOf(StateWarsRewardData::Type type, int rank);

// --- Logs

struct WarLogLine {
  std::string content;  // empty for a kind that is not known
  std::string time;

  /// Reads "kind|city|country|time".
  static WarLogLine OfWar(std::string_view line);
  /// Reads "kind||name|sname|pname||city|country|hit points|time".
  static WarLogLine OfPlayer(std::string_view line);
  /// Reads "flag|flag|three arguments|time".
  static WarLogLine OfJingZhou(std::string_view line, bool isOwnLog);
};

}  // namespace game
