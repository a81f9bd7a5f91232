/*
 * Checks that voices keep time, both without any sound output and with SDL_mixer writing into a
 * file. Voices measures playing in frames; AudibleVoices turns the real mixer on, and its tests
 * compare the mixer's own counts and the recorded samples with what the voices were told. Since
 * the mixer works on its own threads, such results are awaited while frames go on. One test runs
 * the limiter alone on a computed wave.
 */
#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/sound/Voice.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "support/EngineTest.h"
#include "support/InSources.h"

namespace engine {
namespace {

/// A voice with a clip of 1.5 seconds.
class Voices : public EngineTest {
 protected:
  Voices() { Resources::SetFolder(InSources("tests/data")); }
  Ref<Voice> MakeVoice() {
    Ref<Voice> voice = Object::Make("Voice").Attach<Voice>();
    voice->SetClip("beep");
    return voice;
  }
};

TEST_F(Voices, KeepTimeWithoutSound) {
  const Ref<Voice> voice = MakeVoice();
  EXPECT_DOUBLE_EQ(voice->Length(), 1.5);
  EXPECT_FALSE(voice->IsPlaying());
  voice->Play();
  // 40 frames make 1 s; the 5 s of pause do not count, 19 more frames reach 1.475 s, and the next
  // one reaches the end at 1.5 s.
  game.Step(0.025, 40);
  voice->Pause();
  EXPECT_FALSE(voice->IsPlaying());
  game.Step(5);
  voice->Play();
  game.Step(0.025, 19);
  EXPECT_TRUE(voice->IsPlaying());
  game.Step();
  EXPECT_FALSE(voice->IsPlaying());

  voice->loop = true;
  voice->Play();
  game.Step(100);
  EXPECT_TRUE(voice->IsPlaying());
  voice->Stop();
  EXPECT_FALSE(voice->IsPlaying());
}

TEST_F(Voices, WithoutAClipPlayNothing) {
  const Ref<Voice> voice = MakeVoice();
  voice->SetClip("missing");
  voice->Play();
  // The failed load also takes away the beep that the voice had before.
  EXPECT_FALSE(voice->HasClip() || voice->IsPlaying());
  EXPECT_EQ(warnings.size(), 1u);
  voice->SetVolume(7);
  EXPECT_EQ(voice->Volume(), 1);
}

/// The same with a mixer, whose output goes into a file, some twenty times as fast as it would
/// sound.
class AudibleVoices : public Voices {
 protected:
  AudibleVoices() {
    // SDL reads these variables when audio is opened, so they are set before the sound is switched
    // on.
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
    SDL_setenv("SDL_DISKAUDIODELAY", "1", 1);
    SDL_setenv("SDL_DISKAUDIOFILE", Recording().c_str(), 1);
    Speaker::Silence(false);
  }
  ~AudibleVoices() override { Speaker::Silence(true); }

  Ref<Voice> Loop(const std::string& clip = "beep") {
    Ref<Voice> voice = MakeVoice();
    if (clip != "beep") voice->SetClip(clip);
    voice->loop = true;
    voice->Play();
    return voice;
  }
  /// Waits for the mixer's threads, while frames pass.
  static bool Await(const std::function<bool()>& test) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    // A condition that never comes true gives false after 20 s instead of hanging the test.
    while (std::chrono::steady_clock::now() < end) {
      if (test()) return true;  // a moment later it may be over again
      Engine::Get().Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
  }
  std::string Recording() const { return data.Path() + "/sound"; }
  /// Returns the highest peak of the last tenth of a second.
  float Heard() const {
    const std::string bytes = Files::Read(Recording()).value_or("");
    // A tenth of a second at 44100 Hz in two channels.
    std::vector<float> samples(8820);
    const size_t count = samples.size() * sizeof(float);
    if (bytes.size() < count) return 0;
    // The start is rounded down to a multiple of 8 bytes, one pair of floats, so that left and
    // right are not split: an offset of 20 becomes 16.
    std::memcpy(samples.data(), bytes.data() + (bytes.size() - count) / 8 * 8, count);
    float peak = 0;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
  }
};

TEST_F(AudibleVoices, SoundTogetherInAnyNumber) {
  constexpr SDL_AudioDeviceID kMixersDevice = 2;  // 1 is SDL's own
  std::vector<Ref<Voice>> voices{Loop()};
  EXPECT_TRUE(Await([] { return Mix_Playing(-1) == 1; }));  // the clip is unpacked
  // In step, or they might silence one another.
  SDL_LockAudioDevice(kMixersDevice);
  while (voices.size() < 50) voices.push_back(Loop());
  SDL_UnlockAudioDevice(kMixersDevice);
  EXPECT_TRUE(Await([] { return Mix_Playing(-1) == 50; }));
  EXPECT_TRUE(Await([&] { return Heard() > 0.9f; }));
  EXPECT_LE(Heard(), Limiter::kLoudest + 1e-6f) << "the output would cut off the peaks";
  voices[7]->SetVolume(0.5f);
  voices[7]->Pause();
  EXPECT_EQ(Mix_Paused(-1), 1);
  voices[3]->GetObject().Destroy();
  voices[4]->Stop();
  game.Step();
  // Of 50, one was destroyed and one stopped; the paused one still counts as playing for
  // Mix_Playing.
  EXPECT_EQ(Mix_Playing(-1), 48);
}

TEST_F(AudibleVoices, FallSilentInTheBackground) {
  const Ref<Voice> voice = Loop();
  EXPECT_TRUE(Await([&] { return Heard() > 0.01f; }));
  game.TellPaused(true);
  EXPECT_TRUE(Await([&] { return Heard() == 0; }));
  EXPECT_TRUE(voice->IsPlaying());
  game.TellPaused(false);
  EXPECT_TRUE(Await([&] { return Heard() > 0.01f; }));
}

TEST_F(AudibleVoices, PlayMusicFromItsFile) {
  Resources::SetFolder(InSources("assets"));
  const Ref<Voice> first = Loop("Music/panel_win_music");
  EXPECT_TRUE(Await([] { return Mix_PlayingMusic() == 1; }));
  first->SetVolume(0.5f);
  EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME / 2);
  first->Pause();
  EXPECT_EQ(Mix_PausedMusic(), 1);
  const Ref<Voice> second = Loop("Music/panel_lose_music");
  // SDL_mixer has a single music stream, so the second piece takes an ordinary channel.
  EXPECT_TRUE(Await([] { return Mix_Playing(-1) == 1; })) << "both sound at once";
  first->Stop();
  EXPECT_EQ(Mix_PlayingMusic(), 0);
  first->Play(2);
  EXPECT_TRUE(Await([] { return Mix_PlayingMusic() == 1; }));
  EXPECT_GE(Mix_GetMusicPosition(nullptr), 2);
}

TEST(Limiter, LetsAWaveThatIsCutOffRunOut) {
  Limiter limiter;
  std::vector<float> heard;
  // Fills 1024 stereo frames, four full periods of 256, so the block ends close to the peak, the
  // worst place for a cut.
  const auto run = [&](float loudness) {
    std::vector<float> block(2048);
    for (size_t i = 0; i < block.size(); ++i)
      block[i] = loudness * std::cos(float(i / 2) * float(M_PI) / 128);  // 172 Hz; ends at its peak
    limiter.Run(block);
    heard.insert(heard.end(), block.begin(), block.end());
  };
  run(0.5f);
  limiter.ExpectCut();
  for (int i = 0; i < 3; ++i) run(0);
  float step = 0;
  for (size_t i = 2; i < heard.size(); ++i)
    step = std::max(step, std::abs(heard[i] - heard[i - 2]));
  // The wave itself moves by at most 0.5 x pi / 128, about 0.012, from frame to frame; a bare cut
  // would jump by 0.5.
  EXPECT_LT(step, 0.02f);
  EXPECT_EQ(heard.back(), 0);
}

TEST_F(AudibleVoices, ComeBackWithTheSoundServer) {
  const Ref<Voice> before = Loop();
  const Ref<Voice> stopped = Loop();
  EXPECT_TRUE(Await([] { return Mix_Playing(-1) == 2; }));
  // Set before the loss is announced, so that the mixer cannot simply be opened again.
  SDL_setenv("SDL_AUDIODRIVER", "none", 1);
  SDL_Event lost{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = 2}};
  SDL_PushEvent(&lost);
  const auto isOpen = [] { return Mix_QuerySpec(nullptr, nullptr, nullptr) != 0; };
  EXPECT_TRUE(Await([&] { return !isOpen(); }));
  // Of the three voices, the one stopped during the outage must stay silent, while before and
  // meanwhile make up the 2 expected at the end.
  stopped->Stop();
  const Ref<Voice> meanwhile = Loop();
  game.Step(0.025, 400);
  EXPECT_FALSE(isOpen());
  SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
  EXPECT_TRUE(Await([&] { return isOpen() && Mix_Playing(-1) == 2; }));
}

}  // namespace
}  // namespace engine
