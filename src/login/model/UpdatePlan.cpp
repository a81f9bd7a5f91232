#include "login/model/UpdatePlan.h"

namespace game {
namespace {

bool HoldsIntact(const FoundBundles& folder, const AssetFile& file) {
  const auto found = folder.find(file.bundle);
  return found != folder.end() && (file.md5.empty() || found->second == file.md5);
}

}  // namespace

UpdatePlan UpdatePlan::Make(const AssetList& offered, const AssetList& installed,
                            const FoundBundles& folder) {
  UpdatePlan plan;
  for (const AssetFile& file : offered.files) {
    const AssetFile* old = installed.FindBundle(file.bundle);
    if (old && old->version == file.version && HoldsIntact(folder, file)) continue;
    plan.fetch.push_back(file);
    plan.totalSize += file.size;
  }
  for (const auto& [bundle, md5] : folder) {
    const bool isDirectlyInIt = bundle.find('/') == bundle.npos;
    if (isDirectlyInIt && !offered.FindBundle(bundle)) plan.obsolete.push_back(bundle);
  }
  return plan;
}

void UpdatePlan::GoOnFrom(int index, const FoundBundles& ready) {
  if (index >= int(fetch.size())) return;
  while (next < index && HoldsIntact(ready, Next())) Finish();
}

void UpdatePlan::Finish() {
  loadedSize += Next().size;
  ++next;
}

}  // namespace game
