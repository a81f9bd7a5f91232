#include "app/start/ScreenDef.h"

#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"

namespace game {

float ScreenDef::DeviceAspectRatio() {
  const Window& window = Service<Window>();
  return float(window.Width()) / float(window.Height());
}

Rect ScreenDef::CameraPixelRect() {
  const Window& window = Service<Window>();
  return PixelRectOn(float(window.Width()), float(window.Height()));
}

Rect ScreenDef::PixelRectOn(float screenWidth, float screenHeight) {
  const float pixelWidth = std::min(screenWidth, screenHeight * aspectRatio);
  const float pixelHeight = pixelWidth / aspectRatio;
  return {(screenWidth - pixelWidth) / 2, (screenHeight - pixelHeight) / 2, pixelWidth,
          pixelHeight};
}

Event<>& ScreenDef::OnResolutionChanged() { return Service<ScreenDef>().changed; }

void ScreenDef::CheckSize() {
  const Window& window = Service<Window>();
  ScreenDef& known = Service<ScreenDef>();
  if (known.seenWidth == window.Width() && known.seenHeight == window.Height()) return;
  known.seenWidth = window.Width();
  known.seenHeight = window.Height();
  known.changed.Raise();
}

}  // namespace game
