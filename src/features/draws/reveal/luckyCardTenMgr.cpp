/*
 * Deals the rewards slot by slot in a coroutine and animates each one. Cards up to blue shrink
 * into place while the loop goes on. For purple and red the slot moves to the middle,
 * HoldGreatCard waits for a tap or the timer, and PlayBetterEnd sends the slot home. The tap and
 * the timer both end the wait by clearing isHeld.
 */
#include "features/draws/reveal/luckyCardTenMgr.h"

#include "app/sound/SoundMgr.h"
#include "engine/motion/Ease.h"
#include "engine/skins/Skin.h"

namespace game {
namespace {

// Seconds
constexpr float kNextTime = 0.2f, kScaleTime = 0.2f, kAlphaTime = 0.5f;
constexpr float kColorEffectTime = 0.3f, kHoldTime = 3;

constexpr Vector3 kStartScale{2}, kDealtScale{0.56f};
constexpr const char* kColorNames[] = {"White", "Green", "Blue", "Purple", "Red"};

Ref<Object> DrawEffect(const std::string& name, Object& parent) {
  return Skin::Make("Effects/LuckyCard/" + name, parent);
}

}  // namespace

void itemLuckyCardTen::InitData(const ItemData& reward) {
  color = RevealColorOf(reward);
  GetObject().SetActive(true);
  face->GetOrAttach<TimeCardModelInfo>().InitPanelItemCard(reward);
  Tween::FadeTo(*face, 1, {.from = Vector3(0), .seconds = kAlphaTime, .curve = Ease::ExpoOut});
  Service<SoundMgr>().PlaySound("UI/Btn_draw");
  color > RevealBlue ? PlayBetterStart() : PlayLow();
}

void itemLuckyCardTen::PlayLow() {
  Tween::Grow(GetObject(), kDealtScale,
              {.from = kStartScale, .seconds = kScaleTime, .finished = [this] {
                 DrawEffect("KapaiZaJi", *front);
               }});
  // Counted from the start of the 0.2 s shrinking, so the colour appears 0.1 s after the card has
  // landed.
  After(kColorEffectTime, [this] { ShowColorEffect(); });
}

void itemLuckyCardTen::PlayBetterStart() {
  Object& slot = GetObject();
  // Place and order must be read before the next steps change them, because PlayBetterEnd restores
  // both.
  selfPosition = slot.Position();
  selfOrder = slot.SiblingIndex();
  slot.SetSiblingIndex(slot.Parent()->ChildCount() - 1);  // before the mask
  Tween::Move(slot, {0, 0, 0}, {.seconds = kScaleTime});
  Tween::Grow(slot, Vector3(1),
              {.from = kStartScale, .seconds = kScaleTime, .finished = [this] {
                 DrawEffect("KapaiZaJi", *front);
                 specEffect =
                     DrawEffect(color == RevealPurple ? "zisechouka" : "Hongsechouka", *behind);
                 Service<SoundMgr>().PlaySound("UI/Btn_jewel");
               }});
}

void itemLuckyCardTen::PlayBetterEnd() {
  // The effect is made only when the growth ends after 0.2 s, and a quick tap can lead here
  // sooner.
  if (specEffect) specEffect->Destroy();
  Object& slot = GetObject();
  Tween::Move(slot, selfPosition, {.seconds = kScaleTime / 2});
  Tween::Grow(slot, kDealtScale, {.seconds = kScaleTime / 2, .finished = [this] {
                                    // The old order returns only after the shrinking, so the card
                                    // stays in front on its way back.
                                    GetObject().SetSiblingIndex(selfOrder);
                                    ShowColorEffect();
                                  }});
}

void itemLuckyCardTen::ShowColorEffect() {
  // Keeps the index inside kColorNames: purple is 4 and takes entry 3.
  if (color < RevealWhite || color > RevealRed) return;
  DrawEffect(Format("The cardUI_{0}", kColorNames[color - RevealWhite]), *behind);
}

void luckyCardTenMgr::InitData(Items rewards, std::function<void()> playFinish) {
  // Unknown cards go first, so they use up no slot: 12 rewards with one unknown become 11 and are
  // then cut to 10.
  std::erase_if(rewards, std::not_fn(CanBeRevealed));
  if (std::ssize(rewards) > items.Count()) rewards.resize(size_t(items.Count()));
  OnTap(Mask, [this] { isHeld = false; });
  Start([=, this] { return Play(rewards, playFinish); });
}

Routine luckyCardTenMgr::Play(Items rewards, std::function<void()> playFinish) {
  for (int i = 0; i < std::ssize(rewards); ++i) {
    co_await Seconds(kNextTime);
    auto& slot = items[i]->GetOrAttach<itemLuckyCardTen>();
    slot.InitData(rewards[size_t(i)]);
    if (RevealColorOf(rewards[size_t(i)]) <= RevealBlue) continue;
    co_await HoldGreatCard();
    slot.PlayBetterEnd();
    // The way home takes 0.1 s and this waits 0.12 s, so the next card is not dealt across it.
    co_await Seconds(kScaleTime * 0.6f);
  }
  playFinish();
}

/// Lasts until the time is up or the player taps.
Routine luckyCardTenMgr::HoldGreatCard() {
  // Must be set before the wait, which would otherwise end at once.
  isHeld = true;
  Mask->SetActive(true);
  Call timeUp = After(kHoldTime, [this] { isHeld = false; });
  co_await Until([this] { return !isHeld; });
  // After an early tap the timer would still be running and could cut short the hold of the next
  // great card.
  timeUp.Cancel();
  Mask->SetActive(false);
  co_await NextFrame();
}

}  // namespace game
