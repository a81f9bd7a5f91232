/*
 * Holds the goddesses as the server reports them and works out from the tables what they add and
 * cost. A full list replaces the old one, while answers about a single goddess patch her entry in
 * place. Either way the data is changed before the event is raised, so listeners read the new
 * state. The one at war is the flagged entry or, failing that, a separate copy.
 */
#include "features/home/model/GoddessModel.h"

#include "app/Toolkit.h"
#include "features/home/model/GoddessSteps.h"

namespace game {

std::vector<GoddessEffect> GoddessLvlInfo::Effects() const {
  std::vector<GoddessEffect> effects;
  // Entries are split at '|' and their fields at ':', so "1:20|2:30" gives the effects {1, 20} and
  // {2, 30}.
  for (const TextParts& entry : TextParts::Entries(eft, '|', ':', 2)) {
    effects.push_back({entry.Int(0), entry.Int(1)});
  }
  if (priority > 0) effects.push_back({GoddessEffect::kPriority, priority});
  return effects;
}

OwnedGoddess* GoddessModel::Owned(int id) {
  const auto found = std::ranges::find(allGoddessList, id, &OwnedGoddess::g_id);
  return found == allGoddessList.end() ? nullptr : &*found;
}

const OwnedGoddess* GoddessModel::curGoddess() const {
  const auto found = std::ranges::find(allGoddessList, true, &OwnedGoddess::is_war);
  if (found != allGoddessList.end()) return &*found;
  return atWar ? &*atWar : nullptr;
}

std::optional<GoddessStarInfo> GoddessModel::GetCurWarGoddess() const {
  const OwnedGoddess* goddess = curGoddess();
  return goddess ? Find<GoddessStarInfo>(goddess->g_id, goddess->star) : std::nullopt;
}

int GoddessModel::AddPriority() const {
  int sum = 0;
  for (const OwnedGoddess& goddess : allGoddessList) {
    const auto level = Find<GoddessLvlInfo>(goddess.g_id, goddess.lv);
    const auto enhancement = Find<GoddessSupInfo>(goddess.sup_enhanced);
    const float factor = 1 + (enhancement ? float(enhancement->add_value) / 10000 : 0);
    // Each product becomes an integer before it is added. An `add_value` of 5000 makes the factor
    // 1.5, so a priority of 200 counts 300; a goddess without a level row counts nothing.
    if (level) sum += ToInt32(factor * float(level->priority));
  }
  return sum;
}

std::optional<ItemData> GoddessModel::NextStarNeed(const GoddessInfo& goddess) {
  Items need = goddess.get_need;
  if (const OwnedGoddess* owned = Owned(goddess.id)) {
    const auto next = Find<GoddessStarInfo>(goddess.id, owned->star + 1);
    need = next ? next->need : Items();
  }
  // Only the first item of the price is returned; a missing row for the next star ends up here as
  // an empty list.
  return need.empty() ? std::nullopt : std::optional(need.front());
}

void GoddessModel::UpdateGetGoddess(std::vector<OwnedGoddess> owned) {
  allGoddessList = std::move(owned);
  // If no entry is flagged, `curGoddess` yields the old copy, which is then kept as it is.
  if (const OwnedGoddess* goddess = curGoddess()) atWar = OwnedGoddess(*goddess);
  updateGetGoddess.Raise();
}

void GoddessModel::UpdateDosetwar(int id, bool isDone) {
  if (isDone) {
    for (OwnedGoddess& goddess : allGoddessList) goddess.is_war = goddess.g_id == id;
    if (id == 0) atWar.reset();
    if (const OwnedGoddess* goddess = Owned(id)) atWar = *goddess;
  }
  // Raised after a refusal too, with the data untouched, so listeners have to look at `isDone`.
  updateDosetwar.Raise(id, isDone);
}

void GoddessModel::UpdateUpSubLv(int id, bool isDone) {
  if (OwnedGoddess* goddess = Owned(id); goddess && isDone) ++goddess->sup_lv;
  updateUpSubLv.Raise(id, isDone);
}

void GoddessModel::UpdateUpSubE(int id, bool isDone) {
  if (OwnedGoddess* goddess = Owned(id); goddess && isDone) ++goddess->sup_enhanced;
  updateUpSubE.Raise(id, isDone);
}

}  // namespace game
