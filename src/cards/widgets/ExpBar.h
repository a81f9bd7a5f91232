#pragma once
#include "engine/widgets/ProgressBar.h"
#include "ui/Toolkit.h"

namespace game {

/// A bar with "120/300" on it.
class ExpBar {
 public:
  ExpBar(PartOwner* owner, const std::string& path)
      : bar(owner, path), label(owner, path + "/Label") {}

  /// `fillWithoutNeed` is shown when nothing is needed.
  void Show(int exp, int need, float fillWithoutNeed = 0) {
    bar->SetValue(need > 0 ? float(exp) / float(need) : fillWithoutNeed);
    label->SetText(Format("{0}/{1}", exp, need));
  }
  void Clear() {
    bar->SetValue(0);
    label->SetText("");
  }

 private:
  Part<ProgressBar> bar;
  Part<Label> label;
};

}  // namespace game
