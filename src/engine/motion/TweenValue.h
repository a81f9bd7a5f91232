#pragma once
#include "engine/motion/Tween.h"

namespace engine {

/// What a tween moves, as up to four numbers. An object without a widget has none of its values.
glm::vec4 ReadTweenValue(const Object& object, TweenKind kind);
void WriteTweenValue(Object& object, TweenKind kind, const glm::vec4& value);

}  // namespace engine
