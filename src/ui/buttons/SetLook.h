#pragma once
#include <string>

#include "engine/objects/Object.h"

namespace game {
using namespace engine;

/// The three looks of a button's picture family.
enum class ButtonLook { Normal, Disabled, Cooling };

/// Gives a button the picture of its family for a look, lets it be touched only when normal, and
/// pales its words otherwise: `SetLook(btnSend, "btn_3", ButtonLook::Cooling)`.
void SetLook(Ref<Object> button, const std::string& family, ButtonLook look = ButtonLook::Normal);

}  // namespace game
