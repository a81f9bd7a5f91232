/*
 * Plays the reveal of one card: the back turns away, the front turns in under a white flash, and
 * the player then throws the card off the screen by a click or a drag. DrawItemCard starts the
 * turn, whose end calls cardBagRolled, and the end of the throw calls cardBagFlyed. The enabled
 * state of throwBox is the gate between the two halves.
 */
#include "features/draws/reveal/CardBagEffect.h"

#include "app/sound/SoundMgr.h"
#include "engine/motion/Ease.h"

namespace game {
namespace {

constexpr float kHalfTurn = 0.2f, kFlash = 0.55f, kThrow = 0.2f;  // seconds
constexpr Vector2 kThrowReach{1136, 640};

}  // namespace

void CardBagEffect::Created() {
  PointerEvents& flash = PointerEvents::Of(*effwhite);
  On(flash.click, [this] { ClickWhite(); });
  // Only the latest step is kept, so the throw follows the last movement of the drag and not its
  // whole path.
  On(flash.drag, [this](Vector2 step) { deltaVal = step; });
  On(flash.dragFinished, [this] { DargEndWhite(); });
  guideFlash.Bind(effwhite);
}

void CardBagEffect::DrawItemCard(Object& back, const ItemData& reward) {
  AllowThrow(false);
  ShowQuality(std::nullopt);
  cardFront->GetOrAttach<TimeCardModelInfo>().InitPanelItemCard(reward);
  cardFront->SetActive(false);
  // A turn or throw still running for an earlier card would otherwise go on to change this one.
  turning.Stop();
  turning = Start([this, &back, color = RevealColorOf(reward)] { return Turn(back, color); });
}

Routine CardBagEffect::Turn(Object& back, int color) {
  const float tilt = Random().Float(-15, 15);
  Service<SoundMgr>().PlaySound("UI/Btn_draw");
  // At 90 degrees the back is edge-on and cannot be seen, which hides the change to the front.
  // Both sides share the tilt so that they look like one card.
  Tween::Turn(back, {0, 90, tilt}, {.seconds = kHalfTurn});
  co_await RealSeconds(kHalfTurn);
  back.SetActive(false);

  cardFront->SetPosition({0, 0, 0});
  cardFront->SetActive(true);
  Tween::Turn(*cardFront, {0, 0, tilt}, {.from = Vector3(0, 90, tilt), .seconds = kHalfTurn});
  effwhite->SetActive(true);
  Tween::FadeTo(*effwhite, 1, {.from = Vector3(0), .seconds = kHalfTurn});
  co_await RealSeconds(kHalfTurn);

  ShowQuality(color);
  Tween::Turn(*cardFront, {0, 0, 0},
              {.from = Vector3(0, 0, tilt), .seconds = kFlash, .curve = Ease::BackOut});
  Tween::Grow(*cardFront, Vector3(1),
              {.from = Vector3(1.25f), .seconds = kFlash, .curve = Ease::QuadOut});
  Tween::FadeTo(*effwhite, 0.01f, {.from = Vector3(1), .seconds = kFlash});
  co_await RealSeconds(kFlash);
  // Throwing opens before the callback, 0.95 seconds after the start, so the callback finds the
  // card ready to be thrown.
  AllowThrow(true);
  if (cardBagRolled) cardBagRolled();
}

void CardBagEffect::ShowQuality(std::optional<int> color) {
  // An empty optional compares as less than any value, so without the first test a hidden quality
  // would light this effect.
  effCommon->SetActive(color && color < RevealBlue);
  commonColors[0]->SetActive(color == RevealWhite);
  commonColors[1]->SetActive(color == RevealGreen);
  effBetter->SetActive(color == RevealBlue);
  effGood->SetActive(color > RevealBlue);
}

void CardBagEffect::AllowThrow(bool isAllowed) {
  throwBox->SetEnabled(isAllowed);
  throwHint->SetActive(isAllowed);
}

void CardBagEffect::ClickWhite() {
  // Each axis gets half to all of its reach in a random direction, so x is at least 568 to either
  // side.
  const auto away = [] { return Random().Float(0.5f, 1) * (Random().Int(0, 1) == 0 ? -1.f : 1.f); };
  FlyCardFront(kThrowReach * Vector2(away(), away()));
}

void CardBagEffect::DargEndWhite() {
  const float side = deltaVal.x >= 0 ? 1 : -1;
  // The lower bound avoids dividing by zero on a vertical drag. A last step of (10, -5) throws the
  // card to (1136, -568).
  const float slope = deltaVal.y / std::max(std::abs(deltaVal.x), 0.1f);
  FlyCardFront({side * kThrowReach.x, slope * kThrowReach.x});
}

void CardBagEffect::FlyCardFront(Vector2 to) {
  // Closing the gate on the first throw makes a further click or drag do nothing, so cardBagFlyed
  // is called once for each throw.
  if (!throwBox->IsEnabled()) return;
  AllowThrow(false);
  ShowQuality(std::nullopt);
  turning = Start([this, to]() -> Routine {
    Tween::Move(*cardFront, {to, 0}, {.seconds = kThrow});
    co_await RealSeconds(kThrow);
    cardFront->SetActive(false);
    if (cardBagFlyed) cardBagFlyed();
  });
}

}  // namespace game
