#pragma once
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

#include "engine/storage/Archive.h"

namespace game {

class TableFiles;

/// A downloaded file of assets, each found by its name without ending. It is a zip of plain files,
/// so any archive tool opens it; the first file is the main asset.
class Bundle {
 public:
  /// Returns null, with one log line, if the file is missing or broken.
  static std::shared_ptr<Bundle> Open(const std::string& path);

  /// The bytes of a bundle with all its tables.
  static std::string Pack(const TableFiles& sources, const std::string& bundle);
  /// Writes all bundles of a folder of tables, and the made ones. Returns false if one could not be
  /// written.
  [[nodiscard]] static bool PackAll(const std::string& folder, const std::string& target);
  /// Copies the bundles that the build has packed from the world's tables, as if they had been
  /// downloaded. Returns false if one could not be written.
  [[nodiscard]] static bool CopyPacked(const std::string& target);

  /// Reads an asset. An empty name means the main one.
  std::optional<std::string> Read(const std::string& name) const;

 private:
  explicit Bundle(engine::Archive archive);
  engine::Archive archive;
  std::unordered_map<std::string, size_t> places;
};

}  // namespace game
