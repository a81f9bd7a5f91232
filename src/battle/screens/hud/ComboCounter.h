#pragma once
#include "ui/Toolkit.h"

namespace game {

class ComboRecoder;

/// The count of skill hits in a row, with a word of praise from four counts on. It fades as the
/// combo is about to lapse.
class ComboCounter final : public Row {
 public:
  void Init(ComboRecoder& recoder);

 private:
  void Frame() override;
  void OnComboCountChange(int count);
  void UpdateComboTitle(int count);

  double lastHit = 0;  // in game time
  Part<Label> comboLabel{this, "Label"};
  Part<Sprite> comboTitle{this, "Title"};
};

}  // namespace game
