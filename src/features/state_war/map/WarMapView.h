#pragma once
#include <functional>
#include <map>

#include "features/state_war/map/ItemStateWarCity.h"
#include "features/state_war/map/stateWarMapControl.h"

namespace game {

/// The land on the war's screen: a cell for each city, the player's marker, and the menu of one of
/// his country's cities.
class WarMapView {
 public:
  WarMapView(SpriteBase* screen, const WarMap& map) : screen(*screen), map(map) {}

  // Each is called with a city's id.
  std::function<void(int city)> clicked, looked, helped;

  /// Call this once the skin stands.
  void Build();
  void ShowCities();
  /// Shows one city anew, of which the chat has told.
  void ShowNews(int city);
  void ShowMenu(int city);
  void CloseclickCity();
  /// Centres the map on the player, and then puts his marker there.
  void FindPlayer();

 private:
  void AddCell(Object& object);
  Ref<ItemStateWarCity> CellOf(int city) const;
  void ShowCity(int city, CityStatus status, bool useConfig);
  void RebuildOverDo(int city);
  void FindOver(int city);

  SpriteBase& screen;
  const WarMap& map;
  std::map<int, Ref<ItemStateWarCity>> cityModelDic;
  Ref<stateWarMapControl> mapControl;
  int menuCity = 0;

  Part<Object> stateMap{&screen, "Map/stateWarMap"};
  Part<Object> cells{&screen, "Map/stateWarMap/Map_City"};
  Part<Object> jingZhou{&screen, "Map/stateWarMap/BtnJingZhou"};
  Part<Object> You{&screen, "Map/stateWarMap/You"};
  Part<Object> clickCityDo{&screen, "Map/stateWarMap/CityDo"};
  Part<Object> look{&screen, "Map/stateWarMap/CityDo/look"};
  Part<Object> help{&screen, "Map/stateWarMap/CityDo/help"};
  Part<Object> canAttack{&screen, "Map/stateWarMap/Effect/can_atk"};
  Part<Object> rebuilding{&screen, "Map/stateWarMap/Effect/rebuild"};
  Part<Object> underAttack{&screen, "Map/stateWarMap/Effect/be_atk"};
};

}  // namespace game
