#pragma once
#include "engine/objects/Component.h"

namespace game {

/// Has the bar on its object fill and empty, over and over.
class BarRunner final : public engine::Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("seconds", &BarRunner::seconds); }

 protected:
  void Frame() override;

 private:
  float seconds = 3;
};

}  // namespace game
