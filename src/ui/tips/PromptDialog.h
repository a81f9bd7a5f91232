#pragma once
#include "app/text/TextId.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/Part.h"

namespace game {

/// A message that stands inside a screen, in place of what is not there.
class PromptDialog final : public Component, public PartOwner {
 public:
  /// How it looks, and whether it grows with its text.
  enum Kind { Notice = 1, Letter = 2, Plain = 4 };

  /// Shows the text in a new one, which `LogicCommon::OpenPromptDialog` makes.
  void OpenPrompt(Kind kind, const std::string& text);

  void ReserPrompt(const std::string& text);
  void ReserPrompt(Vector3 at, const std::string& text);
  void ClosePrompt() { GetObject().SetActive(false); }

  Ref<Object> PartRoot() const override { return GetObject(); }
  std::string PartOwnerName() const override { return GetObject().Name(); }

 private:
  Part<Label> label{this, "Label"};
  Part<Sprite> frame{this, "Sprite"}, innerFrame{this, "Sprite2", Optional};
};

/// Says "nothing here yet" below a part of a screen while a list is empty.
class EmptyNote {
 public:
  EmptyNote(PartOwner* screen, const std::string& parent, Vector2 at = Vector2(0))
      : parent(screen, parent), at(at, 0) {}

  void Show(bool isEmpty, const std::string& text);
  void Show(bool isEmpty, TextId<> text);

 private:
  Part<Object> parent;
  Vector3 at;
  Ref<PromptDialog> prompt;
};

}  // namespace game
