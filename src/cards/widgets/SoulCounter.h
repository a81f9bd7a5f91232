#pragma once
#include "ui/Toolkit.h"
#include "ui/tips/NumberTips.h"

namespace game {

/// The player's general souls. It follows the balance by itself, and shows each change for a
/// moment.
class SoulCounter final : public Row {
 private:
  void Created() override;
  void InitSoulData(int souls);
  void ShowChange(int change);

  Part<Label> soulNum{this, "Count"};
  Part<Object> wan{this, "Wan"};
  Part<Object> soulTips{this, "SoulTips"};
};

}  // namespace game
