/*
 * Puts a cast of generals on the terrace and keeps the figures of those who stay. Present stores
 * the cast and starts UpdatePersons, which removes those who left, moves those who stay and then
 * adds the newcomers with a pause after each. Place sets a figure and its plate, and the derived
 * class writes the plate in FillPlate. Apart from this, the stage creates or destroys the scene
 * effect as the setting changes.
 */
#include "features/home/hall/GeneralStage.h"

#include "app/start/SystemSetting.h"
#include "engine/skins/Skin.h"
#include "ui/common/LogicCommon.h"

namespace game {

void GeneralStage::Present(std::vector<Actor> cast) {
  actors = std::move(cast);
  actors.resize(std::min<size_t>(actors.size(), kSpots));
  needUpdate = true;
  // An earlier rebuild may still be in one of its pauses, and two at once would both change
  // persons.
  rebuild.Stop();
  if (GetObject().IsActiveInTree()) rebuild = Start([this] { return UpdatePersons(); });
}

void GeneralStage::Enabled() {
  // needUpdate is cleared only after the last newcomer, so an unfinished rebuild also starts again
  // here.
  if (needUpdate) Present(actors);
}

Routine GeneralStage::UpdatePersons() {
  std::erase_if(persons, [this](const Person& person) {
    const bool stays = std::ranges::any_of(
        actors, [&](const Actor& actor) { return actor.general->id == person.general; });
    if (!stays) person.view->GetObject().Destroy();
    return !stays;
  });
  // Place shows the plates in use again, so a smaller cast leaves none behind.
  for (const Ref<Object>& plate : plates) {
    if (plate) plate->SetActive(false);
  }

  std::vector<int> newcomers;
  for (int spot = 0; spot < int(actors.size()); ++spot) {
    const auto known =
        std::ranges::find(persons, actors[size_t(spot)].general->id, &Person::general);
    // Known figures move before the first pause; newcomers are only noted here, which keeps
    // persons unchanged during the search.
    known != persons.end() ? Place(*known, spot) : newcomers.push_back(spot);
  }
  for (const int spot : newcomers) {
    persons.push_back({actors[size_t(spot)].general->id, LogicCommon::CreateGPreview(true, false)});
    Place(persons.back(), spot);
    co_await Seconds(manner.pause);
  }
  needUpdate = false;
}

void GeneralStage::Place(const Person& person, int spot) {
  constexpr float kFacingRight = 180, kFacingLeft = -90, kAboveHead = 44;
  constexpr float kOffWeapon = 30;  // a weapon rises before the face
  const Actor& actor = actors[size_t(spot)];
  Object& place = SpotOf(spot);
  const bool looksLeft = place.Position().x > 0;
  GPreview& view = *person.view;
  view.GetObject().PutUnder(place);
  view.GetObject().SetName(std::to_string(person.general));
  view.SetDepth(0);
  view.SetRotationY(looksLeft ? kFacingLeft : kFacingRight);
  view.SetGeneral(actor.general, true, actor.skin);

  Ref<Object>& plate = plates[size_t(spot)];
  if (!plate) plate = Skin::Make(manner.plate, plateLayer);
  // With the spot at -100, a collider 200 high and a scale of 0.5, the plate goes to 44, unless
  // the limit below is lower.
  const float top = place.Position().y + view.boxColliderHeight() * place.Scale().y + kAboveHead;
  plate->SetName(Format("Plate{0}", spot + 1));
  const bool isInMiddle = spot == 0 || actors.size() == kPair;
  const float highest = manner.highestPlate + (isInMiddle ? manner.firstAbove : 0);
  plate->SetPosition(
      {place.Position().x + (looksLeft ? kOffWeapon : -kOffWeapon), std::min(top, highest), 0});
  plate->SetActive(true);
  FillPlate(*plate, spot);
}

void GeneralStage::Dress(int spot, int skin) {
  Actor& actor = actors.at(size_t(spot));
  actor.skin = skin;
  // The general's id is the same, so his figure stays and Place gives it the new skin.
  Present(actors);
}

// --- The petals

void GeneralStage::FollowSceneEffect(bool atOnce) {
  On(SystemSetting::Get().onSceneEffectChange, [this] { OnSceneEffectChange(); });
  if (atOnce) OnSceneEffectChange();
}

void GeneralStage::OnSceneEffectChange() {
  constexpr double kDelay = 0.1;
  // The effect may still be waiting for its delay. Without the cancel it would appear after being
  // switched off, or twice after two quick changes.
  effectDelay.Cancel();
  if (!SystemSetting::Get().SceneEffect()) {
    if (sceneEffect) sceneEffect->Destroy();
  } else if (!sceneEffect) {
    effectDelay =
        After(kDelay, [this] { sceneEffect = Skin::Make("Game/Home/SceneHomeEffect", ground); });
  }
}

}  // namespace game
