#pragma once
#include "engine/input/Pointer.h"
#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// Gives a widget its sound: skins name the clip and what sets it off.
class UISound final : public Component, public PointerListener {
 public:
  enum class Trigger {
    OnClick,
    OnMouseOver,
    OnMouseOut,
    OnPress,
    OnRelease,
    Custom,
    OnEnable,
    OnDisable
  };
  static void DescribeFields(engine::Fields& fields);

  std::string soundName = "UI/Btn_click1";
  Trigger trigger = Trigger::OnClick;
  float volume = 1;

  void Play();

  void Clicked() override;
  void Pressed(bool down) override;
  void Hovered(bool over) override;

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  void PlayOn(Trigger when);
  std::optional<bool> last;  // the hover or press state that was heard last
};

}  // namespace game

template <>
struct engine::EnumNames<game::UISound::Trigger> {
  static constexpr std::string_view names[] = {"OnClick",  "OnMouseOver", "OnMouseOut",
                                               "OnPress",  "OnRelease",   "Custom",
                                               "OnEnable", "OnDisable"};
};
