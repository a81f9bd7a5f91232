#include "ui/Components.h"

#include "ui/buttons/ERadioButton.h"
#include "ui/lists/PUIWrapContent.h"
#include "ui/motion/PSpringPosition.h"

namespace game {

void AddUiTypes(engine::ComponentTypes& types) {
  // What is clicked
  types.Add<EButton>("Button");
  types.Add<ECheckButton>("CheckButton");
  types.Add<ERadioButton>("RadioButton");
  // What scrolls
  types.Add<PUIWrapContent>("ItemList");
  types.Add<PUITableWrapContent>("ItemTable");
  types.Add<PSpringPosition>("SpringPosition");
}

}  // namespace game
