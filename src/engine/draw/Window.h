#pragma once
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Vectors.h"

struct SDL_Renderer;

namespace engine {

/// The screen that the scene is drawn on: a window of the desktop, or a hidden one for tests and
/// plays. Whatever its size, the design screen is fitted whole into its middle.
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
  static constexpr glm::ivec2 kSmallestByHand{568, 320};

  int Width() const { return options.width; }  // in pixels
  int Height() const { return options.height; }
  bool IsShown() const { return options.shown; }
  float PixelsPerUnit() const;

  // --- What the desktop does with it

  /// Takes up a new size in pixels. Everything is drawn anew at the new sharpness.
  void Resize(int width, int height);
  /// The same with the size that the desktop has given it.
  void FollowDesktop();
  Event<> resized;
  void ToggleFullScreen();
  bool minimised = false;  // nothing is drawn meanwhile
  /// The desktop counts places in points, which are larger than pixels on a dense screen.
  float PixelsPerPoint() const;
  /// A size with the same proportions that fits into `room`; never a larger one.
  static glm::ivec2 Fitted(glm::ivec2 size, glm::ivec2 room);

  // --- Drawing

  /// Made on first use, since most tests draw nothing. Returns null, with one error line, if the
  /// machine cannot draw.
  SDL_Renderer* Renderer();
  /// Has the driver finish the frame, as it would for a monitor. It piles unseen ones up otherwise.
  void WaitUntilDrawn();
  /// Counts renderers: textures of an earlier one are gone with it.
  static int Generation();

 private:
  Options options;
};

}  // namespace engine
