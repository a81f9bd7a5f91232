#include "engine/sound/Speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace engine {
namespace {

std::optional<bool> silenced;

constexpr int kRate = 44100, kStereo = 2, kBlock = 1024;
constexpr size_t kFirstChannels = 32;

bool HasWindow() {
  const char* driver = SDL_GetCurrentVideoDriver();
  return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

int Loudness(float volume) { return int(std::lround(volume * MIX_MAX_VOLUME)); }

std::shared_ptr<Mix_Chunk> Unpack(const std::string& file) {
  Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
  if (!chunk) Log::Error("cannot play " + file + ": " + Mix_GetError());
  return {chunk, Mix_FreeChunk};
}

}  // namespace

void Speaker::Silence(bool silent) { silenced = silent; }

Speaker::Speaker() {
  if (silenced.value_or(!HasWindow())) return;
  Mix_Init(MIX_INIT_OGG);
  open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
         Mix_OpenAudio(kRate, AUDIO_S16SYS, kStereo, kBlock) == 0;
  if (!open) {
    Log::Warn(std::string("this machine has no sound: ") + SDL_GetError());
    return;
  }
  channels.resize(kFirstChannels);
  Mix_AllocateChannels(int(kFirstChannels));
  Engine::Get().At(Phase::Input, [this] { StartLoaded(); });
}

Speaker::~Speaker() {
  loading.clear();  // waits for what is being unpacked
  if (!open) return;
  Mix_HaltChannel(-1);
  channels.clear();
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Speaker::Sound> Speaker::Play(std::string file, bool loops, float volume) {
  auto sound =
      std::make_shared<Sound>(Sound{.file = std::move(file), .loops = loops, .volume = volume});
  Fetch(sound);
  return sound;
}

std::shared_ptr<const Speaker::Sound> Speaker::Prepare(std::string file) {
  auto sound = std::make_shared<Sound>(Sound{.file = std::move(file), .plays = false});
  Fetch(sound);
  return sound;
}

void Speaker::Fetch(const std::shared_ptr<Sound>& sound) {
  if (!open) return;
  sound->clip = clips[sound->file].lock();
  if (sound->clip) return Start(sound);
  loading.push_back({sound, std::async(std::launch::async, Unpack, sound->file)});
}

void Speaker::StartLoaded() {
  std::erase_if(loading, [this](Loading& one) {
    if (one.clip.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    one.sound->clip = one.clip.get();
    clips[one.sound->file] = one.sound->clip;
    // Nobody holds on to a sound that was stopped meanwhile.
    if (one.sound->clip && one.sound.use_count() > 1) Start(one.sound);
    return true;
  });
}

void Speaker::Start(const std::shared_ptr<Sound>& sound) {
  if (!sound->plays) return;
  const int loops = sound->loops ? -1 : 0;
  int channel = Mix_PlayChannel(-1, sound->clip.get(), loops);
  if (channel < 0) {  // all in use: any number may sound at once
    channels.resize(channels.size() * 2);
    Mix_AllocateChannels(int(channels.size()));
    channel = Mix_PlayChannel(-1, sound->clip.get(), loops);
  }
  if (channel < 0) return;
  channels[size_t(channel)] = sound;
  sound->channel = channel;
  Mix_Volume(channel, Loudness(sound->volume));
  if (sound->paused) Mix_Pause(channel);
}

// A channel whose sound has ended may belong to another one by now.
bool Speaker::Holds(const Sound& sound) const {
  return sound.channel >= 0 && channels[size_t(sound.channel)].get() == &sound;
}

void Speaker::SetVolume(Sound& sound, float volume) {
  sound.volume = volume;
  if (Holds(sound)) Mix_Volume(sound.channel, Loudness(volume));
}

void Speaker::SetPaused(Sound& sound, bool paused) {
  sound.paused = paused;
  if (Holds(sound)) (paused ? Mix_Pause : Mix_Resume)(sound.channel);
}

void Speaker::Stop(Sound& sound) {
  if (Holds(sound)) Mix_HaltChannel(sound.channel);
}

}  // namespace engine
