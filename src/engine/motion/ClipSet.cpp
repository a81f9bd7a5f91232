/*
 * Reads clip files into tracks and tells what a track shows at a given moment. Load reads a path
 * once and shares the result; its Reader first learns the part names, then turns the poses and
 * keys of each clip into one track per part and kind of value. Keys are sorted by time at the end,
 * because At and PictureAt look for the first key later than the moment. Numbers are blended
 * between two keys, pictures switch at a key.
 */
#include "engine/motion/ClipSet.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Resources.h"

namespace engine {

// Needs at least one key, which Reader::Add ensures by making a track only together with its first
// key. Without looping, the value stands still before the first key and after the last.
glm::vec4 ClipTrack::At(float time, float length, bool loops) const {
  const auto next = std::ranges::find_if(keys, [&](const Key& key) { return key.time > time; });
  if (!loops && next == keys.begin()) return keys.front().value;
  if (!loops && next == keys.end()) return keys.back().value;
  const Key& from = next == keys.begin() ? keys.back() : next[-1];
  const Key& to = next == keys.end() ? keys.front() : *next;
  // Across the seam of a loop one of the two keys is moved by a whole length. With keys at 0.2 and
  // 0.8 and a length of 1, moment 0.1 lies between -0.2 and 0.2, three quarters of the way; moment
  // 0.9 lies between 0.8 and 1.2, a quarter of the way.
  const float begin = from.time - (next == keys.begin() ? length : 0);
  const float end = to.time + (next == keys.end() ? length : 0);
  // Two keys at the same moment leave no way between them; taking 1 avoids a division by zero.
  const float way = end > begin ? EasedTween(to.curve, (time - begin) / (end - begin)) : 1;
  return from.value * (1 - way) + to.value * way;
}

// Before the first key its picture shows already, in a looping clip too.
const std::string& ClipTrack::PictureAt(float time) const {
  const auto next = std::ranges::find_if(keys, [&](const Key& key) { return key.time > time; });
  return next == keys.begin() ? keys.front().picture : next[-1].picture;
}

// --- Reading

/// Turns the elements of a file into tracks; what is unknown in it is one error line each.
struct ClipSet::Reader {
  const std::string& path;
  std::vector<std::pair<std::string, std::string>> parts;  // name, path

  void Complain(const Xml& at, const std::string& what) const {
    Log::Error(path + ".xml:" + std::to_string(at.Line()) + ": " + what);
  }

  template <class V>
  V Read(const Xml& at, const char* name, V otherwise) const {
    // An absent attribute is no mistake; only one that is there and cannot be read is logged.
    if (!at.Has(name)) return otherwise;
    V value = otherwise;
    if (!ReadField(at.Get(name), {}, value)) Complain(at, std::string("cannot read ") + name);
    return value;
  }

  // The pointer leads into `parts`, so the list must be complete before clips are read. Of two
  // parts with one name the first counts.
  const std::string* PathOf(const std::string& part) const {
    const auto found = std::ranges::find(parts, part, &std::pair<std::string, std::string>::first);
    return found == parts.end() ? nullptr : &found->second;
  }

  static void Add(Clip& clip, const std::string& part, TweenKind kind, bool isSprite,
                  ClipTrack::Key key, float hold) {
    auto track = std::ranges::find_if(clip.tracks, [&](const ClipTrack& one) {
      return one.path == part && one.kind == kind && one.isSprite == isSprite;
    });
    if (track == clip.tracks.end()) {
      clip.tracks.push_back({part, kind, isSprite, {}});
      // Adding may move the whole list, so the iterator is taken anew.
      track = clip.tracks.end() - 1;
    }
    track->keys.push_back(key);
    if (hold <= 0) return;
    // A hold is a second key with the same value: time 0.2 with hold 0.3 gives keys at 0.2 and
    // 0.5, and nothing moves between them.
    key.time += hold;
    track->keys.push_back(std::move(key));
  }

  /// Every attribute that is no setting turns the part of that name.
  void ReadPose(const Xml& at, Clip& clip) const {
    const float time = Read(at, "time", 0.0f), hold = Read(at, "hold", 0.0f);
    const int curve = Read(at, "curve", 3);
    for (const auto& [name, text] : at.Attributes()) {
      if (name == "time" || name == "hold" || name == "curve") continue;
      const std::string* part = PathOf(name);
      float degrees = 0;
      if (!part || !ReadField(text, {}, degrees)) {
        Complain(at, "no part can be turned by " + name + "=\"" + text + "\"");
        continue;
      }
      // The file counts degrees clockwise and the track the other way, so -40 is stored as 40.
      Add(clip, *part, TweenKind::Rotation, false, {time, {0, 0, -degrees, 1}, curve, {}}, hold);
    }
  }

  void ReadKey(const Xml& at, Clip& clip) const {
    const std::string* part = PathOf(at.Get("part"));
    if (!part) return Complain(at, "unknown part \"" + at.Get("part") + "\"");
    const float time = Read(at, "time", 0.0f), hold = Read(at, "hold", 0.0f);
    const int curve = Read(at, "curve", 3);
    const auto add = [&](TweenKind kind, glm::vec4 value) {
      Add(clip, *part, kind, false, {time, value, curve, {}}, hold);
    };
    if (at.Has("at")) add(TweenKind::Position, glm::vec4(Read(at, "at", Vector3(0)), 1));
    if (at.Has("turn")) add(TweenKind::Rotation, glm::vec4(Read(at, "turn", Vector3(0)), 1));
    if (at.Has("scale")) {
      // A single number scales all axes alike; with a comma it is read as one number per axis.
      const bool even = at.Get("scale").find(',') == std::string::npos;
      add(TweenKind::Scale,
          even ? glm::vec4(Read(at, "scale", 1.0f)) : glm::vec4(Read(at, "scale", Vector3(1)), 1));
    }
    if (at.Has("alpha")) add(TweenKind::Alpha, glm::vec4(Read(at, "alpha", 1.0f)));
    if (at.Has("color")) {
      const Color color = Read(at, "color", Color());
      add(TweenKind::WidgetColor, {color.r, color.g, color.b, color.a});
    }
    if (at.Has("sprite")) {
      // Sprite keys carry only a picture. The flag keeps their track apart from a number track
      // that has the same default kind.
      Add(clip, *part, {}, true, {time, {}, 0, at.Get("sprite")}, hold);
    }
  }

  Clip ReadClip(const Xml& at) const {
    Clip clip;
    clip.name = at.Get("name");
    clip.seconds = Read(at, "seconds", 0.0f);
    clip.wrap = Read(at, "wrap", ClipWrap::Default);
    for (const Xml& child : at.Children()) {
      if (child.Name() == "pose") {
        ReadPose(child, clip);
      } else if (child.Name() == "key") {
        ReadKey(child, clip);
      } else {
        Complain(child, "unknown element " + std::string(child.Name()));
      }
    }
    for (ClipTrack& track : clip.tracks) {
      // Keys may be written in any order. Those of equal time keep the order of the file, so the
      // value arrives at the first and jumps to the last.
      std::ranges::stable_sort(track.keys, {}, &ClipTrack::Key::time);
    }
    return clip;
  }
};

namespace {

struct ClipSets {
  std::unordered_map<std::string, std::shared_ptr<const ClipSet>> byPath;
};

}  // namespace

std::shared_ptr<const ClipSet> ClipSet::Load(const std::string& path) {
  auto& known = Service<ClipSets>().byPath;
  if (const auto found = known.find(path); found != known.end()) return found->second;
  const auto root = Resources::ReadXml(path);
  std::shared_ptr<ClipSet> set;
  if (root && root->Name() == "clips") {
    set = std::make_shared<ClipSet>();
    Reader reader{path, {}};
    for (const Xml& part : root->Children("part")) {
      reader.parts.emplace_back(part.Get("name"), part.Get("path"));
    }
    for (const Xml& clip : root->Children("clip")) set->clips.push_back(reader.ReadClip(clip));
  } else if (root) {
    Log::Error(path + " holds no clips");
  }
  // A failure is remembered as null too, so a bad file is read and logged only once.
  known[path] = set;
  return set;
}

}  // namespace engine
