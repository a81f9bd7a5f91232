/*
 * Brings a dialog to life: `Created` plays its entrance and ties the buttons to `Close`, `Choose`
 * and `AddExperience`. The level and the experience live in the page itself, and are written to
 * the labels and the bar after a press.
 */
#include "client/gallery/DialogPage.h"

#include "client/gallery/Gallery.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

namespace game {
namespace {

using namespace engine;

constexpr int kTabs = 4;
constexpr int kNeeded = 18000;  // experience for a level

}  // namespace

void DialogPage::Created() {
  Object& window = *Find("Front/Window");
  Tween::Grow(window, Vector3(1), {.from = Vector3(0.6f), .seconds = 0.2f, .curve = 1});
  Tween::FadeTo(window, 1, {.from = Vector3(0), .seconds = 0.12f});
  PointerEvents::Of(*window.Find("BtnClose")).onClick = [this] { Close(); };
  PointerEvents::Of(*window.Find("Foot/BtnLevelUp")).onClick = [this] { AddExperience(); };
  for (int i = 1; i <= kTabs; ++i) {
    // `i` is copied, so each button keeps its own number after the loop.
    PointerEvents::Of(*window.Find("Tabs/BtnTab" + std::to_string(i))).onClick = [this, i] {
      Choose(i);
    };
  }
}

void DialogPage::Close() {
  Object& window = *Find("Front/Window");
  Tween::FadeTo(window, 0, {.seconds = 0.12f});
  // The next page opens only when the window has shrunk, because opening it destroys this one.
  // Shrinking takes longer than fading, so the fade is over by then.
  Tween::Grow(window, Vector3(0.6f), {.seconds = 0.15f, .finished = [] { Gallery::Open("Home"); }});
}

void DialogPage::Choose(int tab) {
  for (int i = 1; i <= kTabs; ++i) {
    const Ref<Object> one = Find("Front/Window/Tabs/BtnTab" + std::to_string(i));
    one->Find("Off")->SetActive(i != tab);
    one->Find("On")->SetActive(i == tab);
  }
}

void DialogPage::AddExperience() {
  experience += 2000;
  // The third press makes 12480 + 6000 = 18480, which leaves 480 at level 37. One subtraction is
  // enough, as a press brings less than a level needs.
  if (experience >= kNeeded) {
    experience -= kNeeded;
    ++level;
  }
  const Ref<Object> paper = Find("Front/Window/Paper");
  paper->Find("Level")->Get<Label>()->SetText(level);
  paper->Find("NextLevel")->Get<Label>()->SetText(level + 1);
  paper->Find("Exp")->Get<ProgressBar>()->SetValue(float(experience) / kNeeded);
  paper->Find("Exp/Label")->Get<Label>()->SetText(Format("{0:0,0} / {1:0,0}", experience, kNeeded));
}

}  // namespace game
