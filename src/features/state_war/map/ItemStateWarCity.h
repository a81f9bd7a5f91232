#pragma once
#include <functional>

#include "engine/widgets/ProgressBar.h"
#include "features/state_war/model/WarMap.h"
#include "ui/Toolkit.h"

namespace game {

/// A city on the war map: its picture in the owner's colours, its name, its walls' state, and a
/// mark for what is going on there.
class ItemStateWarCity final : public Row {
 public:
  /// Called with the city's id when its rebuilding has been counted down.
  std::function<void(int city)> rebuildOver;

  void InitData(const CityInfo& row);
  /// `effect` is copied as the mark of the status. With `useConfig` a rebuilding takes the whole
  /// time of the settings, else it ends when the city says.
  void UpdateData(const LiveCity& city, CityStatus status, Ref<Object> effect, bool useConfig);

  bool IsDamaged() { return cityValue->Value() < 1; }
  Sprite& Model() { return *cityModel; }

 private:
  void UpdateCityUI(int country);
  void StopRebuild();

  const CityInfo* info = nullptr;
  Ref<Object> currentEffect;
  Countdown rebuilding{this};
  Part<Sprite> cityModel{this, "city_model"};
  Part<Sprite> cityNameBG{this, "city_name"};
  Part<Label> cityName{this, "city_name/label"};
  Part<ProgressBar> cityValue{this, "city_value"};
  Part<Object> rebuildPlate{this, "Rebuild"};
  Part<Label> labelRebuildTime{this, "Rebuild/labelRebuildTime"};
};

}  // namespace game
