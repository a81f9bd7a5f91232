/*
 * Shows the state of one home or tower: the model and its ruin on the field, the bar and the count
 * of attackers above. Init has to run first, since the other methods reach into the house, the
 * ruin and the full health that it stores. ShowHealth sets the plain picture, and TakeHit wraps it
 * with the effects of a blow.
 */
#include "features/country_war/live/LaneBuilding.h"

#include "engine/motion/Tween.h"
#include "engine/skins/Skin.h"
#include "features/country_war/model/LaneModel.h"

namespace game {
namespace {

constexpr TextId kEnemyAttackers{3215};

constexpr float kCollapseSeconds = 0.9f;

}  // namespace

Ref<Object> MakeCountryModel(const std::string& model, int country, Object& parent) {
  constexpr const char* kKingdoms[] = {"Wei", "Shu", "Wu"};
  // The id is also the index into the names, shifted by one: 3 picks "Wu".
  if (country < 1 || country > 3) return {};
  return Skin::Make("Game/CampWar/Model/" + model + kKingdoms[country - 1], parent);
}

void LaneBuilding::Init(Object& building, int full) {
  house = building;
  ruin = building.Parent()->Find(building.Name() + "Ruin");
  fullHealth = full;
}

void LaneBuilding::Dress(int country, bool isHome, bool hasFlag) {
  MakeCountryModel(isHome ? "Home" : "Tower", country, *house->Find("Body"));
  if (hasFlag) MakeCountryModel("Qi_", country, *house->Find("Qi"));
}

void LaneBuilding::MarkAttackers(bool areEnemies, bool isMirrored) {
  attackerPlate->SetSpriteName(areEnemies ? "bg_cw_5" : "bg_cw_6");
  attackerPlate->SetFlip(isMirrored ? Flip::Horizontally : Flip::Nothing);
  attackerWords->SetText(Text(areEnemies ? kEnemyAttackers : kOwnTroops));
}

void LaneBuilding::ShowHealth(int health) {
  bar->SetValue(float(health) / float(fullHealth));
  value->SetText(health);
  bar->GetObject().SetActive(health > 0);
  house->SetActive(health > 0);
  ruin->SetActive(health < 1);
}

void LaneBuilding::TakeHit(int health) {
  // A building that has fallen takes no more hits, so it collapses once.
  if (!house->IsActive()) return;
  // This must come before ShowHealth, which hides the house and so would make the test fail. The
  // fires come after it, because they are read from the bar that it sets.
  if (health < 1 && house->IsActiveInTree()) Collapse();
  ShowHealth(health);
  BuildFire(FiresAt(bar->Value()));
}

void LaneBuilding::BuildFire(int fires) {
  if (fires <= burning) return;
  // Lights just the missing ones: from 1 to 3 fires, children 1 and 2 are switched on.
  for (; burning < fires; ++burning) house->Find("Fire")->Child(burning)->SetActive(true);
  Object& hit = *house->Find("chenchishouji");
  // Off and on again, so that the effect starts anew with each call that adds fires.
  hit.SetActive(false);
  hit.SetActive(true);
}

/// A copy of the building topples over its ruin and fades.
void LaneBuilding::Collapse() {
  Object& wreck = house->Find("Body")->Copy(ruin);
  // Undoes the scale of the ruin, its new parent: at 0.5 the copy gets 2 and keeps its size.
  wreck.SetScale(1 / ruin->Scale().x);
  const auto vanish = [gone = Ref<Object>(wreck)] { gone->Destroy(); };
  Tween::Turn(wreck, {0, 0, 70}, {.from = Vector3(0), .seconds = kCollapseSeconds, .curve = 1});
  // Fading takes the second half of the fall, from 0.45 to 0.9 seconds, and then removes the copy.
  Tween::FadeTo(
      wreck, 0,
      {.seconds = kCollapseSeconds / 2, .delay = kCollapseSeconds / 2, .finished = vanish});
  ruin->Find("Dust")->SetActive(true);
}

void LaneBuilding::ShowAttackers(int count) { fightNum->SetText(count); }

}  // namespace game
