#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/sound/SoundVO.h"

namespace game {

/// What a new clip does to those that are playing.
enum class Overlap {
  overlap,   // plays beside them
  reset,     // music takes the place of the last music, a sound that of the first clip of any kind
  isPlaying  // takes the place of the first clip once that one has stopped
};

/// The music and the sounds of the game: two channels with a volume each. It belongs to no screen,
/// so that music goes on while scenes change.
class SoundMgr {
 public:
  /// Plays on until another track takes its place.
  void PlayMusic(const std::string& name, double fade = 2.5, float volume = 1);
  /// The same, but a track goes on where it was stopped last.
  void ResumeMusic(const std::string& name, double fade = 2.5, float volume = 1);
  /// Plays a sound of the interface or of a battle once.
  void PlaySound(const std::string& name, float volume = 1);
  void Play(const Playing& how, Overlap overlap);
  /// Goes back to the track before the present one.
  void PlayPreMusic();

  /// The channel's volume, from 0 to 1; also for what is playing.
  void SetAudioVolume(float volume, SoundType type);
  void SetMute();

  void StopSound(const std::string& name);  // the first of that name
  bool SoundIsPlaying(const std::string& name) const;
  void StopAllSound();  // the music alone

  /// The track that was started last, until it is stopped.
  Ref<SoundVO> CurrMusic() const { return currMusic; }
  std::string CurrMusicName() const { return currMusic ? currMusic->Name() : ""; }

  // The track to return to after a dialogue of the story.
  void AddRecMusic(const std::string& name) { recMusic = name; }
  void RemoveRecMusic(const std::string& name) {
    if (recMusic == name) recMusic.reset();
  }
  void ClearRecMusic() { recMusic.reset(); }
  const std::optional<std::string>& GerRecMusic() const { return recMusic; }

 private:
  friend class SoundVO;
  Object& Holder();
  std::vector<Ref<SoundVO>> Clips() const;
  void MakeRoom(SoundType type, Overlap overlap);
  float& Volume(SoundType type) { return type == SoundType::music ? musicVolume : soundVolume; }

  Ref<Object> holder;  // all clips hang on it, the oldest first
  Ref<SoundVO> currMusic;
  float musicVolume = 1, soundVolume = 1;
  std::string lastMusic, musicBefore;       // names of the last two tracks that were started
  std::map<std::string, double> stoppedAt;  // seconds from the beginning of each track
  std::optional<std::string> recMusic;
};

}  // namespace game
