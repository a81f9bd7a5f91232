#pragma once
#include <vector>

#include "engine/motion/Material.h"

namespace game {
using namespace engine;

/// Fades the models below an object in or out, on game time. Their looks come back when it ends, so
/// what is faded out has to be destroyed or hidden then.
class TransparentFade final : public Component {
 public:
  /// Begins at the alpha of a fade that is under way already, or at 1.
  static TransparentFade& Fade(Object& object, float to, float speed, bool endDestroyTarget = false,
                               bool endInactiveTarget = false);
  static TransparentFade& Fade(Object& object, float from, float to, float speed,
                               bool endDestroyTarget, bool endInactiveTarget);
  static void StopFade(Object& object);

  void Init(float from, float to, float speed, bool endDestroyTarget, bool endInactiveTarget);
  float alpha() const { return crtAlpha; }

 protected:
  void Created() override;
  void Frame() override;
  void Destroyed() override;

 private:
  struct Faded {
    Ref<Painted> model;
    int material = 0;
    Look look;  // as it was
  };
  void End();
  void Stop();
  void RestoreLooks();

  float from = 1, to = 0, speed = 1, crtAlpha = 1;
  bool endDestroyTarget = false, endInactiveTarget = false;
  std::vector<Faded> materials;
};

}  // namespace game
