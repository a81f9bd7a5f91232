#pragma once
#include <functional>

#include "engine/input/Pointer.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace game {
using namespace engine;

/// A button with a look for each of its four states: normal or disabled, selected or not. A sprite
/// that the skin leaves out stays as it is; words without a look take that of the normal state.
class EButton : public Component, public PointerListener {
 public:
  enum EButtonState { Normal, Disabled };
  enum EButtonClickFunc { None, Select, Toggle };
  static void DescribeFields(engine::Fields& fields);

  Event<> onSelectedChange;
  Event<EButtonState, EButtonState> onStateChange;  // now, before

  EButtonState state() const { return _state; }
  void SetState(EButtonState to);
  bool selected() const { return _selected; }
  virtual void SetSelected(bool value);
  void SetSelectedWithoutEvent(bool value);

  bool selectable = false;  // clicks change the selection
  EButtonClickFunc clickFunc = Select;
  bool enableOnDisabledState = false;  // it can be touched while disabled
  bool pixelSnap = true;               // the sprite takes the size of its picture

  void Clicked() override;

 protected:
  void Created() override { UpdateView(); }

 private:
  /// What it looks like in one of its four states.
  struct Face {
    std::string sprite;
    bool hasWords = false;  // the skin says how the label looks
    Color color;
    bool applyGradient = false;
    Color gradientBottom, gradientTop;
    TextEffect effectStyle = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
  };
  static void DescribeFace(engine::Fields& fields, const std::string& name, Face EButton::*face);

  void UpdateView();
  void KeepOwnWords();
  void SetSprite(const std::string& name);
  void SetLabel(const Face& face);

  Ref<Sprite> uiSprite;
  Ref<Label> uiLabel;
  Face normal, disabled, selNormal, selDisabled;
  EButtonState _state = Normal;
  bool _selected = false;
};

/// Each click turns it on or off.
class ECheckButton final : public EButton {
 public:
  ECheckButton() {
    selectable = true;
    clickFunc = Toggle;
  }
};

}  // namespace game
