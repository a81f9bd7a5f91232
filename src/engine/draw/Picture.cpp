/*
 * Turns the bytes of a picture into pixels on shared pages, and finds a fitting copy for each size
 * and look. `At` and `StretchedBy` hand a scale to `Place`, which takes a copy made earlier or has
 * `Make` produce one, applies the look and puts the result on a page. Copies hold their pages
 * weakly, so they lapse when nobody else keeps the page. The list of copies changes even though
 * these methods are const.
 */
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
constexpr float sameSize = 0.005f;  // sizes that differ by a smaller part count as one

float Area(Vector2 size) { return size.x * size.y; }

/// The part of a look that is in the pixels.
Look InPixels(const Look& look) {
  // Looks that differ in anything else come out equal here, so `Place` finds the same copy for
  // them.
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

PagePlace Picture::At(float scale, const Look& look) const { return Place(Vector2(scale), look); }

PagePlace Picture::StretchedBy(Vector2 scale, const Look& look) const {
  const Window& window = Service<Window>();
  const Vector2 room = Vector2(window.Width(), window.Height()) / window.PixelsPerUnit();
  const Vector2 most = glm::max(room / size, Vector2(1));
  const bool isRound = look.kind == Look::Round || look.kind == Look::RoundGrey;
  // In a window of 1136 x 640 at one pixel a unit, a picture of 100 x 64 may grow by 11.36 and 10.
  // Asked for (20, 2), a plain one gets (11.36, 2). One with lines, words or a round look must
  // keep its proportions and gets 10 both ways.
  if (!hasLines && words.empty() && !isRound) return Place(glm::min(scale, most), look);
  return At(std::min({std::max(scale.x, scale.y), most.x, most.y}), look);
}

PagePlace Picture::Place(Vector2 scale, const Look& look) const {
  if (painted) return {painted};
  auto& pages = Service<Pages>();
  if (bytes.empty()) return {pages.Open(), {pages.Open()->white.x, pages.Open()->white.y, 0, 0}};

  const float unit = isDrawing ? Service<Window>().PixelsPerUnit() : 1;
  // After a change of the window's sharpness the old sizes would only use up the exact ones
  // allowed below.
  if (std::exchange(copiesFor, unit) != unit) copies.clear();
  // Anything but a drawing has a single size, so it needs one copy for each look, whatever the
  // scale.
  const Vector2 wanted = isDrawing ? scale * unit : Vector2(1);
  const Look inPixels = InPixels(look);
  std::erase_if(copies, [](const Copy& copy) { return copy.page.expired(); });
  const Copy* nearest = nullptr;
  int known = 0;
  for (const Copy& copy : copies) {
    if (copy.look != inPixels) continue;
    ++known;
    // Below zero the copy is too small. For a wanted 2, a copy of 1.98 gives -0.01 and is passed
    // over, while 1.995 gives -0.0025 and is taken at once.
    const Vector2 surplus = copy.pixelsPerUnit / wanted - 1.0f;
    if (std::min(surplus.x, surplus.y) < -sameSize) continue;
    if (std::max(surplus.x, surplus.y) < sameSize) return {copy.page.lock(), copy.uv};
    if (!nearest || Area(copy.pixelsPerUnit) < Area(nearest->pixelsPerUnit)) nearest = &copy;
  }
  if (known >= exactSizes && nearest) return {nearest->page.lock(), nearest->uv};

  // With four copies known and none large enough, a wanted 2 is made as 3, which then also serves
  // 2.5 without drawing again.
  const Vector2 made = known >= exactSizes ? wanted * step : wanted;
  auto pixels = Make(made);
  // No copy is noted after a failure, so the next call tries again.
  if (!pixels) return {};
  pixels->Apply(inPixels);
  const PagePlace place = pages.Put(pixels->width, pixels->height, pixels->rgba);
  copies.push_back({made, inPixels, place.page, place.uv});
  return place;
}

std::string Picture::ToPng(const Look& look) const {
  auto pixels = painted || bytes.empty() ? std::nullopt : Make(Vector2(1));
  if (!pixels) return {};
  pixels->Apply(InPixels(look));
  return engine::ToPng(pixels->width, pixels->height, pixels->rgba);
}

std::optional<Pixels> Picture::Make(Vector2 pixelsPerUnit) const {
  if (!isDrawing) return Pixels::Decode(bytes);
  // The small deduction keeps a rounding error from adding a row: 15.001 stays 15, but 15.2
  // becomes 16.
  const Vector2 pixels = glm::ceil(size * pixelsPerUnit - 0.01f);
  const auto draw = pixelsPerUnit.x == pixelsPerUnit.y ? Pixels::Draw : Pixels::DrawStretched;
  auto drawn = draw(bytes, int(pixels.x), int(pixels.y));
  if (!drawn) Log::Error(name + " cannot be drawn: " + SDL_GetError());
  if (!drawn || words.empty()) return drawn;
  const auto write = [&](const Color& color, Vector2 at) {
    Service<Letters>().WriteInto(*drawn, words, wordsPlace.size * pixelsPerUnit.y,
                                 at * pixelsPerUnit, color);
  };
  // The shadow goes first, two units lower, so that the words cover it.
  if (wordsPlace.shadow) write(*wordsPlace.shadow, wordsPlace.at + Vector2(0, 2));
  write(wordsPlace.color, wordsPlace.at);
  return drawn;
}

}  // namespace engine
