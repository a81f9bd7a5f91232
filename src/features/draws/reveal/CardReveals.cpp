/*
 * Drives the dialogs that show drawn rewards. A turning reveal bounces one face-down card in, arms
 * it for a tap and passes it to CardBagEffect, whose callbacks bring up the again button and
 * finally close the dialog. A dealing reveal leaves the cards to luckyCardTenMgr and slides its
 * buttons in when that reports the end.
 */
#include "features/draws/reveal/CardReveals.h"

#include "app/text/ButtonTexts.h"
#include "engine/motion/Ease.h"
#include "features/draws/reveal/luckyCardTenMgr.h"
#include "ui/common/ShortNumber.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kDrawTenAgain{3527};

void SlideIn(Object& button, float fromRight, float seconds, std::function<void()> finished = {}) {
  const Vector3 place = button.Position();
  button.SetActive(true);
  Tween::Move(button, place,
              {.from = place + Vector3(fromRight, 0, 0),
               .seconds = seconds,
               .finished = std::move(finished)});
}

}  // namespace

void RevealDialog::OnInitSkinDone() {
  OnButton("BtnAgain", [this] {
    if (tap.IsSecond()) return;
    DrawAgain();
    Close();
  });
}

void RevealDialog::ShowAgainPrice(const ItemData& price, bool isTen) {
  LogicItem::SetItemSprite(*btnAgainIcon, price);
  btnAgainNum->SetText(ShortNumber(price.num, kPriceRule));
  btnAgainName->SetText(Text(isTen ? kDrawTenAgain : kDrawAgain));
}

void TurningReveal::ShowCardOne(const ItemData& reward) {
  // A card without a table row has no face to turn up, so the plain rewards window shows it
  // instead.
  if (!CanBeRevealed(reward)) {
    ShowRewards({reward});
    return Close();
  }
  // Both callbacks are in place before the card can be tapped, since AwaitTap arms it only when
  // the growth has finished.
  cardBagEff().cardBagRolled = [this] { btnAgain->SetActive(true); };
  cardBagEff().cardBagFlyed = [this] { Close(); };
  OneTrans->SetActive(true);
  OneTrans->SetEuler({0, 0, Random().Float(-15, 15)});
  Tween::Grow(
      *OneTrans, Vector3(1),
      {.from = Vector3(0), .seconds = 0.5f, .curve = Ease::BounceOut, .finished = [this, reward] {
         AwaitTap(*OneTrans, reward);
       }});
}

void TurningReveal::AwaitTap(Object& back, const ItemData& reward, std::function<void()> tapped) {
  back.Get<TapBox>()->SetEnabled(true);
  SetTap(back, [this, &back, reward, tapped] {
    // Switched off before the turn starts, so that one card cannot be turned twice.
    back.Get<TapBox>()->SetEnabled(false);
    if (tapped) tapped();
    cardBagEff().DrawItemCard(back, reward);
  });
}

void DealingReveal::Deal(Items rewards) {
  groupCard->GetOrAttach<luckyCardTenMgr>().InitData(std::move(rewards),
                                                     [this] { PlayCardFinish(); });
}

void DealingReveal::PlayCardFinish() {
  constexpr float kSeconds = 0.5f;
  tap.Begin(kSeconds);
  // The second button waits for the first: 0.5 s and then 0.3 s, so both rest after 0.8 s.
  SlideIn(*btnAgain, 600, kSeconds, [this] { SlideIn(*btnAll, 1600, 0.3f); });
}

}  // namespace game
