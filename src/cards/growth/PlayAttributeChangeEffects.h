#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Reveals the rows of a result one after the other.
class PlayAttributeChangeEffects final : public Component {
 public:
  static constexpr double kSecondsPerRow = 0.4;

  /// Hides the row until its turn comes.
  void AddListItem(Object& row) {
    row.SetActive(false);
    mList.emplace_back(row);
  }
  void Play() {
    Start([this] { return ShowAttributeObj(); });
  }

  bool isPlay = false;

 private:
  Routine ShowAttributeObj() {
    isPlay = true;
    for (size_t i = 0; i < mList.size(); ++i) {
      if (mList[i]) mList[i]->SetActive(true);
      co_await Seconds(kSecondsPerRow);
    }
    isPlay = false;
  }

  std::vector<Ref<Object>> mList;
};

}  // namespace game
