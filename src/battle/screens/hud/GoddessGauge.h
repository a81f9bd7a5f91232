#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/home/model/GoddessInfo.h"
#include "ui/Toolkit.h"

namespace game {

class Goddess;
class TeamController;

/// Our goddess's portrait with her gauge. A tap calls her.
class GoddessGauge final : public Row {
 public:
  /// A full gauge stands for one call; `count` is for those beyond what the gauge shows.
  struct Charge {
    int count = 0;
    float fill = 0;
    friend bool operator==(const Charge&, const Charge&) = default;
  };
  static Charge ChargeOf(int mp, int price);

  /// Hides itself when the side has no goddess.
  void Init(TeamController& controller);

 private:
  void ShowCall(const GoddessInfo& goddess, const GoddessStarInfo& stars);
  void OnGoddessMpChange(const Goddess& goddess);

  Ref<Object> call;
  Call endCall;
  Part<Object> btnGoddess{this, "BtnGoddess"}, goddessEffectGO{this, "Effect"};
  Part<PictureWidget> goddessIcon{this, "BtnGoddess/Icon"};
  Part<Sprite> goddessProgress{this, "Progress/Fill"};
  Part<Label> goddessLabel{this, "Count"}, name{this, "Name"};
};

}  // namespace game
