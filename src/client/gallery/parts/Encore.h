#pragma once
#include "engine/objects/Component.h"

namespace game {

/// Has a general play a clip again, some time after it has ended.
class Encore final : public engine::Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("clip", &Encore::clip); }

 protected:
  void Created() override;

 private:
  std::string clip;
};

}  // namespace game
