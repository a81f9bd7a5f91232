/*
 * Draws a money tree from its count of waterings and plays the tours of the pot and the hand over
 * its fruits. Draw sets the resting state at once; the Visit routines run over several seconds,
 * moving the tool from fruit to fruit and back to its rest. They change the same objects that Draw
 * sets, so a Draw during a tour puts the tool back at its rest.
 */
#include "features/guild/riches/MoneyTree.h"

#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr float kGardenStep = 0.3f;  // seconds
const Vector3 kToolRest{0, -190, 0}, kPotAboveFruit{90, 60, 0};
const Vector3 kHandRisesFrom{-72, -210, 0}, kHandRaised{0, 20, 0};

// The tween runs on its own; waiting for the same time lets the caller go on when the tool
// arrives.
Routine MoveTool(Object& tool, Vector3 to) {
  Tween::Move(tool, to, {.seconds = kGardenStep});
  co_await Seconds(kGardenStep);
}

void ShowFruit(Object& fruit, float scale, bool isRipe) {
  fruit.SetActive(true);
  fruit.SetScale(scale);
  fruit.Child(0)->SetActive(isRipe);
}

}  // namespace

void MoneyTree::Draw(int waterings, bool canWater, bool isOwn) {
  const bool isRipe = waterings >= maxwater;
  pot->SetActive(!isRipe && canWater);
  pot->SetPosition(kToolRest);
  hand->SetActive(isRipe && isOwn);
  hand->SetPosition(kToolRest);
  waters->SetActive(!isRipe);
  drops.Show(maxwater, [=](Drop& drop, int number) {
    drop.Get<Sprite>()->SetSpriteName(number < waterings ? "label_unionTree4" : "label_unionTree3");
  });
  // Fruits grow with each watering, even past ripeness: if 10 ripen the tree, 5 give scale 0.75,
  // 10 give 1 and 20 or more give 1.5.
  const float grown = std::clamp(float(waterings) / float(maxwater), 0.0f, 2.0f);
  for (const Ref<Object>& fruit : fruits->Children())
    ShowFruit(*fruit, grown * 0.5f + 0.5f, isRipe);
}

void MoneyTree::Blink() {
  // Brightening starts from the end of darkening, so the two tweens never pull at the colour
  // together.
  Tween::Paint(*tree, {0, 0, 0, 1}, {.seconds = 0.1f, .finished = [this] {
                                       Tween::Paint(*tree, {1, 1, 1, 1}, {.seconds = 0.1f});
                                     }});
}

Routine MoneyTree::VisitWithPot() {
  pot->SetActive(true);
  pot->SetPosition(kToolRest);
  for (const Ref<Object>& fruit : fruits->Children()) {
    co_await MoveTool(*pot, fruit->Position() + kPotAboveFruit);
    pouring->SetActive(true);
    co_await Seconds(kGardenStep);
    pouring->SetActive(false);
  }
  co_await MoveTool(*pot, kToolRest);
}

// Unlike the pot's tour, this one does not switch its tool on; the hand must be showing already.
Routine MoneyTree::VisitWithHand() {
  hand->SetPosition(kToolRest);
  for (const Ref<Object>& fruit : fruits->Children()) {
    co_await MoveTool(*hand, fruit->Position());
    fruit->SetActive(false);
    co_await Seconds(kGardenStep);
  }
  co_await MoveTool(*hand, kToolRest);
  for (const Ref<Object>& fruit : fruits->Children()) {
    // The picked fruits return unripe at scale 0.5, just as Draw shows a tree with no waterings.
    ShowFruit(*fruit, 0.5f, false);
    co_await Seconds(0.1);
  }
}

Routine MoneyTree::RaiseHand() {
  co_await NextFrame();
  Tween::Move(*hand, kHandRaised, {.from = kHandRisesFrom, .seconds = kGardenStep});
}

}  // namespace game
