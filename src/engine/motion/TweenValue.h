#pragma once
#include "engine/motion/Tween.h"

namespace engine {

/// The way that a tween has come after a part of its time: curves 1 to 5 are the house's
/// favourites.
float EasedTween(int curve, float fraction);

/// Returns what a tween or a clip moves, as up to four numbers. Without a widget, the values of one
/// are 1.
glm::vec4 ReadTweenValue(const Object& object, TweenKind kind);
void WriteTweenValue(Object& object, TweenKind kind, const glm::vec4& value);

std::string ReadSpriteName(const Object& object);
void WriteSpriteName(Object& object, const std::string& name);

}  // namespace engine
