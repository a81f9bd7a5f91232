/*
 * Fills the tile of one skin and sends its purchase, and shows a general in a chosen skin.
 * SkinItem::Show keeps the skin's id, which BuyIfAsked later buys, so a tile has to be filled
 * before clicks are passed to it. Price, currency, badge and discount are written only for a skin
 * on offer; for others the parts that hold them are hidden.
 */
#include "cards/shops/SkinItem.h"

#include "app/assets/ResourceMgr.h"
#include "cards/LogicSkin.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/SkinListModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/GPreview.h"

namespace game {
namespace {

constexpr TextId kSkinOwned{1272}, kSkinNotOnSale{1274};
constexpr int kPaidInGold = 2;

}  // namespace

void SkinItem::Show(const SkinInfo& skin, TextId<1> priceNote, bool isSelected) {
  skinId = skin.id;
  ResourceMgr::SetUISprite(picture, ResourceType::IconGHead, skin.pic);
  name->SetText(skin.name);
  selected->SetActive(isSelected);

  const bool isOwned = GetModel<SkinListModel>().IsOwned(skin);
  // Owning comes first: a skin that the player has is not offered, even if the shop sells it.
  const bool isOffered = !isOwned && skin.sellInShop;
  label->SetText(isOwned     ? Text(kSkinOwned)
                 : isOffered ? Text(priceNote, skin.price)
                             : Text(kSkinNotOnSale));
  btnBuy->SetActive(isOffered);
  badge->GetObject().SetActive(isOffered && (skin.type == 1 || skin.type == 2));
  discount->SetActive(isOffered && skin.salePrt != 100);
  if (isOffered) ShowOffer(skin);
}

void SkinItem::ShowOffer(const SkinInfo& skin) {
  price->SetText(skin.SalePrice());
  currency->SetSpriteName(skin.money_type == kPaidInGold ? "label_21_6" : "label_21_5");
  badge->SetSpriteName(skin.type == 1 ? "label_31_2" : "label_31_3");
  // Turns hundredths into tenths, as Chinese shops state a price cut: 85 reads 8.5. At 100 Show
  // hides the whole mark.
  discountLabel->SetText(NumberText(float(skin.salePrt) / 10));
}

bool SkinItem::BuyIfAsked(const Object& clicked) const {
  if (clicked.Name() != "BtnBuy") return false;
  GetLogic<LogicSkin>().BuySkin(skinId);
  return true;
}

void FittingStage::Show(int general, int skin) {
  // The preview is made at the first call and kept; later calls change just the general and the
  // skin.
  if (!preview) {
    preview = LogicCommon::CreateGPreview();
    preview->GetObject().PutUnder(*place);
    preview->SetDepth(2);
  }
  preview->SetGeneralByGId(general, true, skin);
}

}  // namespace game
