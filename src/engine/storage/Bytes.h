#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

std::string Md5(std::string_view bytes);  // 32 lower-case digits

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

/// The zlib format.
std::string Deflate(std::string_view bytes);
/// Returns nothing if the bytes are damaged or would grow beyond the limit.
std::optional<std::string> Inflate(std::string_view bytes, size_t limit = 256 << 20);

/// A PNG of red, green, blue and alpha bytes, the upper row first. Empty when they are too few.
std::string ToPng(int width, int height, std::span<const uint32_t> pixels);

}  // namespace engine
