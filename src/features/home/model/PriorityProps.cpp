/*
 * Picks from the bag what can raise a general's priority value and tells for each prop its gain
 * and how many may be used. A prop counts as a stone unless it is the general's own.
 */
#include "features/home/model/PriorityProps.h"

#include "app/Toolkit.h"
#include "player/model/PropInfo.h"

namespace game {
namespace {

constexpr size_t kOwnPropId = 1, kOwnPropAmount = 2;  // places in `GeneralInfo::pProp`

// Both places must exist before `pProp` is indexed.
bool HasOwnProp(const GeneralInfo& general) { return general.pProp.size() > kOwnPropAmount; }

}  // namespace

PropRecords PriorityProps::InBag() const {
  const auto& bag = GetModel<PropWarehouseModel>();
  PropRecords props = bag.GetPropListByType(ItemType::CardLevelUpStone);
  std::erase_if(props, [this](const PropRecord& stone) {
    const PropInfo* row = Find<PropInfo>(stone->item_id);
    // A stone without a table row is dropped, as its rarity is unknown.
    return !row || row->rare != general.rare;
  });
  if (!HasOwnProp(general)) return props;
  if (PropRecord own = bag.GetPropByItemId(general.pProp[kOwnPropId], ItemType::Prop)) {
    props.push_back(std::move(own));
  }
  return props;
}

bool PriorityProps::IsStone(const PropModel& prop) const {
  return !HasOwnProp(general) || prop.item_id != general.pProp[kOwnPropId];
}

int PriorityProps::AmountOf(const PropModel& prop) const {
  return IsStone(prop) ? general.pAdd : general.pProp[kOwnPropAmount];
}

int PriorityProps::Bound(const PropModel& prop) const {
  // With 3 stones left to use and 10 in the bag the bound is 3; his own prop is limited by the bag
  // alone.
  return IsStone(prop) ? std::min(StonesLeft(), prop.item_num.Get()) : prop.item_num.Get();
}

}  // namespace game
