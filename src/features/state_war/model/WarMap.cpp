#include "features/state_war/model/WarMap.h"

#include "app/Toolkit.h"

namespace game {

WarMap::WarMap(const std::vector<const CityInfo*>& rows) {
  for (const CityInfo* row : rows) {
    if (cityInfoDic.emplace(row->id, row).second) {
      inOrder.push_back(row);
    } else {
      Log::Error(Format("重复城池ID。{0}|{1}", row->id, row->name));
    }
  }
}

void WarMap::SetCities(const std::vector<LiveCity>& cities) {
  cityServerDic.clear();
  for (const LiveCity& city : cities) cityServerDic.emplace(city.city, city);
}

const CityInfo* WarMap::Info(int city) const {
  const auto found = cityInfoDic.find(city);
  return found == cityInfoDic.end() ? nullptr : found->second;
}

LiveCity* WarMap::Live(int city) {
  const auto found = cityServerDic.find(city);
  return found == cityServerDic.end() ? nullptr : &found->second;
}

const LiveCity* WarMap::Live(int city) const { return const_cast<WarMap*>(this)->Live(city); }

bool WarMap::IsOwn(int city) const { return Live(city) && Live(city)->country == country; }

int WarMap::Capital() const {
  for (const CityInfo* city : inOrder) {
    if (city->IsCapitalOf(country)) return city->id;
  }
  return 0;
}

const std::vector<int>& WarMap::Around(int city) const {
  static const std::vector<int> none;
  return Info(city) ? Info(city)->around : none;
}

WarMap::Route WarMap::StartMoveFind(int from, int to) const {
  if (from == 0 || to == 0) return {};
  std::map<int, int> levels;  // the steps to each city that is passed
  std::vector<int> frontier = Around(from);
  int level = 1;
  for (; std::ranges::count(frontier, to) == 0; ++level) {
    std::vector<int> next;
    for (const int city : frontier) {
      if (!IsOwn(city) || !levels.emplace(city, level).second) continue;
      for (const int neighbour : Around(city)) {
        if (IsOwn(neighbour) && !levels.contains(neighbour)) next.push_back(neighbour);
      }
    }
    if (next.empty()) return {};
    frontier = std::move(next);
  }
  levels[to] = level;
  return GetRoad(to, levels);
}

/// Walks back from the end. A road that the table lists only one way is a gap, and gives no route.
WarMap::Route WarMap::GetRoad(int to, const std::map<int, int>& levels) const {
  Route route{to};
  for (int level = levels.at(to) - 1; level > 0; --level) {
    const std::vector<int>& around = Around(route.back());
    const auto before = std::ranges::find_if(
        around, [&](int city) { return levels.contains(city) && levels.at(city) == level; });
    if (before == around.end()) return {};
    route.push_back(*before);
  }
  std::ranges::reverse(route);
  return route;
}

bool WarMap::Reaches(int city) const {
  return IsOwn(city) && (city == currentCity || !StartMoveFind(currentCity, city).empty());
}

bool WarMap::CheckCityIsAtk(int city) const {
  return !IsOwn(city) && std::ranges::any_of(Around(city), [this](int neighbour) {
    return neighbour == currentCity || Reaches(neighbour);
  });
}

CityStatus WarMap::StatusOf(int city, UnixSeconds now) const {
  const LiveCity* live = Live(city);
  if (!live || !Info(city)) return CityStatus::Quiet;
  if (now < live->can_atk_time) return CityStatus::Rebuilding;
  if (now > live->can_atk_time && !IsOwn(city) &&
      std::ranges::any_of(Around(city), [this](int neighbour) { return Reaches(neighbour); })) {
    return CityStatus::CanAttack;
  }
  return live->hp < Info(city)->max_hp ? CityStatus::UnderAttack : CityStatus::Quiet;
}

}  // namespace game
