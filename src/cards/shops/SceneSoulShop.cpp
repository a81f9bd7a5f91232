/*
 * Shows the soul shop's offer and starts purchases from it. OnSetArgs asks the server for the
 * offer, and ShowOffers draws it once the model reports RefleshSoulCard; the same request goes out
 * again at each renewal hour. Buy only checks the price and opens PanelTrueBuyCard, which sends
 * the order. The cells are filled again when the model reports SoulCardBought.
 */
#include "cards/shops/SceneSoulShop.h"

#include "app/text/OutcomeTexts.h"
#include "app/text/ReplaceAll.h"
#include "app/time/TimeMgr.h"
#include "cards/LogicCardLib.h"
#include "cards/shops/PanelTrueBuyCard.h"
#include "cards/widgets/CardModelInfo.h"
#include "cards/widgets/SoulCounter.h"
#include "features/home/model/HandbookModel.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kSoulShopTitle{250};
constexpr TextId<1> kRenewedAt{2206};
constexpr int kOffersInSight = 4;
constexpr Color kPayableColor{1, 1, 1}, kUnpayableColor{1, 0, 0};

std::vector<CardSoulInfo>& Offers() { return GetModel<CardLibraryModel>().shopCards; }
// Hours joined by "|": for "12|18" the label shows "12、18", and ParseInts yields the hours for the
// clock.
std::string Renewals() { return DBConfig::GetString("general_return_shop_reset_hour"); }
int Souls() { return GetModel<UserModel>().general_return; }

void ShowNewCards(const CardRecords& cards) {
  Items items;
  for (const CardRecord& card : cards) items.emplace_back(ItemType::Card, card->cardid, 1);
  ShowRewards(std::move(items));
}

}  // namespace

void SceneSoulShop::OnInitDone() {
  mSoul->GetOrAttach<SoulCounter>();
  const auto toCardBag = [] { SwitchTo(SceneType::SceneCardLibrary); };
  OnButton("BtnGet", toCardBag);
  OnTap(btnAdd, toCardBag);
  On(view->moved, [this] { UpdateArrows(); });

  auto& library = GetModel<CardLibraryModel>();
  On(library.RefleshSoulCard, [this] { ShowOffers(); });
  On(library.onAddCard, ShowNewCards);
  On(library.RefleshUI, [this](CardNews news, int) {
    if (news == CardNews::SoulCardBought) warp.Refresh(Offers());
  });
}

void SceneSoulShop::OnSetArgs(const Args& args) { GetLogic<LogicCardLib>().ReqSoulShopData(); }

void SceneSoulShop::OnShowDone() {
  LogicCommon::CreateSceneTopTitle(*content, Text(kSoulShopTitle));
  hours->SetText(Text(kRenewedAt, ReplaceAll(Renewals(), "|", "、")));
  // A second later, so that the server's hour has struck, too.
  Service<TimeMgr>().OnTimePoint(*this,
                                 {.hour = ParseInts(Renewals()), .minute = {{0}}, .second = {{1}}},
                                 [] { GetLogic<LogicCardLib>().ReqSoulShopData(); });
}

void SceneSoulShop::ShowOffers() {
  if (ParseInts(Renewals()).size() > 1) GetModel<UserModel>().UpdateNextSourShop();
  waitTips->SetActive(false);
  warp.Show(Offers(), [this](SoulOffer& cell, const CardSoulInfo& offer) { Fill(cell, offer); });
  btnLeft->SetActive(false);
  btnRight->SetActive(std::ssize(Offers()) > kOffersInSight);
}

void SceneSoulShop::Fill(SoulOffer& cell, const CardSoulInfo& offer) {
  const CardInfo* card = CardInfoList::GetCardInfoById(offer.id);
  cell.card->SetActive(card != nullptr);
  cell.btnBuy->SetActive(card != nullptr);
  // An unknown card leaves its cell with both parts hidden, and nothing below may use the null
  // pointer.
  if (!card) return;
  cell.card->GetOrAttach<TapBox>().SetArea({220, 320});
  cell.OnTap(cell.card, [card] {
    Open(PanelName::PanelHandbookBox,
         HandbookItemData::Of(*GeneralInfoList::GetGeneralInfoById(card->g_id)));
  });
  cell.card->GetOrAttach<CardModelInfo>().InitData(card->id);
  cell.hadget->SetActive(offer.ishad);
  cell.noget->SetActive(!offer.ishad);
  SetLook(cell.btnBuy, offer.ishad ? "btn_3" : "btn_2",
          offer.ishad ? ButtonLook::Disabled : ButtonLook::Normal);
  cell.price->SetText(card->need_general_return);
  // The color reflects the souls at the time of filling, so Buy compares them with the price anew.
  cell.price->SetColor(Souls() >= ToInt(card->need_general_return) ? kPayableColor
                                                                   : kUnpayableColor);
  cell.OnTap(cell.btnBuy, [this, &cell] { Buy(cell.index); });
}

void SceneSoulShop::UpdateArrows() {
  // Counts the offers out of sight: 7 offers give 3, so the left arrow shows beyond place 0.5 and
  // the right one before 2.5. The half place keeps an arrow from showing for a tiny shift at
  // either end. With fewer than 4 offers the value is negative and both stay hidden.
  const float hidden = float(std::ssize(Offers()) - kOffersInSight);
  btnLeft->SetActive(hidden > 0 && warp.Place() > 0.5f);
  btnRight->SetActive(hidden > 0 && warp.Place() < hidden - 0.5f);
}

void SceneSoulShop::Buy(int index) {
  // The offer is read from the model at the time of the tap and may have become shorter than the
  // list on display.
  if (index >= std::ssize(Offers())) return;
  const CardInfo* card = CardInfoList::GetCardInfoById(Offers()[size_t(index)].id);
  if (!card) return;
  const int price = ToInt(card->need_general_return);
  if (Souls() < price) return Warn(kTooFewSouls);
  // The panel expects positions from 1, so the first offer, index 0, is passed as 1.
  Open<PanelTrueBuyCard>(card->id, price, index + 1);
}

}  // namespace game
