/*
 * Looks up a named sprite in an atlas and prepares what SpriteShape needs to draw it. Most setters
 * go through Set, which calls Changed only when the value differs. Build picks a picture page for
 * the scale at hand, maps the sprite's part of the picture onto that page, and passes positions,
 * texture coordinates and borders on as one SpriteFrame.
 */
#include "engine/widgets/Sprite.h"

#include "engine/draw/DrawList.h"

namespace engine {
namespace {

/// Borders as a whole, even number of units.
int RoomFor(float border, float opposite) {
  // Borders of 5 and 6 give 11, which becomes 12.
  const int room = int(std::nearbyint(border + opposite));
  return room + room % 2;
}

}  // namespace

void Sprite::DescribeFields(Fields& fields) {
  Widget::DescribeFields(fields);
  fields.Add("atlas", &Sprite::GetAtlas, &Sprite::SetAtlas)
      .Add("name", &Sprite::SpriteName, &Sprite::SetSpriteName)
      .Add("type", &Sprite::Type, &Sprite::SetType)
      .Add("fill", &Sprite::FillAmount, &Sprite::SetFillAmount)
      .Add("fillDirection", &Sprite::GetFillDirection, &Sprite::SetFillDirection)
      .Add("invert", &Sprite::IsInverted, &Sprite::SetInverted)
      .Add("flip", &Sprite::GetFlip, &Sprite::SetFlip)
      .Add("knob", &Sprite::knob);
  // Registers a member of the shape under a field name. Reading and copying write to the shape
  // directly, so neither calls Changed.
  const auto add = [&](const char* field, auto SpriteShape::*member) {
    fields.Put({field,
                [member](Component& at, std::string_view text, const FieldPlace& place) {
                  return ReadField(text, place, static_cast<Sprite&>(at).shape.*member);
                },
                [member](const Component& from, Component& to, const CopyMap&) {
                  static_cast<Sprite&>(to).shape.*member =
                      static_cast<const Sprite&>(from).shape.*member;
                }});
  };
  add("slicedFilled", &SpriteShape::slicedFilled);
  add("center", &SpriteShape::center);
  add("left", &SpriteShape::left);
  add("right", &SpriteShape::right);
  add("bottom", &SpriteShape::bottom);
  add("top", &SpriteShape::top);
  add("leftBottomAlpha", &SpriteShape::leftBottomAlpha);
  add("leftTopAlpha", &SpriteShape::leftTopAlpha);
  add("rightTopAlpha", &SpriteShape::rightTopAlpha);
  add("rightBottomAlpha", &SpriteShape::rightBottomAlpha);
  add("slicedAlphaSide", &SpriteShape::slicedAlphaSide);
  add("slicedLeftAlpha", &SpriteShape::slicedLeftAlpha);
  add("slicedCenterAlpha", &SpriteShape::slicedCenterAlpha);
  add("slicedRightAlpha", &SpriteShape::slicedRightAlpha);
  add("tiledOffset", &SpriteShape::tiledOffset);
}

template <class V>
void Sprite::Set(V& field, const V& value) {
  if (field == value) return;
  field = value;
  Changed();
}

void Sprite::SetAtlas(Ref<Atlas> value) {
  // Calls Changed even when the atlas is the same one, unlike the setters that use Set.
  atlas = std::move(value);
  Changed();
}
void Sprite::SetSpriteName(const std::string& value) { Set(name, value); }
void Sprite::SetType(SpriteType value) { Set(shape.type, value); }
void Sprite::SetFillAmount(float value) {
  // NaN fails the comparison and so becomes 0, as negative values do.
  Set(shape.fillAmount, value > 0 ? std::min(value, 1.0f) : 0);
}
void Sprite::SetFillDirection(FillDirection value) { Set(shape.fillDirection, value); }
void Sprite::SetInverted(bool value) { Set(shape.invert, value); }
void Sprite::SetFlip(Flip value) { Set(shape.flip, value); }

const AtlasSprite* Sprite::Shown() const {
  return atlas && !name.empty() ? atlas->Find(name) : nullptr;
}

void Sprite::MakeNativeSize() {
  if (const AtlasSprite* shown = Shown()) SetSizeOf(glm::round(shown->size));
}

void Sprite::SetSize(int width, int height) {
  const bool isSliced = shape.type == SpriteType::Sliced ||
                        shape.type == SpriteType::SlicedAlphaed ||
                        shape.type == SpriteType::Advanced;
  // With borders of 6 and 7, a requested width of 10 becomes 14. Types outside this group, and
  // sprites that aren't found, take the size as given.
  if (const AtlasSprite* shown = isSliced ? Shown() : nullptr) {
    width = std::max(width, RoomFor(shown->borders.left, shown->borders.right));
    height = std::max(height, RoomFor(shown->borders.bottom, shown->borders.top));
  }
  Widget::SetSize(width, height);
}

void Sprite::RefreshSlider() {
  const bool isHorizontal = shape.fillDirection == FillDirection::Horizontal;
  if (!knob || (!isHorizontal && shape.fillDirection != FillDirection::Vertical)) return;
  const int axis = isHorizontal ? 0 : 1;
  // With a fill of 0.25 on a length of 200 the knob goes to 50, or to 150 when inverted. Only the
  // coordinate along the bar is changed.
  const float way = (shape.invert ? 1 - shape.fillAmount : shape.fillAmount) * Size()[axis];
  const bool isShown = way > shape.tiledOffset[axis];
  knob->SetActive(isShown);
  if (!isShown) return;
  Vector3 position = knob->Position();
  position[axis] = way;
  knob->SetPosition(position);
}

void Sprite::Build(DrawList& out) {
  const AtlasSprite* shown = Shown();
  if (!shown) return;
  // These types keep their borders or tiles at the sprite's own size, so a larger widget doesn't
  // call for a larger picture. The others stretch with the widget.
  const bool isStretched = shape.type != SpriteType::Sliced &&
                           shape.type != SpriteType::SlicedAlphaed &&
                           shape.type != SpriteType::Advanced && shape.type != SpriteType::Tiled &&
                           shape.type != SpriteType::Mirrored;
  const Rect rect = LocalRect();
  // Units per pixel of the picture. A sprite of 50 units cut from a tenth of a picture 1000 pixels
  // wide covers 100 pixels, so unit is 0.5; stretched to 100 units, its scale is 1.
  const Vector2 unit =
      shown->size / (shown->picture->Size() * Vector2(shown->part.width, shown->part.height));
  const Vector2 stretch = isStretched ? Size() / shown->size : Vector2(1);
  const Vector2 scale = unit * stretch;
  const PagePlace place = shown->picture->StretchedBy(scale, atlas->GetLook());
  if (!place.page) return;

  const Picture::Borders& borders = shown->borders;
  // The part is a fraction of the picture and the picture is a rectangle on the page, so the two
  // are nested. With a page rectangle from 0.5, 0.25 wide, a part starting at 0.5 begins at 0.625.
  const Vector2 uvSize =
      Vector2(place.uv.width, place.uv.height) * Vector2(shown->part.width, shown->part.height);
  const Vector2 uvLow = Vector2(place.uv.x, place.uv.y) +
                        Vector2(shown->part.x * place.uv.width, shown->part.y * place.uv.height);
  // Converts borders from units to texture coordinates: a border of 4 on a sprite 40 units wide
  // that spans 0.2 takes up 0.02.
  const Vector2 perUnit = uvSize / shown->size;
  SpriteFrame frame{
      .low = {rect.x, rect.y},
      .high = {rect.x + rect.width, rect.y + rect.height},
      .outerLow = uvLow,
      .outerHigh = uvLow + uvSize,
      .innerLow = uvLow + Vector2(borders.left, borders.bottom) * perUnit,
      .innerHigh = uvLow + uvSize - Vector2(borders.right, borders.top) * perUnit,
      .left = borders.left,
      .bottom = borders.bottom,
      .right = borders.right,
      .top = borders.top,
      .tile = shown->size - Vector2(borders.left + borders.right, borders.bottom + borders.top),
      .color = GetColor().WithAlpha(GetColor().a * atlas->GetLook().Opacity())};
  shape.Build(frame, out.corners);
  out.page = place.page;
  out.source = atlas.Get();
}

}  // namespace engine
