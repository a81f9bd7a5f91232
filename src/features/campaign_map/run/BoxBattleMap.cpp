/*
 * Drives the campaign map: one part moves and zooms the picture, the other marks the points and
 * walks a figure along the dotted roads. The names of the sprites are the data: `InitUI` sorts
 * them into points and dots by number, and each dot's number tells which two points it joins.
 * `InitData` must run before `GoNextPoint`, since it builds these tables, creates the walker and
 * sets `curPoint`. After each step the map follows the walker.
 */
#include "features/campaign_map/run/BoxBattleMap.h"

#include "engine/input/Input.h"
#include "engine/input/WheelEvents.h"
#include "engine/motion/Tween.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

const Vector2 kDesignScreen{1136, 640};
// A dot's number gives two digits to each end of its road, so no point may exceed 99. Names below
// 1000 are points, the others dots.
constexpr int kHighestPoint = 99, kLowestDot = 1000;
constexpr int kWalkingSoldier = 82;

void Redraw(Sprite& sprite, const std::string& name) {
  sprite.SetSpriteName(name);
  sprite.MakeNativeSize();
}

}  // namespace

// --- The view

void BattleMapControl::Created() {
  if (const Ref<Sprite> picture = GetObject().Get<Sprite>()) mapSize = picture->Size();

  PointerEvents& pointer = PointerEvents::Of(GetObject());
  On(pointer.press, [this](bool isDown) {
    const Touch& touch = Service<Input>().CurrentTouch();
    fingers.erase(touch.id);
    if (isDown) fingers[touch.id] = touch.position;
  });
  On(pointer.drag, [this](Vector2 way) {
    const Touch& touch = Service<Input>().CurrentTouch();
    fingers[touch.id] = touch.position;
    if (fingers.size() > 1) return Pinch();
    if (!isFullScreen) MoveTo(Vector2(GetObject().Position()) + way);
  });
  On(WheelEvents::Of(GetObject()).turned, [this](float notches) { SetFullScreen(notches < 0); });
  SetMap();
}

void BattleMapControl::Pinch() {
  const float distance = glm::distance(fingers.begin()->second, std::next(fingers.begin())->second);
  // Fingers that close in, say from 300 to 250, bring the overview; fingers that part bring the
  // natural size back.
  SetFullScreen(std::exchange(oldDistance, distance) > distance);
}

void BattleMapControl::SetFullScreen(bool value) {
  // A drag reports many times, and without this check each report would start the zoom anew.
  if (std::exchange(isFullScreen, value) == value) return;
  SetMap();
  if (isFullScreen) GetObject().SetPosition({0, 0, 0});
}

void BattleMapControl::SetMap() {
  constexpr float kZoomTime = 0.5f;
  // The overview fits the whole picture to the screen: one of 2272 by 1280 is scaled by 0.5 both
  // ways.
  const Vector3 natural{1}, overview{kDesignScreen / mapSize, 1};
  Tween::Grow(GetObject(), isFullScreen ? overview : natural,
              {.from = isFullScreen ? natural : overview, .seconds = kZoomTime});
}

void BattleMapControl::SetCurrentPosByPos(Vector2 place) {
  // The map moves the opposite way to the place, which brings the place to the middle of the
  // screen.
  if (!isFullScreen) MoveTo(-place);
}

void BattleMapControl::MoveTo(Vector2 position) {
  // The map may move only until its edge meets the screen's: at a width of 2000 that is 432 either
  // way. A picture smaller than the screen has no slack and stays centred.
  const Vector2 slack = glm::max(mapSize - kDesignScreen, Vector2(0)) / 2.f;
  GetObject().SetPosition({glm::clamp(position, -slack, slack), 0});
}

// --- The points and roads

void BoxBattleMap::InitUI() {
  constexpr float kWalkerScale = 0.55f;
  // `InitData` calls this each time, but a second sweep would find every number taken and make
  // another walker.
  if (walker) return;
  walker = LogicCommon::CreateGPreview(false, false);
  walker->GetObject().PutUnder(*You);
  walker->GetObject().SetPosition({-20, -5, 0});
  walker->SetScale(kWalkerScale);
  walker->SetDepth(5);
  walker->SetGeneralByGId(kWalkingSoldier, true);
  for (const Ref<Sprite>& sprite : groupRoad->Below<Sprite>(Sweep::All)) {
    const int key = ToInt(sprite->GetObject().Name());
    if (key < kLowestDot) {
      if (!stagePointDic.emplace(key, sprite).second) Log::Error(Format("重复命名关卡：{0}", key));
      continue;
    }
    sprite->SetSpriteName("sprite_foot_notgo");
    if (!roadPointDic.emplace(key, sprite).second) Log::Error(Format("重复命名点：{0}", key));
  }
}

void BoxBattleMap::InitData(int point, const std::vector<int>& visited,
                            const std::map<int, PointKind>& kinds, bool facesForward) {
  InitUI();
  walker->SetRotationY(facesForward ? 90 : -90);
  PutAt(point);
  for (const auto& [number, sprite] : stagePointDic) {
    const std::string name = kinds.contains(number) ? SpriteOf(kinds.at(number)) : "sprite_foot_no";
    // An empty name leaves the sprite as it is; points without a kind get the plain one.
    if (!name.empty()) Redraw(*sprite, name);
  }
  const auto isVisited = [&](int number) { return std::ranges::count(visited, number) > 0; };
  for (const auto& [key, dot] : roadPointDic) {
    // The last four digits are the two ends: dot 10203 lies between points 2 and 3, and turns once
    // both have been visited.
    if (isVisited(key / 100 % 100) && isVisited(key % 100)) Redraw(*dot, "sprite_foot_go");
  }
}

// Finds the dots between the current point and the next, in walking order. From 2 to 5 it accepts
// numbers that end in 0205 or 0502. The map yields them in rising order, so 10205 comes before
// 20205; walking from 5 to 2 the same dots are reversed.
std::vector<Ref<Sprite>> BoxBattleMap::RoadTo(int next) const {
  std::vector<Ref<Sprite>> dots;
  bool isForward = false;
  for (const auto& [key, dot] : roadPointDic) {
    const int road = key % 10000, forward = curPoint * 100 + next;
    if (road != forward && road != next * 100 + curPoint) continue;
    if (dots.empty()) isForward = road == forward;
    dots.push_back(dot);
  }
  if (!isForward) std::ranges::reverse(dots);
  return dots;
}

// Returns false if no walk begins, and then `arrived` is never called. With a number above 99 the
// walker stays put; without a road it is set straight on the next point.
bool BoxBattleMap::GoNextPoint(int next, float stepTime, std::function<void()> arrived) {
  if (next > kHighestPoint) {
    Log::Error("关卡点号超出限制！");
    return false;
  }
  const std::vector<Ref<Sprite>> dots = RoadTo(next);
  if (dots.empty() || !stagePointDic.contains(next)) {
    Log::Error(Format("提供的下一个点与当前点不存在路径 组合字符串={0:00}{1:00}或者{1:00}{0:00}",
                      curPoint, next));
    PutAt(next);
    return false;
  }
  Start([=, this]() -> Routine {
    walker->PlayAction("run", ClipWrap::Loop);
    for (const Ref<Sprite>& dot : dots) {
      Redraw(*dot, "sprite_foot_go");
      StepTo(dot->GetObject().Position(), stepTime);
      co_await Seconds(stepTime);
    }
    // The last step goes from the final dot to the point itself, so three dots at 0.5 seconds a
    // step take 2 seconds.
    StepTo(stagePointDic[next]->GetObject().Position(), stepTime);
    curPoint = next;
    co_await Seconds(stepTime);
    walker->PlayAction("idle", ClipWrap::Loop);
    arrived();
  });
  return true;
}

void BoxBattleMap::PutAt(int point) {
  curPoint = point;
  // An unknown point still becomes the current one, but the walker is not moved.
  if (stagePointDic.contains(point)) You->SetPosition(stagePointDic[point]->GetObject().Position());
}

void BoxBattleMap::StepTo(Vector3 place, float seconds) {
  // A puppet is flat: of all headings it can show only left and right.
  if (place.x != You->Position().x) walker->SetRotationY(place.x > You->Position().x ? 90 : -90);
  // The map catches up only when the step is over, and not at all if the object has no
  // `BattleMapControl`.
  const auto follow = [control = GetObject().Get<BattleMapControl>(), place] {
    if (control) control->SetCurrentPosByPos(Vector2(place));
  };
  Tween::Move(*You, place, {.seconds = seconds, .finished = follow, .onGameTime = true});
}

}  // namespace game
