#pragma once

namespace engine {

/// The curves along which things move: how far they have come (0 to 1) after a part of the time.
/// Back and Elastic leave 0 to 1 on their way.
struct Ease {
  // clang-format off
  enum Curve {
    Linear = 0,
    QuadOut = 6, QuadIn,    QuadInOut,    QuadOutIn,
    ExpoOut,     ExpoIn,    ExpoInOut,    ExpoOutIn,
    CubicOut,    CubicIn,   CubicInOut,   CubicOutIn,
    QuartOut,    QuartIn,   QuartInOut,   QuartOutIn,
    QuintOut,    QuintIn,   QuintInOut,   QuintOutIn,
    CircOut,     CircIn,    CircInOut,    CircOutIn,
    SineOut,     SineIn,    SineInOut,    SineOutIn,
    ElasticOut,  ElasticIn, ElasticInOut, ElasticOutIn,
    BounceOut,   BounceIn,  BounceInOut,  BounceOutIn,
    BackOut,     BackIn,    BackInOut,    BackOutIn
  };
  // clang-format on

  /// Returns the time unchanged for a number that no curve has.
  static float At(int curve, float time);

  /// The same for a value that goes from `start` by `change` within `duration`.
  static float At(int curve, float time, float start, float change, float duration) {
    return start + change * At(curve, time / duration);
  }
};

}  // namespace engine
