#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What a kind of item is called.
struct ItemTypeInfo {
  static constexpr TableSpec spec{.name = "item_type", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name, desc;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
  }
};

/// A place where items can be had, with the link that leads there.
struct ItemSourceInfo {
  static constexpr TableSpec spec{.name = "item_source", .key = "id", .bundle = ClientDB};
  int id = 0;
  std::string name, des, pic;
  std::string go;          // a command link; without one the rest is not read
  int unlockId = 0;        // the feature that must be open; 0 = it is always open
  std::string activityId;  // "type,chapter" of an activity that must be running
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("des", des);
    row("pic", pic);
    row.Optional("go", go);
    if (go.empty()) return;
    row.Optional("unlockId", unlockId);
    row.Optional("activityId", activityId);
  }
};

/// The places that offer an item.
struct ItemSkipInfo {
  static constexpr TableSpec spec{.name = "item_skip", .cacheAll = true, .bundle = ClientDB};
  ItemType itemType{};
  int itemId = 0;
  std::vector<int> sourceList;
  void Parse(Columns& row) {
    row("itemType", itemType);
    row("itemId", itemId);
    row.Repeated("source", sourceList);
  }
};

/// Finds the places of an item.
class ItemSkipInfoList {
 public:
  /// Kinds without rows of their own need no id. Id 0 of any other kind means the item of that kind
  /// that was asked for first.
  const ItemSkipInfo* GetItemSkip(ItemType type, int itemId);

 private:
  std::vector<const ItemSkipInfo*> found;
};

}  // namespace game
