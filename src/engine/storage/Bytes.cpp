#include "engine/storage/Bytes.h"

#include <openssl/evp.h>
#include <png.h>
#include <zlib.h>

namespace engine {
namespace {

const unsigned char* Raw(std::string_view bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.data());
}
unsigned char* Raw(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

}  // namespace

std::string Md5(std::string_view bytes) {
  unsigned char sum[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), sum, &size, EVP_md5(), nullptr)) {
    throw std::runtime_error("this machine's library refuses MD5");
  }
  std::string text;
  for (const unsigned char byte : std::span(sum, size)) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the library ends it with a zero
  text.resize(size_t(EVP_EncodeBlock(Raw(text), Raw(bytes), int(bytes.size()))));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  std::string bytes(text.size() / 4 * 3 + 3, '\0');
  const int size = EVP_DecodeBlock(Raw(bytes), Raw(text), int(text.size()));
  if (size < 0) return {};
  const size_t fill = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  bytes.resize(size_t(size) - std::min(fill, size_t(size)));
  return bytes;
}

std::string Deflate(std::string_view bytes) {
  uLongf size = compressBound(bytes.size());
  std::string packed(size, '\0');
  if (compress2(Raw(packed), &size, Raw(bytes), bytes.size(), Z_BEST_COMPRESSION) != Z_OK) {
    throw std::runtime_error("cannot pack bytes");
  }
  packed.resize(size);
  return packed;
}

std::optional<std::string> Inflate(std::string_view bytes, size_t limit) {
  z_stream stream{};
  if (inflateInit(&stream) != Z_OK) return {};
  stream.next_in = const_cast<Bytef*>(Raw(bytes));
  stream.avail_in = uInt(bytes.size());
  std::string unpacked;
  std::vector<unsigned char> piece(64 << 10);
  int state = Z_OK;
  while (state == Z_OK && unpacked.size() <= limit) {
    stream.next_out = piece.data();
    stream.avail_out = uInt(piece.size());
    state = inflate(&stream, Z_NO_FLUSH);
    unpacked.append(reinterpret_cast<char*>(piece.data()), piece.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  if (state != Z_STREAM_END || unpacked.size() > limit) return {};
  return unpacked;
}

std::string ToPng(int width, int height, std::span<const uint32_t> pixels) {
  if (width <= 0 || height <= 0 || pixels.size() < size_t(width) * size_t(height)) return "";
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(width);
  image.height = png_uint_32(height);
  image.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), 0, nullptr)) {
    return "";
  }
  bytes.resize(size);
  return bytes;
}

}  // namespace engine
