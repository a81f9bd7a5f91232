#pragma once
#include "features/rewards/model/EventValues.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A ring of rewards around a pool. Each wish wins the next one, and each ring pays more.
class PanelWishPool final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelWishPool, "Game/Activity/PanelWishPool");

 private:
  struct ItemWishpool : Row {
    void SetWishPoolItem(const Items& group, bool isPassed, bool isCurrent);
    void SetTweenThReset();

    bool isBobbing = false;
    Part<Sprite> icon{this, "icon"};
    Part<Label> num{this, "num"};
    Part<Object> select{this, "select"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowPool(const Resaicountgetitem_Pb& state);
  void TakeWish(const Resaicountgetitem_Pb& state);

  WishTerms terms{TextParts("", '|')};
  float scaleNum = 1;

  Copies<ItemWishpool> propList{this, "PanelContent/Ring"};
  Part<Object> wellEffect{this, "PanelContent/Scence_Wishing Well_02"};
  Part<Object> btnDescribe{this, "PanelContent/btnDescribe"};
  Part<Object> panelDescribe{this, "PanelContent/panelDescribe"};
  Part<Label> price{this, "PanelContent/value"};
  Part<Object> counter{this, "PanelContent/icon"};
  Part<Label> freeTimes{this, "PanelContent/icon/Times"};
  Part<Label> wishLabel{this, "PanelContent/BtnWish/Label"};
};

}  // namespace game
