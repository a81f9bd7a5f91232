/*
 * Draws one city and keeps its picture, name plate, wall gauge and status mark in step with the
 * live data. InitData has to come first, as it supplies the settings row that the later updates
 * read. Each UpdateData with that row clears the old mark and countdown before it sets up new
 * ones.
 */
#include "features/state_war/map/ItemStateWarCity.h"

#include "features/state_war/WarWidgets.h"
#include "features/state_war/model/StateWarConfig.h"

namespace game {

void ItemStateWarCity::InitData(const CityInfo& row) {
  info = &row;
  cityName->SetText(row.name);
  UpdateCityUI(row.country);
}

/// Name and bar follow the size of the picture.
void ItemStateWarCity::UpdateCityUI(int country) {
  static constexpr const char* kPlates[] = {"state_war_wei", "state_war_shu", "state_war_wu"};
  // Goes first, because the positions below use the size of the new picture. At 200 by 160 the
  // corner is (-100, -80), which puts the name at (-118, -36) and the gauge at y = -86.
  ShowCityPicture(*cityModel, country, info->city_type);
  cityNameBG->SetSpriteName(country >= 1 && country <= 3 ? kPlates[country - 1] : "");
  const Vector2 corner = -cityModel->Size() / 2.0f;
  cityNameBG->GetObject().SetPosition({corner.x - 18, corner.y + 44, 0});
  cityValue->GetObject().SetPosition({0, corner.y - 6, 0});
  rebuildPlate->SetPosition({0, corner.y - 8, 0});  // over the gauge, clear of the buttons
}

void ItemStateWarCity::UpdateData(const LiveCity& city, CityStatus status, Ref<Object> effect,
                                  bool useConfig) {
  if (!info) return;
  UpdateCityUI(city.country);
  cityValue->SetValue(info->ShareOf(city.hp));
  StopRebuild();
  if (!effect) return;
  currentEffect = effect->Copy(GetObject());
  currentEffect->SetName("effect_" + effect->Name());
  currentEffect->PutUnder(GetObject());
  currentEffect->SetActive(true);
  if (status != CityStatus::Rebuilding) return;

  const int seconds = useConfig ? StateWarConfig::GetInt("city_reset_time") * 60
                                : int(city.can_atk_time - ServerNow());
  // The time is already past, so the mark just copied is taken away again and `rebuildOver` is not
  // called.
  if (seconds < 0) return StopRebuild();
  rebuildPlate->SetActive(true);
  const auto draw = [this](int left) { labelRebuildTime->SetText(MinutesText(std::max(left, 0))); };
  const auto end = [this] {
    // Clears the mark before the callback, which may update this same city.
    StopRebuild();
    if (rebuildOver) rebuildOver(info->id);
  };
  rebuilding.From(seconds, {.first = 0, .order = LowerThenDraw, .draw = draw, .end = end});
}

void ItemStateWarCity::StopRebuild() {
  rebuilding.Stop();
  rebuildPlate->SetActive(false);
  if (currentEffect) currentEffect->Destroy();
}

}  // namespace game
