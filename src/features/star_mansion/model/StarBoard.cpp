/*
 * Merges the server's mansion records and derives from them the bonuses shown, the next mansion to
 * open and the player's hint. Take fills the map, the order of series and the mansion behind the
 * hint; the const methods read that state, mostly through Listed. The hint in UserModel is a
 * snapshot, so a change of starSoulNum or of the items held reaches it only with another
 * UpdateHint.
 */
#include "features/star_mansion/model/StarBoard.h"

#include "app/session/Session.h"
#include "cards/model/EffectInfoConfig.h"
#include "net/messages/Stars.pb.h"
#include "player/model/OwnMoney.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

bool HoldsMansionCost(const ItemData& cost) {
  return MoneyOf(cost.type).value_or(GetModel<PropWarehouseModel>().GetPropNum(cost)) >= cost.num;
}

}  // namespace

StarBonuses BonusesIn(std::string_view effects) {
  StarBonuses lines;
  for (const TextParts& entry : TextParts::Entries(effects)) {
    if (entry.Count() < 2) continue;
    if (const auto effect = EffectInfoList::GetAttributeInfoById(entry.Int(0))) {
      lines.push_back({effect->name, entry.Text(1)});
    }
  }
  return lines;
}

StarBonuses SummedBonuses(std::string_view effects) {
  StarBonuses sums;
  for (const StarBonus& line : BonusesIn(effects)) {
    // Matches by name, not by effect id: if effects 1 and 2 share a name, "1:10|2:5" becomes one
    // line of 15.
    const auto same = std::ranges::find(sums, line.name, &StarBonus::name);
    if (same == sums.end()) {
      sums.push_back(line);
    } else {
      same->value = NumberText(ToFloat(same->value) + ToFloat(line.value));
    }
  }
  return sums;
}

// --- One mansion

StarBonuses Mansion::Granted() const {
  StarBonuses lines = BonusesIn(eft);
  if (lines.size() == 1 && ToFloat(lines.front().value) == 0) lines.clear();
  return lines;
}

StarBonuses Mansion::GrantedByNodes() const {
  std::string effects;
  for (const Node& node : nodes) {
    const auto row = node.state != 0 ? StarNodeInfoList::GetStarNodeById(node.id) : std::nullopt;
    if (row) effects += (effects.empty() ? "" : "|") + row->add_eft;
  }
  return SummedBonuses(effects);
}

MansionRun MansionRun::Of(const StarSeriesInfo& series) {
  // Consecutive ids let the count give the end: 7 mansions from id 8 on end at 14.
  const auto count = int(StarMansionInfoList::GetStarMansionBySid(series.id).size());
  return {series.s_m_id, series.s_m_id + count - 1};
}

// --- The board

void StarBoard::Take(const ProtocolBuf::Resstarmansion_Pb& reply) {
  for (int left = reply.mansionitem_size(); const auto& record : reply.mansionitem()) {
    Mansion mansion{record.s_m_id(), record.is_active() == 1, record.eft(), {}};
    for (const TextParts& node : TextParts::Entries(record.node_info(), '|', ':', 2)) {
      mansion.nodes.push_back({node.Int(0), node.Int(1)});
    }
    if (--left == 0 || !mansion.isActive) hinted = mansion.id;
    starMansionitemDic[mansion.id] = std::move(mansion);
    if (!KnowsSeries(record.s_id())) starSeriesDic.push_back(record.s_id());
  }
  // An empty reply keeps the earlier choice and still refreshes the hint; before any record has
  // come there is nothing to refresh.
  if (hinted) UpdateHint();
}

void StarBoard::UpdateHint(int firstMansion) const {
  GetModel<UserModel>().hintStarMansionNum = GetRedShowMeet(hinted.value_or(firstMansion)) ? 1 : -1;
}

// The pointer survives later insertions into the map, but Take overwrites the mansion behind it.
const Mansion* StarBoard::Listed(int id) const {
  const auto found = starMansionitemDic.find(id);
  return found == starMansionitemDic.end() ? nullptr : &found->second;
}

std::optional<int> StarBoard::LastSeries() const {
  if (starSeriesDic.empty()) return {};
  return starSeriesDic.back();
}

bool StarBoard::IsComplete(MansionRun run) const {
  return Listed(run.last) && Listed(run.last)->IsComplete();
}

int StarBoard::NextActivation(MansionRun run) const {
  // In a run of 8 to 14 with 8 to 10 listed and only 10 still closed, this returns 10. With all of
  // them open it returns 8, so the result alone doesn't prove that anything can be opened.
  for (int id = run.last; id > run.first; --id) {
    if (CanBeOpened(id, run)) return id;
  }
  return run.first;
}

bool StarBoard::CanBeOpened(int id, MansionRun run) const {
  return Listed(id) ? !IsActive(id) : id == run.first;
}

bool StarBoard::GetRedShowMeet(int id) const {
  if (!IsActive(id)) {
    const auto row = StarMansionInfoList::GetStarMansionById(id);
    return row && std::ranges::all_of(row->need_prop, HoldsMansionCost);
  }
  const Mansion& mansion = *Listed(id);
  if (mansion.nodes.empty() || mansion.IsComplete()) return false;
  // The last node is the next star to light, since complete and empty lists have returned above.
  const auto next = StarNodeInfoList::GetStarNodeById(mansion.nodes.back().id);
  return next && starSoulNum >= next->need;
}

}  // namespace game
