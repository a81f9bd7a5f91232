#pragma once
#include <random>

#include "engine/motion/Material.h"

namespace engine {

/// The bounds between which a value is drawn at random. Skins write one number if it is fixed.
struct Range {
  float low = 0, high = 0;
};
bool ReadField(std::string_view text, const FieldPlace& place, Range& value);

/// Small pictures that fly, fall and fade: hits, petals, dust. They begin anew each time the object
/// is shown, and run on game time. Lengths are in units of the scene, times `unit`; the places
/// follow the object's size, the pictures do not.
class Particles : public Painted {
 public:
  static void DescribeFields(Fields& fields);

  void Restart();
  void Pause() { paused = true; }
  void GoOn() { paused = false; }
  bool IsPaused() const { return paused; }

  /// Returns whether some are to be seen or still to come.
  bool IsAlive() const;
  float Age() const { return age; }  // seconds since it began
  int Count() const { return int(all.size()); }

  float StartSize() const { return size.high * unit; }  // the largest
  void SetStartSize(float value);
  const Color& StartColor() const { return startColor; }
  void SetStartColor(const Color& value) { startColor = value; }
  /// Pictures drawn out behind the particles, so many sizes long; ahead of them when negative. 0:
  /// as they are.
  float Stretch() const { return stretch; }
  void SetStretch(float value) { stretch = value; }

 protected:
  void Enabled() override;
  void Disabled() override;
  void Build(SceneList& out, const Camera& camera) override;

 private:
  template <class T>
  friend class Advancing;
  struct Particle {
    Vector3 at, way;  // in the object's space, or in the world when they stay behind
    float age, lives, size, turn, spin, phase;
  };
  void Advance(float passed);
  void Emit();
  PagePlace PictureFor(const SceneList& list, const Camera& camera) const;
  void Move(Particle& particle, float passed) const;
  Color ColorOf(const Particle& particle) const;
  struct Place {
    Vector3 at, right, up;  // the middle, and from there to the edges
  };
  Place PlaceOf(const Particle& particle, float slimness, const Quaternion& seen) const;
  float Draw(Range range) { return range.low + (range.high - range.low) * between(chance); }

  // How they come
  int count = 0;       // at once, at the start of each round
  float rate = 0;      // so many a second
  float seconds = 1;   // of a round; how long they come
  bool loops = false;  // rounds without end
  float unit = 1;
  Vector3 area{0};       // the box around the object where they begin
  float direction = 90;  // degrees from the right, counterclockwise
  float spread = 180;    // degrees to both sides
  bool staysBehind = false;

  // How they are
  Range lives{1, 1}, speed, size{10, 10}, turn, spin;
  Vector3 push{0};     // a speed that all have beside their own
  Vector3 pull{0};     // what their speed gains each second
  float drag = 0;      // what part of it they lose
  Vector2 sway{0, 0};  // to the sides: how far, and how often a second
  float endSize = 1;   // of the first size
  Color startColor, endColor;
  Vector2 fade{0, 0.3f};  // parts of the life in which they come and go
  float stretch = 0;

  std::vector<Particle> all;
  float age = 0, debt = 0;
  bool paused = false, begun = false;  // not before the frame, so that settings made at once count
  // Particles have their own chance, so that what is seen has no say in what happens.
  std::minstd_rand chance{1};
  std::uniform_real_distribution<float> between{0, 1};
};

/// The first stops all particles and clips on and below an object, for the pauses of a fight; the
/// second has them go on at full speed.
void PauseBelow(Object& object);
void GoOnBelow(Object& object);

}  // namespace engine
