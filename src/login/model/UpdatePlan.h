#pragma once
#include <map>

#include "login/model/AssetList.h"

namespace game {

/// What a folder holds: paths of bundles, each with its MD5 where that is known.
using FoundBundles = std::map<std::string, std::string>;

/// What has to be done so that the player's bundles are those that the host offers.
struct UpdatePlan {
  std::vector<AssetFile> fetch;  // in the host's order
  std::vector<std::string> obsolete;
  int next = 0;  // the file in `fetch` that comes next; those before it lie ready
  int64_t totalSize = 0, loadedSize = 0;  // bytes of all to fetch, and of those before `next`

  /// `installed` is the list that the folder was last brought up to.
  static UpdatePlan Make(const AssetList& offered, const AssetList& installed,
                         const FoundBundles& folder);
  /// An earlier update to the same version was interrupted at this file, and had these ready.
  void GoOnFrom(int index, const FoundBundles& ready);

  bool IsDone() const { return next == int(fetch.size()); }
  const AssetFile& Next() const { return fetch[size_t(next)]; }
  void Finish();  // the next file lies ready
};

}  // namespace game
