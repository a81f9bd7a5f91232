#include "ui/SceneBase.h"

#include "app/sound/SoundMgr.h"

namespace game {
namespace {

constexpr float kSceneMusicFade = 2.5f;

}  // namespace

void SceneBase::TakeArgs(const Args& args) {
  lastArgs = args;
  RunHook([&] { OnSetArgs(args); });
}

void SceneBase::FinishShow() {
  StartMusic();
  RunHook([this] { OnShowDone(); });
}

void SceneBase::StartMusic() const {
  SoundMgr& sound = Service<SoundMgr>();
  if (!settings.music) return sound.StopAllSound();
  const std::string music = settings.music;
  if (!music.empty() && sound.CurrMusicName() != music)
    sound.ResumeMusic(music, kSceneMusicFade, 1);
}

}  // namespace game
