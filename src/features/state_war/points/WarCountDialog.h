#pragma once
#include "features/shared/shops/CountPicker.h"
#include "features/state_war/WarWidgets.h"

namespace game {

/// Base of the war's two dialogs that ask how many the player wants, and hand the count back.
class WarCountDialog : public WarPanel {
 public:
  std::function<void(int count)> batchBack;

 protected:
  void OnInitDone() final {
    OnButton("BtnBuy", [this] {
      if (const auto buy = std::exchange(batchBack, nullptr)) buy(picker.Count());
      Close();
    });
  }

  Part<Label> labelName{this, "labelTitle"};
  CountPicker picker{this, "numPanel"};
  Part<Sprite> iconCoin{this, "shopType"};
  Part<Label> labelCoin{this, "price"};
  Part<Object> circleIcon{this, "circleNum"};
  Part<Label> labelMaxNum{this, "circleNum/labelshopNum"};
  Part<Object> btnBuy{this, "Foot/BtnBuy"};
};

}  // namespace game
