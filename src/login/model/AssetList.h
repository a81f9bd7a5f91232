#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A bundle that the asset host offers, packed into an archive of its own.
struct AssetFile {
  std::string archive;  // its path on the host
  std::string bundle;   // the path of the unpacked file in the asset folder
  std::string version;  // another text means another content
  std::string md5;      // of the bundle; may be empty
  int64_t size = 0;     // of the archive, in bytes
};

/// The first thing that the host is asked: which version it has, and what there is to say about it.
struct AssetVersion {
  std::string version;
  std::string notice;  // the name of a text on the host; may be empty

  /// Returns nothing if the document tells no version.
  static std::optional<AssetVersion> Parse(std::string_view xml);
};

/// Every bundle of a version.
struct AssetList {
  std::vector<AssetFile> files;

  /// Leaves out entries without a path. Returns nothing if that leaves the list empty, since it
  /// would empty the player's folder.
  static std::optional<AssetList> Parse(std::string_view xml);

  const AssetFile* FindBundle(std::string_view bundle) const;
};

}  // namespace game
