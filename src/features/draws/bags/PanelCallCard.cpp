#include "features/draws/bags/PanelCallCard.h"

#include "app/text/OutcomeTexts.h"
#include "cards/model/CardLibraryModel.h"
#include "net/Requests.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<1> kCallEndsIn{3615};
constexpr TextId kTooFewLuckyPoints{3616};
constexpr TextId<1> kOwnLuckyPoints{3618};
constexpr TextId<1> kPriceInLuckyPoints{3623};

constexpr int kOffersInSight = 4;

}  // namespace

void PanelCallCard::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  On(GetModel<CardLibraryModel>().currentLucky, [this] { ShowPoints(); });
  wrap.Content().dragMoveCallBack = [this](ScrollView&) { ShowArrows(); };
  server.On(Msg::Resuselucky, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const int card = answer.Asked<Reqonlyidint_Pb>().id();
    const auto offer = std::ranges::find(cardList, card, &Offer::card);
    if (reply.is_ok() == 0 || offer == cardList.end()) return;
    auto& points = GetModel<CardLibraryModel>().currentLucky;
    points = points - offer->price;
    ShowRewards({{ItemType::Card, card, 1}});
  });
}

void PanelCallCard::OnSetArgs(const Args& args) {
  cardList.clear();
  for (const std::string& entry : args.Value<std::vector<std::string>>(0)) {
    const TextParts offer(entry, ':');
    if (!offer.IsInt(1) || !CardInfoList::GetCardInfoById(offer.Int(0))) continue;
    cardList.push_back({offer.Int(0), offer.Int(1)});
  }
  wrap.Show(&cardList, [this](OfferCell& cell, const Offer& offer) {
    cell.face->GetOrAttach<CardModelInfo>().InitData(offer.card);
    cell.need->SetText(Text(kPriceInLuckyPoints, offer.price));
    cell.OnTap(cell.btnBuy, [this, offer] { ClickCall(offer); });
  });
  limitTime.Until(
      ServerNow() + args.Int(1),
      {.draw = [this](int left) { labelTime->SetText(Text(kCallEndsIn, DayText(left))); },
       .end = [this] { labelTime->SetText(Text(kDrawsHaveEnded)); }});
  ShowPoints();
  ShowArrows();
}

void PanelCallCard::ShowPoints() {
  labelLeave->SetText(Text(kOwnLuckyPoints, GetModel<CardLibraryModel>().currentLucky.Get()));
}

void PanelCallCard::ShowArrows() {
  const int hidden = int(cardList.size()) - kOffersInSight;
  const float scrolled = hidden > 0 ? wrap.Place() / float(hidden) : 0;
  btnLeft->SetActive(hidden > 0 && scrolled >= 0.2f);
  btnRight->SetActive(hidden > 0 && scrolled <= 0.8f);
}

void PanelCallCard::ClickCall(Offer offer) {
  if (GetModel<CardLibraryModel>().currentLucky < offer.price) return Warn(kTooFewLuckyPoints);
  server.Send(Msg::Requselucky, OnlyId(offer.card));
}

}  // namespace game
