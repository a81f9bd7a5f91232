/*
 * Moves a carriage along its lane frame by frame and keeps its owner's name above it on the UI.
 * `Init` gives it its data and lane, and must come before `StartRun`, which takes its starting
 * point from them. At the end of the road it switches itself off and reports its lane, after which
 * the same object can be given new data and run again.
 */
#include "features/pvp/intercept/ItemHorse.h"

#include "app/assets/ResourceMgr.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

// For each kind of carriage, the seconds in which it crosses the screen, and its length.
constexpr float HorseSpeed[] = {16, 14, 12, 10, 8};
// Half the length is added at both ends of the road, so that a carriage starts and stops out of
// sight.
constexpr float HorseWidth[] = {0, 0.2f, 1.1f, 1.3f, 2};

// All in the field's units.
constexpr float kScreenWidth = 11.36f, kRoadStart = -7.18f, kRoadEnd = 6.1f, kLastRandomStart = 6;
// Lane 0 lies at a depth of 3, lane 9 at 3 + 9 * 2.72 = 27.48.
constexpr float kFirstLane = 3, kLaneGap = 2.72f, kRoadHeight = 1, kFarAway = 3000;
constexpr float kNameHeight = 0.86f, kCarriageScale = 0.35f;

// Kinds 1 to 5 become 0 to 4; others, such as 10, become 0, so both tables can be indexed without
// a further test.
size_t KindOf(int cid) { return cid >= 1 && cid <= std::ssize(HorseSpeed) ? size_t(cid - 1) : 0; }

}  // namespace

std::string ItemHorse::SkinOf(int cid) { return Format("Game/Escort/MaChe{0}", KindOf(cid) + 1); }

void ItemHorse::Created() {
  OnTap(this, [this] {
    if (clickCallBack) clickCallBack(horse);
  });
}

void ItemHorse::Destroyed() {
  // The name hangs below another object, so it doesn't go with the carriage.
  if (nameLbl) nameLbl->Destroy();
}

void ItemHorse::Init(HorseData shown, int lane, Camera& camera, Object& labels) {
  horse = std::move(shown);
  showIndex = lane;
  camera3D = camera;
  GetObject().SetName(horse.uid);
  GetObject().SetScale(kCarriageScale);
  // The last run has switched it off.
  GetObject().SetActive(true);
  enemyEffect->SetActive(std::ranges::count(GetModel<EscortModel>().Enemy, horse.uid) > 0);
  CreateHorsePlayerName(labels);
}

/// Two lords without a guild are no comrades.
bool ItemHorse::IsOfOwnGuild() const {
  return horse.union_id > 0 && horse.union_id == GetModel<UserModel>().UnionId;
}

void ItemHorse::CreateHorsePlayerName(Object& labels) {
  // A reused carriage keeps its name object and only changes the words.
  if (!nameLbl) nameLbl = ResourceMgr::CreateGameObject("Game/Escort/InterceptName", labels);
  if (!nameLbl) return;
  Label& words = *nameLbl->Get<Label>();
  words.SetText(IsOfOwnGuild() ? "[00FF00]" + horse.playName + "[-]" : horse.playName);
  Object& mark = *nameLbl->Find("ico");
  mark.SetActive(IsOfOwnGuild());
  // Half the width of the words to the left, at their edge; the text must therefore be set first.
  mark.SetPosition({-float(words.Width() / 2), mark.Position().y, 0});
}

void ItemHorse::StartRun(bool atRandomPoint) {
  // A carriage of kind 5 enters at -7.18 - 2 / 2 = -8.18.
  x = atRandomPoint ? Random().Float(kRoadStart, kLastRandomStart)
                    : kRoadStart - HorseWidth[KindOf(horse.cid)] / 2;
  isRunning = true;
  Place();
}

void ItemHorse::HideLowLv(bool hide) {
  isHidden = hide;
  if (nameLbl) nameLbl->SetActive(!hide);
  Place();
}

void ItemHorse::Frame() {
  if (!isRunning) return;
  const size_t kind = KindOf(horse.cid);
  if (x <= kRoadEnd + HorseWidth[kind] / 2) {
    // Kind 1 makes 11.36 / 16 = 0.71 units a second.
    x += Time().FrameTime() * kScreenWidth / HorseSpeed[kind];
    return Place();
  }
  isRunning = false;
  GetObject().SetActive(false);
  if (nameLbl) nameLbl->SetActive(false);
  // Comes last, because the callback may already start this very carriage on a new run.
  if (RunEndCallBack) RunEndCallBack(showIndex);
}

void ItemHorse::Place() {
  GetObject().SetPosition(
      {x, kRoadHeight, kFirstLane + kLaneGap * float(showIndex) + (isHidden ? kFarAway : 0)});
  if (!nameLbl || !camera3D) return;
  // The name lives in the UI's space, so the point above the carriage goes through the screen into
  // it.
  const Vector3 at = WorldToUI(GetObject().WorldPosition() + Vector3(0, kNameHeight, 0));
  const Vector3 local = nameLbl->Parent()->ToLocal(at);
  nameLbl->SetPosition({local.x, local.y, 0});
}

Vector3 ItemHorse::WorldToUI(Vector3 point) const {
  return Engine::Get().UiCamera().Get<Camera>()->ToWorld(camera3D->ToScreen(point));
}

}  // namespace game
