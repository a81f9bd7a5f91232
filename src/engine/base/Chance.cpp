#include "engine/base/Chance.h"

#include <algorithm>

namespace engine {

double Chance::Draw() {
  if (!scripted.empty()) {
    const float next = scripted.front();
    scripted.pop_front();
    return next;
  }
  return static_cast<double>(source()) / static_cast<double>(std::mt19937::max());
}

float Chance::Float(float low, float high) {
  return static_cast<float>(low + (static_cast<double>(high) - low) * Draw());
}

int Chance::Int(int low, int high) {
  if (high < low) std::swap(low, high);
  const double count = static_cast<double>(high) - low + 1;
  return static_cast<int>(std::min<double>(high, low + static_cast<int64_t>(Draw() * count)));
}

}  // namespace engine
