#pragma once
#include <climits>

#include "engine/base/Vectors.h"
#include "features/campaign/model/Outlines.h"
#include "net/Messages.h"

// The small rules of maps, star boxes and sweeps.
namespace game {

inline constexpr int kStaminaProp = 401, kSweepTicket = 402;
inline constexpr int kStarsOfAStage = 3;
inline constexpr int kMostSweeps = 10;

/// What comes of a tap on a sweep button.
struct SweepPlan {
  enum Step { Send, OfferStamina, OfferTickets } step;
  int count;  // of sweeps, or of the props that are missing
  friend bool operator==(const SweepPlan&, const SweepPlan&) = default;
};
SweepPlan PlanSweep(bool isTen, int stamina, int cost, int tickets, int attemptsLeft = INT_MAX);

/// Returns the items of each sweep.
std::vector<Items> SweepsOf(const Rescommonraid_Pb& reply);
/// Adds up the items of all sweeps, in the order in which they first came.
Items SumOfSweeps(const std::vector<Items>& sweeps);

/// How a chapter's star boxes stand.
struct BoxCount {
  BoxCount(const std::vector<ChapterReward>& boxes, const ChapterRecord& record);

  int reachable = 0, claimed = 0;
  int mostStars = 0;  // what the last box asks for
  bool hasAllStars = false;
  bool HasWaiting() const { return claimed < reachable; }
};

/// Reads "x,y". Returns nothing for fewer than two numbers.
std::optional<engine::Vector2> MapPosition(std::string_view text);
/// The dots of the path between two stages: one about every 20 units, the last on the second stage.
std::vector<engine::Vector2> PathDots(engine::Vector2 from, engine::Vector2 to);

/// The colour of the foes' levels, as six hex digits, by how far the stage is above the player.
std::string FoeLevelColor(int lvDistance);
/// Puts the player's name into a stage's description.
std::string WithPlayerName(const std::string& text);
/// The stamina that a biography's dialog shows, with a VIP's percent off.
int DiscountedStamina(int cost, int percentOff);
/// Returns whether the normal campaign drops twice as much for this player just now. The
/// experience stays as it is.
bool IsRewardDoubled();

}  // namespace game
