#pragma once
#include <array>

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"
#include "world/Visit.h"

// The week of the country war, on the clock of the player's device.
namespace game::world {

using engine::Format;

inline constexpr int kSupportStage = 1, kTheaterCount = 3;

/// A side's result in one slot, as the client knows it.
enum WarVerdict { WarWon = 1, WarDrawn = 2, WarLost = 3 };

/// Weeks count from 1970 and begin on Monday.
int WeekOf(int moment, const Visit& visit);
/// Returns the row of "country_war_status" that has begun last.
int StageOf(const Visit& visit);

/// Two countries in one week. They fight in every slot.
struct Theater {
  /// Theater `id` of a week.
  Theater(int week, int id, const Visit& visit);
  /// Returns the theater of the present stage, or nothing outside sign-ups and wars.
  static std::optional<Theater> Current(const Visit& visit);

  int week = 0, id = 0;
  std::array<int, 2> countries{};  // on the left and on the right

  std::string Note(const std::string& name) const;
  /// Returns 0 for the left, 1 for the right, and nothing for the country that rests.
  std::optional<int> SideOf(int country) const;
  bool IsAtWar(const Visit& visit) const;

  /// Returns the slot that the player has joined, or 0. At war he is given the first.
  int SlotOf(const Visit& visit) const;
  std::vector<const Lord*> LordsIn(int slot, const Visit& visit) const;

  /// Returns whether the war of a slot has ended. All end with the player's own, or, if he has not
  /// joined one, with the first that he has watched.
  bool IsOver(int slot, const Visit& visit) const;
  /// The result of an ended war for one side. Where he has not seen it, the sides win by turns.
  WarVerdict VerdictOf(int slot, int side, const Visit& visit) const;
  int PointsOf(int slot, int side, const Visit& visit) const;
  void Decide(int slot, WarVerdict ofLeft, Visit& visit) const;
};

std::vector<int> WarSlots(const Visit& visit);
/// The lords who are strong enough to take part, the strongest first.
std::vector<const Lord*> WarRoster(const Visit& visit);

}  // namespace game::world
