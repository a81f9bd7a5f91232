/*
 * Keeps one shared picture and turns it into a single sprite quad for the draw list. Each setter
 * that finds a real change stores it and calls Changed; Build then asks the picture for a page
 * that suits the current stretch and look. The path only describes where the picture came from, so
 * it is dropped when a picture is set directly.
 */
#include "engine/widgets/PictureWidget.h"

#include "engine/draw/DrawList.h"
#include "engine/widgets/SpriteShape.h"

namespace engine {

void PictureWidget::DescribeFields(Fields& fields) {
  Widget::DescribeFields(fields);
  fields.Add("path", &PictureWidget::Path, &PictureWidget::SetPath);
  // Text can't set this field: its reader returns false. It exists for copying, which shares the
  // picture and carries the look over without going through the setters.
  fields.Put({"picture", [](Component&, std::string_view, const FieldPlace&) { return false; },
              [](const Component& from, Component& to, const CopyMap&) {
                auto& copy = static_cast<PictureWidget&>(to);
                copy.picture = static_cast<const PictureWidget&>(from).picture;
                copy.look = static_cast<const PictureWidget&>(from).look;
              }});
}

void PictureWidget::SetPicture(std::shared_ptr<const Picture> value) {
  if (picture == value) return;
  picture = std::move(value);
  path.clear();
  Changed();
}

void PictureWidget::SetPath(const std::string& value) {
  auto found = value.empty() ? nullptr : Picture::Load(value);
  if (!found) return;
  SetPicture(std::move(found));
  // Must come after SetPicture, which clears the path whenever the picture differs.
  path = value;
}

void PictureWidget::MakeNativeSize() {
  if (picture) SetSizeOf(glm::round(picture->Size()));
}

void PictureWidget::SetLook(Look value) {
  if (look == value) return;
  look = value;
  Changed();
}

void PictureWidget::Build(DrawList& out) {
  if (!picture) return;
  // The scale is per axis: a 200 by 100 widget showing a 100 by 100 picture asks for (2, 1).
  const PagePlace place = picture->StretchedBy(Size() / picture->Size(), look);
  if (!place.page) return;
  const Rect rect = LocalRect();
  SpriteShape().Build({.low = {rect.x, rect.y},
                       .high = {rect.x + rect.width, rect.y + rect.height},
                       .outerLow = {place.uv.x, place.uv.y},
                       .outerHigh = {place.uv.x + place.uv.width, place.uv.y + place.uv.height},
                       .color = GetColor().WithAlpha(GetColor().a * look.Opacity())},
                      out.corners);
  out.page = place.page;
  out.source = picture.get();
  out.blursBehind = look.kind == Look::Blur;
}

}  // namespace engine
