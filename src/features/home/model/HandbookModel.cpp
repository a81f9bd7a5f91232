/*
 * Keeps one record for each collected general under his id and prepares the rows that the handbook
 * shows. `UpdateList` replaces all records, while `Add` and `Change` touch a single one; the
 * events follow once the data is in place. `HandbookItemData::Of` joins a general with his record,
 * and `HandbookLines` sorts such items and cuts them into lines.
 */
#include "features/home/model/HandbookModel.h"

#include "app/Toolkit.h"
#include "cards/model/GeneralInfo.h"

namespace game {

const HandbookModel::HandbookData* HandbookModel::GetByGid(int gid) const {
  const auto found = dict.find(gid);
  return found == dict.end() ? nullptr : &found->second;
}

std::vector<HandbookModel::HandbookData> HandbookModel::GetList() const {
  std::vector<HandbookData> records;
  // The map is walked in ascending order of ids, and the caller gets copies.
  for (const auto& [gid, record] : dict) records.push_back(record);
  return records;
}

std::vector<const GeneralInfo*> HandbookModel::CollectedGenerals() const {
  std::vector<const GeneralInfo*> generals = GeneralInfoList::GetAllList();
  std::erase_if(generals, [this](const GeneralInfo* general) {
    return !Contains(general->id) || general->profession >= God;
  });
  return generals;
}

void HandbookModel::UpdateList(const std::vector<HandbookData>& records) {
  dict.clear();
  // If an id comes twice, the later record wins.
  for (const HandbookData& record : records) dict[record.gid] = record;
  updateList.Raise();
}

void HandbookModel::Add(int gid) {
  // `emplace` leaves an existing record alone, so adding a general again neither resets his values
  // nor raises the event.
  if (dict.emplace(gid, HandbookData{gid}).second) added.Raise();
}

void HandbookModel::Change(int gid, int fightFlagId) {
  const auto [record, isNew] = dict.emplace(gid, HandbookData{gid});
  record->second.fightFlagId = fightFlagId;
  if (isNew) added.Raise();
  changed.Raise();
}

HandbookItemData HandbookItemData::Of(const GeneralInfo& general) {
  const auto* record = GetModel<HandbookModel>().GetByGid(general.id);
  if (!record) return {&general};
  return {&general, record->fightFlagId, true, record->add_priority_value,
          record->add_priority_num};
}

bool HandbookItemData::IsMystery() const { return data->isShowBook == 2; }

int HandbookItemData::HighestQuality() const {
  const std::vector<int> qualities = ParseInts(data->q_list);
  // Takes the last number, so the list has to be in ascending order; an empty list counts as 1.
  return qualities.empty() ? 1 : qualities.back();
}

std::vector<HandbookLine> HandbookLines(std::vector<HandbookItemData> generals) {
  constexpr size_t kPerLine = 7;
  std::ranges::stable_sort(generals, {}, [](const HandbookItemData& one) {
    // Within a rarity the order is by `isShowBook`, then the collected ones (`isNull` is true for
    // them), then the lower quality. Each item needs its `data` here.
    return std::tuple(-one.data->rare, one.data->isShowBook, !one.isNull, one.HighestQuality());
  });
  std::vector<HandbookLine> lines;
  std::optional<int> rarity;
  for (const HandbookItemData& general : generals) {
    // `exchange` stores the new rarity and returns the old one; the empty optional makes the first
    // general open a title.
    const bool isNewRarity = std::exchange(rarity, general.data->rare) != general.data->rare;
    if (isNewRarity) lines.push_back({{.fightFlagId = *rarity}});
    // A title keeps a line to itself. Nine generals of one rarity give the title, a line of seven
    // and a line of two.
    if (isNewRarity || lines.back().size() == kPerLine) lines.emplace_back();
    lines.back().push_back(general);
  }
  return lines;
}

}  // namespace game
