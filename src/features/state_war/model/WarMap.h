#pragma once
#include <map>
#include <vector>

#include "engine/text/Dates.h"
#include "features/state_war/model/CityInfo.h"

namespace game {

/// A city as the server last told of it.
struct LiveCity {
  int city = 0, country = 0, hp = 0;
  engine::UnixSeconds can_atk_time;  // it is being rebuilt until then
};

enum class CityStatus { Quiet, CanAttack, Rebuilding, UnderAttack };

/// The cities of the state war, who holds them, and the ways between them for one player.
class WarMap {
 public:
  /// The cities to enter one after the other; empty if there is no way.
  using Route = std::vector<int>;

  /// If two rows have one id, the first counts.
  explicit WarMap(const std::vector<const CityInfo*>& rows);

  int country = 0;      // the player's
  int currentCity = 0;  // where he stands; 0 until the server has said

  void SetCities(const std::vector<LiveCity>& cities);
  bool HasCities() const { return !cityServerDic.empty(); }

  // These return null for a city that the table, or the server's list, lacks.
  const CityInfo* Info(int city) const;
  const LiveCity* Live(int city) const;
  LiveCity* Live(int city);

  bool IsOwn(int city) const;
  /// Returns the first capital of the player's country in the table, or 0.
  int Capital() const;

  /// Finds a shortest way through the player's cities. A direct neighbour is reached whoever holds
  /// it.
  Route StartMoveFind(int from, int to) const;
  /// Returns whether the city is an enemy's and borders one in which the player stands or which he
  /// reaches.
  bool CheckCityIsAtk(int city) const;
  CityStatus StatusOf(int city, engine::UnixSeconds now) const;

 private:
  const std::vector<int>& Around(int city) const;
  bool Reaches(int city) const;
  Route GetRoad(int to, const std::map<int, int>& levels) const;

  std::vector<const CityInfo*> inOrder;
  std::map<int, const CityInfo*> cityInfoDic;
  std::map<int, LiveCity> cityServerDic;
};

}  // namespace game
