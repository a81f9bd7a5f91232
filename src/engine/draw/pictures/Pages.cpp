#include "engine/draw/pictures/Pages.h"

#include <SDL_opengl.h>
#include <SDL_rect.h>
#include <SDL_video.h>

#define STBRP_STATIC
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"

namespace engine {
namespace {

constexpr int side = 1024;  // making a larger page and its texture would take more than a frame
constexpr int largestShared = 400 * 400;         // a larger picture gets a page of its own
constexpr float sparePixels = 24 * side * side;  // 96 MB beside the pages that are kept

/// Without a card, or before anything is painted, the pixels lie in the client's own memory.
bool HasGraphicsCard() {
  if (!SDL_GL_GetCurrentContext()) return false;
  const auto ask = reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
  const auto* name = reinterpret_cast<const char*>(ask ? ask(GL_RENDERER) : nullptr);
  return name && !std::string_view(name).starts_with("llvmpipe");
}

/// 96 MB of the client's memory; or 256 MB of a card's, which holds the pictures of all features,
/// and half as much again for a large window.
float KeptPixels() {
  if (!HasGraphicsCard()) return 24 * side * side;
  const float unit = Service<Window>().PixelsPerUnit();
  return 64 * side * side * std::clamp(unit * unit, 1.0f, 1.5f);
}

/// Takes out the first ones that nobody shows, until the pixels of the others fit.
std::vector<std::shared_ptr<Page>> LetGoOfFirst(std::vector<std::shared_ptr<Page>>& pages,
                                                float room) {
  const auto area = [](const Page& page) { return float(page.width * page.height); };
  for (const auto& page : pages) room -= area(*page);
  std::vector<std::shared_ptr<Page>> dropped;
  while (room < 0 && pages.front().use_count() == 1) {
    room += area(*pages.front());
    dropped.push_back(std::move(pages.front()));
    pages.erase(pages.begin());
  }
  return dropped;
}

/// Adds pixels and repeats the outermost ones once around them, so that a stretched picture never
/// shows its neighbours.
void Write(Page& page, const SDL_Rect& to, std::span<const uint32_t> pixels) {
  Pixels edged = Pixels::Room(to.w + 2, to.h + 2);
  for (int y = -1; y <= to.h; ++y) {
    const auto row = pixels.subspan(size_t(std::clamp(y, 0, to.h - 1) * to.w), size_t(to.w));
    uint32_t* out = &edged.rgba[size_t((y + 1) * edged.width + 1)];
    std::ranges::copy(row, out);
    out[-1] = row.front();
    out[to.w] = row.back();
  }
  page.patches.push_back({to.x - 1, to.y - 1, std::move(edged)});
}

}  // namespace

struct Pages::Packer {
  stbrp_context context{};
  std::vector<stbrp_node> nodes = std::vector<stbrp_node>(side);
  Packer() { stbrp_init_target(&context, side, side, nodes.data(), side); }

  std::optional<SDL_Rect> Find(int width, int height) {
    stbrp_rect room{.w = width + 2, .h = height + 2};
    if (!stbrp_pack_rects(&context, &room, 1)) return {};
    return SDL_Rect{room.x + 1, room.y + 1, width, height};
  }
};

Pages::Pages() {
  Service<Window>().resized.Add(*this, [this] {
    ++edition;
    open.reset();
    kept.clear();
    spares.clear();
  });
}

Pages::~Pages() = default;

const std::shared_ptr<Page>& Pages::Open() {
  if (!open) OpenNew();
  return open;
}

void Pages::OpenNew() {
  packer = std::make_unique<Packer>();
  open = std::make_shared<Page>(side, side);
  Keep(open);
  const std::array<uint32_t, 4> white{~0u, ~0u, ~0u, ~0u};
  const SDL_Rect place = *packer->Find(2, 2);
  Write(*open, place, white);
  open->white = {float(place.x + 1) / side, 1 - float(place.y + 1) / side};
}

void Pages::Keep(const std::shared_ptr<Page>& page) {
  const auto spare = std::ranges::find_if(spares, [&](const std::shared_ptr<Page>& one) {
    return one->width == page->width && one->height == page->height;
  });
  if (spare != spares.end()) {
    page->texture = (*spare)->texture;
    spares.erase(spare);
  }
  page->CountAsUsed();
  kept.push_back(page);
  // Letting go of a page that is in use frees nothing, so those count as shown just now.
  std::ranges::stable_sort(kept, {}, [](const std::shared_ptr<Page>& one) {
    return std::pair(one.use_count() > 1, one->lastUse);
  });
  // The old pages themselves have to end, so that nobody finds his picture on them any more.
  for (const auto& dropped : LetGoOfFirst(kept, KeptPixels())) {
    if (!dropped->texture) continue;
    spares.push_back(std::make_shared<Page>(dropped->width, dropped->height));
    spares.back()->texture = dropped->texture;
  }
  LetGoOfFirst(spares, sparePixels);
}

PagePlace Pages::Put(Pixels pixels) {
  const int width = pixels.width, height = pixels.height;
  if (width * height > largestShared || std::max(width, height) > side - 2) {
    auto own = std::make_shared<Page>(width, height);
    own->patches.push_back({.pixels = std::move(pixels)});
    Keep(own);
    return {std::move(own)};
  }
  Open();
  auto place = packer->Find(width, height);
  if (!place) {
    OpenNew();
    place = packer->Find(width, height);
  }
  Write(*open, *place, pixels.rgba);
  return {open,
          {float(place->x) / side, 1 - float(place->y + height) / side, float(width) / side,
           float(height) / side}};
}

}  // namespace engine
