/*
 * Translates between a tween's kind and the property it moves, so that one vec4 can carry a
 * position, an angle, a colour or a single number. Reading and writing mirror each other: both
 * first handle the kinds that belong to the object itself, then fetch its widget for the rest.
 * Curve numbers become eased fractions here too, and sprite names travel separately as text.
 */
#include "engine/motion/TweenValue.h"

#include "engine/motion/Ease.h"
#include "engine/widgets/Sprite.h"

namespace engine {

float EasedTween(int curve, float fraction) {
  constexpr int kFavourites[] = {Ease::Linear,    Ease::QuadIn,   Ease::QuadOut,
                                 Ease::QuadInOut, Ease::BounceIn, Ease::BounceOut};
  // Only 0 to 5 go through the table: 3 becomes Ease::QuadInOut, while 6 and up reach Ease::At as
  // they are.
  if (curve >= 0 && curve < int(std::size(kFavourites))) curve = kFavourites[curve];
  return Ease::At(curve, fraction);
}

/// Small turns to both sides lie side by side: 350 degrees are -10.
static Vector3 Near(Vector3 euler) {
  // The comparison gives 1 or 0 for each axis, so 190 becomes -170 while exactly 180 stays.
  return euler - 360.0f * Vector3(glm::greaterThan(euler, Vector3(180)));
}

glm::vec4 ReadTweenValue(const Object& object, TweenKind kind) {
  switch (kind) {
    case TweenKind::Position:
      return glm::vec4(object.Position(), 1);
    case TweenKind::WorldPosition:
      return glm::vec4(object.WorldPosition(), 1);
    case TweenKind::Scale:
      return glm::vec4(object.Scale(), 1);
    case TweenKind::Rotation:
      return {Near(object.Euler()), 1};
    case TweenKind::Alpha:
      return glm::vec4(object.Alpha());
    default:
      break;
  }
  const Ref<Widget> widget = object.Get<Widget>();
  if (!widget) return glm::vec4(1);
  const Color color = widget->GetColor();
  switch (kind) {
    case TweenKind::WidgetColor:
      return {color.r, color.g, color.b, color.a};
    case TweenKind::WidgetAlpha:
      return glm::vec4(color.a);
    case TweenKind::Width:
      return glm::vec4(float(widget->Width()));
    default:
      // Only Height is left here; a new kind without a case of its own would be read as a height.
      return glm::vec4(float(widget->Height()));
  }
}

void WriteTweenValue(Object& object, TweenKind kind, const glm::vec4& value) {
  switch (kind) {
    case TweenKind::Position:
      return object.SetPosition(value);
    case TweenKind::WorldPosition:
      return object.SetWorldPosition(value);
    case TweenKind::Scale:
      return object.SetScale(Vector3(value));
    case TweenKind::Rotation:
      return object.SetEuler(value);
    case TweenKind::Alpha:
      return object.SetAlpha(value.x);
    default:
      break;
  }
  const Ref<Widget> widget = object.Get<Widget>();
  if (!widget) return;
  switch (kind) {
    case TweenKind::WidgetColor:
      return widget->SetColor({value.x, value.y, value.z, value.w});
    case TweenKind::WidgetAlpha:
      return widget->SetAlpha(value.x);
    case TweenKind::Width:
      // Rounds halves away from zero: 99.5 gives 100, where a plain cast would cut it to 99.
      return widget->SetWidth(int(std::lround(value.x)));
    default:
      return widget->SetHeight(int(std::lround(value.x)));
  }
}

std::string ReadSpriteName(const Object& object) {
  if (const Ref<Sprite> sprite = object.Get<Sprite>()) return sprite->SpriteName();
  return {};
}

void WriteSpriteName(Object& object, const std::string& name) {
  if (const Ref<Sprite> sprite = object.Get<Sprite>()) sprite->SetSpriteName(name);
}

}  // namespace engine
