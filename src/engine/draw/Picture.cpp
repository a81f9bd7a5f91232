#include "engine/draw/Picture.h"

#include "engine/base/Log.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Pages.h"
#include "engine/draw/PictureLibrary.h"
#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Bytes.h"

namespace engine {
namespace {

/// The first sizes that a drawing is shown in are made exactly, so that its lines stay sharp. One
/// that grows and shrinks all the time has to do with those, and with a few larger steps.
constexpr int exactSizes = 4;
constexpr float step = 1.5f;

/// The part of a look that is in the pixels.
Look InPixels(const Look& look) {
  switch (look.kind) {
    case Look::Grey:
      return {.kind = Look::Grey};
    case Look::Round:
    case Look::RoundGrey:
      return {.kind = look.kind, .diameter = look.diameter, .gap = look.gap};
    default:
      return {};
  }
}

}  // namespace

std::shared_ptr<const Picture> Picture::Load(const std::string& path, const std::string& colors,
                                             const std::string& words) {
  return Service<PictureLibrary>().Load(path, colors, words);
}

std::shared_ptr<const Picture> Picture::FromBytes(std::string_view bytes) {
  return PictureLibrary::Read("downloaded picture", std::string(bytes));
}

std::shared_ptr<const Picture> Picture::Blank(int width, int height) {
  return PictureLibrary::Blank({std::max(width, 1), std::max(height, 1)});
}

std::shared_ptr<const Picture> Picture::FromPage(std::shared_ptr<Page> page, Vector2 size) {
  return PictureLibrary::Painted(std::move(page), size);
}

PagePlace Picture::At(float scale, const Look& look) const {
  if (painted) return {painted};
  auto& pages = Service<Pages>();
  if (bytes.empty()) return {pages.Open(), {pages.Open()->white.x, pages.Open()->white.y, 0, 0}};

  const float wanted = isDrawing ? scale * Service<Window>().PixelsPerUnit() : 1;
  const Look inPixels = InPixels(look);
  std::erase_if(copies, [](const Copy& copy) { return copy.page.expired(); });
  const Copy* nearest = nullptr;
  int known = 0;
  for (const Copy& copy : copies) {
    if (copy.look != inPixels) continue;
    ++known;
    if (std::abs(copy.pixelsPerUnit - wanted) < 0.005f * wanted) return {copy.page.lock(), copy.uv};
    if (copy.pixelsPerUnit < wanted) continue;
    if (!nearest || copy.pixelsPerUnit < nearest->pixelsPerUnit) nearest = &copy;
  }
  if (known >= exactSizes && nearest) return {nearest->page.lock(), nearest->uv};

  const float made = known >= exactSizes ? wanted * step : wanted;
  auto pixels = Make(made);
  if (!pixels) return {};
  pixels->Apply(inPixels);
  const PagePlace place = pages.Put(pixels->width, pixels->height, pixels->rgba);
  copies.push_back({made, inPixels, place.page, place.uv});
  return place;
}

std::string Picture::ToPng(const Look& look) const {
  auto pixels = painted || bytes.empty() ? std::nullopt : Make(1);
  if (!pixels) return {};
  pixels->Apply(InPixels(look));
  return engine::ToPng(pixels->width, pixels->height, pixels->rgba);
}

std::optional<Pixels> Picture::Make(float pixelsPerUnit) const {
  if (!isDrawing) return Pixels::Decode(bytes);
  const Vector2 pixels = glm::ceil(size * pixelsPerUnit - 0.01f);
  auto drawn = Pixels::Draw(bytes, int(pixels.x), int(pixels.y));
  if (!drawn) Log::Error(name + " cannot be drawn: " + SDL_GetError());
  if (!drawn || words.empty()) return drawn;
  const auto write = [&](const Color& color, Vector2 at) {
    Service<Letters>().WriteInto(*drawn, words, wordsPlace.size * pixelsPerUnit, at * pixelsPerUnit,
                                 color);
  };
  if (wordsPlace.shadow) write(*wordsPlace.shadow, wordsPlace.at + Vector2(0, 2));
  write(wordsPlace.color, wordsPlace.at);
  return drawn;
}

}  // namespace engine
