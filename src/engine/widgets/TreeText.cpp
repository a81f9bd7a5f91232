/*
 * Builds the dump depth first: each object writes its own line into one shared stream, then its
 * children follow two spaces further in. An object's line lists its panels before its widgets. The
 * version without arguments joins the texts of all top objects.
 */
#include "engine/widgets/TreeText.h"

#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace engine {
namespace {

// The casts are tried in turn and the first that fits decides what follows the size. Other widgets
// show only size, depth and whether they are off.
void WriteWidget(std::ostream& out, const Widget& widget) {
  out << "  " << widget.Width() << "x" << widget.Height() << " depth " << widget.Depth();
  if (!widget.IsEnabled()) out << " off";
  if (const auto* label = dynamic_cast<const Label*>(&widget)) {
    out << " \"" << label->Text() << "\"";
  } else if (const auto* sprite = dynamic_cast<const Sprite*>(&widget)) {
    const Ref<Atlas> atlas = sprite->GetAtlas();
    out << " sprite " << (atlas ? atlas->Path() : "no atlas") << ":" << sprite->SpriteName();
  } else if (const auto* picture = dynamic_cast<const PictureWidget*>(&widget)) {
    out << " picture " << picture->Path();
  }
}

// A label one level down may read `  Title  0,20,0  120x30 depth 5 "Play"`. Scale and alpha appear
// only where they differ from 1.
void Write(std::ostream& out, const Object& object, int level) {
  const Vector3 at = object.Position(), scale = object.Scale();
  out << std::string(size_t(level) * 2, ' ');
  out << (object.IsActive() ? object.Name() : "(" + object.Name() + ")");
  out << "  " << at.x << "," << at.y << "," << at.z;
  if (scale != Vector3(1)) out << " scale " << scale.x << "," << scale.y << "," << scale.z;
  if (object.Alpha() != 1) out << " alpha " << object.Alpha();
  for (const Ref<Panel>& panel : object.GetAll<Panel>()) out << "  panel " << panel->Depth();
  for (const Ref<Widget>& widget : object.GetAll<Widget>()) WriteWidget(out, *widget);
  out << "\n";
  for (const Ref<Object>& child : object.Children()) Write(out, *child, level + 1);
}

}  // namespace

std::string TreeText(const Object& object) {
  std::ostringstream out;
  Write(out, object, 0);
  return out.str();
}

std::string TreeText() {
  std::string all;
  for (const Ref<Object>& top : Engine::Get().Tops()) all += TreeText(*top);
  return all;
}

}  // namespace engine
