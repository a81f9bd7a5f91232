#include "client/gallery/Pages.h"

#include "client/gallery/BarRunner.h"
#include "client/gallery/BattlePage.h"
#include "client/gallery/ChoiceMark.h"
#include "client/gallery/DialogPage.h"
#include "client/gallery/PageLink.h"

namespace game {

void AddGalleryTypes(engine::ComponentTypes& types) {
  types.Add<PageLink>("PageLink");
  types.Add<ChoiceMark>("ChoiceMark");
  types.Add<BarRunner>("BarRunner");
  types.Add<BattlePage>("BattlePage");
  types.Add<DialogPage>("DialogPage");
}

}  // namespace game
