#pragma once
#include "features/activities/model/BatchOffer.h"
#include "features/shared/shops/CountPicker.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Asks how many of one offer the player wants, and shows what they cost together.
class BatchDialog : public PanelBase {
 protected:
  static constexpr DialogSpec BatchSpec(PanelName name) {
    return {.panelSign = name,
            .skin = "Game/Shop/PanelShopBatch",
            .maskStyle = BlackAlpha,
            .endsWithScene = true};
  }

  /// `left` and `had` are how many can still be bought, and how many have been.
  void ShowOffer(BatchOffer shown, int count, int left, int had);
  virtual void Buy(int count);

  BatchOffer offer;

 private:
  void OnInitSkinDone() final;

  ItemStrip item{this, "Item", {.showNum = false, .pivot = Pivot::Center}};
  Part<Label> labelTitle{this, "labelTitle"};
  Part<Label> explained{this, "explained"};
  Part<Object> numPanel{this, "numPanel"};
  CountPicker picker{this, "numPanel"};
  Part<Sprite> currency{this, "shopType"};
  Part<Label> price{this, "price"};
  Part<Label> desc{this, "desc"};
  Part<Object> badge{this, "circleNum"};
  Part<Label> badgeText{this, "circleNum/labelshopNum"};
  Part<Object> btnBuy{this, "Foot/BtnBuy"};
};

/// The purchase in a shop, which hears the answer and closes this dialog. Arguments: the
/// `BatchOffer`, how many can still be bought, how many have been.
class PanelShopBatch final : public BatchDialog {
 public:
  static constexpr DialogSpec spec = BatchSpec(PanelName::PanelShopBatch);

 private:
  void OnSetArgs(const Args& args) override;
  void Buy(int count) override;

  GuideButton guideBuy{this, BtnId::PanelShopBatch_OK, "Foot/BtnBuy"};
};

/// What a purchase has brought: of goods that are used at once, what using them gives.
Items BroughtBy(const Resshopbuy_Pb& reply, const ItemData& goods);

/// Buys what the player lacks on the spot. Arguments: the item's id and kind, the count to suggest,
/// and optionally a `std::function<void()>` to call after the purchase.
class PanelShortcutShop final : public BatchDialog {
 public:
  static constexpr DialogSpec spec = BatchSpec(PanelName::PanelShortcutShop);

 private:
  void OnSetArgs(const Args& args) override;
  void OnInitDone() override;
  void TakeGoods(const Resshoppropinfo_Pb* stock);
  void TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked);
};

}  // namespace game
