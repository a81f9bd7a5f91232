#pragma once
#include "engine/objects/Component.h"

namespace engine {

/// What the judge of a play's pictures objects to, unless a skin says that it is meant.
enum class Flaw { Overflow, SmallTouch, Lane };
template <>
struct EnumNames<Flaw> {
  static constexpr std::string_view names[] = {"Overflow", "SmallTouch", "Lane"};
};

/// Tells the judge that something on or below its object is meant: `<Meant what="Overflow|Lane"/>`.
class Meant : public Component {
 public:
  static void DescribeFields(Fields& fields) { fields.Add("what", &Meant::what); }
  std::vector<Flaw> what;
};

}  // namespace engine
