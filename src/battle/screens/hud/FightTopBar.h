#pragma once
#include "ui/Toolkit.h"
#include "ui/buttons/EButton.h"

namespace game {

class Battlefield3D;
class Player;

/// The upper right of a fight: stars, time and wave, and the knobs for auto, speed and pause. It
/// owns the speed of game time until the fight is decided.
class FightTopBar final : public Row {
 public:
  void Init(Player& player, Battlefield3D& fight);

  void SetPause(bool value) { btnPause->SetSelected(value); }
  void SetAuto(bool value) { btnAuto->SetSelected(value); }
  void ResetTimeScale();
  void SetRoundMax(int value) { roundMax = value; }
  /// Shows the seconds that have passed, and lights so many stars.
  void SetRestTimeAndStar(int seconds, int star);

 private:
  void InitSpeed();
  void OnClickSpeed();
  void UpdateTimeScale();
  void OnAutoSelectedChange(Battlefield3D& fight);
  void OnPauseSelectedChange();

  int speed = 0, roundMax = 0;
  bool isDecided = false;

  Part<Label> labelTime{this, "LabelTime"}, labelRound{this, "LabelRound"};
  Part<Object> starRow{this, "Stars"};
  Parts<Sprite> Gstar{this, "Stars/Star{0}", 1, 3};
  Part<ECheckButton> btnPause{this, "BtnPause"}, btnAuto{this, "BtnAuto"};
  Part<Sprite> btnSpeed{this, "BtnSpeed"};
  Part<Object> btnSkip{this, "BtnSkip"};
  Part<Object> speedLock{this, "BtnSpeed/lock"}, autoLock{this, "BtnAuto/lock"};
  GuideButton guideSpeed{this, BtnId::Fighting_Double}, guideAuto{this, BtnId::Fighting_Auto};
};

}  // namespace game
