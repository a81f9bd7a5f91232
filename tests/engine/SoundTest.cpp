#include <SDL_mixer.h>

#include "engine/sound/Voice.h"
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
  EXPECT_FALSE(voice->HasClip() || voice->IsPlaying());
  EXPECT_EQ(warnings.size(), 1u);
  voice->SetVolume(7);
  EXPECT_EQ(voice->Volume(), 1);
}

TEST_F(Voices, SoundTogetherInAnyNumber) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  Speaker::Silence(false);
  std::vector<Ref<Voice>> voices;
  for (int i = 0; i < 50; ++i) {
    voices.push_back(MakeVoice());
    voices.back()->loop = true;
    voices.back()->Play();
  }
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (Mix_Playing(-1) < 50 && std::chrono::steady_clock::now() < end) game.Step();
  EXPECT_EQ(Mix_Playing(-1), 50);
  voices[7]->SetVolume(0.5f);
  voices[7]->Pause();
  EXPECT_EQ(Mix_Paused(-1), 1);
  voices[3]->GetObject().Destroy();
  voices[4]->Stop();
  game.Step();
  EXPECT_EQ(Mix_Playing(-1), 48);
  Speaker::Silence(true);
}

}  // namespace
}  // namespace engine
