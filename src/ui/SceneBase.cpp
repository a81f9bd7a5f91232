#include "ui/SceneBase.h"

#include "app/SoundMgr.h"

namespace game {
namespace {

constexpr float kMusicFade = 2.5f;

}  // namespace

void SceneBase::OnInitSkinFront() {
  if (settings.skin) SetMainSkinPath(settings.skin);
}

void SceneBase::OnShowDone() {
  SoundMgr& sound = SoundMgr::GetInstance();
  if (!settings.music) return sound.StopMusic();
  const std::string music = settings.music;
  if (!music.empty() && sound.CurrentMusic() != music) sound.PlayMusic(music, kMusicFade, 1);
}

}  // namespace game
