#include "engine/draw/Drawable3D.h"

#include "engine/draw/Drawing.h"
#include "engine/objects/Engine.h"

namespace engine {

void Drawable3D::Enabled() { Service<Drawing>().Add(*this); }
void Drawable3D::Disabled() { Service<Drawing>().Remove(*this); }

}  // namespace engine
