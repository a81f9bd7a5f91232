/*
 * Asks for a last confirmation of a purchase. BtnEnter sends the position in the offer, not the
 * card's number, and closes without waiting for a reply.
 */
#include "cards/shops/PanelTrueBuyCard.h"

#include "app/text/ListTexts.h"
#include "cards/LogicCardLib.h"
#include "cards/widgets/CardItem.h"

namespace game {
namespace {

constexpr int kIconGap = 22;

}  // namespace

void PanelTrueBuyCard::OnInitDone() {
  OnButton("BtnEnter", [this] {
    GetLogic<LogicCardLib>().ReqBuyCardBySoul(cardIndex);
    Close();
  });
  OnButton("BtnCancle", [this] { Close(); });
  // In a renewed offer the position means another card.
  On(GetModel<CardLibraryModel>().RefleshSoulCard, [this] { Close(); });
}

void PanelTrueBuyCard::OnSetArgs(const Args& args) {
  cardIndex = args.Int(2);
  needPay->SetText(Text(kWillCost, args.Int(1)));
  // The width depends on the price, so the icon can be placed only after the text is set.
  iconTrans->SetPosition(Vector3(needPay->Width() + kIconGap, 0, 0));
  if (const CardInfo* card = CardInfoList::GetCardInfoById(args.Int(0))) {
    cardItem->GetOrAttach<CardItem>().InitData(*card, 1);
  }
}

}  // namespace game
