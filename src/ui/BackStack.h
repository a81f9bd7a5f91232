#pragma once
#include <optional>
#include <vector>

#include "ui/Args.h"
#include "ui/model/SceneType.h"

namespace game {

/// The scenes that the player came through, as he left them. A scene's back button leads to the
/// last.
class BackStack {
 public:
  struct Entry {
    SceneType sceneType = SceneType::NULL_;
    Args sceneArgs;
  };

  void Push(SceneType type, const Args& args) { entries.push_back({type, args}); }

  /// The player went on to `target`: home ends every way back, and whoever goes on to the scene
  /// that lies on top has gone back to it.
  void WentTo(SceneType target) {
    if (entries.empty()) return;
    if (target == SceneType::SceneHome) {
      entries.clear();
    } else if (entries.back().sceneType == target) {
      entries.pop_back();
    }
  }

  std::optional<Entry> Pop() {
    if (entries.empty()) return {};
    Entry top = std::move(entries.back());
    entries.pop_back();
    if (top.sceneType == SceneType::SceneHome) entries.clear();
    return top;
  }

  void Clear() { entries.clear(); }
  const std::vector<Entry>& Entries() const { return entries; }

 private:
  std::vector<Entry> entries;
};

}  // namespace game
