/*
 * Stands a 3D figure among flat widgets. The base class hands each new figure to TakeIn, which
 * hangs it below a tilted ground object, and then has UpdateSize fit it to the height bounds. An
 * invisible widget on the same object lends the figure its depth and its touch size, until
 * SetRenderQueue switches to a fixed queue.
 */
#include "ui/generals/GPreview.h"

#include "app/tools/Effects.h"
#include "battle/model/units/GModelInfo.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable3D.h"
#include "engine/draw/Letters.h"
#include "engine/objects/Engine.h"
#include "engine/text/Numbers.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

constexpr float kUnit = 100;  // a figure's unit on the screen

/// A widget without a picture. It only holds a place in the order of drawing.
class PlainWidget final : public Widget {
 protected:
  void Build(DrawList& out) override {
    out.page = Service<Letters>().CurrentPage();
    out.source = &Service<Letters>();
    // Four transparent corners on one point cover nothing, yet they give the widget an entry in
    // the draw list.
    out.corners.assign(4, DrawList::MakeCorner({0, 0}, out.page->white, Color{0, 0, 0, 0}));
  }
};

}  // namespace

void GPreview::Created() {
  constexpr int kAboveAll = 10000;
  place = GetObject().Attach<PlainWidget>();
  place->SetPivot(Pivot::Bottom);
  place->SetDepth(kAboveAll);
  // The ground has to exist before the base runs, because the base's Created calls ApplyAngle,
  // which turns it.
  ground = Object::Make("Ground", GetObject());
  GeneralView::Created();
}

void GPreview::SetScale(float value) {
  if (scale() == value) return;
  GetObject().SetScale(value);
  if (Figure()) UpdateSize();
}

int GPreview::depth() const { return place ? place->Depth() : 0; }
void GPreview::SetDepth(int value) {
  if (place) place->SetDepth(value);
}

void GPreview::TakeIn(Object& figure) {
  figure.PutUnder(*ground);
  figure.SetScale(kUnit);
  UpdateColliderSize();
}

void GPreview::ApplyAngle() { ground->SetEuler({-cameraAngle(), 0, 0}); }

void GPreview::UpdateSize() {
  const float height = Model()->height * kUnit;
  if (maxHeight() >= 0) {
    // A model 2 high measures 200, so a maximum of 150 scales the object to 0.75. A maximum of 0
    // or more takes precedence, and the minimum is then ignored.
    if (maxHeight() < height) GetObject().SetScale(maxHeight() / height);
  } else if (minHeight() > height) {
    GetObject().SetScale(minHeight() / height);
  }
  // After SetRenderQueue a new figure must not be tied to the widget again.
  if (!byQueue) GetObject().GetOrAttach<UIParticle>().SetWidget(place);
  ResizeParticles(*Figure());
}

float GPreview::boxColliderHeight() const { return place ? float(place->Height()) : 0; }

void GPreview::UpdateColliderSize() {
  if (!Figure() || !place) return;
  const Vector3 size = Figure()->Scale();
  // TakeIn has set the figure's scale to 100, so radius 0.5 and height 2 give a box of 100 by 200.
  place->SetSize(RoundHalfAway(2 * Model()->radius * size.x),
                 RoundHalfAway(Model()->height * size.y));
}

void GPreview::SetRenderQueue(int value) {
  byQueue = true;
  GetObject().GetOrAttach<UIParticle>().SetWidget({});
  if (!Figure()) return;
  // The value is not stored: it reaches the drawables of the present figure only.
  for (const auto& drawn : Figure()->Below<Drawable3D>(Sweep::All)) drawn->SetQueue(value);
}

void GPreview::SetShadowRenderQueue(int value) {
  const auto points = Figure() ? Figure()->Get<PersonAttachments>() : nullptr;
  const Ref<Object> shadow = points ? points->shadowGo() : nullptr;
  if (!shadow) return;
  for (const auto& drawn : shadow->Below<Drawable3D>(Sweep::All)) drawn->SetQueue(value);
}

}  // namespace game
