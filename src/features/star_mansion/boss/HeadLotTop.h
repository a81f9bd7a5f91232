#pragma once
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// The damage of a minute, which floats over the boss for a moment.
class HeadLotTop final : public Row {
 public:
  static constexpr float length = 1.6f;  // seconds

  std::function<void(HeadLotTop&)> onEnd;
  void SetValue(const std::string& text) { label->SetText(text); }

 private:
  void Enabled() override {
    end = After(length, [this] {
      if (onEnd) onEnd(*this);
    });
  }

  Part<Label> label{this, "Body/Label"};
  Call end;
};

}  // namespace game
