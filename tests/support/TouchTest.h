#pragma once
#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/play/TestInput.h"
#include "engine/widgets/Panel.h"
#include "support/EngineTest.h"

namespace engine {

/// A widget that only takes up room.
struct Block : Widget {
  void Build(DrawList&) override {}
};

/// A scene of plain blocks, and a hand that touches them.
class TouchTest : public EngineTest {
 protected:
  /// A block of this size at this place, which can be touched.
  Object& MakeBlock(const std::string& name, Vector3 at, Vector2 size, int depth = 0,
                    Ref<Object> parent = {}) {
    Object& object = Object::Make(name, parent ? parent : game.UiRoot());
    object.SetPosition(at);
    auto& block = object.Attach<Block>();
    block.SetSizeOf(size);
    block.SetDepth(depth);
    object.Attach<TapBox>();
    return object;
  }

  Object& MakePanel(const std::string& name, int depth, Ref<Object> parent = {}) {
    Object& object = Object::Make(name, parent ? parent : game.UiRoot());
    object.Attach<Panel>().SetDepth(depth);
    return object;
  }

  /// Has clicks, presses and drags of an object written into `heard`.
  void Listen(Object& object) {
    auto& events = PointerEvents::Of(object);
    const std::string name = object.Name();
    listener.On(events.click, [this, name] { heard.push_back(name + " click"); });
    listener.On(events.press,
                [this, name](bool down) { heard.push_back(name + (down ? " down" : " up")); });
  }

  std::vector<std::string> Heard() { return std::exchange(heard, {}); }
  using Lines = std::vector<std::string>;

  /// A point of the design screen, counted from its middle, as window pixels.
  static Vector2 Screen(float x, float y) { return {568 + x, 320 + y}; }

  std::vector<std::string> heard;
  Owner listener;
  TestInput hand;
};

}  // namespace engine
