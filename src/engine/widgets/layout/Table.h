#pragma once
#include "engine/widgets/layout/Arrangement.h"

namespace engine {

/// Stacks children of different sizes one below the other. A hidden one waits until it is shown,
/// since hidden widgets have no size.
class Table : public Arrangement {
 public:
  static void DescribeFields(Fields& fields);

  float gap = 0;  // between two neighbours

 protected:
  void Place(const std::vector<Ref<Object>>& cells) override;
};

}  // namespace engine
