#pragma once
#include "engine/input/Pointer.h"

namespace game {

/// One tab among its siblings: a click shows its "On" side and the "Off" side of the others.
class ChoiceMark final : public engine::Component, public engine::PointerListener {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("chosen", &ChoiceMark::chosen); }
  void Clicked() override;

 protected:
  void Created() override { Show(chosen); }

 private:
  void Show(bool now);
  bool chosen = false;
};

}  // namespace game
