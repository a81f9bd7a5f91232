#pragma once
#include <map>

#include "app/session/BaseModel.h"

namespace game {

/// The generals that the player has ever owned.
class HandbookModel final : public BaseModel {
 public:
  struct HandbookData {
    int gid = 0;
    int fightFlagId = 0;  // the record of his banner card; 0 = none
  };

  Event<> updateList, added;

  bool Contains(int gid) const { return dict.contains(gid); }
  void UpdateList(const std::vector<HandbookData>& records) {
    dict.clear();
    for (const HandbookData& record : records) dict[record.gid] = record;
    updateList.Raise();
  }
  /// Sets the banner card of a collected general; 0 takes it down.
  void Change(int gid, int fightFlagId) {
    if (Contains(gid)) dict[gid].fightFlagId = fightFlagId;
  }
  void Add(int gid) {
    if (dict.emplace(gid, HandbookData{gid}).second) added.Raise();
  }

 private:
  std::map<int, HandbookData> dict;
};

}  // namespace game
