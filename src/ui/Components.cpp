#include "ui/Components.h"

#include "ui/UIAltasTag.h"
#include "ui/buttons/ERadioButton.h"
#include "ui/carousel/EVerticalFanScrollView.h"
#include "ui/carousel/InertialMotor.h"
#include "ui/carousel/RoundAllItem.h"
#include "ui/common/BoxTopTitle.h"
#include "ui/common/WayBack.h"
#include "ui/common/WebLinks.h"
#include "ui/generals/CommonHead.h"
#include "ui/generals/GHeadCircular.h"
#include "ui/generals/ItemGoddess.h"
#include "ui/lists/ListInlay.h"
#include "ui/lists/PUIWrapContent.h"
#include "ui/motion/EDestroyGameObject.h"
#include "ui/motion/FXWarmmingUpLabel.h"
#include "ui/motion/PSpringPosition.h"

namespace game {

void AddUiTypes(engine::ComponentTypes& types) {
  types.Add<UIAltasTag>("AtlasTag");
  types.Add<GHeadCircular>("GHeadCircular");
  types.Add<BoxTopTitle>("TopTitle");
  types.Add<CommonHeadGroup>("HeadGroup");
  types.Add<ItemGoddess>("ItemGoddess");
  // What is clicked
  types.Add<EButton>("Button");
  types.Add<ECheckButton>("CheckButton");
  types.Add<ERadioButton>("RadioButton");
  types.Add<WebLinks>("WebLinks");
  types.Add<WayBack>("WayBack");
  // What scrolls
  types.Add<PUIWrapContent>("ItemList");
  types.Add<PUITableWrapContent>("ItemTable");
  types.Add<ListInlay>("ListInlay");
  types.Add<EVerticalFanScrollView>("FanView");
  // What turns
  types.Add<CyclicCarousel3D>("Carousel");
  types.Add<CarouselCenterOnChild>("CarouselCentring");
  types.Add<InertialMotor>("CarouselMotor");
  types.Add<DragCarousel>("DragCarousel");
  types.Add<UIDragWrap>("KeepDrags");
  types.Add<RoundAllItem>("RoundSelector");
  types.Add<RoundDrag>("RoundDrag");
  // What moves by itself
  types.Add<PSpringPosition>("SpringPosition");
  types.Add<FXWarmmingUpLabel>("RisingWords");
  types.Add<EDestroyGameObject>("EndAfter");
}

}  // namespace game
