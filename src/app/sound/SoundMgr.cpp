#include "app/sound/SoundMgr.h"

#include "engine/objects/Engine.h"

namespace game {

Object& SoundMgr::Holder() {
  if (!holder) holder = Object::Make("AudioSouce", Object::Make("SoundMgr"));
  return *holder;
}

std::vector<Ref<SoundVO>> SoundMgr::Clips() const {
  return holder ? holder->GetAll<SoundVO>() : std::vector<Ref<SoundVO>>();
}

void SoundMgr::PlayMusic(const std::string& name, double fade, float volume) {
  stoppedAt.erase(name);
  ResumeMusic(name, fade, volume);
}

void SoundMgr::ResumeMusic(const std::string& name, double fade, float volume) {
  Play({.type = SoundType::music,
        .name = name,
        .loops = -1,
        .fade = fade,
        .volume = volume,
        .from = stoppedAt[name]},
       Overlap::reset);
}

void SoundMgr::PlaySound(const std::string& name, float volume) {
  Play({.name = name, .volume = volume}, Overlap::overlap);
}

void SoundMgr::Play(const Playing& how, Overlap overlap) {
  if (how.name.empty() || Engine::IsQuitting()) return;
  MakeRoom(how.type, overlap);
  SoundVO& clip = Holder().Attach<SoundVO>();
  const bool found = clip.Begin(how, Volume(how.type));
  if (how.type == SoundType::music) {
    currMusic = clip;
    musicBefore = std::exchange(lastMusic, how.name);
  }
  if (!found) clip.Destroy();
}

void SoundMgr::MakeRoom(SoundType type, Overlap overlap) {
  const auto clips = Clips();
  if (clips.empty() || overlap == Overlap::overlap) return;
  if (overlap == Overlap::isPlaying) {
    if (!clips.front()->HasPlaying()) clips.front()->Destroy();
    return;
  }
  if (type == SoundType::sound) return clips.front()->Destroy();
  const auto isMusic = [](const auto& clip) { return clip->Type() == SoundType::music; };
  const auto last = std::find_if(clips.rbegin(), clips.rend(), isMusic);
  if (last == clips.rend()) return;
  (*last)->Stop();  // at once, so that the next track is played from its file
  (*last)->Destroy();
}

void SoundMgr::PlayPreMusic() {
  if (!musicBefore.empty()) ResumeMusic(std::string(musicBefore));
}

void SoundMgr::SetAudioVolume(float volume, SoundType type) {
  Volume(type) = std::clamp(volume, 0.f, 1.f);
  for (const auto& clip : Clips()) {
    if (clip->Type() == type) clip->SetChannelVolume(Volume(type));
  }
}

void SoundMgr::SetMute() {
  SetAudioVolume(0, SoundType::music);
  SetAudioVolume(0, SoundType::sound);
}

void SoundMgr::StopSound(const std::string& name) {
  for (const auto& clip : Clips()) {
    if (clip->Name() == name) return clip->Stop();
  }
}

bool SoundMgr::SoundIsPlaying(const std::string& name) const {
  return std::ranges::any_of(
      Clips(), [&](const auto& clip) { return clip->Name() == name && clip->HasPlaying(); });
}

void SoundMgr::StopAllSound() {
  if (currMusic) currMusic->Stop();
}

}  // namespace game
