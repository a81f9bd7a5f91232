#pragma once
#include "features/state_war/model/ExploitStock.h"
#include "features/state_war/points/WarCountDialog.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Asks how many of the exploit shop's goods the player wants. Argument 0: the
/// `StateWarsExploitData`.
class PanelStateWarShopBuy final : public WarCountDialog {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarShopBuy, "Game/Shop/PanelShopBatch");

 private:
  void OnSetArgs(const Args& args) override {
    constexpr int kMostAtOnce = StateWarsExploitData::kLargestLimit + 1;
    const auto goods = args.Value<StateWarsExploitData>(0);
    const ItemData offered(goods.row.item_type, goods.row.item_id, 1);
    item.Show(Items{offered});
    labelName->SetText(LogicItem::GetItemName(offered));
    iconCoin->SetSpriteName("label_92");
    circleIcon->SetActive(goods.buyNum < kMostAtOnce);
    labelMaxNum->SetText(std::max(goods.buyNum, 0));
    picker.changed = [this, goods](int count) {
      labelCoin->SetText(goods.PriceOf(count));
      SetLook(btnBuy, "btn_1", count > 0 ? ButtonLook::Normal : ButtonLook::Disabled);
    };
    picker.mayExceed = true;
    picker.Begin(1, std::min(goods.buyNum, kMostAtOnce));
  }

  ItemStrip item{this, "Item", {.showNum = false, .pivot = Pivot::Center}};
};

}  // namespace game
