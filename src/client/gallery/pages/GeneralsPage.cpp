/*
 * Lays out the generals of the tables in rows of eight. For each one the child "Place" is copied,
 * its name and country are filled in, and a preview is put under it.
 */
#include "client/gallery/pages/GeneralsPage.h"

#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/GeneralInfo.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/GPreview.h"

namespace game {

using namespace engine;

void GeneralsPage::Created() {
  constexpr int kInRow = 8;
  constexpr Vector3 kFirst{-434, 28, 0}, kRight{124, 0, 0}, kDown{0, -252, 0};
  const Ref<Object> place = Find("Place");
  // The pattern itself stays hidden, so each copy has to be switched on.
  place->SetActive(false);
  int count = 0;
  for (const GeneralInfo* general : GeneralInfoList::GetAllList()) {
    // Left out before `count` rises, so no gap remains.
    if (general->profession >= God) continue;
    Object& own = place->Copy(GetObject());
    own.SetName("General" + std::to_string(general->id));
    own.SetActive(true);
    // The eleventh, with `count` 10, stands in column 2 of row 1: x = -434 + 248 = -186, y = 28 -
    // 252 = -224.
    own.SetPosition(kFirst + kRight * float(count % kInRow) + kDown * float(count / kInRow));
    own.Find("Name")->Get<Label>()->SetText(general->name);
    own.Find("Country")->Get<Sprite>()->SetSpriteName(
        CardAtlasSetDef::GetTeamSpByType(general->country));
    GPreview& preview = LogicCommon::CreateGPreview();
    preview.GetObject().PutUnder(own);
    preview.SetScale(0.8f);
    preview.SetDepth(2);
    preview.SetGeneral(general, true);
    ++count;
  }
}

}  // namespace game
