#pragma once
#include "engine/widgets/Panel.h"
#include "engine/widgets/scrolling/PanelSpring.h"

namespace game {

/// Scrolls a vertical view up until a height of its content is in sight. `bottom` counts from the
/// node `content`, a child of the view.
inline void SpringIntoSight(engine::Object& content, float bottom) {
  using namespace engine;
  constexpr float kStrength = 8;
  Object& view = *content.Parent();
  const Rect clip = view.Get<Panel>()->ClipRegion();
  const float missing = clip.y - clip.height / 2 - (content.Position().y + bottom);
  if (missing > 0) PanelSpring::Begin(view, view.Position() + Vector3(0, missing, 0), kStrength);
}

}  // namespace game
