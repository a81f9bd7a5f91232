#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The player's skill points. A resting finger tells when the next one comes.
class SkillPointBox final : public Row {
 private:
  void Created() override;
  void ShowCount();
  void ShowChange(int change);
  void ShowTip(bool shows);

  int max = 0;
  Part<Label> lblCount{this, "Count"};
  Part<Object> btnAdd{this, "btnAdd"};
  Part<Object> numTips{this, "numTip"};
  Part<Object> spTips{this, "skillpointTips"};
  Part<Label> lblDesc{this, "skillpointTips/lbl_desc"};
  Parts<Label> lblTitles{this, "skillpointTips/lbl_title{0}", 1, 3};
};

}  // namespace game
