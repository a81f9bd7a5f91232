#pragma once
#include <string>

#include "engine/base/Vectors.h"

struct SDL_Renderer;

namespace engine {

/// The screen that the scene is drawn on: a window of the desktop, or a hidden one for tests and
/// plays. Its size is fixed at the start; the design screen is fitted whole into its middle.
class Window {
 public:
  struct Options {
    int width = 1136, height = 640;
    bool shown = false;
    std::string title;
    bool operator==(const Options&) const = default;
  };
  /// Call before the first widget is made; without it the screen is hidden and of the design's
  /// size.
  static void Choose(const Options& options);

  Window();
  Window(const Window&) = delete;

  static constexpr Vector2 kDesign{1136, 640};

  int Width() const { return options.width; }  // in pixels
  int Height() const { return options.height; }
  bool IsShown() const { return options.shown; }
  float PixelsPerUnit() const;

  /// Made on first use, since most tests draw nothing. None and one error line when the machine
  /// cannot draw.
  SDL_Renderer* Renderer();
  /// Counts renderers: textures of an earlier one are gone with it.
  static int Generation();

 private:
  Options options;
};

}  // namespace engine
