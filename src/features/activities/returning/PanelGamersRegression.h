/*
 * Declares a dialog whose three tab buttons stand over two containers: a list of claim rows and a
 * two-column list of goods. `Tabs` yields the page, `ShowPage` takes it as a plain number, and
 * there is a separate method for filling each of the three kinds of content from `UserBackModel`.
 */
#pragma once
#include "features/activities/model/UserBackModel.h"
#include "features/shared/events/ClaimButton.h"
#include "features/shared/events/EventClock.h"
#include "features/shared/shops/GoodsCell.h"

namespace game {

/// Welcomes a player back: gifts for logging in and for paying, and goods at a discount.
/// Argument: the page to begin with.
class PanelGamersRegression final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelGamersRegression,
                                   .skin = "Game/Activity/PanelGamersRegression",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};
  // The enumerators stand in the same order as the button paths given to `tabs`: `loginPage` is 0
  // like "PageBtns/BtnLogin", `amasPayPage` is 2 like "PageBtns/BtnAmasPay". Keep both lists in
  // step when a page is added or moved.
  enum GRPageType { loginPage, discountPage, amasPayPage };

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  ClaimState StateOf(const BackLoginInfo& day) const;
  ClaimState StateOf(const BackPayInfo& tier) const;
  bool HasClaim() const;
  UnixSeconds End() const;
  void ShowPage(int page);
  void ShowLogins();
  void ShowDiscounts();
  void FillDiscount(GoodsCell& cell, const BackShopInfo& goods);
  void ShowPayments();

  UserBackModel& model = GetModel<UserBackModel>();

  Tabs tabs{this,
            "PanelGamersRegression.grBtn",
            {"PageBtns/BtnLogin", "PageBtns/BtnDiscounts", "PageBtns/BtnAmasPay"}};
  EventClock timeLeft{this, "Banner/Time/Label"};
  Part<Label> grossAmasPay{this, "Banner/GrossAmasPay"};
  Part<Object> claimPage{this, "List"};
  Part<Object> goodsPage{this, "PanelDiscountsMove"};
  List<ClaimRow> claims{this, "List/Items"};
  List<GoodsCell> discounts{this, "PanelDiscountsMove/Items", {.perLine = 2}};
};

}  // namespace game
