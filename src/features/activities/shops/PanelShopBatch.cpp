/*
 * Drives the dialogs that buy a chosen count of one offer. `BatchDialog` lays out the offer and
 * works out the total for the picked count, and its `Buy` either calls the offer's own function or
 * sends a request. `PanelShopBatch` puts a level or VIP check in front of that and leaves the
 * answer to the shop scene. `PanelShortcutShop` asks for the stock first, stays hidden until it
 * comes, and handles the purchase reply itself.
 */
#include "features/activities/shops/PanelShopBatch.h"

#include "app/text/OutcomeTexts.h"
#include "app/tools/PriceFormula.h"
#include "net/ToItems.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNoneLeftToday{2193};
constexpr TextId kLevelTooLowToBuy{2194};
constexpr TextId kVipTooLowToBuy{2195};

constexpr int unlimitedSellNum = 999;

}  // namespace

void BatchDialog::OnInitSkinDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnBuy", [this] {
    if (picker.Count() > 0) Buy(picker.Count());
  });
}

void BatchDialog::ShowOffer(BatchOffer shown, int count, int left, int had) {
  offer = std::move(shown);
  const bool isLimited = offer.sell_type != SellUnlimited;
  // Limited offers are held to 0 to 999, so 1500 becomes 999 and -2 becomes 0. An unlimited offer
  // ignores the argument and takes 999.
  left = isLimited ? std::clamp(left, 0, unlimitedSellNum) : unlimitedSellNum;
  item.Show(Items{offer.item});
  labelTitle->SetText(LogicItem::GetItemName(offer.item));
  explained->SetText(LogicItem::GetItemDescribe(offer.item.type, offer.item.id));
  const ItemData money = CurrencyOfMoneyType(offer.shop.money_type);
  if (money.type != ItemType()) LogicItem::SetItemSprite(*currency, money);
  badge->SetActive(isLimited);
  badgeText->SetText(left);

  numPanel->SetActive(left > 0);
  desc->SetText(left > 0 ? ""
                         : Text(offer.sell_type == SellInAll ? kSoldOutForGood : kNoneLeftToday));
  // Set before `Begin`, so the handler is in place when the picker gets its first count. A plain
  // price of 20 for 3 pieces gives 60, with the count widened first so that the product is 64 bits
  // wide. A formula also needs `had`, since its result depends on what was bought before.
  picker.changed = [this, had](int chosen) {
    SetLook(btnBuy, "btn_1", chosen > 0 ? ButtonLook::Normal : ButtonLook::Disabled);
    price->SetText(std::to_string(offer.price_formula.empty()
                                      ? int64_t(chosen) * offer.price
                                      : Formulamoney(offer.price_formula, had, chosen)));
  };
  picker.Begin(count, left);
}

void BatchDialog::Buy(int count) {
  // An offer with its own `buy` function never reaches the shop request. Without one, a `goods_id`
  // of -1 means there is nothing to ask the server for.
  if (offer.buy) return offer.buy(count);
  if (offer.goods_id == -1) return;
  Reqshopbuy_Pb purchase;
  purchase.set_type(offer.shop.buy_type);
  purchase.set_id(offer.goods_id);
  purchase.set_num(count);
  server.Send(Msg::Reqshopbuy_Pb, purchase);
}

void PanelShopBatch::OnSetArgs(const Args& args) {
  ShowOffer(args.Value<BatchOffer>(0), 1, args.Int(1), args.Int(2));
}

void PanelShopBatch::Buy(int count) {
  // The condition is a word and a number: "lv:30" turns away a player of level 29 and lets level
  // 30 through. Words other than "lv" and "vip" block nothing.
  const TextParts need(offer.need, ':');
  const UserModel& user = GetModel<UserModel>();
  const bool lacksLevel = need.Text(0) == "lv" && user.lv < need.Int(1);
  const bool lacksVip = need.Text(0) == "vip" && user.vipLv < need.Int(1);
  if (!lacksLevel && !lacksVip) return BatchDialog::Buy(count);
  Warn(lacksLevel ? kLevelTooLowToBuy : kVipTooLowToBuy);
  Close();
}

Items BroughtBy(const Resshopbuy_Pb& reply, const ItemData& goods) {
  return reply.shopuseitem().empty() ? Items{goods} : ToItems(reply.shopuseitem());
}

void PanelShortcutShop::OnInitDone() {
  // Replies are matched by the id and kind in their request, so an answer meant for other goods is
  // ignored. A null reply can still be matched this way, and then closes the dialog in
  // `TakeGoods`.
  server.OnAny(Msg::Resshoppropinfo, [this](const Resshoppropinfo_Pb* stock, const Answer& answer) {
    const auto& lacking = answer.Asked<Reqshoppropinfo_Pb>();
    const bool isIt = lacking.id() == args().Int(0) && lacking.type() == args().Int(1);
    if (isIt) TakeGoods(stock);
  });
  server.On(Msg::Resshopbuy_Pb, [this](const Resshopbuy_Pb& reply, const Answer& answer) {
    TakePurchase(reply, answer.Asked<Reqshopbuy_Pb>());
  });
}

void PanelShortcutShop::OnSetArgs(const Args& args) {
  skin()->SetActive(false);
  Reqshoppropinfo_Pb lacking;
  lacking.set_id(args.Int(0));
  lacking.set_type(args.Int(1));
  server.Send(Msg::Reqshoppropinfo, lacking);
}

void PanelShortcutShop::TakeGoods(const Resshoppropinfo_Pb* stock) {
  const auto goods = stock ? ShopinfoList::GetShopInfoById(stock->id()) : std::nullopt;
  if (!goods) return CloseImmediate();
  skin()->SetActive(true);
  // With a maximum of 10 and 4 already bought, 6 are left and `had` is 4. The suggested count is 1
  // if the third argument is absent.
  ShowOffer(BatchOffer::Of(*goods, stock->price()), args().Int(2, 1),
            stock->max_num() - stock->num(), stock->num());
}

void PanelShortcutShop::TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked) {
  // A refused purchase, or one of other goods, leaves the dialog open and the callback uncalled.
  if (reply.is_ok() == 0 || asked.id() != offer.goods_id) return;
  ShowRewards(BroughtBy(reply, {offer.item.type, offer.item.id, asked.num()}));
  if (const auto shortcutShopDel = args().Value<std::function<void()>>(3)) shortcutShopDel();
  Close();
}

}  // namespace game
