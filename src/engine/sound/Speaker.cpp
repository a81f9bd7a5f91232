/*
 * Plays sounds through SDL_mixer: small files are unpacked on other threads and put on mixer
 * channels, while a large one is streamed as the single piece of music. `Play` leads to `Fetch`,
 * which starts a clip that is still in memory or queues it in `loading`; the handler of the input
 * phase then starts what is ready and opens the output again after a loss. The calls that change a
 * sound act on the mixer only if the channel table or `music` still names that sound. The whole
 * mix passes through the limiter last.
 */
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
constexpr double kRetry = 3;                 // seconds
constexpr uintmax_t kMusicFrom = 100 << 10;  // bytes; unpacked, a minute takes 20 MB

bool HasWindow() {
  const char* driver = SDL_GetCurrentVideoDriver();
  return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

int Loudness(float volume) { return int(std::lround(volume * MIX_MAX_VOLUME)); }

bool IsMusic(const std::string& file) {
  std::error_code missing;
  const uintmax_t size = std::filesystem::file_size(file, missing);
  return !missing && size >= kMusicFrom;
}

std::shared_ptr<Mix_Chunk> Unpack(const std::string& file) {
  Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
  if (!chunk) Log::Error("cannot play " + file + ": " + Mix_GetError());
  return {chunk, Mix_FreeChunk};
}

}  // namespace

/// Silences the speaker while the game is in the background. What plays goes on unheard.
class Speaker::PauseListener final : public Component {
  void Paused(bool paused) override { Service<Speaker>().limiter.SetAudible(!paused); }
};

void Speaker::Silence(bool silent) { silenced = silent; }

Speaker::Speaker() {
  isWanted = !silenced.value_or(!HasWindow());
  if (!isWanted) return;
  Mix_Init(MIX_INIT_OGG);
  Open();
  if (!isOpen) Log::Warn(std::string("this machine has no sound: ") + SDL_GetError());
  SDL_AddEventWatch(TakeEvent, this);
  Object::Make("Speaker").Attach<PauseListener>();
  // This is set up even if `Open` failed, so that an output which appears later is still taken.
  Engine::Get().At(Phase::Input, [this] {
    StayOpen();
    StartLoaded();
  });
}

Speaker::~Speaker() {
  if (!isWanted) return;
  SDL_DelEventWatch(TakeEvent, this);
  Close();
}

// --- The output

void Speaker::Open() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  isOpen = Mix_OpenAudio(kRate, AUDIO_F32SYS, kStereo, kBlock) == 0;
  if (!isOpen) return SDL_QuitSubSystem(SDL_INIT_AUDIO);
  driver = SDL_GetCurrentAudioDriver();
  channels.resize(kFirstChannels);
  Mix_AllocateChannels(int(kFirstChannels));
  Mix_SetPostMix(
      [](void* limiter, Uint8* bytes, int count) {
        // A block of 1024 stereo frames arrives as 8192 bytes, which are 2048 floats.
        static_cast<Limiter*>(limiter)->Run(
            {reinterpret_cast<float*>(bytes), size_t(count) / sizeof(float)});
      },
      &limiter);
}

void Speaker::Close() {
  loading.clear();  // waits for what is being unpacked
  if (!std::exchange(isOpen, false)) return;
  Mix_HaltChannel(-1);
  StopMusic();
  channels.clear();
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// Another thread may call it.
int Speaker::TakeEvent(void* speaker, SDL_Event* event) {
  const SDL_AudioDeviceEvent& device = event->adevice;
  const bool isOurs = device.which != 0 && !device.iscapture;  // only one output is open
  // Just the atomic flag is set here; `StayOpen` closes the output in the input phase, away from
  // this thread.
  if (event->type == SDL_AUDIODEVICEREMOVED && isOurs)
    static_cast<Speaker*>(speaker)->isLost = true;
  return 0;
}

void Speaker::StayOpen() {
  if (isLost.exchange(false)) Close();
  if (isOpen || Time().RealTime() < nextTry) return;
  nextTry = Time().RealTime() + kRetry;
  // Any other driver might take the sound card before the server has it again.
  SDL_SetHint(SDL_HINT_AUDIODRIVER, driver.c_str());
  Open();
  if (!isOpen) return;
  // The list is emptied before the walk because `Fetch` adds each loop to it again.
  for (const auto& loop : std::exchange(loops, {})) {
    if (const auto sound = loop.lock()) Fetch(sound);
  }
}

// --- Sounds

std::shared_ptr<Speaker::Sound> Speaker::Play(std::string file, bool loops, float volume,
                                              double from) {
  auto sound = std::make_shared<Sound>(
      Sound{.file = std::move(file), .loops = loops, .volume = volume, .from = from});
  Fetch(sound);
  return sound;
}

std::shared_ptr<const Speaker::Sound> Speaker::Prepare(std::string file) {
  auto sound = std::make_shared<Sound>(Sound{.file = std::move(file), .plays = false});
  // `plays` being false makes `Start` return without a channel, while the sound's `clip` keeps the
  // data in memory. Music is left out, as it is read from its file.
  if (!IsMusic(sound->file)) Fetch(sound);
  return sound;
}

void Speaker::Fetch(const std::shared_ptr<Sound>& sound) {
  if (!isWanted) return;
  if (sound->loops) {
    std::erase_if(loops, [](const auto& loop) { return loop.expired(); });
    loops.push_back(sound);
  }
  if (!isOpen) return;
  // A loop that comes back still has its number from the closed mixer.
  sound->channel = -1;
  sound->clip = clips[sound->file].lock();
  if (sound->clip) return Start(sound);
  loading.push_back({sound, {}});
  if (!IsMusic(sound->file)) {
    loading.back().clip = std::async(std::launch::async, Unpack, sound->file);
  }
}

void Speaker::StartLoaded() {
  // The list entry itself counts as one owner, so a count above 1 means that someone else still
  // has the sound.
  std::erase_if(loading, [this](Loading& one) {
    // Nobody holds on to a sound that was stopped meanwhile.
    const bool isAwaited = one.sound.use_count() > 1;
    if (!one.clip.valid()) {
      if (!isAwaited) return true;
      // While one piece of music plays or is paused, a second one is unpacked like a clip, so both
      // can be heard.
      if (!music || !Mix_PlayingMusic()) {
        StartMusic(one.sound);
        return true;
      }
      one.clip = std::async(std::launch::async, Unpack, one.sound->file);
    }
    if (one.clip.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    one.sound->clip = one.clip.get();
    // The map holds a weak reference, so a clip that nobody awaits is freed with its list entry.
    clips[one.sound->file] = one.sound->clip;
    if (one.sound->clip && isAwaited) Start(one.sound);
    return true;
  });
}

void Speaker::Start(const std::shared_ptr<Sound>& sound) {
  if (!sound->plays) return;
  const int loops = sound->loops ? -1 : 0;
  int channel = Mix_PlayChannel(-1, sound->clip.get(), loops);
  // The table and the mixer must grow alike: 32 channels become 64, then 128.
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

void Speaker::StartMusic(const std::shared_ptr<Sound>& sound) {
  StopMusic();
  Mix_Music* file = Mix_LoadMUS(sound->file.c_str());
  if (!file) return Log::Error("cannot play " + sound->file + ": " + Mix_GetError());
  musicFile = {file, [](void* one) { Mix_FreeMusic(static_cast<Mix_Music*>(one)); }};
  music = sound;
  Mix_VolumeMusic(Loudness(sound->volume));
  // Music counts plays, so 1 means once; a channel counts repeats, so there 0 means once.
  Mix_FadeInMusicPos(file, sound->loops ? -1 : 1, 0, sound->from);
  if (sound->paused) Mix_PauseMusic();
}

void Speaker::StopMusic() {
  // Freeing the file halts the music, so the limiter has to know first. Paused music is already
  // silent and leaves no cut.
  if (music && !music->paused) limiter.ExpectCut();
  music.reset();
  musicFile.reset();
}

// A channel whose sound has ended may belong to another one by now.
bool Speaker::Holds(const Sound& sound) const {
  // After `Close` the table is empty, so an old channel number fails the size test.
  return sound.channel >= 0 && size_t(sound.channel) < channels.size() &&
         channels[size_t(sound.channel)].get() == &sound;
}

void Speaker::SetVolume(Sound& sound, float volume) {
  sound.volume = volume;
  if (Holds(sound)) Mix_Volume(sound.channel, Loudness(volume));
  if (music.get() == &sound) Mix_VolumeMusic(Loudness(volume));
}

// If the sound has not started yet, the flag alone is kept and `Start` or `StartMusic` applies it.
void Speaker::SetPaused(Sound& sound, bool paused) {
  sound.paused = paused;
  if (Holds(sound)) (paused ? Mix_Pause : Mix_Resume)(sound.channel);
  if (music.get() == &sound) (paused ? Mix_PauseMusic : Mix_ResumeMusic)();
}

// A sound still in `loading` is not touched; it stays silent if the caller drops its pointer
// before it is ready, as `StartLoaded` then finds no other owner.
void Speaker::Stop(Sound& sound) {
  if (Holds(sound)) Mix_HaltChannel(sound.channel);
  if (music.get() == &sound) StopMusic();
}

}  // namespace engine
