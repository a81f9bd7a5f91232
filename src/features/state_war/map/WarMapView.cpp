/*
 * Draws the cities of the war map and turns taps on them into callbacks for the scene. `Build`
 * ties each cell object to a city id; later, a full list or a piece of news redraws cells from the
 * shared map, which this class only reads. One menu and one marker serve all cities and are moved
 * under the cell concerned. Finding the player takes two steps: the map control moves the picture,
 * then reports back so that the marker can be set.
 */
#include "features/state_war/map/WarMapView.h"

namespace game {

void WarMapView::Build() {
  mapControl = stateMap->GetOrAttach<stateWarMapControl>();
  mapControl->findOver = [this](int city) { FindOver(city); };
  mapControl->TakeGestures(*jingZhou);
  screen.OnTap(stateMap, [this] { CloseclickCity(); });
  const auto choose = [this](const std::function<void(int)>& deed) {
    // Closing only hides the menu. `menuCity` stays, so the deed still gets the right city.
    CloseclickCity();
    deed(menuCity);
  };
  screen.OnTap(look, [=, this] { choose(looked); });
  screen.OnTap(help, [=, this] { choose(helped); });
  for (const Ref<Object>& cell : cells->Children()) AddCell(*cell);
}

/// A cell is named by its city's id.
void WarMapView::AddCell(Object& object) {
  const int city = ToInt(object.Name());
  // The first cell with an id wins; a second one is logged and gets neither data nor taps.
  if (cityModelDic.contains(city)) return Log::Error("城池ID重复" + object.Name());
  auto& cell = object.GetOrAttach<ItemStateWarCity>();
  cityModelDic[city] = cell;
  if (const CityInfo* row = map.Info(city)) cell.InitData(*row);
  cell.rebuildOver = [this](int rebuilt) { RebuildOverDo(rebuilt); };
  screen.OnTap(&cell.Model(), [this, city] { clicked(city); });
  mapControl->TakeGestures(cell.Model().GetObject());
}

Ref<ItemStateWarCity> WarMapView::CellOf(int city) const {
  const auto found = cityModelDic.find(city);
  return found == cityModelDic.end() ? Ref<ItemStateWarCity>() : found->second;
}

void WarMapView::ShowCities() {
  for (const auto& [city, cell] : cityModelDic) {
    ShowCity(city, map.StatusOf(city, ServerNow()), false);
  }
  // The menu is for own cities, so it closes if its city has been lost in the new list.
  if (!map.IsOwn(menuCity)) CloseclickCity();
}

void WarMapView::ShowNews(int city) { ShowCity(city, map.StatusOf(city, ServerNow()), true); }

void WarMapView::ShowCity(int city, CityStatus status, bool useConfig) {
  const LiveCity* live = map.Live(city);
  if (!live || !CellOf(city)) return;
  // The status is the index, so the order must match the enum; the first entry is no effect.
  const Ref<Object> effects[] = {{}, canAttack, rebuilding, underAttack};  // as in `CityStatus`
  CellOf(city)->UpdateData(*live, status, effects[size_t(status)], useConfig);
}

void WarMapView::RebuildOverDo(int city) {
  // A cell that is no longer damaged needs no new status when its rebuilding time ends.
  if (!CellOf(city)->IsDamaged()) return;
  ShowCity(city, map.CheckCityIsAtk(city) ? CityStatus::CanAttack : CityStatus::UnderAttack, false);
}

void WarMapView::ShowMenu(int city) {
  menuCity = city;
  clickCityDo->PutUnder(CellOf(city)->GetObject());
  clickCityDo->SetActive(true);
}

void WarMapView::CloseclickCity() { clickCityDo->SetActive(false); }

void WarMapView::FindPlayer() {
  const Ref<ItemStateWarCity> cell = CellOf(map.currentCity);
  if (!cell) return Log::Warn(Format("不存在对应的城池:{0}", map.currentCity));
  mapControl->FindCity(map.currentCity, cell->GetObject().Position());
}

void WarMapView::FindOver(int city) {
  constexpr float kAboveRoof = 34;
  if (city != map.currentCity) return FindPlayer();  // he has moved on meanwhile
  ItemStateWarCity& cell = *CellOf(city);
  // Half the model's height reaches its top edge: a model 100 high puts the marker 84 above the
  // centre.
  You->PutUnder(cell.GetObject(), {0, cell.Model().Size().y / 2 + kAboveRoof, 0});
  You->SetActive(true);
}

}  // namespace game
