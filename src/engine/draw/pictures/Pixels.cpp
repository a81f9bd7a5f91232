#include "engine/draw/pictures/Pixels.h"

#include <SDL_image.h>

#include <bit>
#include <numeric>

#include "engine/base/Vectors.h"

namespace engine {
namespace {

constexpr size_t largestFile = 16 << 20;

int Number16(std::string_view bytes, size_t at) {
  return at + 1 < bytes.size() ? uint8_t(bytes[at]) << 8 | uint8_t(bytes[at + 1]) : 0;
}

/// Width and height as the file states them: looked at before anything is decoded, since a small
/// file may ask for any amount of memory. Zeros when it is neither PNG nor JPEG.
std::pair<int, int> StatedSize(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) {
    const bool isHuge = Number16(bytes, 16) != 0 || Number16(bytes, 20) != 0;
    return isHuge ? std::pair(0, 0) : std::pair(Number16(bytes, 18), Number16(bytes, 22));
  }
  if (!bytes.starts_with("\xff\xd8")) return {};
  for (size_t at = 2; at + 9 < bytes.size() && bytes[at] == '\xff';) {
    const int marker = uint8_t(bytes[at + 1]);
    const bool isFrame =
        marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
    if (isFrame) return {Number16(bytes, at + 7), Number16(bytes, at + 5)};
    at += marker == 0xff ? 1 : 2 + size_t(Number16(bytes, at + 2));
  }
  return {};
}

}  // namespace

Pixels Pixels::Room(int width, int height) {
  Pixels room{width, height, {}};
  room.rgba.resize(size_t(width) * size_t(height));
  return room;
}

Pixels Pixels::Filled(int width, int height, uint32_t rgba) {
  Pixels filled = Room(width, height);
  std::ranges::fill(filled.rgba, rgba);
  return filled;
}

std::optional<Pixels> Pixels::Take(SDL_Surface* surface) {
  const auto free = [](SDL_Surface* one) { SDL_FreeSurface(one); };
  std::unique_ptr<SDL_Surface, decltype(free)> read(surface);
  if (read && read->format->format != SDL_PIXELFORMAT_RGBA32) {
    read.reset(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
  }
  if (!read) return {};
  Pixels pixels = Room(read->w, read->h);
  for (int y = 0; y < read->h; ++y) {
    const auto* row =
        reinterpret_cast<const uint32_t*>(static_cast<const char*>(read->pixels) + y * read->pitch);
    std::copy_n(row, read->w, pixels.rgba.begin() + y * read->w);
  }
  return pixels;
}

std::optional<Pixels> Pixels::Decode(std::string_view bytes) {
  const auto [width, height] = StatedSize(bytes);
  if (bytes.size() > largestFile || width < 1 || height < 1 ||
      std::max(width, height) > kLargestSide)
    return {};
  return Take(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
}

std::optional<Pixels> Pixels::Draw(std::string_view svg, int width, int height) {
  SDL_RWops* file = SDL_RWFromConstMem(svg.data(), int(svg.size()));
  auto drawn = Take(IMG_LoadSizedSVG_RW(file, std::clamp(width, 1, kLargestSide),
                                        std::clamp(height, 1, kLargestSide)));
  SDL_RWclose(file);
  return drawn;
}

void Pixels::Apply(const Look& look) {
  const bool isGrey = look.kind == Look::Grey || look.kind == Look::RoundGrey;
  const bool isRound = look.kind == Look::Round || look.kind == Look::RoundGrey;
  if (!isGrey && !isRound) return;
  const float radius = float(width) * (look.diameter / 2 - look.gap);
  const Vector2 center{float(width) / 2, float(height) / 2};
  for (size_t i = 0; i < rgba.size(); ++i) {
    auto* part = reinterpret_cast<uint8_t*>(&rgba[i]);
    if (isGrey)
      part[0] = part[1] = part[2] = uint8_t((part[0] * 77 + part[1] * 150 + part[2] * 29) >> 8);
    if (isRound) {
      const Vector2 at{float(int(i) % width) + 0.5f, float(int(i) / width) + 0.5f};
      const float inside = std::clamp(radius + 0.5f - glm::distance(at, center), 0.0f, 1.0f);
      part[3] = uint8_t(float(part[3]) * inside);
    }
  }
}

void Pixels::MultiplyByAlpha() {
  // This takes two colours at a time and has no branches, so the compiler makes vector code of it.
  static_assert(std::endian::native == std::endian::little);
  const auto multiply = [](uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    const auto times = [alpha](uint32_t two) {
      const uint32_t product = two * alpha + 0x00800080;
      return (product + (product >> 8 & 0x00ff00ff)) >> 8 & 0x00ff00ff;
    };
    return times(pixel & 0x00ff00ff) | times(pixel >> 8 & 0xff) << 8 | alpha << 24;
  };
  // Most large pictures are opaque, and reading is much faster than writing.
  constexpr size_t kTogether = 256;
  for (size_t at = 0; at < rgba.size(); at += kTogether) {
    const auto some = std::span(rgba).subspan(at, std::min(kTogether, rgba.size() - at));
    if (std::reduce(some.begin(), some.end(), ~0u, std::bit_and()) >> 24 == 0xff) continue;
    std::ranges::transform(some, some.begin(), multiply);
  }
}

}  // namespace engine
