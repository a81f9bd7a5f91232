/*
 * Paints the strips of the camera views through SDL, with colours multiplied by alpha throughout.
 * Paint fills the pictures of cameras first and then the window, and both go through PaintStrips
 * to PaintStrip. A strip that blurs what is behind it leads back from PaintStrips through BlurOf
 * to PaintWindow, which stops just before that strip, so the recursion ends. Textures remember the
 * window's generation and count as missing once it has changed.
 */
#include "engine/draw/Painter.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/storage/Bytes.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetImage.h"

namespace engine {
namespace {

/// What stands behind a blurred mask is darkened too, so that the window before it has the light.
constexpr SDL_Color kShade{0x12, 0x08, 0x07, 130};
constexpr int kBlurSteps = 2;  // halvings after the first
// A window of 1920 by 1080 is copied at 480 by 270, then halved to 240 by 135 and 120 by 67.
constexpr int kBlurStart = 4;  // the copy is so much smaller than the window

struct Texture {
  SDL_Texture* texture;
  int generation = Window::Generation();
  ~Texture() {
    // SDL destroys textures along with their renderer, so one of an earlier generation must not be
    // destroyed again.
    if (generation == Window::Generation()) SDL_DestroyTexture(texture);
  }
  // Returns null for a texture that was never made and for one of an earlier generation, so
  // callers treat both alike.
  static SDL_Texture* In(const std::shared_ptr<void>& held) {
    const auto* texture = static_cast<const Texture*>(held.get());
    return texture && texture->generation == Window::Generation() ? texture->texture : nullptr;
  }
};

}  // namespace

Painter::Painter(SDL_Renderer& renderer)
    : renderer(renderer),
      blend(SDL_ComposeCustomBlendMode(
          SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
          SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD)) {}

// --- Textures

std::shared_ptr<void> Painter::MakeTexture(int access, int width, int height) {
  SDL_Texture* made = SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_RGBA32, access,
                                        std::max(width, 1), std::max(height, 1));
  if (!made) {
    Log::Error(std::string("no texture could be made: ") + SDL_GetError());
    return nullptr;
  }
  // A machine without a graphics library still shows pictures, with darker edges.
  if (SDL_SetTextureBlendMode(made, blend)) SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(made, SDL_ScaleModeLinear);
  // Made as a shared_ptr<Texture>, so that Texture's destructor still runs when the last
  // shared_ptr<void> lets go.
  return std::shared_ptr<Texture>(new Texture{made});
}

/// Colours go over multiplied by alpha, so that no edge takes on the colour of clear pixels.
SDL_Texture* Painter::TextureOf(Page& page) {
  page.CountAsUsed();
  if (!Texture::In(page.texture)) {
    page.texture = MakeTexture(page.isTarget ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC,
                               page.width, page.height);
  }
  SDL_Texture* texture = Texture::In(page.texture);
  // The patches stay on the page, so the next call can try again.
  if (!texture) return nullptr;
  for (auto& [x, y, pixels] : page.patches) {
    pixels.MultiplyByAlpha();
    const SDL_Rect place{x, y, pixels.width, pixels.height};
    SDL_UpdateTexture(texture, &place, pixels.rgba.data(), pixels.width * 4);
    bytesUploaded += pixels.rgba.size() * 4;
  }
  // Must follow the upload: the patches were multiplied by alpha in place, and a second round
  // would darken them.
  page.patches.clear();
  return texture;
}

// --- Drawing

void Painter::Paint(Views views) {
  // Pictures are filled before the window is painted, so that the window shows them as they are in
  // this frame.
  for (size_t i = 0; i < views.size(); ++i) {
    const Camera& camera = views[i]->GetCamera();
    if (!camera.IsIntoPicture()) continue;
    SDL_SetRenderTarget(&renderer, TextureOf(*camera.Target()));
    SDL_SetRenderDrawColor(&renderer, 0, 0, 0, 0);
    SDL_RenderClear(&renderer);
    PaintStrips(views, i, views[i]->Strips().size());
  }
  SDL_SetRenderTarget(&renderer, nullptr);
  // This end lies behind the last view, so no view is cut short.
  PaintWindow(views, {views.size(), 0});
}

void Painter::PaintWindow(Views views, End end) {
  SDL_SetRenderDrawColor(&renderer, 0, 0, 0, 255);
  SDL_RenderClear(&renderer);
  // Views before the end are painted whole, the one at the end up to its strip, and later ones not
  // at all.
  for (size_t i = 0; i <= end.view && i < views.size(); ++i) {
    if (views[i]->GetCamera().IsIntoPicture()) continue;
    PaintStrips(views, i, i == end.view ? end.strip : views[i]->Strips().size());
  }
}

void Painter::PaintStrips(Views views, size_t view, size_t end) {
  const Camera& camera = views[view]->GetCamera();
  const SDL_Rect& area = views[view]->GetLens().area;
  SDL_RenderSetClipRect(&renderer, &area);
  if (camera.clearColor) {
    const auto part = [](float value) {
      // Adding 0.5 rounds to the nearest value: 0.5 becomes 128.
      return uint8_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
    };
    const Color& color = *camera.clearColor;
    SDL_SetRenderDrawColor(&renderer, part(color.r * color.a), part(color.g * color.a),
                           part(color.b * color.a), part(color.a));
    SDL_SetRenderDrawBlendMode(&renderer, SDL_BLENDMODE_NONE);
    // A filled rectangle, because SDL_RenderClear ignores the clip and would wipe the areas of
    // other cameras too.
    SDL_RenderFillRect(&renderer, &area);
  }
  for (size_t i = 0; i < end; ++i) {
    const CameraView::Strip& strip = views[view]->Strips()[i];
    if (!strip.blursBehind) {
      if (strip.page) PaintStrip(strip, TextureOf(*strip.page));
      continue;
    }
    std::shared_ptr<void>& behind = strip.blursBehind->image->behind;
    // The blur is kept with the image and made only when missing, so it is a still picture and
    // does not follow what moves behind it.
    if (!Texture::In(behind)) {
      behind = BlurOf(views, {view, i});
      // Painting for the blur ended in PaintStrips, which takes the clip away.
      SDL_RenderSetClipRect(&renderer, &area);
    }
    PaintStrip(strip, Texture::In(behind));
  }
  SDL_RenderSetClipRect(&renderer, nullptr);
}

void Painter::PaintStrip(const CameraView::Strip& strip, SDL_Texture* texture) {
  const size_t count = strip.end - strip.first;
  if (!texture || count == 0) return;
  // The index list is shared by all strips and only grows. Four corners make two triangles, so
  // quad 1 adds 4, 5, 6 and 4, 6, 7. Counting from 0 works for each strip because `corners`
  // already points at its first corner.
  for (size_t quad = indices.size() / 6; quad < count / 4; ++quad) {
    const int at = int(quad) * 4;
    indices.insert(indices.end(), {at, at + 1, at + 2, at, at + 2, at + 3});
  }
  const SDL_Vertex* corners = strip.corners->data() + strip.first;
  const int failed = SDL_RenderGeometryRaw(&renderer, texture, &corners->position.x,
                                           sizeof(SDL_Vertex), &corners->color, sizeof(SDL_Vertex),
                                           &corners->tex_coord.x, sizeof(SDL_Vertex), int(count),
                                           indices.data(), int(count / 4 * 6), sizeof(int));
  if (!failed || complained) return;
  complained = true;  // once, not in every frame
  Log::Error(std::string("triangles could not be drawn: ") + SDL_GetError());
}

/// Draws the screen up to a point once more, small, then halves and doubles it smoothly.
std::shared_ptr<void> Painter::BlurOf(Views views, End end) {
  int width = 0, height = 0;
  // Asked before the target changes, since SDL reports the size of the current target.
  SDL_GetRendererOutputSize(&renderer, &width, &height);
  SDL_Texture* before = SDL_GetRenderTarget(&renderer);
  std::vector<std::shared_ptr<void>> sizes;
  for (int i = 0; i <= kBlurSteps; ++i) {
    const int part = kBlurStart << i;
    sizes.push_back(MakeTexture(SDL_TEXTUREACCESS_TARGET, width / part, height / part));
    // No target has been changed yet, so leaving here needs no clean-up; PaintStrip draws nothing
    // without a texture.
    if (!sizes.back()) return nullptr;
  }
  SDL_SetRenderTarget(&renderer, Texture::In(sizes[0]));
  // The views go on painting in window coordinates, and the scale fits them into the small copy.
  SDL_RenderSetScale(&renderer, 1.0f / kBlurStart, 1.0f / kBlurStart);
  PaintWindow(views, end);
  SDL_RenderSetScale(&renderer, 1, 1);
  const auto copy = [&](size_t from, size_t to) {
    SDL_SetRenderTarget(&renderer, Texture::In(sizes[to]));
    SDL_RenderCopy(&renderer, Texture::In(sizes[from]), nullptr, nullptr);
  };
  // Down to the smallest size and back up again; the linear scaling of each copy does the
  // blurring. The picture is opaque, so each copy fully covers what its target held.
  for (size_t i = 0; i < kBlurSteps; ++i) copy(i, i + 1);
  for (size_t i = kBlurSteps; i > 0; --i) copy(i, i - 1);
  SDL_SetRenderDrawBlendMode(&renderer, SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(&renderer, kShade.r, kShade.g, kShade.b, kShade.a);
  // Shades the finished blur once: a red of 200 ends up near 107.
  SDL_RenderFillRect(&renderer, nullptr);
  // The caller may be in the middle of painting into a camera's picture, so its target is put
  // back.
  SDL_SetRenderTarget(&renderer, before);
  return sizes[0];
}

// --- Pictures

std::string Painter::ReadPng(Page* painted) {
  // Must come before the size is asked, which is that of the current target; without a page it is
  // the window's.
  SDL_SetRenderTarget(&renderer, painted ? TextureOf(*painted) : nullptr);
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(&renderer, &width, &height);
  std::vector<uint32_t> pixels(size_t(width) * size_t(height));
  const int failed =
      SDL_RenderReadPixels(&renderer, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), width * 4);
  // Done before the result is checked, so that a failed reading also leaves the window as the
  // target.
  SDL_SetRenderTarget(&renderer, nullptr);
  if (failed) {
    Log::Error(std::string("the screen could not be read: ") + SDL_GetError());
    return {};
  }
  return ToPng(width, height, pixels);
}

}  // namespace engine
