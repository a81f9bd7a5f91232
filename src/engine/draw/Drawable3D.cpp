#include "engine/draw/Drawable3D.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Engine.h"

namespace engine {

PagePlace SceneList::PlaceOf(const Picture& picture, float scale, const Look& look) const {
  if (!isRehearsal) return picture.InMotion(scale, look);
  picture.Prepare(scale, look);
  return {};
}

void Drawable3D::Enabled() { Service<Drawing>().Add(*this); }
void Drawable3D::Disabled() { Service<Drawing>().Remove(*this); }

}  // namespace engine
