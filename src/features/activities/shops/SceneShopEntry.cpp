/*
 * Builds a street of stalls from a fixed table of shops. `OnShowDone` picks the doors that are
 * open at that moment, gives each a row with a picture, and has a tap switch to the door's scene.
 * Whether a shop is open is worked out anew whenever `OnShowDone` runs, not kept between visits.
 */
#include "features/activities/shops/SceneShopEntry.h"

#include "engine/skins/Skin.h"
#include "features/activities/model/ShopStock.h"
#include "player/model/Unlock.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kStreetTitle{2234};

struct ShopDoor {
  ShopType kind;
  UnlockId unlock;
  const char* picture;
  SceneType scene;

  bool IsOpen() const {
    // The equipment shop needs its config value to be 1 as well as its unlock; the other kinds
    // depend on the unlock alone.
    if (kind == ShopType::EquipShop && ClientConfig::GetInt("EquipShop") != 1) return false;
    return CheckUnlock(unlock);
  }
  void Enter() const {
    constexpr int kExploitGoodsPage = 0;
    kind == ShopType::StateWarsExploitShop ? SwitchTo(scene, kExploitGoodsPage) : SwitchTo(scene);
  }
};

// `copy_if` keeps this order, so it is also the order in which the open doors are handed to the
// list.
constexpr ShopDoor kShopDoors[] = {
    {ShopType::NormalShop, UnlockId::Shop, "NormalShop", SceneType::SceneShop},
    {ShopType::FriendShop, UnlockId::Shop, "FriendShop", SceneType::SceneFriendShop},
    {ShopType::UnionShop, UnlockId::Union, "UnionShop", SceneType::SceneCorpsMall},
    {ShopType::BestKingShop, UnlockId::SceneBestKing, "BestKingShop", SceneType::SceneBestKingMall},
    {ShopType::StateWarsExploitShop, UnlockId::CountryWar, "StateWarsExploitShop",
     SceneType::SceneStateWarsExploit},
    {ShopType::EquipShop, UnlockId::Shop, "EquipShop", SceneType::SceneEquipShop},
    {ShopType::CarnivalShop, UnlockId::Shop, "CarnivalShop", SceneType::SceneCarnivalShop},
};

}  // namespace

void SceneShopEntry::OnShowDone() {
  if (const auto bar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kStreetTitle)))
    guideBack.Bind(bar->BtnBack());
  std::vector<ShopDoor> open;
  std::ranges::copy_if(kShopDoors, std::back_inserter(open), &ShopDoor::IsOpen);
  seWrap.Show(open, [this](Stall& stall, const ShopDoor& door) {
    stall.GetObject().SetName(std::to_string(int(door.kind)));
    // A row can be filled again, so its earlier picture is destroyed before the new one is made;
    // otherwise they would pile up under `picture`.
    if (stall.shown) stall.shown->Destroy();
    stall.shown = Skin::Make(Format("ImgShop/{0}", door.picture), stall.picture);
    // The door is captured by value, because `open` is local and gone once `OnShowDone` returns.
    stall.OnTap(&stall, [door] { door.Enter(); });
    if (door.kind == ShopType::FriendShop) guideFriendShop.Bind(stall.GetObject());
  });
}

}  // namespace game
