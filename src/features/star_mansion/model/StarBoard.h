#pragma once
#include <map>

#include "features/star_mansion/model/StarTables.h"
#include "net/messages/Classes.h"

namespace game {

/// A line such as "攻击 12".
struct StarBonus {
  std::string name, value;
  friend bool operator==(const StarBonus&, const StarBonus&) = default;
};
using StarBonuses = std::vector<StarBonus>;

/// One line for each entry of "effect:value|...". Unknown effects are left out.
StarBonuses BonusesIn(std::string_view effects);
/// One line for each name, in the order in which they first come.
StarBonuses SummedBonuses(std::string_view effects);

/// A mansion as the server lists it.
struct Mansion {
  static constexpr size_t kNodes = 7;
  struct Node {
    int id = 0;
    int state = 0;  // 1 = lit, 0 = not yet
  };

  int id = 0;
  bool isActive = false;
  std::string eft;          // what it has granted so far
  std::vector<Node> nodes;  // those that are lit, then the next one

  bool IsLit(size_t node) const { return node < nodes.size() && nodes[node].state == 1; }
  bool IsComplete(size_t count = kNodes) const { return nodes.size() == count && IsLit(count - 1); }
  /// Returns an empty list while all that it has granted is one entry of 0.
  StarBonuses Granted() const;
  StarBonuses GrantedByNodes() const;
};

/// The mansions of one constellation.
struct MansionRun {
  int first = 0, last = 0;
  static MansionRun Of(const StarSeriesInfo& series);
};

/// What the server has told of the star board, and what can be lit next.
class StarBoard {
 public:
  int starSoulNum = 0;

  /// Newer records replace older ones. Updates the player's hint.
  void Take(const ProtocolBuf::Resstarmansion_Pb& reply);
  /// Updates the hint from the last list, or from the first mansion if nothing is listed.
  void UpdateHint(int firstMansion = 0) const;

  const Mansion* Listed(int id) const;
  bool IsActive(int id) const { return Listed(id) && Listed(id)->isActive; }
  bool KnowsSeries(int id) const { return std::ranges::count(starSeriesDic, id) > 0; }
  std::optional<int> LastSeries() const;

  bool IsComplete(MansionRun run) const;
  /// The last one that is listed and not open; else the first.
  int NextActivation(MansionRun run) const;
  /// Returns whether it is listed and not open, or the first of its run and not listed.
  bool CanBeOpened(int id, MansionRun run) const;
  /// Returns whether he can pay the next star of an open mansion, or the opening of another.
  bool GetRedShowMeet(int id) const;

 private:
  std::map<int, Mansion> starMansionitemDic;
  std::vector<int> starSeriesDic;  // in the order of their first mention
  std::optional<int> hinted;       // the mansion that decides the hint
};

}  // namespace game
