#include "app/sound/SoundVO.h"

#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "engine/objects/Engine.h"

namespace game {

bool SoundVO::Begin(const Playing& playing, float channelVolume) {
  how = playing;
  how.volume = std::clamp(how.volume, 0.f, 1.f);
  channel = channelVolume;
  const bool isMusic = how.type == SoundType::music;
  voice = GetObject().Attach<Voice>();
  voice->SetClip((isMusic ? "Music/" : "Sound/") + how.name);
  if (!voice->HasClip()) {
    Debugger::LogWarning((isMusic ? "这个音乐文件" : "这个音效文件") + how.name + "不存在");
    return false;
  }
  voice->loop = how.loops == -1;
  const int percent = int(RealVolume() * 100);
  if (how.fade >= 0 && percent > 0) {
    Start([this, percent] { return FadeIn(percent); });
  } else {
    voice->SetVolume(RealVolume());
  }
  if (how.loops != -1) Start([this] { return CountPlays(); });
  voice->Play(how.from);
  return true;
}

Routine SoundVO::FadeIn(int percent) {
  for (int i = 0; i <= percent && channel > 0; ++i) {  // what is switched off stays silent
    const int end = int(RealVolume() * 100);  // the player may turn it down or up meanwhile
    voice->SetVolume(float(end * i / percent) / 100);
    co_await Seconds(how.fade / percent);
  }
}

Routine SoundVO::CountPlays() {
  for (int i = 1;; ++i) {
    co_await RealSeconds(voice->Length() + how.loopInterval);  // no battle hurries or holds a clip
    if (i >= how.loops) break;
    voice->Play();
  }
  Destroy();
}

void SoundVO::SetChannelVolume(float volume) {
  channel = volume;
  if (voice) voice->SetVolume(RealVolume());
}

void SoundVO::Stop() {
  if (how.type == SoundType::music) {
    SoundMgr& sounds = Service<SoundMgr>();
    sounds.currMusic = {};
    if (HasPlaying()) sounds.stoppedAt[how.name] = voice->Position();
  }
  if (voice) voice->Stop();
}

void SoundVO::Destroyed() {
  if (voice) voice->Destroy();
}

}  // namespace game
