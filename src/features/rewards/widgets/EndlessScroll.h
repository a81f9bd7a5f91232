#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Lines of text that rise through a window, one after another and without end.
class EndlessScroll {
 public:
  /// The labels that roll are the children of the node at `path`.
  EndlessScroll(SpriteBase* screen, std::string path)
      : screen(*screen), ItemList(screen, std::move(path)) {}

  void InitData(std::vector<std::string> texts);
  /// Rolls a line for each of the names, and for thirty made-up ones behind them.
  void RollClaimers(TextId<1> line, std::vector<std::string> names = {});

 private:
  static constexpr float eachTimeSpan = 8, eachWaitTime = 2;  // seconds
  static constexpr float minHeight = -75, maxHeight = 75;

  Owner& screen;
  Part<Object> ItemList;
  Call rolling;
};

}  // namespace game
