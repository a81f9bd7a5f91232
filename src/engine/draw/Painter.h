#pragma once
#include <SDL_render.h>

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/cameras/CameraView.h"

namespace engine {

/// Hands what the cameras see to the renderer, with the textures that it needs.
class Painter {
 public:
  explicit Painter(SDL_Renderer& renderer);

  using Views = std::span<const std::unique_ptr<CameraView>>;

  /// Draws all into the window's back side; `SDL_RenderPresent` or `ReadPng` comes after it.
  void Paint(Views views);
  std::string ReadPng(Page* painted = nullptr);  // what it painted there instead of in the window
  size_t BytesUploaded() const { return bytesUploaded; }

 private:
  /// The end of a drawing: before this strip of this view.
  struct End {
    size_t view = 0, strip = 0;
  };
  void PaintWindow(Views views, End end);
  void PaintStrips(Views views, size_t view, size_t end);
  void PaintStrip(const CameraView::Strip& strip, SDL_Texture* texture);
  SDL_Texture* TextureOf(Page& page);
  std::shared_ptr<void> BlurOf(Views views, End end);
  std::shared_ptr<void> MakeTexture(int access, int width, int height);

  SDL_Renderer& renderer;
  SDL_BlendMode blend;
  std::vector<int> indices;  // two triangles for every four corners
  size_t bytesUploaded = 0;
  bool complained = false;
};

}  // namespace engine
