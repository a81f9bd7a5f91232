#pragma once
#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "engine/widgets/text/Label.h"

namespace engine {

enum class AllowedText { Any, WholeNumber };
template <>
struct EnumNames<AllowedText> {
  static constexpr std::string_view names[] = {"Any", "WholeNumber"};
};

/// A field that the player writes into, once a click has selected it.
class TextInput : public Component, public PointerListener, public TextListener {
 public:
  static void DescribeFields(Fields& fields);

  const std::string& Value() const { return value; }
  /// Takes a text, leaves out what is not allowed, and cuts it to the highest length.
  void SetValue(std::string text);
  Event<> changed;  // once for each real change, typed or set

  Ref<Label> label;  // shows the value, or the prompt while that is empty
  const std::string& Prompt() const { return prompt; }
  void SetPrompt(std::string text);
  int maxLength = 0;  // in characters; 0 = any
  AllowedText allowed = AllowedText::Any;
  bool isSecret = false;  // shows a dot for each character

  bool IsSelected() const;

  // --- From the keyboard, while it is selected. Switched off, it takes nothing.

  void Typed(const std::string& text) override;
  void Composing(const std::string& text) override;
  void Edited(EditKey key) override;
  void Selected(bool now) override;
  Vector3 WritingPlace() const override;

 protected:
  void Created() override;
  void Disabled() override;

 private:
  std::string Allowed(std::string_view text) const;
  void Put(std::string text, size_t caretAfter);
  void SelectNeighbour(int way);
  std::string Shown(std::string_view text) const;
  void KeepCaretInView(std::string& before, std::string& after) const;
  void Show();
  void ShowCaret(size_t place);

  std::string value, prompt;
  std::string unfinished;  // what an input method is about to type
  size_t caret = 0;        // characters before it
  Ref<Object> caretMark;
  Call blinking;
};

}  // namespace engine
