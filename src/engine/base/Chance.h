#pragma once
#include <cstdint>
#include <deque>
#include <initializer_list>
#include <random>

namespace engine {

/// The one source of random numbers. A test gives it a seed, or the very draws that are to come.
class Chance {
 public:
  float Float() { return Float(0, 1); }
  float Float(float low, float high);  // both ends included
  int Int(int low, int high);          // both ends included

  void Seed(uint32_t seed) { source.seed(seed); }

  /// The next draws as fractions from 0 to 1 of the asked range; the seeded source follows them.
  void Script(std::initializer_list<float> fractions) { scripted.assign(fractions); }

 private:
  double Draw();
  std::mt19937 source{std::random_device{}()};
  std::deque<float> scripted;
};

}  // namespace engine
