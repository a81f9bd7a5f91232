/*
 * Ties names to the gallery's component types, so that a skin can ask for a component by name. The
 * small parts that pages share come first, then the components of single pages.
 */
#include "client/gallery/Pages.h"

#include "client/gallery/pages/CardsPage.h"
#include "client/gallery/pages/GeneralsPage.h"
#include "client/gallery/pages/KindsPage.h"
#include "client/gallery/pages/MessagesPage.h"
#include "client/gallery/pages/RecycledPage.h"
#include "client/gallery/pages/SkillRange.h"
#include "client/gallery/pages/TabsPage.h"
#include "client/gallery/pages/WheelsPage.h"
#include "client/gallery/parts/BarRunner.h"
#include "client/gallery/parts/ChoiceMark.h"
#include "client/gallery/parts/CurveLanes.h"
#include "client/gallery/parts/Encore.h"
#include "client/gallery/parts/LinkFollower.h"
#include "client/gallery/parts/LookShow.h"
#include "client/gallery/parts/PageLink.h"
#include "client/gallery/parts/Rows.h"

namespace game {

// The string is what counts for a skin: a class can be renamed freely while its string stays, but
// a changed string has to be changed in the skins that use it too. A new component needs its
// header above and a line here.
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
