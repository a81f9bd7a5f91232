/*
 * Declares the page of the flash sale and the small panel for tomorrow's goods. The page holds the
 * server's goods in `curRush`, which its list shows and its reply handlers change in place. It
 * passes `nexRush` as the only argument to the second panel, which asks the server for nothing
 * itself.
 */
#pragma once
#include "features/shared/events/HubPage.h"
#include "features/shared/shops/GoodsCell.h"
#include "net/messages/Shops.pb.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Today's few goods at a low price, while their stock lasts. Each can be bought once.
class PanelFlashsale final : public HubPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelFlashsale, "Game/Activity/PanelFlashsale");

 private:
  void OnInitDone() override;
  void ShowPeriod();
  void TakeGoods(const Resgetrushinfo_Pb& reply);
  void TakeStock(const Resgetrushcurnum_Pb& reply);
  void FillGoods(GoodsCell& cell, const Rushcur& goods);
  void Buy(int id);

  // Holds stock and purchase marks as well as the goods, so a change here needs `wrap.Refresh()`
  // to become visible.
  std::vector<Rushcur> curRush;
  // While this is empty, `btnTomorrow` is hidden.
  Items nexRush;

  Part<Label> period{this, "Banner/Time/Label"};
  Part<Object> btnTomorrow{this, "Banner/BtnTomorrow"};
  List<GoodsCell> wrap{this, "Shelves/Items", {.perLine = 2}};
};

/// What the flash sale offers tomorrow. Argument: the items.
class PanelTomorrowGoods final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelTomorrowGoods,
                                   .skin = "Game/Activity/PanelTomorrowGoods",
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemTomorrowGoods : Row {
    ItemStrip item{this, "Item", {.showName = true, .pivot = Pivot::Center}};
  };

  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }
  // Reads argument 0 as `Items`, so whoever opens the panel must pass exactly that type.
  void OnSetArgs(const Args& args) override;

  List<ItemTomorrowGoods> wrap{this, "PanelScrollView/Child", {.perLine = 3}};
};

}  // namespace game
