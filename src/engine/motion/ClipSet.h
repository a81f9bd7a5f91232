#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"

namespace engine {

class Xml;

/// What a clip does at its end. `Default` is the same as `Once`, under the name that tables use.
enum class ClipWrap { Default, Once, Loop };
template <>
struct EnumNames<ClipWrap> {
  static constexpr std::string_view names[] = {"Default", "Once", "Loop"};
};

/// One value of one part over the time of a clip.
struct ClipTrack {
  struct Key {
    float time = 0;
    glm::vec4 value{0};
    int curve = 0;        // of the way that leads to this key
    std::string picture;  // of sprite tracks
  };
  std::string path;     // of the part, from the object that plays
  TweenKind kind = {};  // what is moved
  bool isSprite = false;
  std::vector<Key> keys;

  /// The value at a moment. Of a looping clip, the last key leads back to the first.
  glm::vec4 At(float time, float length, bool loops) const;
  const std::string& PictureAt(float time) const;
};

/// A short named movement of an object's parts.
struct Clip {
  std::string name;
  float seconds = 0;
  ClipWrap wrap = ClipWrap::Default;
  std::vector<ClipTrack> tracks;
};

/// The clips that belong together, such as those of all generals. They fit every object that has
/// parts of the same names. `assets/PATH.xml`:
///
///     <clips>
///       <part name="arm" path="Figure/Torso/Arm"/>
///       <clip name="wave" seconds="1" wrap="Loop">
///         <pose time="0" hold="0.2" arm="-40"/>                        degrees, clockwise
///         <key time="0.5" part="arm" at="0,3" scale="1.2" alpha="0.5" turn="0,0,9" curve="2"/>
///       </clip>
///     </clips>
class ClipSet {
 public:
  /// Returns null, with one log line, if the file is missing or no clip set.
  static std::shared_ptr<const ClipSet> Load(const std::string& path);

  const std::vector<Clip>& All() const { return clips; }

 private:
  struct Reader;
  std::vector<Clip> clips;
};

}  // namespace engine
