#pragma once
#include <ranges>

#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace game {

/// Pauses or resumes each cast, buff or trigger of a list. One that fails does not stop the others.
template <class List>
void SetEachPaused(const List& all, bool paused) {
  for (const auto& one : all) {
    try {
      paused ? one->Pause() : one->Unpause();
    } catch (const std::exception& error) {
      engine::Log::Error(
          engine::Format(paused ? "Pause Error：{0}" : "Unpause Error：{0}", error.what()));
    }
  }
}

/// Returns a copy with the last first, to walk while the list itself changes.
template <class Item>
std::vector<Item> NewestFirst(const std::vector<Item>& all) {
  return {all.rbegin(), all.rend()};
}

}  // namespace game
