/*
 * Sends soldiers along fixed roads over the map as decoration. The effect creates one figure for
 * each table row and hands it the row; from then on the figure runs itself. Each finished step
 * calls `Run` again, which picks the next point or applies the row's style at the end of the road.
 */
#include "features/state_war/map/stateWarMapEffect.h"

#include "app/assets/ResourceMgr.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"

namespace game {

void stateWarRun::StartRun(const Statewar_MapModel& row) {
  info = row;
  index = 0;
  back = false;
  // A step left from an earlier run would go on moving him and call `Run` in the middle of the new
  // one.
  if (const Ref<Tween> step = Tween::Find(GetObject(), TweenKind::Position)) step->Destroy();
  GetObject().SetPosition({info.road.front(), 0});
  GetObject().Child(0)->SetScale(float(info.scale));
  // A road of one point leaves him standing there. Otherwise `start_time` passes once, and
  // `remain` before every pass.
  if (info.road.size() > 1) RunAfter(float(info.start_time), &stateWarRun::reRun);
}

void stateWarRun::reRun() { RunAfter(info.remain, &stateWarRun::Run); }

/// He is hidden meanwhile.
void stateWarRun::RunAfter(float seconds, void (stateWarRun::*next)()) {
  waiting.Cancel();
  // Without a wait he goes on at once and is not hidden.
  if (seconds <= 0) return (this->*next)();
  GetObject().SetActive(false);
  waiting = After(seconds, [this, next] { (this->*next)(); });
}

void stateWarRun::Run() {
  Object& soldier = GetObject();
  const int last = int(info.road.size()) - 1;
  // The end is the last point on the way out and the first on the way back. With three points, a
  // soldier who turns back visits 0, 1, 2, 1, 0.
  if (index == (back ? 0 : last)) {
    if (info.style == Statewar_MapModel::TurnsBack) {
      back = !back;
    } else if (info.style == Statewar_MapModel::StartsOver) {
      soldier.SetPosition({info.road[size_t(index = 0)], 0});
    } else {
      return soldier.Destroy();
    }
    return reRun();
  }
  soldier.SetActive(true);
  PlayClip();
  index += back ? -1 : 1;
  const Vector2 next = info.road[size_t(index)];
  // The angle is taken from where he stands, so it must be set before the move begins.
  soldier.Child(0)->SetEuler({0, MarchAngle(soldier.Position(), next), 0});
  Tween::Move(soldier, {next, 0}, {.seconds = info.speed, .finished = [this] { Run(); }});
}

void stateWarRun::PlayClip() {
  if (const Ref<Clips> clips = GetObject().Child(0)->Get<Clips>()) {
    clips->CrossFade(info.anim == 1 ? "run" : "idle");
  }
}

/// One soldier a frame.
void stateWarMapEffect::Enabled() {
  Start([this]() -> Routine {
    for (const auto& [id, row] : dicInfo) {
      co_await NextFrame();
      InitGo(row);
    }
  });
}

void stateWarMapEffect::InitGo(const Statewar_MapModel& row) {
  Ref<Object>& soldier = dicModel[row.id];
  if (!soldier) soldier = ResourceMgr::CreateGameObject("Game/StateWars/XiaoBing", Find("Model"));
  if (!soldier) return;
  soldier->SetName(Format("Soldier_{0}", row.id));
  soldier->GetOrAttach<stateWarRun>().StartRun(row);
}

}  // namespace game
