#pragma once
#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"

namespace engine {

enum class AllowedText { Any, WholeNumber };
template <>
struct EnumNames<AllowedText> {
  static constexpr std::string_view names[] = {"Any", "WholeNumber"};
};

/// A field that the player writes into, once a click has selected it.
class TextInput : public Component, public PointerListener {
 public:
  static void DescribeFields(Fields& fields);

  const std::string& Value() const { return value; }
  /// Cut to the highest length, without what is not allowed.
  void SetValue(std::string text);
  Event<> changed;  // once for each real change, typed or set

  Ref<Label> label;  // shows the value, or the prompt while that is empty
  const std::string& Prompt() const { return prompt; }
  void SetPrompt(std::string text);
  int maxLength = 0;  // in characters; 0 = any
  AllowedText allowed = AllowedText::Any;
  bool IsSecret() const { return secret; }
  void SetSecret(bool value);  // shows a dot for each character

  bool IsSelected() const;
  void Select();

  // --- From the keyboard, while it is selected

  void Type(const std::string& text);
  void Compose(const std::string& unfinished);
  void Edit(EditKey key);
  void Selected(bool now) override;

 protected:
  void Created() override;
  void Disabled() override;

 private:
  void Put(std::u32string text, size_t caretAfter);
  std::u32string Allowed(const std::u32string& text) const;
  void Show();
  void ShowCaret();

  std::string value, prompt, composing;
  size_t caret = 0;  // characters before it
  bool secret = false;
  Ref<Object> caretMark;
};

}  // namespace engine
