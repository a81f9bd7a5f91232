#pragma once
#include <atomic>
#include <future>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/sound/Limiter.h"

struct Mix_Chunk;
union SDL_Event;

namespace engine {

/// The machine's sound output. Without one, or without a window, it takes everything and plays
/// nothing. Short clips are unpacked in the background, so that no frame waits for them; one piece
/// of music at a time is played from its file.
class Speaker {
 public:
  /// One sound on its way to or on a channel of the mixer.
  struct Sound {
    std::string file;
    bool loops = false;
    float volume = 1;
    double from = 0;  // where music begins, in seconds; any other sound begins at its start
    bool paused = false;
    bool plays = true;  // false: it is only kept ready
    int channel = -1;   // -1 = it has no channel yet
    std::shared_ptr<Mix_Chunk> clip;
  };

  Speaker();
  ~Speaker();
  /// Says so instead of leaving it to the window; before the first sound.
  static void Silence(bool silent);

  std::shared_ptr<Sound> Play(std::string file, bool loops, float volume, double from = 0);
  /// Unpacks a clip ahead of its first play, and keeps it so for as long as the result is held.
  std::shared_ptr<const Sound> Prepare(std::string file);
  void SetVolume(Sound& sound, float volume);
  void SetPaused(Sound& sound, bool paused);
  void Stop(Sound& sound);

 private:
  class PauseListener;
  using Clip = std::shared_ptr<Mix_Chunk>;
  struct Loading {
    std::shared_ptr<Sound> sound;
    std::future<Clip> clip;  // none: it waits for its turn to be played from the file
  };
  void Open();
  void Close();
  void StayOpen();
  static int TakeEvent(void* speaker, SDL_Event* event);

  void Fetch(const std::shared_ptr<Sound>& sound);
  void StartLoaded();
  void Start(const std::shared_ptr<Sound>& sound);
  void StartMusic(const std::shared_ptr<Sound>& sound);
  void StopMusic();
  bool Holds(const Sound& sound) const;

  bool isWanted = false, isOpen = false;
  std::atomic<bool> isLost = false;  // the sound server has ended
  double nextTry = 0;
  std::string driver = "pulseaudio";  // of the sound server that is waited for
  Limiter limiter;

  std::map<std::string, std::weak_ptr<Mix_Chunk>> clips;
  std::vector<Loading> loading;
  std::vector<std::shared_ptr<Sound>> channels;  // who used each one last
  std::vector<std::weak_ptr<Sound>> loops;       // they go on when the sound comes back
  std::shared_ptr<Sound> music;                  // played from its file
  std::shared_ptr<void> musicFile;
};

}  // namespace engine
