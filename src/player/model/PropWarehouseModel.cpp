/*
 * Keeps the bag twice: as a list that holds the order of arrival and as a map by id, both sharing
 * the same records. Merge takes the server's news and splits it into counts to update, records to
 * add and ids to remove. Add and Remove change both containers before they raise their event, so
 * listeners find the bag up to date. The queries by kind or item scan the list, while a lookup by
 * id uses the map.
 */
#include "player/model/PropWarehouseModel.h"

#include "app/log/Debugger.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "player/model/ItemQuality.h"

namespace game {
namespace {

/// Returns the first record that fits, or null.
template <class Fits>
PropRecord First(const PropRecords& records, Fits fits) {
  const auto found = std::ranges::find_if(records, fits);
  return found == records.end() ? nullptr : *found;
}

template <class Fits>
PropRecords AllOf(const PropRecords& records, Fits fits) {
  PropRecords found;
  std::ranges::copy_if(records, std::back_inserter(found), fits);
  return found;
}

auto IsItem(ItemType type, int item_id) {
  return [=](const PropRecord& record) {
    return record->item_id == item_id && record->item_type == type;
  };
}

}  // namespace

int PropModel::quality() const {
  // The row is looked up on the first call only. A quality of 0 is kept too, since -1 alone means
  // not yet known.
  if (knownQuality == -1) knownQuality = ItemQuality(item_type, item_id);
  return knownQuality;
}

PropRecord PropWarehouseModel::GetPropById(int id) const {
  const auto found = byId.find(id);
  return found == byId.end() ? nullptr : found->second;
}

PropRecords PropWarehouseModel::GetPropListByType(ItemType type) const {
  return AllOf(propList, [type](const PropRecord& record) { return record->item_type == type; });
}

PropRecord PropWarehouseModel::GetPropByPropRecordId(int content, ItemType type) const {
  return First(propList, [=](const PropRecord& record) {
    return record->content == content && record->item_type == type;
  });
}

PropRecord PropWarehouseModel::GetPropByItemId(int item_id, ItemType type) const {
  return First(propList, IsItem(type, item_id));
}

PropRecords PropWarehouseModel::GetPropByItemIds(ItemType type, int item_id) const {
  return AllOf(propList, IsItem(type, item_id));
}

int PropWarehouseModel::GetPropNumByItemIds(ItemType type, int item_id) const {
  int sum = 0;
  for (const PropRecord& record : propList) {
    if (IsItem(type, item_id)(record)) sum += record->item_num;
  }
  return sum;
}

std::vector<PropModeAndInfo> PropWarehouseModel::GetPropListByTF(
    const std::vector<const PropInfo*>& rows) const {
  // Bag order leads, not the order of the rows; a row that is passed twice gives its records
  // twice.
  std::vector<PropModeAndInfo> found;
  for (const PropRecord& record : propList) {
    for (const PropInfo* row : rows) {
      if (row->id == record->item_id) found.push_back({record, row});
    }
  }
  return found;
}

void PropWarehouseModel::Merge(const ProtocolBuf::Resupstorageitem_Pb& news) {
  PropRecords added;
  for (const ProtocolBuf::Storageitem& item : news.storageitem()) {
    if (const PropRecord held = GetPropById(item.id())) {
      Debugger::Log(engine::Format("仓库更新 id={0},type={1},num={2}", item.id(), item.item_type(),
                                   item.item_num()));
      // A stack that reaches 0 stays in the bag until its id comes among the deleted ones.
      if (item.item_num() != kUnchanged) held->item_num = item.item_num();
      PropModelUpdate.Raise(held);
    } else {
      // A new record has no earlier count to keep, so the marker for an unchanged one, being
      // negative, becomes 0 here.
      added.push_back(std::make_shared<PropModel>(
          item.id(), item.item_id(), ItemType(item.item_type()), std::max(item.item_num(), 0),
          item.content(), item.end_time()));
    }
  }
  if (!added.empty()) Add(added);
  // Removal comes last, so an id that is both added and deleted in one message ends up gone.
  if (news.del_size() > 0) Remove({news.del().begin(), news.del().end()});
}

void PropWarehouseModel::Add(const PropRecords& records) {
  for (const PropRecord& record : records) {
    // The map decides: the list grows only if the id was new, which keeps the two in step.
    if (byId.emplace(record->id, record).second) {
      propList.push_back(record);
    } else {
      Debugger::LogWarning("PropWarehouseModel中试图添加已存在模型");
    }
  }
  PropModelAdd.Raise(records);
}

void PropWarehouseModel::Remove(const std::vector<int>& ids) {
  PropRecords removed;
  for (const int id : ids) {
    // Extracting takes the record out of the map but keeps it alive for the event below.
    if (auto node = byId.extract(id)) {
      removed.push_back(std::move(node.mapped()));
    } else {
      Debugger::LogWarning("PropWarehouseModel中试图删除不存在模型");
    }
  }
  if (!removed.empty()) {
    // One pass drops whatever the map no longer has, and the others keep their order.
    std::erase_if(propList,
                  [this](const PropRecord& record) { return !byId.contains(record->id); });
  }
  PropModelRemove.Raise(removed);
}

}  // namespace game
