#pragma once
#include "engine/widgets/text/TextInput.h"
#include "ui/Toolkit.h"

namespace game {

/// Picks a count from a lowest to a highest one, by typing or with four buttons
/// ("Common/CountPicker").
class CountPicker {
 public:
  CountPicker(SpriteBase* screen, const std::string& path);

  /// Called with each new count, and with the first.
  std::function<void(int count)> changed;

  int lowest = 0;
  /// The first count and a typed one may be above the highest, for the server to refuse.
  bool mayExceed = false;

  void Begin(int count, int highest);
  int Count() const { return count; }

 private:
  struct Step {
    int by;
    Part<Object> button;
  };

  void Set(int64_t wanted);
  void Take(int64_t wanted);
  void TakeTyped();

  SpriteBase& screen;
  Part<TextInput> field;
  Step steps[4];
  Subscription typing;
  int count = 0, highest = 0;
};

}  // namespace game
