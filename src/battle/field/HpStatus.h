#pragma once
#include "battle/unit/Person.h"
#include "engine/widgets/ProgressBar.h"

namespace game {

/// The life bar over a unit's head. It shows for a moment after each change, and a paler fill
/// trails behind what was lost.
class HpStatus final : public Component {
 public:
  /// Binds it to a unit, or with null lets go of the last one. It is hidden afterwards.
  void SetPerson(Person* value);
  Person* person() const { return unit; }

  void UpdateHp(bool afterimage);
  void StartDisplay();
  void StopDisplay();
  bool isDisplaying() const { return GetObject().IsActive(); }

 private:
  void Created() override;
  void LateFrame() override;
  void Follow();
  void StartTimer();
  void BreakHide();

  Person* unit = nullptr;
  Listeners onUnit{this};
  Ref<ProgressBar> fill, trail;
  Call timer;
};

}  // namespace game
