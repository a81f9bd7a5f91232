#include "engine/skins/EngineTypes.h"

#include "engine/draw/cameras/Camera.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/PuppetPart.h"
#include "engine/motion/Shape.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Upright.h"
#include "engine/play/Meant.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/Placement.h"
#include "engine/widgets/layout/Table.h"
#include "engine/widgets/press/PressOffset.h"
#include "engine/widgets/press/PressScale.h"
#include "engine/widgets/press/PressSprite.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "engine/widgets/scrolling/ScrollBar.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/text/TextInput.h"

namespace engine {

void AddEngineTypes(ComponentTypes& types) {
  // What is seen
  types.Add<Panel>("Panel");
  types.Add<Sprite>("Sprite");
  types.Add<Label>("Label");
  types.Add<PictureWidget>("Picture");
  types.Add<Camera>("Camera");
  types.Add<Puppet>("Puppet");
  types.Add<PuppetPart>("PuppetPart");
  types.Add<Particles>("Particles");
  types.Add<Shape>("Shape");
  types.Add<Dye>("Dye");
  types.Add<Upright>("Upright");
  // What moves
  types.Add<Tween>("Tween");
  types.Add<Clips>("Clips");
  // What is touched
  types.Add<TapBox>("TapBox");
  types.Add<PressScale>("PressScale");
  types.Add<PressOffset>("PressOffset");
  types.Add<PressSprite>("PressSprite");
  types.Add<TextInput>("TextInput");
  types.Add<ProgressBar>("ProgressBar");
  types.Add<Slider>("Slider");
  // What places itself
  types.Add<Dock>("Dock");
  types.Add<Inset>("Inset");
  types.Add<Hug>("Hug");
  // What holds others
  types.Add<Grid>("Grid");
  types.Add<Table>("Table");
  types.Add<ScrollView>("ScrollView");
  types.Add<ScrollBar>("ScrollBar");
  types.Add<DragScroll>("DragScroll");
  // What plays look at
  types.Add<Meant>("Meant");
}

}  // namespace engine
