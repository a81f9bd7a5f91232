/*
 * Shows the looks of one general and lets him change. OnSetArgs builds the entries, shows them and
 * selects the one he wears; a tap on an item then either goes to its purchase or moves the
 * selection. Selecting alone sends nothing: OnHideFront compares the selection with the worn skin
 * and sends at most one request.
 */
#include "cards/shops/SceneSkin.h"

#include "cards/LogicSkin.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/SkinListModel.h"
#include "features/activities/model/ActivityModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kWardrobeTitle{1270};
constexpr TextId<1> kWardrobePrice{1273};

/// The plain look, then his skins: as the shop offers them, if it does.
std::vector<SkinInfo> WardrobeOf(const GeneralInfo& general) {
  // The id is left out here; OnHideFront takes an id of 0 for the plain look.
  std::vector<SkinInfo> skins{
      {.name = general.name, .desc = {}, .pic = std::to_string(general.pic), .g_id = general.id}};
  const auto& offer = GetModel<ActivityModel>().SkinInfosInShop();
  for (const int id : general.skins) {
    const auto offered = std::ranges::find(offer, id, &SkinInfo::id);
    // A skin found neither in the shop nor in the table is left out.
    const auto skin = offered != offer.end() ? *offered : SkinInfoList::GetSkinInfo(id);
    if (skin) skins.push_back(*skin);
  }
  return skins;
}

}  // namespace

void SceneSkin::OnInitDone() {
  list.OnClick([this](SkinItem& item, Object& clicked) {
    if (!item.BuyIfAsked(clicked)) Select(item.index);
  });
}

void SceneSkin::OnSetArgs(const Args& args) {
  LogicCommon::CreateSceneTopTitle(*content, Text(kWardrobeTitle));
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(args.Int(0));
  if (!general) return;
  name->SetText(general->name);
  camp->SetSpriteName(Format("label_13_{0}", general->country));
  profession->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(general->profession));

  SkinModel& owned = GetModel<SkinListModel>().GetSkinModelByGid(general->id);
  On(owned.skinList, [this] { list.Refresh(); });
  skins = WardrobeOf(*general);
  list.Show(skins, [this](SkinItem& item, const SkinInfo& skin) {
    item.Show(skin, kWardrobePrice, item.index == selected);
  });
  const auto worn = std::ranges::find(skins, owned.crtSkin.Get(), &SkinInfo::id);
  // If the worn skin is not among the entries, the plain look is selected, which WardrobeOf puts
  // first in any case.
  Select(worn == skins.end() ? 0 : int(worn - skins.begin()));
}

void SceneSkin::Select(int entry) {
  selected = entry;
  const SkinInfo& skin = skins[size_t(entry)];
  stage.Show(skin.g_id, skin.id);
  description->SetText(skin.name);
  list.Refresh();
}

void SceneSkin::OnHideFront() {
  // Still empty if OnSetArgs found no such general.
  if (skins.empty()) return;
  const SkinInfo& skin = skins[size_t(selected)];
  auto& wardrobes = GetModel<SkinListModel>();
  const int worn = wardrobes.GetCrtSkinByGid(skin.g_id);
  // A skin that was only tried on is not sent. With 12 worn, selecting an owned 15 sends 15, while
  // going back to the plain look sends 12 again.
  if (skin.id == worn || !wardrobes.IsOwned(skin)) return;
  // The plain look has no number: naming the worn skin again takes it off.
  GetLogic<LogicSkin>().UseSkin(skin.id != 0 ? skin.id : worn);
}

}  // namespace game
