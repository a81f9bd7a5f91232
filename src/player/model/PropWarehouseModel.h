#pragma once
#include <climits>

#include "app/session/Watched.h"
#include "app/text/ItemData.h"
#include "net/messages/Classes.h"
#include "player/model/PropInfo.h"

namespace game {

/// One record of the bag: a stack of items, or a piece that stands for another record.
class PropModel final : public BaseModel {
 public:
  PropModel(int id, int item_id, ItemType item_type, int item_num, int content = 0,
            int end_time = 0)
      : id(id),
        item_id(item_id),
        item_type(item_type),
        item_num(this, "item_num", item_num),
        content(content),
        end_time(end_time) {}

  const int id;       // by which the server knows it
  const int item_id;  // the row of its kind's table
  const ItemType item_type;
  Watched<int> item_num;
  const int content;  // the owned equipment that it stands for
  const int end_time;

  /// Returns the quality in its row, or 0 if the kind has no quality or the row is missing.
  int quality() const;

 private:
  mutable int knownQuality = -1;
};

using PropRecord = std::shared_ptr<PropModel>;
using PropRecords = std::vector<PropRecord>;

/// A record with its row.
struct PropModeAndInfo {
  PropRecord pm;
  const PropInfo* pi;
};

/// The player's bag, in the order in which things came. `GetModel<PropWarehouseModel>()`.
class PropWarehouseModel final : public BaseModel {
 public:
  Event<const PropRecords&> PropModelAdd, PropModelRemove;
  Event<const PropRecord&> PropModelUpdate;
  Event<> UpdateFinish;  // behind every change, whatever it was

  const PropRecords& GetPropList() const { return propList; }
  PropRecord GetPropById(int id) const;
  PropRecords GetPropListByType(ItemType type) const;
  /// The record that stands for another one, such as a piece of equipment.
  PropRecord GetPropByPropRecordId(int content, ItemType type) const;

  PropRecord GetPropByItemId(int item_id, ItemType type) const;  // the first one
  PropRecords GetPropByItemIds(ItemType type, int item_id) const;
  /// The records of these rows, whatever their kind.
  std::vector<PropModeAndInfo> GetPropListByTF(const std::vector<const PropInfo*>& rows) const;
  int GetPropNumByItemIds(ItemType type, int item_id) const;  // over all records
  int GetPropNum(const ItemData& item) const { return GetPropNumByItemIds(item.type, item.id); }
  bool ItemEnough(ItemType type, int item_id, int num) const {
    return GetPropNumByItemIds(type, item_id) >= num;
  }

  /// Adds what is new, counts what is known, removes what is gone. It never replaces the bag, not
  /// even by a complete one.
  void Merge(const ProtocolBuf::Resupstorageitem_Pb& news);

  /// Stands in the counts of a change for a value that the record keeps.
  static constexpr int kUnchanged = INT_MIN;

 private:
  void Add(const PropRecords& records);
  void Remove(const std::vector<int>& ids);

  PropRecords propList;
  std::unordered_map<int, PropRecord> byId;
};

}  // namespace game
