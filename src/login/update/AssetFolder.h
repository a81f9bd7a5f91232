#pragma once
#include "login/model/UpdatePlan.h"

namespace game {

/// The player's bundles on disk. An update gathers the new ones beside them and takes them over
/// only when all are there: whatever interrupts it, the player has the old set or the new one, no
/// mix.
class AssetFolder {
 public:
  static constexpr const char* kDiskRefuses = "无法写入磁盘，请检查剩余空间和权限";

  /// Completes what was interrupted while it was taken over.
  AssetFolder();

  /// Returns the list that the bundles belong to; empty if nothing is installed.
  AssetList Installed() const;
  /// All bundles, without their checksums.
  FoundBundles Bundles() const { return BundlesIn(home); }
  std::string Md5Of(const std::string& bundle) const { return Md5In(home, bundle); }
  /// Returns whether the file would lie in here; what it is called was decided elsewhere.
  bool MayHold(const AssetFile& file) const;

  // --- Gathering the files of a version

  /// Returns the file at which the gathering of this version was interrupted; what was gathered for
  /// another is dropped.
  int Resume(const std::string& version);
  FoundBundles Gathered() const;
  /// Notes which of the files is being fetched, in case it is interrupted.
  void Remember(int index);
  /// Unpacks, checks and keeps a file. Answers what went wrong, for the player, or "".
  std::string Keep(const AssetFile& file, std::string archive);

  /// Puts what was gathered into its place. `list` is the host's document. Returns false, with all
  /// as it was, if the disk refuses; it can be tried again.
  [[nodiscard]] bool TakeOver(const std::string& list);
  void Delete(const std::vector<std::string>& obsolete);

 private:
  static FoundBundles BundlesIn(const std::string& folder);
  static std::string Md5In(const std::string& folder, const std::string& bundle);
  bool CompleteTakeOver();

  const std::string home, gathering;
};

}  // namespace game
