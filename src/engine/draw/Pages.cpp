/*
 * Packs small pictures into shared square pages and gives large ones a page each. Put asks the
 * packer for room, opens a new page if there is none, and writes the pixels with a rim around
 * them. The packer knows only the open page, so OpenNew replaces both together.
 */
#include "engine/draw/Pages.h"

#include <SDL_rect.h>

#define STBRP_STATIC
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace engine {
namespace {

constexpr int side = 1024;  // making a larger page and its texture would take more than a frame
constexpr int largestShared = 400 * 400;         // a larger picture gets a page of its own
// Counted in pixels, not bytes: as many as 24 shared pages hold.
constexpr size_t keptPixels = 24 * side * side;  // 96 MB

/// Copies pixels and repeats the outermost ones once around them, so that a stretched picture
/// never shows its neighbours.
void Write(Page& page, const SDL_Rect& to, std::span<const uint32_t> pixels) {
  // Runs one row beyond each end, and the clamp repeats the outer rows there. The caller must
  // leave one free pixel on all sides: a 2 by 2 picture at (1, 1) fills 4 by 4 from (0, 0).
  for (int y = -1; y <= to.h; ++y) {
    const auto row = pixels.subspan(size_t(std::clamp(y, 0, to.h - 1) * to.w), size_t(to.w));
    uint32_t* out = &page.pixels[size_t((to.y + y) * page.width + to.x)];
    std::ranges::copy(row, out);
    out[-1] = row.front();
    out[to.w] = row.back();
  }
  const SDL_Rect written{to.x - 1, to.y - 1, to.w + 2, to.h + 2};
  for (SDL_Rect* grown : {&page.changed, &page.used}) {
    const SDL_Rect before = *grown;
    SDL_UnionRect(&before, &written, grown);
  }
}

}  // namespace

struct Pages::Packer {
  stbrp_context context{};
  // The context points into these nodes, so the two must live and stay together.
  std::vector<stbrp_node> nodes = std::vector<stbrp_node>(side);
  Packer() { stbrp_init_target(&context, side, side, nodes.data(), side); }

  std::optional<SDL_Rect> Find(int width, int height) {
    // Asks for the rim too: 10 by 10 takes up 12 by 12, and the place returned is the inner part.
    stbrp_rect room{.w = width + 2, .h = height + 2};
    if (!stbrp_pack_rects(&context, &room, 1)) return {};
    return SDL_Rect{room.x + 1, room.y + 1, width, height};
  }
};

Pages::Pages() = default;
Pages::~Pages() = default;

const std::shared_ptr<Page>& Pages::Open() {
  if (!open) OpenNew();
  return open;
}

void Pages::OpenNew() {
  packer = std::make_unique<Packer>();
  open = std::make_shared<Page>(side, side);
  open->pixels.resize(size_t(side) * side);
  Keep(open);
  const std::array<uint32_t, 4> white{~0u, ~0u, ~0u, ~0u};
  const SDL_Rect place = *packer->Find(2, 2);
  Write(*open, place, white);
  // The point where the four white pixels meet, so that smooth scaling mixes in nothing else. Rows
  // count from the top but uv from the bottom, hence the 1 minus.
  open->white = {float(place.x + 1) / side, 1 - float(place.y + 1) / side};
}

void Pages::Keep(std::shared_ptr<Page> page) {
  recent.push_back(std::move(page));
  size_t kept = 0;
  for (const auto& one : recent) kept += one->pixels.size();
  // The oldest go first, and the page just added stays even if it is over the limit alone.
  // Dropping one gives up only this list's share in it.
  while (kept > keptPixels && recent.size() > 1) {
    kept -= recent.front()->pixels.size();
    recent.pop_front();
  }
}

PagePlace Pages::Put(int width, int height, std::span<const uint32_t> pixels) {
  if (width * height > largestShared || std::max(width, height) > side - 2) {
    auto own = std::make_shared<Page>(width, height);
    own->pixels.assign(pixels.begin(), pixels.end());
    own->changed = own->used = {0, 0, width, height};
    Keep(own);
    return {std::move(own)};
  }
  Open();
  auto place = packer->Find(width, height);
  if (!place) {
    OpenNew();
    // This fits on a fresh page even beside the white square: a picture of at most 160000 pixels
    // has one side of 400 or less, and neither is over 1022.
    place = packer->Find(width, height);
  }
  Write(*open, *place, pixels);
  return {open,
          {float(place->x) / side, 1 - float(place->y + height) / side, float(width) / side,
           float(height) / side}};
}

}  // namespace engine
