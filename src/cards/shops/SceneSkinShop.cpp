/*
 * Offers the activity's skins from a copy made when the scene is shown. A tap on an item either
 * goes to its purchase or selects it, and a change in a general's owned skins redraws the list.
 */
#include "cards/shops/SceneSkinShop.h"

#include "cards/model/SkinListModel.h"
#include "features/activities/model/ActivityModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kSkinShopTitle{1271};
constexpr TextId<1> kFullPrice{2201};

}  // namespace

void SceneSkinShop::OnShowDone() {
  LogicCommon::CreateSceneTopTitle(*content, Text(kSkinShopTitle));
  label->SetText("");
  skins = GetModel<ActivityModel>().SkinInfosInShop();
  for (const SkinInfo& skin : skins) {
    On(GetModel<SkinListModel>().GetSkinModelByGid(skin.g_id).skinList, [this] { list.Refresh(); });
  }
  list.OnClick([this](SkinItem& item, Object& clicked) {
    if (!item.BuyIfAsked(clicked)) Select(item.index);
  });
  list.Show(skins, [this](SkinItem& item, const SkinInfo& skin) {
    item.Show(skin, kFullPrice, item.index == selected);
  });
  // Select reads its entry without a check of the range, so an empty offer must not reach it.
  if (!skins.empty()) Select(0);
}

void SceneSkinShop::Select(int entry) {
  selected = entry;
  const SkinInfo& skin = skins[size_t(entry)];
  stage.Show(skin.g_id, skin.id);
  label->SetText(skin.name);
  list.Refresh();
}

}  // namespace game
