#pragma once
#include "features/equipment/model/DivineTroopsModel.h"
#include "features/equipment/model/WeaponRules.h"
#include "ui/Toolkit.h"

namespace game {

/// Base of the three tabs of a divine weapon. Each has a view, and a pane that slides in beside it.
class WeaponTab : public Row {
 public:
  /// Turns to a weapon; 0 = no weapon.
  void ShowWeapon(int weapon) {
    if (std::exchange(weaponId, weapon) != weapon) Forget();
    Draw();
  }
  /// Hides the pane at once.
  void HidePane() {
    pane.Set(false);
    Draw();
  }

 protected:
  virtual void Draw() = 0;
  /// Drops what the player has chosen for the weapon before.
  virtual void Forget() {}
  /// Returns null if the weapon is not activated.
  const DivineTroopsModel::Weapon* Owned() const { return model.GetCDivineTroopsById(weaponId); }

  DivineTroopsModel& model = GetModel<DivineTroopsModel>();
  int weaponId = 0;
  SlidePane pane{this, "Pane", {.hidden = {-1300, -8, -20}, .shown = {-536, -6, -20}}};
  Part<Object> btnHide{this, "Pane/btnHide"};
};

}  // namespace game
