#include "client/gallery/Pages.h"

#include "client/gallery/BarRunner.h"
#include "client/gallery/CardsPage.h"
#include "client/gallery/ChoiceMark.h"
#include "client/gallery/CurveLanes.h"
#include "client/gallery/Encore.h"
#include "client/gallery/GeneralsPage.h"
#include "client/gallery/KindsPage.h"
#include "client/gallery/LinkFollower.h"
#include "client/gallery/LookShow.h"
#include "client/gallery/MessagesPage.h"
#include "client/gallery/PageLink.h"
#include "client/gallery/RecycledPage.h"
#include "client/gallery/Rows.h"
#include "client/gallery/SkillRange.h"
#include "client/gallery/TabsPage.h"
#include "client/gallery/WheelsPage.h"

namespace game {

void AddGalleryTypes(engine::ComponentTypes& types) {
  types.Add<PageLink>("PageLink");
  types.Add<LinkFollower>("LinkFollower");
  types.Add<ChoiceMark>("ChoiceMark");
  types.Add<BarRunner>("BarRunner");
  types.Add<CurveLanes>("CurveLanes");
  types.Add<LookShow>("LookShow");
  types.Add<Rows>("Rows");
  types.Add<Encore>("Encore");
  types.Add<GeneralsPage>("GeneralsPage");
  types.Add<RecycledPage>("RecycledPage");
  types.Add<SkillRange>("SkillRange");
  types.Add<TabsPage>("TabsPage");
  types.Add<WheelsPage>("WheelsPage");
  types.Add<MessagesPage>("MessagesPage");
  types.Add<KindsPage>("KindsPage");
  types.Add<CardsPage>("CardsPage");
}

}  // namespace game
