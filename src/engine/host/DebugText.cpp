#include "engine/host/DebugText.h"

#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"

namespace engine {

Ref<Label> MakeDebugText(Rect area, int size, const Color& color) {
  const auto& window = Service<Window>();
  const Vector2 corner = Vector2(area.x, area.y) - Vector2(window.Width(), window.Height()) / 2.0f;
  const float unit = 1 / window.PixelsPerUnit();

  Object& object = Object::Make("Debug text", Engine::Get().UiRoot());
  object.SetPosition({corner.x * unit, -corner.y * unit, 0});
  object.SetScale(Vector3(unit));
  object.Attach<Panel>().SetDepth(std::numeric_limits<int>::max());
  const Ref<Label> label = object.Attach<Label>();
  label->SetPlain(true);
  label->SetPivot(Pivot::TopLeft);
  label->SetOverflow(Overflow::Cut);
  label->SetFontSize(size);
  label->SetColor(color);
  label->SetSize(int(area.width), int(area.height));
  return label;
}

}  // namespace engine
