/*
 * Keeps both armies' soldiers in a waiting and a shown list per road and moves them between the
 * two. Server news enters through CreateNpc, DeadNpc and the fight calls; views learn of changes
 * from the events. AddOneNpc is the one way onto the field, while BackNpc and Remove lead off it.
 * Routines pause between soldiers, so records are looked up again by id and not held across a
 * wait.
 */
#include "features/country_war/model/LaneModel.h"

#include <algorithm>

#include "app/time/TimeMgr.h"
#include "engine/base/Log.h"
#include "features/country_war/model/CountryWarTables.h"
#include "net/messages/CountryWar.pb.h"

namespace game {

LaneRules LaneRules::FromTable() {
  auto configDic = country_war_configInfoList::GetConfigDic();
  const auto value = [&](const std::string& name) {
    // A missing setting is logged and then read as 0, which the next line raises to 1 to keep
    // divisions possible.
    if (!configDic.contains(name)) Log::Error("the country war has no setting " + name);
    return std::max(configDic[name], 1);
  };
  return {value("big_build_red"), value("small_build_red"), value("move_to_small_time"),
          value("move_to_big_time"), value("npc_can_atk_time")};
}

int FiresAt(float fill) {
  constexpr double kFireBounds[] = {0.85, 0.7, 0.55, 0.4, 0.25};
  // A destroyed building does not burn. Otherwise each bound that the health has sunk to adds a
  // fire: 0.5 is below 0.85, 0.7 and 0.55, which gives 3.
  if (fill <= 0) return 0;
  return int(std::ranges::count_if(kFireBounds, [&](double bound) { return fill <= bound; }));
}

int LaneModel::Army::GetRoadAllNpcNum(int road) const {
  // Soldier lists start at road 1, so they need road - 1; buildReds has the home at 0 and takes
  // the road number itself.
  return int(waiting[size_t(road - 1)].size() + shown[size_t(road - 1)].size());
}

int LaneModel::AttackersOf(const Army& army, int building) const {
  int count = 0;
  for (int road = 1; road <= kLaneRoads; ++road) {
    // Soldiers head for the tower of their road while it stands, and for the home (0) once it has
    // fallen. If only tower 2 is down and the enemy has 4, 6 and 2 soldiers on the roads, the home
    // has 6 attackers and tower 2 has none.
    const int target = army.buildReds[size_t(road)] > 0 ? road : 0;
    if (target == building) count += EnemyOf(army.country).GetRoadAllNpcNum(road);
  }
  return count;
}

// --- Buildings

void LaneModel::InitBuildings(const Cwgames& state) {
  a.buildReds = {state.a_big_build_red(), state.a_s1_build_red(), state.a_s2_build_red(),
                 state.a_s3_build_red()};
  b.buildReds = {state.b_big_build_red(), state.b_s1_build_red(), state.b_s2_build_red(),
                 state.b_s3_build_red()};
}

void LaneModel::SetBuilds(int country, std::string_view healths) {
  Army* army = ArmyOf(country);
  const std::vector<int> reds = ParseInts(healths, ':');
  // A list with fewer than four healths is dropped whole, so the buildings are never half updated.
  if (!army || reds.size() < army->buildReds.size()) return;
  std::copy_n(reds.begin(), army->buildReds.size(), army->buildReds.begin());
  onBuildingsHit.Raise(*army);
  onCounts.Raise();
}

// --- Arrivals

void LaneModel::InitSoldiers(const Cwgames& state) {
  // Fight marks are read before the soldiers are created, because AddOneNpc looks them up when it
  // shows one.
  for (const TextParts& fight : TextParts::Entries(state.in_war_npc())) {
    if (fight.Int(1) > 0) fightDic[fight.Text(0)] = fight.Int(1);
  }
  CreateNpc(a.country, state.a_npc_id(), '|');
  CreateNpc(b.country, state.b_npc_id(), '|');
}

void LaneModel::CreateNpc(int country, std::string_view records, char separator) {
  Army* army = ArmyOf(country);
  if (!army) return;
  RoadLists fresh;
  for (const auto& road : SortSoldierStr(country, records, separator)) {
    for (const CWNpcData& npc : road) {
      // Locate also finds records added earlier in this loop, so an id repeated in one message is
      // taken once.
      if (gone.contains(npc.record_id) || Locate(npc.record_id)) continue;
      fresh[size_t(npc.road - 1)].push_back(npc);
      army->waiting[size_t(npc.road - 1)].push_back(npc);
    }
  }
  onCounts.Raise();
  if (separator == '|') return StartStages(*army);
  // These are shown without regard to the limits; ItemRunBack applies them on arrival. While the
  // field is hidden they just stay in the waiting lists.
  if (isActive) Start([this, order = CombineList(fresh)] { return RunIn(order); });
}

void LaneModel::StartStages(Army& army) {
  if (isActive && ShownCount() < kMostShown) Start([this, &army] { return ShowInStages(army); });
}

Routine LaneModel::ShowInStages(Army& army) {
  const RoadLists& waiting = army.waiting;
  // The number of passes is fixed at the start, but the lists are read live, so soldiers who come
  // or die during a wait are taken into account. Each pass shows at most one soldier per road.
  for (size_t passes = std::max({waiting[0].size(), waiting[1].size(), waiting[2].size()});
       passes > 0; --passes) {
    for (size_t road = 0; road < waiting.size(); ++road) {
      if (army.ShownCount() >= Max_Camp_Num) co_return;
      if (waiting[road].empty() || std::ssize(army.shown[road]) >= Max_Road_Num) continue;
      AddOneNpc(waiting[road].front().record_id);
      co_await NextFrame();
    }
    co_await Seconds(spanNpcCreateTime);
  }
}

// Takes the list by value, so the routine owns its copy across the waits.
Routine LaneModel::RunIn(std::vector<CWNpcData> order) {
  for (const CWNpcData& npc : order) {
    AddOneNpc(npc.record_id, true);
    co_await Seconds(spanNpcCreateTime);
  }
}

/// Does nothing for one who no longer waits: he may have been shown or killed in the meantime.
void LaneModel::AddOneNpc(const std::string& id, bool runsIn) {
  const Place place = Locate(id);
  if (!place || place.isShown) return;
  // A boss whose time ran out while he waited is removed instead of shown.
  if (place.Record().isBoss && place.Record().end_time <= ServerNow()) return DeleteNpc(id);
  // From here on use npc.record_id: id may refer to the string inside the record that is moved out
  // here.
  const CWNpcData npc = place.Take();
  place.army->shown[size_t(npc.road - 1)].push_back(npc);
  if (runsIn) runNpcModels.push_back(npc.record_id);
  onShown.Raise(npc, runsIn);
  if (const int left = GetFightTime(npc.record_id); left > 0)
    onFightMark.Raise(npc.record_id, left);
}

void LaneModel::ItemRunBack(const std::string& id) {
  const Place place = Locate(id);
  // Bosses never go back. A soldier who may stay also remains in runNpcModels, so Regroup can
  // still send him back.
  if (!place.isShown || place.Record().isBoss) return;
  if (place.army->ShownCount() < Max_Camp_Num && std::ssize(*place.list) < Max_Road_Num) return;
  std::erase(runNpcModels, id);
  BackNpc(place);
}

void LaneModel::BackNpc(const Place& place) {
  const CWNpcData npc = place.Take();
  place.army->waiting[size_t(npc.road - 1)].push_back(npc);
  onHidden.Raise(npc.record_id);
}

// --- Removals

void LaneModel::DeadNpc(const std::string& id, int country) {
  if (country != 0 && !ArmyOf(country)) return;
  // The kill is only noted here; ApplyHeldKill carries it out later. A kill by the player (country
  // 0) is not held.
  if (country != 0 && id == opponent) {
    isOpponentKilled = true;
    return;
  }
  Remove(id, true);
}

void LaneModel::DeleteNpc(const std::string& id) { Remove(id, false); }

// Takes the id by value, since a caller may pass the string of the very record that is erased
// here.
void LaneModel::Remove(std::string id, bool refill) {
  // Noted even for an unknown id, so a record that arrives after its kill is not created.
  gone.insert(id);
  fightDic.erase(id);
  std::erase(runNpcModels, id);
  const Place place = Locate(id);
  if (!place) return;
  const auto& waiting = place.army->waiting[size_t(place.Take().road - 1)];
  if (place.isShown) onHidden.Raise(id);
  // The next one waiting on the same road takes the free place.
  if (place.isShown && refill && isActive && !waiting.empty()) AddOneNpc(waiting.front().record_id);
  onCounts.Raise();
}

// --- Fights

void LaneModel::SetNpcRed(const std::string& id, int red) {
  const Place place = Locate(id);
  if (!place) return;
  // A waiting soldier is updated silently and carries the new health when he is shown.
  place.Record().red = red;
  if (place.isShown) onHealth.Raise(place.Record());
}

int LaneModel::GetFightTime(const std::string& id) {
  const auto found = fightDic.find(id);
  if (found == fightDic.end()) return -1;
  // With npc_can_atk_time 30, a fight begun 10 seconds ago has 20 left. Overdue marks are erased
  // and give -1.
  const int64_t left = UnixSeconds(found->second) + rules.npc_can_atk_time - ServerNow();
  if (left < 0) fightDic.erase(found);
  return int(std::clamp<int64_t>(left, -1, INT_MAX));
}

void LaneModel::InFightState(const std::string& id, int start) {
  if (gone.contains(id)) return;
  fightDic[id] = start;
  const int left = GetFightTime(id);
  // For a waiting soldier the mark is only stored; AddOneNpc raises it later.
  if (left >= 0 && Locate(id).isShown) onFightMark.Raise(id, left);
}

void LaneModel::OutFightState(const std::string& id) {
  fightDic.erase(id);
  if (Locate(id).isShown) onFightMark.Raise(id, 0);
}

void LaneModel::SetCurrentNpc(const std::string& id) {
  if (id == opponent) return;
  // Must run before opponent changes, as it removes whoever opponent names.
  ApplyHeldKill();
  opponent = id;
}

void LaneModel::ApplyHeldKill() {
  // The flag is cleared first, so a handler called during the removal cannot apply the kill twice.
  if (std::exchange(isOpponentKilled, false)) Remove(opponent, true);
}

void LaneModel::Regroup() {
  ApplyHeldKill();
  for (const std::string& id : std::exchange(runNpcModels, {})) {
    const Place place = Locate(id);
    // ShownCount drops with each soldier sent back: from 32, three leave and 29 stay, which lets
    // FillUp start again.
    if (place.isShown && !place.Record().isBoss && ShownCount() >= kMostShown) BackNpc(place);
  }
}

void LaneModel::FillUp() {
  StartStages(a);
  StartStages(b);
}

// --- Looking up

CWNpcData LaneModel::Place::Take() const {
  CWNpcData npc = std::move(Record());
  list->erase(list->begin() + std::ptrdiff_t(index));
  return npc;
}

// The result holds a list pointer and an index, so it is valid only until that list changes.
LaneModel::Place LaneModel::Locate(const std::string& id) {
  for (Army* army : {&a, &b}) {
    for (RoadLists* roads : {&army->shown, &army->waiting}) {
      for (std::vector<CWNpcData>& list : *roads) {
        const auto found = std::ranges::find(list, id, &CWNpcData::record_id);
        if (found == list.end()) continue;
        return {army, &list, size_t(found - list.begin()), roads == &army->shown};
      }
    }
  }
  return {};
}

}  // namespace game
