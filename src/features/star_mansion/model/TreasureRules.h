#pragma once
#include "cards/model/choosing/CardGroups.h"

namespace game {

// --- Wounds, which last for one run

/// Returns a card's life as a share of 1.
float LifeInRun(const CardModel& card, int run);
bool IsDefeatedInRun(const CardModel& card, int run);
/// Puts those who have fought in this run first, the worst hurt ahead; the others follow as in any
/// picker.
void SortByWounds(CardRecords& cards, GROUP_TYPE grouping, int run);
/// Takes the cards that are defeated, or no longer owned, out of the hunt's line-up.
void DropDefeatedFromLineUp(int run);
void ClearTreasureLineUp();
/// Puts back the cards that have left the line-up since the run began, for the next one.
void CallBackTreasureLineUp();

// --- The map

/// The player's place on the ladder of stages.
struct TreasureProgress {
  int stage = 1;
  bool isDone = false;  // its fight is won, or its chest opened

  bool IsReached(int id) const { return id <= stage; }
  bool CanFight(int id) const { return id == stage && !isDone; }
  bool CanOpen(int chest) const { return chest == stage || (isDone && chest == stage + 1); }
  bool LooksOpen(int chest) const { return IsReached(chest) || CanOpen(chest); }
  /// The stage that the map shows: after a fight, its chest.
  int Target() const { return stage + (isDone && stage % 2 != 0); }
  /// How far the map is moved for it; 0 or less.
  int MapOffset() const;
};

// --- Chests

/// The frame that runs over the slots of a chest: faster and faster, then slower until it stands.
class ChestRoll {
 public:
  ChestRoll(int slots, int ranIndex) : slots(slots), ranIndex(ranIndex) {}

  /// Takes the whole seconds since the start. Returns how long to wait before `Advance`, or nothing
  /// once the frame has come to rest.
  std::optional<float> Step(int64_t elapsed);
  void Advance() { index = (index + 1) % slots; }

  int index = 0;  // the slot under the frame

 private:
  const int slots, ranIndex;
  int speed = 0;  // slots a second
};

}  // namespace game
