/*
 * Covers the scene with the boss view and swaps the music, then undoes both when the view ends.
 */
#include "features/star_mansion/LogicPlayerLot.h"

#include "app/sound/SoundMgr.h"
#include "features/star_mansion/boss/PlayerLot.h"

namespace game {

void LogicPlayerLot::Play(PlayerLotData playerLotData, OnCallBack cb) {
  constexpr float kFade = 1, kVolume = 0.4f;
  // A second call during a view changes nothing, and its callback is dropped.
  if (view) return;
  callBack = std::move(cb);
  DefPlay = false;
  view = Object::Make("PlayerLot").Attach<PlayerLot>(std::move(playerLotData));
  view->Begin();
  SceneMgr::GetInstance().Cover(*view);
  SoundMgr& sound = Service<SoundMgr>();
  // Noted before the boss music starts; afterwards it would name that instead.
  musicRecoder = sound.CurrMusicName();
  sound.PlayMusic("scene_05combat1_muisc", kFade, kVolume);
}

void LogicPlayerLot::Finish() {
  // Emptied before it runs, so it can't run twice.
  if (const OnCallBack finished = std::exchange(callBack, nullptr)) finished();
  Destroy();
}

void LogicPlayerLot::Destroy() {
  callBack = nullptr;
  if (!view) return;
  SceneMgr::GetInstance().Uncover();
  view->Leave();
  SoundMgr& sound = Service<SoundMgr>();
  sound.StopAllSound();
  if (!musicRecoder.empty()) sound.ResumeMusic(musicRecoder);
}

}  // namespace game
