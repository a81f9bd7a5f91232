#include "ui/SceneBase.h"

#include "app/sound/SoundMgr.h"

namespace game {
namespace {

constexpr float kSceneMusicFade = 2.5f;

}  // namespace

void SceneBase::OnInitSkinFront() {
  if (settings.skin) SetMainSkinPath(settings.skin);
}

void SceneBase::OnShowDone() {
  SoundMgr& sound = Service<SoundMgr>();
  if (!settings.music) return sound.StopAllSound();
  const std::string music = settings.music;
  if (!music.empty() && sound.CurrMusicName() != music) sound.PlayMusic(music, kSceneMusicFade, 1);
}

}  // namespace game
