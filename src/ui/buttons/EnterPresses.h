#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Component.h"

namespace game {

/// Lets Enter in a text field press a button, such as the one that sends. The field stays selected.
class EnterPresses : public Component, public engine::TextListener {
 public:
  static void Connect(Object& field, Object& button) {
    field.GetOrAttach<EnterPresses>().button = button;
  }

  void Typed(const std::string&) override { isComposing = false; }
  void Composing(const std::string& unfinished) override { isComposing = !unfinished.empty(); }
  void Edited(engine::EditKey key) override;
  Vector3 WritingPlace() const override { return GetObject().WorldPosition(); }

 private:
  Ref<Object> button;
  bool isComposing = false;  // Enter then ends the word of the input method
};

}  // namespace game
