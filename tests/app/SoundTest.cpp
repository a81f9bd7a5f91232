#include "app/sound/SoundMgr.h"
#include "app/start/SystemSetting.h"
#include "engine/storage/Preferences.h"
#include "support/AppTest.h"

namespace game {
namespace {

constexpr const char *a = "panel_win_music", *b = "panel_lose_music";
constexpr const char* coin = "UI/Btn_coin";  // 0.7 s

class SoundTest : public AppTest {
 protected:
  std::vector<Ref<SoundVO>> Clips() {
    return Object::FindFromRoot("SoundMgr/AudioSouce")->GetAll<SoundVO>();
  }
  float VolumeOf(size_t clip) {
    return Object::FindFromRoot("SoundMgr/AudioSouce")->GetAll<Voice>()[clip]->Volume();
  }

  SoundMgr& sound = Service<SoundMgr>();
};

TEST_F(SoundTest, MusicTakesThePlaceOfMusicAndSoundsPlayBesideIt) {
  sound.PlayMusic(a, -1);
  sound.PlaySound(coin);
  sound.PlaySound(coin);
  sound.PlayMusic(b, -1);
  EXPECT_EQ(sound.CurrMusicName(), b);
  EXPECT_EQ(Clips().size(), 3u);
  EXPECT_FALSE(sound.SoundIsPlaying(a));
  EXPECT_TRUE(sound.SoundIsPlaying(coin));
  game.Step(0.1, 9);
  EXPECT_EQ(Clips().size(), 1u) << "a sound goes when it was played";
  EXPECT_TRUE(sound.SoundIsPlaying(b));
  sound.PlayPreMusic();
  EXPECT_EQ(sound.CurrMusicName(), a);
  sound.StopAllSound();
  EXPECT_FALSE(sound.CurrMusic());
  sound.PlayMusic(a, -1);
  sound.CurrMusic()->Stop();
  EXPECT_FALSE(sound.CurrMusic());
}

TEST_F(SoundTest, MusicGoesOnWhereAnotherTrackTookItsPlace) {
  const auto voices = [] {
    auto all = Object::FindFromRoot("SoundMgr/AudioSouce")->GetAll<Voice>();
    std::erase_if(all, [](const auto& voice) { return !voice->IsPlaying(); });
    return all;
  };
  sound.PlayMusic(a, -1);
  game.Step(0.1, 12);
  sound.PlayMusic(b, -1);
  ASSERT_EQ(voices().size(), 1u) << "the other one has ended at once";
  game.Step(0.1, 20);
  sound.StopAllSound();
  sound.ResumeMusic(a, -1);
  EXPECT_NEAR(voices().front()->Position(), 1.2, 0.01);
  sound.PlayMusic(b, -1);
  EXPECT_EQ(voices().front()->Position(), 0) << "a fight's music begins anew";
}

TEST_F(SoundTest, AClipPlaysAtItsShareOfTheChannelsVolume) {
  sound.SetAudioVolume(0.5f, SoundType::music);
  sound.PlayMusic(a, -1, 0.4f);
  sound.PlaySound(coin, 0.7f);
  EXPECT_FLOAT_EQ(VolumeOf(0), 0.2f);
  EXPECT_FLOAT_EQ(VolumeOf(1), 0.7f);
  sound.SetAudioVolume(1.5f, SoundType::music);
  EXPECT_FLOAT_EQ(VolumeOf(0), 0.4f);
  sound.SetMute();
  EXPECT_EQ(VolumeOf(0) + VolumeOf(1), 0);
}

TEST_F(SoundTest, MusicFadesInByWholePercents) {
  sound.PlayMusic(a, 2.5, 0.375f);
  EXPECT_EQ(VolumeOf(0), 0);
  game.Step(0.025, 50);
  EXPECT_NEAR(VolumeOf(0), 0.17f, 0.02f);
  game.Step(0.025, 70);
  EXPECT_FLOAT_EQ(VolumeOf(0), 0.37f);

  sound.PlayMusic(b, 2.5);
  game.Step(0.025, 20);
  sound.SetAudioVolume(0.5f, SoundType::music);
  game.Step(0.025, 100);
  EXPECT_FLOAT_EQ(VolumeOf(0), 0.5f) << "the player has turned it down meanwhile";
  sound.SetAudioVolume(1, SoundType::music);

  sound.PlayMusic(a, 2.5);
  game.Step(0.025, 20);
  sound.SetAudioVolume(0, SoundType::music);
  game.Step(0.025, 20);
  EXPECT_EQ(VolumeOf(0), 0) << "the player has switched it off meanwhile";
}

TEST_F(SoundTest, RepeatsAsOftenAsAsked) {
  sound.Play({.name = coin, .loops = 2, .loopInterval = 0.5}, Overlap::overlap);
  game.Step(0.1, 15);
  EXPECT_TRUE(sound.SoundIsPlaying(coin));
  game.Step(0.1, 12);
  EXPECT_TRUE(Clips().empty());
}

TEST_F(SoundTest, ASoundIsHeardToItsEndWhileABattleIsPaused) {
  Time().SetTimeScale(0);
  sound.PlaySound(coin);
  game.Step(0.1, 6);
  EXPECT_TRUE(sound.SoundIsPlaying(coin));
  game.Step(0.1, 3);
  EXPECT_TRUE(Clips().empty());
}

TEST_F(SoundTest, AMissingClipLeavesNothingBehind) {
  sound.PlayMusic(a, -1);
  sound.PlaySound("nothing");
  sound.PlaySound("");
  sound.PlayMusic("nowhere", -1);
  EXPECT_FALSE(sound.CurrMusic());
  EXPECT_TRUE(Clips().empty());
}

TEST_F(SoundTest, ThePlayersSettingsReachTheSpeaker) {
  Preferences::Set("GameMusic", std::string("0|0"));
  Preferences::Set("GameSound", std::string("1|0.5"));
  SystemSetting& setting = SystemSetting::Get();
  setting.GetSystemSet();
  sound.PlayMusic(a, -1);
  sound.PlaySound(coin);
  EXPECT_EQ(VolumeOf(0), 0);
  EXPECT_EQ(VolumeOf(1), 0.5f);
  setting.music.SetVolume(0.25f);
  EXPECT_EQ(VolumeOf(0), 0) << "it is still switched off";
  setting.music.SetOpen(true);
  EXPECT_EQ(VolumeOf(0), 0.25f);
}

}  // namespace
}  // namespace game
