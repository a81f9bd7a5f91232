/*
 * Provides pictures as places on texture pages, with copies kept for the sizes and looks they are
 * shown in. A request picks or makes a copy; drawings are rastered by a service meanwhile, other
 * pictures are decoded when the copy is finished. Finishing writes the words, applies the look and
 * puts the pixels on a page. Copies hold their pages weakly, so one whose page has gone is dropped
 * and made anew when needed.
 */
#include "engine/draw/pictures/Picture.h"

#include "engine/base/Log.h"
#include "engine/draw/Letters.h"
#include "engine/draw/Window.h"
#include "engine/draw/pictures/Pages.h"
#include "engine/draw/pictures/PictureLibrary.h"
#include "engine/draw/pictures/Raster.h"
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

bool IsRound(const Look& look) { return look.kind == Look::Round || look.kind == Look::RoundGrey; }

/// The part of a look that is in the pixels.
Look InPixels(const Look& look) {
  // Blur, Fade and Plain all come out as the default look, so they share copies, and a changing
  // alpha makes no new ones.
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
  // Lines, words and circles get one scale for both directions, the others one for each. With
  // `most` at 10 x 5, a scale of 20 x 2 becomes 10 x 2 for a plain picture, but 5 for one with
  // words.
  if (!hasLines && words.empty() && !IsRound(look)) return Place(glm::min(scale, most), look);
  return At(std::min({std::max(scale.x, scale.y), most.x, most.y}), look);
}

PagePlace Picture::InMotion(float scale, const Look& look) const {
  if (!isDrawing || !Service<Window>().IsShown()) return At(scale, look);
  Copy& wanted = CopyFor(Vector2(scale), look);
  if (!wanted.IsBeingDrawn()) return Finish(wanted);
  // Until the wanted size is ready, the largest finished copy of the same look stands in. Without
  // one, `At` decides whether to wait or to show nothing yet.
  Copy* standIn = nullptr;
  for (Copy& copy : copies) {
    if (copy.look != wanted.look || copy.IsBeingDrawn()) continue;
    if (!standIn || Area(copy.pixelsPerUnit) > Area(standIn->pixelsPerUnit)) standIn = &copy;
  }
  return standIn ? Finish(*standIn) : At(scale, look);
}

void Picture::Prepare(float scale, const Look& look) const {
  if (isDrawing) CopyFor(Vector2(scale), look);
}

PagePlace Picture::Place(Vector2 scale, const Look& look) const {
  if (painted) return {painted};
  if (bytes.empty()) {
    const std::shared_ptr<Page>& page = Service<Pages>().Open();
    // A rectangle without extent puts all corners on the same white point, so nothing of the
    // page's other pictures shows.
    return {page, {page->white.x, page->white.y, 0, 0}};
  }
  PictureLibrary& library = Service<PictureLibrary>();
  Copy& copy = CopyFor(scale, look);
  if (library.MayWait() || !copy.IsBeingDrawn()) return Finish(copy);
  // The empty place has no page, so callers must expect a null one.
  library.Miss();
  return {};
}

bool Picture::Copy::IsBeingDrawn() const { return coming && !coming->IsDone(); }

Picture::Copy& Picture::CopyFor(Vector2 scale, const Look& look) const {
  const int edition = Service<Pages>().Edition();
  if (std::exchange(copiesFor, edition) != edition) copies.clear();
  // A copy with neither page nor raster has nothing left to show. Since this call can remove
  // copies, do not keep a reference from an earlier one.
  std::erase_if(copies, [](const Copy& copy) { return copy.page.expired() && !copy.coming; });

  Vector2 wanted = isDrawing ? scale * Service<Window>().PixelsPerUnit() : Vector2(1);
  // A fixed size overrides the scale: 64 pixels for 32 units always give 2 pixels a unit.
  if (Area(fixedPixels) > 0 && !IsRound(look) && words.empty()) wanted = fixedPixels / size;
  const Look inPixels = InPixels(look);
  Copy* nearest = nullptr;
  int known = 0;
  for (Copy& copy : copies) {
    if (copy.look != inPixels) continue;
    ++known;
    // Above zero the copy is larger than needed. For a wanted 2, a copy of 1.98 gives -0.01 and is
    // too small, 2.006 gives 0.003 and counts as equal, and 3 gives 0.5 and is a candidate.
    const Vector2 surplus = copy.pixelsPerUnit / wanted - 1.0f;
    if (std::min(surplus.x, surplus.y) < -sameSize) continue;
    if (std::max(surplus.x, surplus.y) < sameSize) return copy;
    if (!nearest || Area(copy.pixelsPerUnit) < Area(nearest->pixelsPerUnit)) nearest = &copy;
  }
  if (known >= exactSizes && nearest) return *nearest;

  // Once four sizes are known and none is large enough, a wanted 2 is made as 3, which then serves
  // growth up to 3 without another raster.
  const Vector2 made = known >= exactSizes ? wanted * step : wanted;
  Copy& copy = copies.emplace_back(Copy{.pixelsPerUnit = made, .look = inPixels});
  if (!isDrawing) return copy;
  copy.coming = RasterFor(made);
  Service<Rasterisers>().Order(copy.coming);
  Service<PictureLibrary>().Await(*this);
  return copy;
}

PagePlace Picture::Finish(Copy& copy) const {
  if (auto page = copy.page.lock()) return {std::move(page), copy.uv};
  // Emptying `coming` makes sure that the raster is taken once. If it fails, the copy is left
  // without page or raster, and the next `CopyFor` drops it.
  auto pixels = copy.coming ? std::exchange(copy.coming, {})->Take() : Pixels::Decode(bytes);
  if (!pixels) {
    Log::Error(name + " cannot be drawn");
    return {};
  }
  // Words come before the look, so that they turn grey or are cut along with the picture.
  WriteWords(*pixels, copy.pixelsPerUnit);
  pixels->Apply(copy.look);
  PagePlace place = Service<Pages>().Put(std::move(*pixels));
  copy.page = place.page;
  copy.uv = place.uv;
  return place;
}

bool Picture::FinishDrawn() const {
  bool isAnyLeft = false;
  for (Copy& copy : copies) {
    if (copy.IsBeingDrawn()) {
      isAnyLeft = true;
    } else if (copy.coming) {
      Finish(copy);
    }
  }
  return isAnyLeft;
}

std::shared_ptr<Raster> Picture::RasterFor(Vector2 pixelsPerUnit) const {
  const Vector2 pixels = glm::min(size * pixelsPerUnit, float(Pixels::kLargestSide));
  // The small allowance keeps rounding errors from adding a pixel: 100.005 becomes 100, while
  // 100.3 becomes 101.
  return Service<PictureLibrary>().RasterOf(*this, glm::ceil(pixels - 0.01f));
}

std::string Picture::ToPng(const Look& look) const {
  // Made at one pixel a unit and kept off the pages, so the copies stay as they are.
  auto pixels = isDrawing ? RasterFor(Vector2(1))->Take() : Pixels::Decode(bytes);
  if (!pixels) return {};
  WriteWords(*pixels, Vector2(1));
  pixels->Apply(InPixels(look));
  return engine::ToPng(pixels->width, pixels->height, pixels->rgba);
}

void Picture::WriteWords(Pixels& pixels, Vector2 pixelsPerUnit) const {
  if (!isDrawing || words.empty()) return;
  const auto write = [&](const Color& color, Vector2 at) {
    Service<Letters>().WriteInto(pixels, words, wordsPlace.size * pixelsPerUnit.y,
                                 at * pixelsPerUnit, color);
  };
  // The shadow goes first, so that the words lie over it.
  if (wordsPlace.shadow) write(*wordsPlace.shadow, wordsPlace.at + Vector2(0, 2));
  write(wordsPlace.color, wordsPlace.at);
}

}  // namespace engine
