#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The player in the home scene's corner: portrait, name, level, VIP level and power.
class HomeLord final : public Row {
 private:
  void Created() override;
  void UpdateHead();

  Part<Sprite> frame{this, "BtnHead"}, ring{this, "BtnHead/Ring"}, head{this, "BtnHead/head"};
  Part<Label> labelNickName{this, "name"}, labelLv{this, "lv"}, VIPLv{this, "BtnvipBG/viplevel"},
      labelCorpsScore{this, "CorpsScore/Label"};
};

}  // namespace game
