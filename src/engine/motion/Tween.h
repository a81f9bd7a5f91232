#pragma once
#include <functional>
#include <optional>

#include "engine/base/Color.h"
#include "engine/objects/Component.h"

namespace engine {

enum class TweenKind { Position, WorldPosition, Scale, Rotation, Alpha, WidgetColor, WidgetAlpha, Width, Height };
enum class TweenRepeat { Once, Loop, BackAndForth };

/// How a value goes from here to there. Real time: battle speed neither hurries nor holds it.
struct TweenSettings {
  std::optional<Vector3> from;  // the present value when left out; x alone for single numbers
  float seconds = 0.2f;
  float delay = 0;
  int curve = 0;  // 0 linear, 1 to 5 the house's favourites, 6 to 45 as in `Ease`
  TweenRepeat repeat = TweenRepeat::Once;
  std::function<void()> finished;
};

/// A running or finished movement of one object. One per kind: starting another replaces the
/// running one together with its finish handler. It stays on its object when it has ended.
class Tween : public Component {
 public:
  static void DescribeFields(Fields& fields);

  static Tween& Move(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& MoveInWorld(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& Grow(Object& object, Vector3 to, TweenSettings settings = {});
  static Tween& Turn(Object& object, Vector3 toEuler, TweenSettings settings = {});
  static Tween& FadeTo(Object& object, float alpha, TweenSettings settings = {});  // with all below
  static Tween& Start(Object& object, TweenKind kind, Vector3 to, TweenSettings settings = {});
  static Tween& Paint(Object& object, Color to, TweenSettings settings = {});

  static Ref<Tween> Find(const Object& object, TweenKind kind);

  TweenKind Kind() const { return kind; }
  bool IsRunning() const;
  Event<> onFinished;  // added handlers, after the one of the settings
  void Play(bool forward = true);
  void SetToStart();
  void SetToEnd();

 private:
  friend class Tweens;
  TweenKind kind = TweenKind::Position;
};

}  // namespace engine
