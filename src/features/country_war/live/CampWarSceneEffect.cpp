/*
 * Draws the field of a country war from its LaneModel, whose events are turned here into soldiers,
 * tower health, counts of attackers and the balance bar. The figures stand in a 3D field with a
 * camera of its own, ground and labels have two 2D cameras, and one scroll position drives all
 * three. InitInfo names the sides, InitData then brings the state of the war and the player's
 * rights, and SetSoldierFight pauses the field and later brings its display up to date.
 */
#include "features/country_war/live/CampWarSceneEffect.h"

#include "app/start/ScreenDef.h"
#include "app/tables/CountryDef.h"
#include "engine/skins/Skin.h"

namespace game {
namespace {

constexpr float kScrollRange = 1136, Camera3D_MaxX = 11.36f;

}  // namespace

void CampWarSceneEffect::Created() {
  // The order matters: Init2DUI looks for the camps inside the 3D field, and FitCameras needs the
  // camera that Init3DUI finds there.
  Init3DUI();
  Init2DUI();
  FitCameras();
  On(ScreenDef::OnResolutionChanged(), [this] { FitCameras(); });

  On(model.onShown, [this](const CWNpcData& npc, bool runsIn) { ShowSoldier(npc, runsIn); });
  On(model.onHidden, [this](const std::string& id) { HideSoldier(id); });
  On(model.onBuildingsHit, [this](const LaneModel::Army& army) { TakeHits(army); });
  On(model.onCounts, [this] { ResetTowerNum(); });
  On(model.onHealth, [this](const CWNpcData& npc) {
    const Ref<NpcTop> top = SoldierOf(npc.record_id).top;
    if (!top) return;
    // Raised before the label is written, because WriteTop takes a count above 0 as a wound.
    ++top->healthUpdates;
    WriteTop(*top, npc);
  });
  On(model.onFightMark, [this](const std::string& id, int seconds) {
    if (const auto actor = SoldierOf(id).actor) actor->SetFightEffect(seconds);
  });
}

// The figures stand under the 3D root, so they have to be shown and hidden with the scene.
void CampWarSceneEffect::Enabled() {
  model.isActive = true;
  if (campWarField3D) campWarField3D->SetActive(true);
}

void CampWarSceneEffect::Disabled() {
  model.isActive = false;
  if (campWarField3D) campWarField3D->SetActive(false);
}

void CampWarSceneEffect::Destroyed() {
  model.Retire();
  if (campWarField3D) campWarField3D->Destroy();
}

void CampWarSceneEffect::Init3DUI() {
  campWarField3D = Skin::Make("Game/CampWar/CampWar3D", Engine::Get().Root3D(), {-1000, 0, 0});
  campWarField3D->SetName("CampWar3D");
  campWarField3D->SetRenderLayer(LaneLayer::Figures);
  npc_3DUI = campWarField3D->Find("tranNPC");
  camera3D = campWarField3D->Find("Camera")->Get<Camera>();
}

void CampWarSceneEffect::Init2DUI() {
  fieldBG->SetRenderLayer(LaneLayer::Ground);
  campWarField2D->SetRenderLayer(LaneLayer::Labels);
  TakeDrags(*dragWidget);
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    const Object& camp = *campWarField3D->Find(army == &model.a ? "Left" : "Right");
    for (int i = 0; i < kLaneBuildings; ++i) {
      Object& house = *camp.Find(i == 0 ? "Home" : Format("Tower{0}", i));
      BuildingOf(*army, i).Init(house, model.rules.FullHealth(i));
    }
    OnTap(BuildingOf(*army, 0).bar, [this, army] { ClickRanking(*army); });
  }
}

void CampWarSceneEffect::InitInfo(int countryA, int countryB, int war, int playersCountry) {
  model.a.country = countryA;
  model.b.country = countryB;
  warid = war;
  myCountry = playersCountry;
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    const bool isRight = army == &model.b;
    // True for the right side when the player is of country B and for the left side otherwise, so
    // a player of neither country has the left treated as his own.
    const bool isOwn = isRight == (myCountry == countryB);
    for (int i = 0; i < kLaneBuildings; ++i) {
      BuildingOf(*army, i).Dress(army->country, i == 0, i != 1);
      BuildingOf(*army, i).MarkAttackers(isOwn, isRight && !isOwn);
    }
    (isRight ? sealB : sealA)->SetSpriteName(CountryDef::GetCountryNameSprite(army->country));
    (isRight ? balanceB : balanceA)->SetSpriteName(Format("share_{0}", army->country));
  }
  SetCamera();
}

void CampWarSceneEffect::InitData(const Cwgames& state, bool member) {
  isMember = member;
  model.InitBuildings(state);
  initRedUI();
  // Those who have come ahead of this answer met a field without towers, and a player without
  // rights.
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    for (const CWNpcData& npc : CombineList(army->shown)) {
      // ShowSoldier refuses an id it already has, so the old figure must go first. Making the
      // label anew also sets its tap box by the new isMember.
      HideSoldier(npc.record_id);
      ShowSoldier(npc, true);
    }
  }
  model.InitSoldiers(state);
}

void CampWarSceneEffect::SetSoldierFight(bool active) {
  npc_3DUI->SetActive(active);
  if (!active) {
    // This also ends a waiting routine of InitReadyTip, which then does not reach its own
    // clean-up. The deleteTip on resuming removes the tips it left.
    StopRoutines();
    return model.Pause();
  }
  SetCamera();
  deleteTip();
  initRedUI();
  model.Regroup();
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    for (const CWNpcData& npc : CombineList(army->shown)) {
      const auto actor = SoldierOf(npc.record_id).actor;
      if (actor) actor->FightBack(model.checkRed(npc.country, npc.road));
    }
  }
  model.FillUp();
}

// --- The view

void CampWarSceneEffect::FitCameras() {
  camera3D->part = camera2D->part = cameraBG->part = ScreenDef::CameraPixelRect();
}

void CampWarSceneEffect::SetCamera() { ScrollTo(myCountry == model.b.country ? kScrollRange : 0); }

void CampWarSceneEffect::ScrollTo(float x) {
  const auto move = [](const Camera& camera, float to) {
    Object& eye = camera.GetObject();
    eye.SetPosition({to, eye.Position().y, eye.Position().z});
  };
  // Clamped before it is stored, so a drag past either end leaves nothing to drag back. At 568 the
  // 2D cameras stand at 568 and the 3D one at 568 / 1136 * 11.36 = 5.68.
  scrolled = std::clamp(x, 0.0f, kScrollRange);
  move(*camera2D, scrolled);
  move(*cameraBG, scrolled);
  move(*camera3D, scrolled / kScrollRange * Camera3D_MaxX);
}

void CampWarSceneEffect::TakeDrags(Object& object) {
  PointerEvents::Of(object).onDrag = [this](Vector2 way) { ScrollTo(scrolled - way.x); };
}

// --- Buildings

LaneBuilding& CampWarSceneEffect::BuildingOf(const LaneModel::Army& army, int index) {
  // Armies are told apart by address, so army must be the model's own a or b; a copy would be
  // taken for b. Index 0 is the home, and the towers follow from 1.
  return (&army == &model.a ? aReds : bReds)[index]->GetOrAttach<LaneBuilding>();
}

void CampWarSceneEffect::initRedUI() {
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    for (int i = 0; const int health : army->buildReds) BuildingOf(*army, i++).ShowHealth(health);
    SendOnFromFallenTowers(*army);
  }
  ResetTowerNum();
  ShowBalance();
}

void CampWarSceneEffect::TakeHits(const LaneModel::Army& army) {
  for (int i = 0; const int health : army.buildReds) BuildingOf(army, i++).TakeHit(health);
  SendOnFromFallenTowers(army);
  ShowBalance();
}

void CampWarSceneEffect::SendOnFromFallenTowers(const LaneModel::Army& army) {
  for (int road = 1; road <= kLaneRoads; ++road) {
    // Index 0 of buildReds is the home, so road 1 has its tower's health at 1, while shown holds
    // the soldiers of that road at 0. Those told here are the enemies on the road, whose target
    // has fallen.
    if (army.buildReds[size_t(road)] > 0) continue;
    for (const CWNpcData& npc : model.EnemyOf(army.country).shown[size_t(road - 1)]) {
      if (const auto actor = SoldierOf(npc.record_id).actor) actor->TargetDisActive();
    }
  }
}

void CampWarSceneEffect::ResetTowerNum() {
  for (const LaneModel::Army* army : {&model.a, &model.b}) {
    for (int i = 0; i < kLaneBuildings; ++i) {
      BuildingOf(*army, i).ShowAttackers(model.AttackersOf(*army, i));
    }
  }
}

/// Each side's share of all the health that is left.
void CampWarSceneEffect::ShowBalance() {
  const auto standing = [](const LaneModel::Army& army) {
    float sum = 0;
    for (const int health : army.buildReds) sum += float(std::max(health, 0));
    return sum;
  };
  // Health below 0 counts as 0. With 300 left on side a and 100 on side b the bar stands at 300 /
  // 400 = 0.75; with nothing left on either side it rests in the middle instead of dividing by
  // zero.
  const float left = standing(model.a), all = left + standing(model.b);
  balance->SetValue(all > 0 ? left / all : 0.5f);
}

void CampWarSceneEffect::ClickRanking(const LaneModel::Army& army) {
  if (isMember && army.country == myCountry) Open(PanelName::PanelCWRank, warid);
}

}  // namespace game
