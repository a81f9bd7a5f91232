#pragma once
#include "engine/objects/Component.h"

namespace game {
using namespace engine;

/// Takes its object away a while after it was shown: for effects that play once.
class EDestroyGameObject final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields) {
    fields.Add("timeSpan", &EDestroyGameObject::timeSpan)
        .Add("isActive", &EDestroyGameObject::isActive);
  }

  float timeSpan = 1;     // seconds of game time
  bool isActive = false;  // hides it instead, so that it can be shown again

 protected:
  void Enabled() override { Wait(); }
  void FirstFrame() override { Wait(); }  // the time may have been set after it was attached

 private:
  void Wait() {
    end = After(timeSpan,
                [this] { isActive ? GetObject().SetActive(false) : GetObject().Destroy(); });
  }
  Call end;
};

}  // namespace game
