#include "cards/model/equipment/CardNEquipModel.h"

#include "app/text/TextParts.h"
#include "cards/model/equipment/EquipTables.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

using ProtocolBuf::Newequipitem;

void Take(int& value, int news) {
  if (news != NEQModel::kNone) value = news;
}
void Take(std::string& value, const std::string& news) {
  if (!news.empty()) value = news;
}

int ScoreOr0(int score) { return score == NEQModel::kNone ? 0 : score; }

}  // namespace

bool NEQModel::IsEnchanted() const { return seft.find(':') != std::string::npos; }

int NEQModel::Stars() const {
  if (rid == 0 || rid == kNone) return 0;
  const auto step = Find<NewEquipRefiningInfo>(rid);
  return step ? step->star : 0;
}

int NEQModel::Score() const {
  return (eqInfo ? eqInfo->score : 0) + ScoreOr0(sscore) + ScoreOr0(rscore);
}

EquipRecord CardNEquipModel::GetNEQModelById(int record) const {
  const auto found = NEQModelDic.find(record);
  return found == NEQModelDic.end() ? nullptr : found->second;
}

void CardNEquipModel::Merge(const ProtocolBuf::Resupnewequipitem_Pb& news) {
  for (const Newequipitem& item : news.newequipitem()) {
    auto& owned = NEQModelDic[item.id()];
    if (!owned) owned = std::make_shared<NEQModel>(NEQModel{.recordid = item.id()});
    const int row = owned->eid;
    Take(owned->eid, item.e_id());
    Take(owned->enchatId, item.s_id());
    Take(owned->seft, item.s_eft());
    Take(owned->sscore, item.s_score());
    Take(owned->cardRecordId, item.c_id());
    Take(owned->reft, item.r_eft());
    Take(owned->rscore, item.r_score());
    Take(owned->rlv, item.r_lv());
    Take(owned->rid, item.refining_id());
    if (owned->eid != row) owned->eqInfo = NewEquipInfoList::GetNewEquipInfoById(owned->eid);
  }
  for (const int gone : news.del()) NEQModelDic.erase(gone);
}

EquipRecords CardNEquipModel::Sorted(bool worn) const {
  EquipRecords pieces;
  for (const auto& [record, piece] : NEQModelDic) {
    if (piece->IsWorn() == worn) pieces.push_back(piece);
  }
  std::ranges::sort(pieces, {}, [](const EquipRecord& piece) {
    const NewEquipInfo* row = piece->eqInfo;
    return row ? std::array{-row->quality, row->pos, row->score, piece->recordid}
               : std::array{INT_MAX, 0, 0, piece->recordid};
  });
  return pieces;
}

void CardNEquipModel::Enchant(int piece, int enchant, const std::string& attributes) {
  const auto found = NEQModelDic.find(piece);
  if (found == NEQModelDic.end()) return;
  found->second->enchatId = enchant;
  found->second->seft = attributes;
  const auto uses = EnchantDic.find(enchant);
  if (uses != EnchantDic.end() && uses->second > 0) --uses->second;
  RefleshUI.Raise(EquipNews::Enchanted, piece);
}

// --- The shown general

EquipRecord CardNEquipModel::WornAt(int pos) const {
  if (pos < 1 || pos > kEquipSlots) return nullptr;
  const EquipRecord piece = GetNEQModelById(CurrentGNEquip[size_t(pos - 1)]);
  return piece && piece->eqInfo ? piece : nullptr;
}

bool CardNEquipModel::CheckNEquipisUse(int eid) const {
  return std::ranges::any_of(CurrentGNEquip, [&](int record) {
    const EquipRecord piece = GetNEQModelById(record);
    return piece && piece->eid == eid;
  });
}

int CardNEquipModel::CheckCurrentSuitActive(int suit) const {
  for (const TextParts& entry : TextParts::Entries(NewSuit)) {
    if (entry.Int(0) == suit) return entry.Int(1);
  }
  return 0;
}

std::vector<const NewEquipInfo*> CardNEquipModel::GetActiveSuitEquip(int suit) const {
  std::vector<const NewEquipInfo*> rows;
  for (int pos = 1; pos <= kEquipSlots; ++pos) {
    const EquipRecord piece = WornAt(pos);
    if (piece && piece->eqInfo->suit_id == suit) rows.push_back(piece->eqInfo);
  }
  return rows;
}

void CardNEquipModel::PutOn(int card, const std::vector<int>& pieces) {
  if (card != CurrentCardRecordId) return;
  int slot = -1;
  for (const int record : pieces) {
    const EquipRecord piece = GetNEQModelById(record);
    const int pos = piece && piece->eqInfo ? piece->eqInfo->pos : 0;
    if (pos < 1 || pos > kEquipSlots) continue;
    slot = pos - 1;
    CurrentGNEquip[size_t(slot)] = record;
  }
  RefleshUI.Raise(EquipNews::PutOn, pieces.size() > 1 ? -1 : slot);
}

void CardNEquipModel::TakeOff(int piece) {
  const auto slot = std::ranges::find(CurrentGNEquip, piece);
  if (piece == 0 || slot == CurrentGNEquip.end()) return;
  *slot = 0;
  RefleshUI.Raise(EquipNews::TakenOff, int(slot - CurrentGNEquip.begin()));
}

void CardNEquipModel::TakeOffAll(int card) {
  if (card != CurrentCardRecordId) return;
  CurrentGNEquip = {};
  RefleshUI.Raise(EquipNews::TakenOff, -1);
}

}  // namespace game
