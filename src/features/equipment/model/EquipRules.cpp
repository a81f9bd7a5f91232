#include "features/equipment/model/EquipRules.h"

#include "app/Toolkit.h"
#include "app/tools/OrderBy.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

constexpr TextId<> kSlotNames[] = {TextId{3381}, TextId{3382}, TextId{3383}, TextId{3384}};

/// Lists of professions and of slots have numbers of one digit; "0" is all of them.
bool ListHolds(const std::string& list, int number) {
  return list == "0" || list.find(std::to_string(number)) != std::string::npos;
}

bool CanWear(const NEQModel& piece, const CardModel& card) {
  return piece.eqInfo && FitsProfession(*piece.eqInfo, card) && HasLevelFor(*piece.eqInfo, card);
}

}  // namespace

std::optional<NewEquipRefiningNeedInfo> NewEquipRefiningNeedInfoList::GetByPosLv(int pos, int lv) {
  for (const auto& row : Where(&NewEquipRefiningNeedInfo::lv, lv)) {
    if (row.pos == pos) return row;
  }
  return std::nullopt;
}

std::string SlotName(int pos) {
  return pos >= 1 && pos <= kEquipSlots ? Text(kSlotNames[pos - 1]) : "";
}

bool FitsProfession(const NewEquipInfo& piece, const CardModel& card) {
  return ListHolds(piece.profession, card.generalInfo->profession);
}

bool HasLevelFor(const NewEquipInfo& piece, const CardModel& card) {
  return card.lv >= piece.need_lv || card.cardInfo->rebirth > 0;
}

EquipStatus CheckNEQStatus(const NEQModel& piece, const CardModel& card, const NEQModel* worn) {
  if (!CanWear(piece, card)) return EquipStatus::Unusable;
  return !worn || worn->Score() < piece.Score() ? EquipStatus::Better : EquipStatus::Usable;
}

const NEQModel* BestForSlot(int pos, const NEQModel* worn, const EquipRecords& unworn,
                            const CardModel& card) {
  const auto worth = [](const NEQModel& piece) { return piece.Score() - piece.rscore; };
  const NEQModel* best = worn;
  for (const EquipRecord& piece : unworn) {
    if (!CanWear(*piece, card) || piece->eqInfo->pos != pos) continue;
    if (!best || worth(*best) < worth(*piece)) best = piece.get();
  }
  return best == worn ? nullptr : best;
}

std::vector<GroupNeqLib> GroupBySlot(const EquipRecords& pieces, size_t perLine) {
  std::vector<int> slots;
  std::map<int, std::vector<GroupNeqLib>> linesOf;
  for (const EquipRecord& piece : pieces) {
    if (!piece->eqInfo || piece->eqInfo->pos < 1 || piece->eqInfo->pos > kEquipSlots) continue;
    auto& lines = linesOf[piece->eqInfo->pos];
    if (lines.empty()) slots.push_back(piece->eqInfo->pos);
    if (lines.empty() || lines.back().neq.size() == perLine) lines.emplace_back();
    lines.back().neq.push_back(piece);
  }
  std::vector<GroupNeqLib> all;
  for (const int slot : slots) {
    all.push_back({.title = SlotName(slot)});
    std::ranges::move(linesOf[slot], std::back_inserter(all));
  }
  return all;
}

int AddedTo(int attribute, std::string_view list) {
  int sum = 0;
  for (const TextParts& entry : TextParts::Entries(list))
    sum += entry.Int(0) == attribute ? entry.Int(1) : 0;
  return sum;
}

RefiningStep::RefiningStep(const NEQModel& piece) {
  const int first = piece.eqInfo ? piece.eqInfo->refining_id : 0;
  const auto row = Find<NewEquipRefiningInfo>(piece.rid != 0 ? piece.rid : first);
  if (!row) return;
  if (piece.rid != 0) {
    star = row->star;
    quality = row->quality;
  }
  raisesQuality = piece.rlv >= row->max_lv;
  target = raisesQuality ? Find<NewEquipRefiningInfo>(row->nextid) : row;
}

std::vector<EnchatInfo> UsableEnchants(const std::map<int, int>& learned, int pos) {
  std::vector<EnchatInfo> enchants;
  for (const EnchatInfo& row : All<EnchatInfo>()) {
    const bool isKnown = row.study_need == "0" || learned.contains(row.id);
    const bool isListed = std::ranges::count(enchants, row.id, &EnchatInfo::id) > 0;
    if (isKnown && !isListed && (pos == 0 || ListHolds(row.can_pos, pos))) enchants.push_back(row);
  }
  const auto firstSlot = [](const EnchatInfo& row) { return TextParts(row.can_pos, '|').Int(0); };
  std::ranges::sort(enchants,
                    OrderBy(Asc(firstSlot), Desc(&EnchatInfo::score), Asc(&EnchatInfo::id)));
  return enchants;
}

}  // namespace game
