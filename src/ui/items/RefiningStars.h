#pragma once
#include "cards/model/equipment/CardNEquipModel.h"
#include "engine/widgets/Sprite.h"
#include "ui/Part.h"

namespace game {

/// How far a piece of equipment is refined, in five stars that lie below one object.
class RefiningStars {
 public:
  RefiningStars(PartOwner* owner, const std::string& path)
      : row(owner, path), stars(owner, path + "/star{0}", 0, 4) {}

  /// Nothing is shown for what cannot be refined.
  void Show(const NEQModel* equipment) {
    const bool shows = equipment && equipment->eqInfo && equipment->eqInfo->refining_id > 0;
    Show(shows, shows ? equipment->Stars() : 0);
  }
  void Show(bool shows, int lit) {
    row->SetActive(shows);
    for (int i = 0; i < stars.Count(); ++i) stars[i]->SetSpriteName(i < lit ? "star" : "star_0");
  }

 private:
  Part<Object> row;
  Parts<Sprite> stars;
};

}  // namespace game
