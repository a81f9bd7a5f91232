#include "cards/model/CardNEquipModel.h"

#include "cards/model/EquipTables.h"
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

int NEQModel::Stars() const {
  if (rid == 0 || rid == kNone) return 0;
  const auto step = Find<NewEquipRefiningInfo>(rid);
  return step ? step->star : 0;
}

int NEQModel::Score() const {
  return (eqInfo ? eqInfo->score : 0) + ScoreOr0(sscore) + ScoreOr0(rscore);
}

std::shared_ptr<const NEQModel> CardNEquipModel::GetNEQModelById(int record) const {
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

}  // namespace game
