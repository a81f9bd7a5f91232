#pragma once
#include "engine/objects/Component.h"

namespace game {

/// Draws the picture on its object in one of the looks.
class LookShow final : public engine::Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("kind", &LookShow::kind); }

 protected:
  void Created() override;

 private:
  int kind = 0;
};

}  // namespace game
