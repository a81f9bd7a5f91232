/*
 * Dock and Inset place themselves by the parent's widget, through FollowParent, while Hug takes
 * its width from its words. Each subscribes once on creation and fits itself at once. Nothing
 * watches their own fields, so a later change to a side, offset or margin shows only after the
 * next resize.
 */
#include "engine/widgets/layout/Placement.h"

#include "engine/base/Log.h"

namespace engine {
namespace {

/// Runs `place` with the parent's widget, now and after each change of its size.
void FollowParent(Component& follower, const std::function<void(const Widget&)>& place) {
  const Ref<Object> parent = follower.GetObject().Parent();
  const Ref<Widget> frame = parent ? parent->Get<Widget>() : nullptr;
  if (!frame) return Log::Error(follower.Describe() + " needs a parent with a widget");
  follower.On(frame->resized, [place, frame] { place(*frame); });
  place(*frame);
}

Vector2 PivotPoint(const Rect& rect, Pivot pivot) {
  const Vector2 part = PartOf(pivot);
  // A pivot's part counts from the top, but the rectangle starts at the bottom.
  return {rect.x + rect.width * part.x, rect.y + rect.height * (1 - part.y)};
}

}  // namespace

void Dock::DescribeFields(Fields& fields) {
  fields.Add("side", &Dock::side).Add("offset", &Dock::offset);
}

void Dock::Created() {
  FollowParent(*this, [this](const Widget& frame) { Place(frame); });
}

void Dock::Place(const Widget& frame) const {
  GetObject().SetPosition(Vector3(PivotPoint(frame.LocalRect(), side), 0) + offset);
}

void Inset::DescribeFields(Fields& fields) { fields.Add("margins", &Inset::margins); }

void Inset::Created() {
  FollowParent(*this, [this](const Widget& frame) { Place(frame); });
}

void Inset::Place(const Widget& frame) const {
  const Ref<Widget> own = Get<Widget>();
  if (!own) return Log::Error(Describe() + " needs a widget");
  // The rectangle's four numbers are read as margins. With 28,48,28,84 a parent of 400x300 leaves
  // 344x168, starting 28 from its left and 84 from its bottom.
  const auto [left, top, right, bottom] = margins;
  const Rect outer = frame.LocalRect();
  const Rect inner{outer.x + left, outer.y + bottom, outer.width - left - right,
                   outer.height - top - bottom};
  own->SetSizeOf({inner.width, inner.height});
  // The object stands at its widget's pivot, so that point of the inner rectangle is used; depth
  // is kept.
  GetObject().SetPosition({PivotPoint(inner, own->GetPivot()), GetObject().Position().z});
}

void Hug::DescribeFields(Fields& fields) {
  fields.Add("words", &Hug::words).Add("margin", &Hug::margin).Add("least", &Hug::least);
}

void Hug::Created() {
  // Fit relies on both being there and does not ask again.
  if (!words || !Get<Widget>()) return Log::Error(Describe() + " needs a widget and words");
  On(words->resized, [this] { Fit(); });
  Fit();
}

void Hug::Fit() const {
  const int width = std::max(words->Width() + 2 * margin, least);
  // Words 75 wide with a margin of 10 need 95 and get 96; an odd `least` is rounded up too.
  Get<Widget>()->SetWidth(width + width % 2);  // even, so that its edges lie on whole units
}

}  // namespace engine
