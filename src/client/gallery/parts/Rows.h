#pragma once
#include "engine/objects/Component.h"

namespace game {

/// Copies its first child until there are enough to scroll through.
class Rows final : public engine::Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("count", &Rows::count); }

 protected:
  void Created() override;

 private:
  int count = 30;
};

}  // namespace game
