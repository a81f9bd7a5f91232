#pragma once
#include <future>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct Mix_Chunk;

namespace engine {

/// The machine's sound output. Without one, or without a window, it takes everything and plays
/// nothing. Clips are unpacked in the background, so that no frame waits for a piece of music.
class Speaker {
 public:
  /// One sound on its way to or on a channel of the mixer.
  struct Sound {
    std::string file;
    bool loops = false;
    float volume = 1;
    bool paused = false;
    bool plays = true;  // false: it is only kept ready
    int channel = -1;   // -1 = it has no channel yet
    std::shared_ptr<Mix_Chunk> clip;
  };

  Speaker();
  ~Speaker();
  /// Says so instead of leaving it to the window; before the first sound.
  static void Silence(bool silent);

  std::shared_ptr<Sound> Play(std::string file, bool loops, float volume);
  /// Unpacks a clip ahead of its first play, and keeps it so for as long as the result is held.
  std::shared_ptr<const Sound> Prepare(std::string file);
  void SetVolume(Sound& sound, float volume);
  void SetPaused(Sound& sound, bool paused);
  void Stop(Sound& sound);

 private:
  using Clip = std::shared_ptr<Mix_Chunk>;
  struct Loading {
    std::shared_ptr<Sound> sound;
    std::future<Clip> clip;
  };
  void Fetch(const std::shared_ptr<Sound>& sound);
  void StartLoaded();
  void Start(const std::shared_ptr<Sound>& sound);
  bool Holds(const Sound& sound) const;

  bool open = false;
  std::map<std::string, std::weak_ptr<Mix_Chunk>> clips;
  std::vector<Loading> loading;
  std::vector<std::shared_ptr<Sound>> channels;  // who used each one last
};

}  // namespace engine
