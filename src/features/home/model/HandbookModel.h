#pragma once
#include <map>

#include "app/session/BaseModel.h"

namespace game {

struct GeneralInfo;

/// The generals that the player has ever owned.
class HandbookModel final : public BaseModel {
 public:
  struct HandbookData {
    int gid = 0;
    int fightFlagId = 0;         // the record of his banner card; 0 = he has no such card
    int add_priority_value = 0;  // what props have added
    int add_priority_num = 0;    // stones used on him
  };

  Event<> updateList, added, changed;

  bool Contains(int gid) const { return dict.contains(gid); }
  /// Returns null for one who is not collected.
  const HandbookData* GetByGid(int gid) const;
  std::vector<HandbookData> GetList() const;
  /// Returns those who count for lists and bonds: all but the special cards.
  std::vector<const GeneralInfo*> CollectedGenerals() const;

  void UpdateList(const std::vector<HandbookData>& records);
  void Add(int gid);
  /// Sets his banner card; he counts as collected from then on.
  void Change(int gid, int fightFlagId);

 private:
  std::map<int, HandbookData> dict;
};

/// A general as the handbook shows him.
struct HandbookItemData {
  static HandbookItemData Of(const GeneralInfo& general);

  const GeneralInfo* data = nullptr;  // null in a title row
  int fightFlagId = 0;                // in a title row: the rarity
  bool isNull = false;                // true when he IS collected
  int add_priority_value = 0, add_priority_num = 0;

  bool IsMystery() const;
  int HighestQuality() const;
};

/// A title, or up to seven generals of one rarity.
using HandbookLine = std::vector<HandbookItemData>;

/// Sorts the generals, the rarest first, and cuts them into lines under a title for each rarity.
std::vector<HandbookLine> HandbookLines(std::vector<HandbookItemData> generals);

}  // namespace game
