#include "player/bag/BagView.h"

#include <map>

#include "app/session/Session.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

using enum ItemType;

/// Returns the kinds on a page, in this order. An empty list stands for all.
const std::vector<ItemType>& KindsOf(BagTab tab) {
  static const std::vector<ItemType> kinds[] = {
      {},      {Prop, StrengthenCard, SkinChip, CarrySupply, CardLevelUpStone},
      {Chest}, {CardNewEquip},
      {Stone},
  };
  return kinds[size_t(tab)];
}

bool IsUseful(const PropModel& record, BagTab tab, BagMode mode) {
  if (tab == BagTab::Props && mode == BagMode::Sell) return UnitPrice(record, tab) != 0;
  if (tab == BagTab::Equipment && (mode == BagMode::Sell || mode == BagMode::Decompose)) {
    const EquipRecord piece = GetModel<CardNEquipModel>().GetNEQModelById(record.content);
    return !piece || !piece->IsWorn();
  }
  if (mode != BagMode::Open) return true;
  const PropInfo* row = Find<PropInfo>(record.item_id);
  return row && row->func != PropFunc::ChoiceBox;  // there somebody has to choose
}

/// Records go by these numbers, the smallest first.
using Place = std::array<int, 4>;

Place PlaceOf(ItemType type, int id, bool amongStones) {
  if (!amongStones) return {int(type), -LogicItem::GetItemQuality(type, id), id};
  const auto stone = Find<StoneInfo>(id);
  if (!stone) return {INT_MAX, 0, 0, id};
  return {stone->effect, -stone->lv, -stone->quality, id};
}

void Sort(PropRecords& records, bool areStones) {
  std::map<std::pair<ItemType, int>, Place> places;  // many records are of one row
  std::vector<std::pair<Place, PropRecord>> sorted;
  sorted.reserve(records.size());
  for (PropRecord& record : records) {
    const auto [known, isNew] = places.try_emplace({record->item_type, record->item_id});
    if (isNew) known->second = PlaceOf(record->item_type, record->item_id, areStones);
    sorted.emplace_back(known->second, std::move(record));
  }
  std::ranges::stable_sort(sorted, {}, &std::pair<Place, PropRecord>::first);
  std::ranges::transform(sorted, records.begin(), [](auto& entry) { return entry.second; });
}

}  // namespace

PropRecords BagView(const PropRecords& all, BagTab tab, BagMode mode) {
  PropRecords shown;
  if (tab == BagTab::All) shown = all;
  for (const ItemType kind : KindsOf(tab)) {
    std::ranges::copy_if(all, std::back_inserter(shown), [&](const PropRecord& record) {
      return record->item_type == kind && IsUseful(*record, tab, mode);
    });
  }
  Sort(shown, tab == BagTab::Stone);
  return shown;
}

int UnitPrice(const PropModel& record, BagTab tab) {
  if (tab == BagTab::Props) {
    // Supplies belong to an escort, and their numbers are not those of props.
    const PropInfo* row =
        record.item_type == CarrySupply ? nullptr : Find<PropInfo>(record.item_id);
    return row ? row->sell_price : 0;
  }
  const NewEquipInfo* row = NewEquipInfoList::GetNewEquipInfoById(record.item_id);
  return row ? row->sell_price : 0;
}

// --- Choices

bool BagChoices::Has(int record) const {
  return std::ranges::any_of(
      lines, [record](const Line& line) { return std::ranges::count(line.records, record) > 0; });
}

bool BagChoices::HasLine(int line) const {
  const auto found = std::ranges::find(lines, line, &Line::index);
  return found != lines.end() && !found->records.empty();
}

void BagChoices::Add(int line, int record) {
  auto found = std::ranges::find(lines, line, &Line::index);
  if (found == lines.end()) found = lines.insert(lines.end(), {line, {}});
  found->records.push_back(record);
}

void BagChoices::Remove(int record) {
  for (Line& line : lines) std::erase(line.records, record);
}

std::vector<int> BagChoices::All() const {
  std::vector<int> all;
  for (const Line& line : lines) all.insert(all.end(), line.records.begin(), line.records.end());
  return all;
}

std::vector<int> BagChoices::FirstOfLines() const {
  std::vector<int> first;
  for (const Line& line : lines) {
    if (!line.records.empty()) first.push_back(line.records.front());
  }
  return first;
}

}  // namespace game
