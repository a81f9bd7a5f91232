#pragma once
#include <functional>
#include <optional>

#include "engine/base/Color.h"
#include "engine/objects/Component.h"

namespace engine {

enum class TweenKind {
  Position,
  WorldPosition,
  Scale,
  Rotation,
  Alpha,
  WidgetColor,
  WidgetAlpha,
  Width,
  Height
};
template <>
struct EnumNames<TweenKind> {
  static constexpr std::string_view names[] = {"Position",    "WorldPosition", "Scale",
                                               "Rotation",    "Alpha",         "WidgetColor",
                                               "WidgetAlpha", "Width",         "Height"};
};

enum class TweenRepeat { Once, Loop, BackAndForth };
template <>
struct EnumNames<TweenRepeat> {
  static constexpr std::string_view names[] = {"Once", "Loop", "BackAndForth"};
};

/// How a value goes from here to there. On real time, unless it says otherwise.
struct TweenSettings {
  std::optional<Vector3> from;  // the present value when left out; x alone for single numbers
  float seconds = 0.2f;
  float delay = 0;
  int curve = 0;  // 0 linear, 1 to 5 the house's favourites, 6 to 45 as in `Ease`
  TweenRepeat repeat = TweenRepeat::Once;
  std::function<void()> finished;
  std::string message = {};  // sent at the end, to the tween's own object unless `listener` is set
  Ref<Object> listener = {};
  bool laysOut = false;     // has the grid or table above lay out its cells anew with each step
  bool onGameTime = false;  // follows the speed of a battle and stands still in its pause
};

/// A running or finished movement of one object. One per kind: starting another replaces the
/// running one together with its finish handlers. It stays on its object when it has ended. A skin
/// writes one down as `<Tween kind="Alpha" from="0" to="1" seconds="0.5"/>`, which starts by itself
/// when it is first on and active. While its object is hidden it stands still.
class Tween : public Component {
 public:
  Tween() = default;
  explicit Tween(TweenKind kind) : kind(kind), startsAlone(false) {}
  static void DescribeFields(Fields& fields);

  static Tween& Move(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& MoveInWorld(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& Grow(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& Turn(Object& object, Vector3 toEuler, TweenSettings settings = {});
  static Tween& FadeTo(Object& object, float alpha, TweenSettings settings = {});  // with all below
  static Tween& Start(Object& object, TweenKind kind, Vector3 to, TweenSettings settings = {});
  static Tween& Paint(Object& object, Color to, TweenSettings settings = {});

  static Ref<Tween> Find(const Object& object, TweenKind kind);
  /// Returns whether such a tween is under way on the object or one above it.
  static bool RunsOnOrAbove(const Object& object, TweenKind kind);

  TweenKind Kind() const { return kind; }
  float Duration() const { return seconds; }
  bool IsRunning() const { return running && IsEnabled(); }
  Event<> onFinished;  // added handlers, after the one of the settings
  void SetFinished(std::function<void()> handler) { finished = std::move(handler); }

  /// Goes on toward its end, or back to its start, from where it stands; one that has arrived at
  /// its end starts over.
  void Play(bool forward = true);
  void SetToStart();
  void SetToEnd();

 private:
  friend class Tweens;
  using Value = glm::vec4;

  static Tween& Launch(Object& object, TweenKind kind, Value to, TweenSettings settings);
  void Enabled() override;
  void Begin();  // settles both ends of the way, then plays from the start
  void Run();
  void Advance(double passed);
  void Show();  // writes the value that belongs to `place`
  void Finish();

  TweenKind kind = TweenKind::Position;
  std::optional<Value> from, to;  // the present value when left out
  float seconds = 1, delay = 0;
  int curve = 0;
  TweenRepeat repeat = TweenRepeat::Once;
  std::function<void()> finished;
  std::string message;
  Ref<Object> listener;
  bool laysOut = false, onGameTime = false;
  bool startsAlone = true;  // those of skins do, those of code are started by it

  Value start{0}, end{0};
  double place = 0, wait = 0;  // seconds on the way; seconds until it begins to move
  bool begun = false, running = false, forward = true;
  int run = 0;       // counts its starts, so that a former run is not taken for the present one
  int launches = 0;  // counts those with new settings
};

}  // namespace engine
