/*
 * Shows the returning player's login rewards, discounted goods and payment rewards on three tabs.
 * Opening the panel asks the server for the state; the reply sets the countdown and picks or
 * redraws a tab. Claims and purchases go out through LogicUserBack, and their events on the model
 * redraw the current page. All rows are built from the tables and the model, so the panel keeps no
 * copy of the progress.
 */
#include "features/activities/returning/PanelGamersRegression.h"

#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "features/activities/LogicUserBack.h"
#include "features/activities/model/ShopStock.h"
#include "features/shared/events/UnclaimedMail.h"
#include "player/LogicUser.h"

namespace game {
namespace {

constexpr TextId<4> kBackQuota{4381};
constexpr TextId<1> kPaidSinceReturn{4403};

constexpr int kWelcomeSeconds = 7 * 86400;

}  // namespace

void PanelGamersRegression::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  On(tabs.selected, [this](int page) { ShowPage(page); });
  On(model.UpdateUserBackModel, [this] {
    timeLeft.Until(End());
    // Later replies redraw the tab the player is on. Only the first one, while no tab is selected,
    // follows the argument, clamped so that a number out of range still opens a tab.
    if (tabs.Selected() >= 0) return ShowPage(tabs.Selected());
    tabs.Select(std::clamp(args().Int(0), 0, tabs.Count() - 1));
  });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    // The check comes before the refresh, because the reply replaces the progress on which it
    // depends.
    if (HasClaim()) TellOfUnclaimed(End());
    GetLogic<LogicUserBack>().RefreshGetUserBack();
  });
  for (Event<>* news :
       {&model.UpdateBackLoginReward, &model.UpdateBuyBackProp, &model.UpdateBackPayReward}) {
    On(*news, [this] { ShowPage(tabs.Selected()); });
  }
}

void PanelGamersRegression::OnSetArgs(const Args&) {
  GetLogic<LogicUserBack>().RefreshGetUserBack();
}

UnixSeconds PanelGamersRegression::End() const {
  return MidnightAfter(UnixSeconds(model.userBackTime) + kWelcomeSeconds);
}

ClaimState PanelGamersRegression::StateOf(const BackLoginInfo& day) const {
  // After 3 login days, the rewards of days 1 to 3 are earned, whichever of them have been
  // claimed.
  return ClaimStateOf(model.login_num >= day.id, model.get_login_reward.contains(day.id));
}

ClaimState PanelGamersRegression::StateOf(const BackPayInfo& tier) const {
  return ClaimStateOf(model.pay_gold >= tier.num, model.get_pay_reward.contains(tier.num));
}

bool PanelGamersRegression::HasClaim() const {
  // One generic lambda serves both tables, as StateOf is overloaded for their rows. Both are
  // checked, whatever tab is open.
  const auto waits = [this](const auto& reward) {
    return StateOf(reward) == ClaimState::Claimable;
  };
  return std::ranges::any_of(All<BackLoginInfo>(), waits) ||
         std::ranges::any_of(All<BackPayInfo>(), waits);
}

void PanelGamersRegression::ShowPage(int page) {
  // Logins and payments share one list, so just the discounts need an object of their own.
  claimPage->SetActive(page != discountPage);
  goodsPage->SetActive(page == discountPage);
  // The total is emptied on the other pages, or it would stay above the login rewards.
  grossAmasPay->SetText(page == amasPayPage ? Text(kPaidSinceReturn, model.pay_gold) : "");
  if (page == loginPage) ShowLogins();
  if (page == discountPage) ShowDiscounts();
  if (page == amasPayPage) ShowPayments();
}

void PanelGamersRegression::ShowLogins() {
  const auto stateOf = [this](const BackLoginInfo& day) { return StateOf(day); };
  const auto days = All<BackLoginInfo>();
  claims.Show(
      days,
      [stateOf](ClaimRow& row, const BackLoginInfo& day) {
        row.Show(Text(kDayNumber, day.id), day.reward, stateOf(day),
                 [id = day.id] { GetLogic<LogicUserBack>().RefreshGetBackLoginReward(id); });
      },
      FirstClaimable(days, stateOf));
}

void PanelGamersRegression::ShowPayments() {
  const auto stateOf = [this](const BackPayInfo& tier) { return StateOf(tier); };
  const auto tiers = All<BackPayInfo>();
  claims.Show(
      tiers,
      [stateOf](ClaimRow& row, const BackPayInfo& tier) {
        // A payment reward is claimed by its amount of gold, which is the table's key, where a
        // login reward goes by its day.
        row.Show(Text(kPaidInAll, tier.num), tier.reward, stateOf(tier),
                 [gold = tier.num] { GetLogic<LogicUserBack>().RefreshGetBackPayReward(gold); });
      },
      FirstClaimable(tiers, stateOf));
}

void PanelGamersRegression::ShowDiscounts() {
  auto goods = All<BackShopInfo>();
  // Goods with equal show_sort keep the table's order.
  std::ranges::stable_sort(goods, {}, &BackShopInfo::show_sort);
  discounts.Show(goods,
                 [this](GoodsCell& cell, const BackShopInfo& one) { FillDiscount(cell, one); });
}

void PanelGamersRegression::FillDiscount(GoodsCell& cell, const BackShopInfo& goods) {
  // Goods never bought have no entry yet; the lookup adds one with 0, so the full quota is left.
  const int left = goods.sell_num - model.backShopBuyNum[goods.id];
  // For any other sell_type the price, the old price and the quota stay blank.
  const bool isPriced = goods.sell_type == SellUnlimited || goods.sell_type == SellDaily;
  cell.GetObject().SetName(Format("Goods_{0}", goods.id));
  cell.ShowItem(goods.item);
  cell.ShowPrice(isPriced ? ItemType::Gold : ItemType(),
                 isPriced ? std::to_string(goods.price) : "", isPriced ? goods.m7b_price : 0);
  cell.limit->SetText(
      isPriced ? Text(kBackQuota, "2F0000", left > 0 ? "A0522D" : "FF3030", left, goods.sell_num)
               : "");
  // The click uses the number left when the cell was filled. At 0 or below it warns and sends no
  // request; a redraw after UpdateBuyBackProp fills the cell with the current number.
  cell.ShowStock(left > 0 ? GoodsCell::kOnSale : GoodsCell::kSoldOut, [left, id = goods.id] {
    if (left < 1) return Warn(kBoughtAsManyAsAllowed);
    GetLogic<LogicUserBack>().RefreshBuyBackProp(id);
  });
}

}  // namespace game
