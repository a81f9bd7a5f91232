/*
 * Reads zip archives through libzip, from a file or from bytes in memory, and packs new ones in
 * memory. `Open` and `FromBytes` both end with a handle that discards the archive when its last
 * owner goes, and with the list of names. `Read` by name finds the index in that list and leaves
 * the unpacking to `Read` by index. Reading answers a failure with an empty result, while `Pack`
 * throws.
 */
#include "engine/storage/Archive.h"

#include <zip.h>

#include "engine/base/Log.h"

namespace engine {
namespace {

zip_t* Zip(const std::shared_ptr<void>& handle) { return static_cast<zip_t*>(handle.get()); }

std::string MessageOf(zip_error_t* error) { return zip_error_strerror(error); }

std::vector<std::string> NamesIn(zip_t* zip) {
  std::vector<std::string> names;
  for (zip_int64_t i = 0; i < zip_get_num_entries(zip, 0); ++i) {
    const char* name = zip_get_name(zip, zip_uint64_t(i), ZIP_FL_ENC_GUESS);
    // A name that cannot be read still takes its place, so that positions in the list stay the
    // archive's indices.
    names.emplace_back(name ? name : "");
  }
  return names;
}

}  // namespace

std::optional<Archive> Archive::Open(const std::string& path) {
  int code = 0;
  zip_t* zip = zip_open(path.c_str(), ZIP_RDONLY, &code);
  if (!zip) {
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    Log::Error("cannot open the archive " + path + ": " + MessageOf(&error));
    zip_error_fini(&error);
    return {};
  }
  Archive archive;
  archive.handle =
      std::shared_ptr<void>(zip, [](void* old) { zip_discard(static_cast<zip_t*>(old)); });
  archive.names = NamesIn(zip);
  return archive;
}

std::optional<Archive> Archive::FromBytes(std::string bytes) {
  // The library reads from this buffer without copying it, so the deleter below holds it until the
  // archive is discarded.
  const auto held = std::make_shared<std::string>(std::move(bytes));
  zip_error_t error;
  zip_error_init(&error);
  zip_source_t* source = zip_source_buffer_create(held->data(), held->size(), 0, &error);
  zip_t* zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
  if (!zip) {
    Log::Error("this is no archive: " + MessageOf(&error));
    // An opened archive takes the source over; after a failure it is still ours to free, and null
    // is allowed.
    zip_source_free(source);
    zip_error_fini(&error);
    return {};
  }
  Archive archive;
  archive.handle =
      std::shared_ptr<void>(zip, [held](void* old) { zip_discard(static_cast<zip_t*>(old)); });
  archive.names = NamesIn(zip);
  return archive;
}

std::optional<std::string> Archive::Read(size_t index, size_t limit) const {
  const std::string name = index < names.size() ? names[index] : "nothing";
  zip_file_t* file = zip_fopen_index(Zip(handle), index, 0);
  if (!file) {
    Log::Error("cannot unpack " + name + ": " + zip_strerror(Zip(handle)));
    return {};
  }
  // The size that the archive tells may be a lie, so memory is taken only for what really comes.
  std::string bytes;
  std::vector<char> piece(64 << 10);
  zip_int64_t read = 0;
  // The limit is tested after each piece, so at most one piece of 65536 bytes is held beyond it.
  while ((read = zip_fread(file, piece.data(), piece.size())) > 0 && bytes.size() <= limit) {
    bytes.append(piece.data(), size_t(read));
  }
  // The last piece may cross the limit just before the end, so the size counts here too.
  const bool whole = read == 0 && bytes.size() <= limit;
  if (!whole) {
    Log::Error("cannot unpack " + name + ": " + (read < 0 ? zip_file_strerror(file) : "too large"));
  }
  zip_fclose(file);
  return whole ? std::optional(std::move(bytes)) : std::nullopt;
}

std::optional<std::string> Archive::Read(std::string_view name) const {
  const auto found = std::ranges::find(names, name);
  if (found == names.end()) return {};
  return Read(size_t(found - names.begin()));
}

std::string Archive::Pack(const std::vector<std::pair<std::string, std::string>>& files) {
  // The library writes no file at all for an archive of nothing.
  if (files.empty()) return "PK\5\6" + std::string(18, '\0');
  const auto check = [](bool good, const char* what) {
    if (!good) throw std::runtime_error(std::string("cannot pack an archive: ") + what);
  };
  zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  check(target, "no memory");
  zip_source_keep(target);  // outlives the archive that is written into it
  const std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> held(target, zip_source_free);
  zip_t* zip = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
  check(zip, "no archive");
  bool good = true;
  for (const auto& [name, bytes] : files) {
    // The bytes are not copied, so `files` must stay unchanged until `zip_close` has read them.
    zip_source_t* source = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
    const zip_int64_t index =
        zip_file_add(zip, name.c_str(), source, ZIP_FL_OVERWRITE | ZIP_FL_ENC_UTF_8);
    if (index < 0) zip_source_free(source);
    // A fixed date keeps the output the same for the same files; month 1 shifted by 5 plus day 1
    // gives 33.
    constexpr zip_uint16_t kFirstDay = 1 << 5 | 1;  // 1980-01-01, when such archives begin
    good =
        good && index >= 0 && zip_file_set_dostime(zip, zip_uint64_t(index), 0, kFirstDay, 0) == 0;
    constexpr size_t kWorthCompressing = 4096;  // setting the compressor up takes long
    // 4095 bytes are stored as they are, 4096 are left to the default compression.
    if (good && bytes.size() < kWorthCompressing) {
      zip_set_file_compression(zip, zip_uint64_t(index), ZIP_CM_STORE, 0);
    }
  }
  // Compressing and writing happen in `zip_close`. If it fails, the archive stays open, so its
  // message is copied before it is discarded.
  if (!good || zip_close(zip) != 0) {
    const std::string reason = zip_strerror(zip);
    zip_discard(zip);
    check(false, reason.c_str());
  }
  zip_stat_t size;
  check(zip_source_stat(target, &size) == 0 && zip_source_open(target) == 0, "no result");
  std::string bytes(size.size, '\0');
  const zip_int64_t read = zip_source_read(target, bytes.data(), bytes.size());
  zip_source_close(target);
  check(read == zip_int64_t(bytes.size()), "cut short");
  return bytes;
}

}  // namespace engine
