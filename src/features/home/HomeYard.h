#pragma once
#include "cards/model/CardModel.h"
#include "engine/widgets/Label.h"
#include "ui/generals/GPreview.h"
#include "ui/lists/Copies.h"

namespace game {

/// Where a general stands in the yard, with his name above his head.
struct YardPlace : Row {
  Ref<GPreview> preview;
  Part<Object> plate{this, "Plate"};
  Part<Label> name{this, "Plate/Name"}, level{this, "Plate/Level"};
};

/// The yard before the player's hall, where his strongest generals stand.
class HomeYard final : public Row {
 private:
  void Created() override;
  void Update();
  static void Show(YardPlace& place, const CardRecord& card);

  Copies<YardPlace> places{this};
};

}  // namespace game
