/*
 * Computes how far a movement has come after a part of its time. Ease::At splits the curve number
 * into a family and one of four variants. A family gives only its In and Out formulas; the two
 * mixed variants are put together from these at half size, except where Elastic and Back have an
 * InOut formula of their own.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <iterator>

namespace engine {
namespace {

constexpr float kHalfPi = 1.5707964f, kTwoPi = 6.2831855f;
constexpr float kBack = 1.70158f;            // how far Back swings over
constexpr float kBackBoth = kBack * 1.525f;  // the same where it swings at both ends

// Four arcs of one parabola, which meet at 1. `middle` is where an arc is lowest and `height` its
// value there: at 1.5 / 2.75 the result is 0.75.
float BounceOut(float t) {
  constexpr float kStrength = 7.5625f;
  if (t < 1 / 2.75f) return kStrength * t * t;
  struct Hop {
    float until, middle, height;
  };
  for (const Hop& hop :
       {Hop{2 / 2.75f, 1.5f / 2.75f, 0.75f}, Hop{2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}}) {
    if (t < hop.until) return kStrength * (t - hop.middle) * (t - hop.middle) + hop.height;
  }
  const float last = t - 2.625f / 2.75f;
  return kStrength * last * last + 0.984375f;
}

// A sine moved back by a quarter period, so it is -1 at 0. That makes the Out curve of Elastic
// start at 1 * -1 + 1 = 0.
float Swing(float t, float period) { return std::sin((t - period / 4) * kTwoPi / period); }

struct Family {
  float (*in)(float);
  float (*out)(float);
};

// The order must be that of the families in Ease::Curve, as At counts into this table. The checks
// for 0 and 1 give exact ends where the formula only comes close.
constexpr Family kFamilies[] = {
    {[](float t) { return t * t; }, [](float t) { return 1 - (1 - t) * (1 - t); }},
    {[](float t) { return t == 0 ? 0 : std::exp2(10 * (t - 1)); },
     [](float t) { return t == 1 ? 1 : 1 - std::exp2(-10 * t); }},
    {[](float t) { return t * t * t; }, [](float t) { return (t - 1) * (t - 1) * (t - 1) + 1; }},
    {[](float t) { return t * t * t * t; },
     [](float t) { return 1 - (t - 1) * (t - 1) * (t - 1) * (t - 1); }},
    {[](float t) { return t * t * t * t * t; },
     [](float t) { return (t - 1) * (t - 1) * (t - 1) * (t - 1) * (t - 1) + 1; }},
    {[](float t) { return 1 - std::sqrt(1 - t * t); },
     [](float t) { return std::sqrt(1 - (t - 1) * (t - 1)); }},
    {[](float t) { return t == 1 ? 1 : 1 - std::cos(t * kHalfPi); },
     [](float t) { return std::sin(t * kHalfPi); }},
    {[](float t) { return t == 1 ? 1 : -std::exp2(10 * (t - 1)) * Swing(t - 1, 0.3f); },
     [](float t) { return t == 1 ? 1 : std::exp2(-10 * t) * Swing(t, 0.3f) + 1; }},
    {[](float t) { return 1 - BounceOut(1 - t); }, BounceOut},
    {[](float t) { return t * t * ((kBack + 1) * t - kBack); },
     [](float t) { return (t - 1) * (t - 1) * ((kBack + 1) * (t - 1) + kBack) + 1; }},
};

float ElasticInOut(float t) {
  if (t == 1) return 1;
  // Both halves meet at 0.5, where `u` is 0 and `swing` is -0.5.
  const float u = 2 * t - 1, swing = Swing(u, 0.45f) / 2;
  return t < 0.5f ? -std::exp2(10 * u) * swing : std::exp2(-10 * u) * swing + 1;
}

float BackInOut(float t) {
  const float u = t < 0.5f ? 2 * t : 2 * t - 2;
  return t < 0.5f ? u * u * ((kBackBoth + 1) * u - kBackBoth) / 2
                  : (u * u * ((kBackBoth + 1) * u + kBackBoth) + 2) / 2;
}

}  // namespace

float Ease::At(int curve, float t) {
  // Also catches the numbers between Linear and QuadOut, which would give a negative index below.
  if (curve < QuadOut || curve > BackOutIn) return t;
  if (curve == ElasticInOut) return engine::ElasticInOut(t);
  if (curve == BackInOut) return engine::BackInOut(t);
  if (curve == SineInOut) curve = SineOutIn;  // the house has always had one curve for both
  // CubicInOut is 10 after QuadOut: 10 / 4 picks the third family, and the remainder 2 is InOut.
  const Family& family = kFamilies[(curve - QuadOut) / 4];
  enum { Out, In, InOut };
  switch ((curve - QuadOut) % 4) {
    case Out:
      return family.out(t);
    case In:
      return family.in(t);
    case InOut:
      // For the quadratic family, a quarter of the time gives 0.5 * 0.5 / 2 = 0.125.
      return t < 0.5f ? family.in(2 * t) / 2 : 0.5f + family.out(2 * t - 1) / 2;
    default:
      return t < 0.5f ? family.out(2 * t) / 2 : 0.5f + family.in(2 * t - 1) / 2;
  }
}

}  // namespace engine
