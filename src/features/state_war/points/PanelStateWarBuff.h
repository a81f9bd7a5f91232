#pragma once
#include "features/state_war/WarWidgets.h"
#include "ui/buttons/DoubleTap.h"

namespace game {

/// The day's stratagems: the player uses some, or pays to be dealt others.
class PanelStateWarBuff final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarBuff, "Game/StateWars/PanelStateWarBuff");

  /// Called after it has closed.
  std::function<void()> backReqReflesh;

  void Close() override;

 private:
  struct propInfo {
    StateWarProp prop;
    int use = 0;  // 1 while in use
  };
  struct PropRow : Row {
    Part<Sprite> icon{this, "headIcon"};
    Part<Label> name{this, "NameLabel"};
    Part<Label> desc{this, "Desc"};
    Part<Sprite> button{this, "levelUp"};
    Part<Label> buttonWords{this, "levelUp/level"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override { war.Send(WarMsg::Reqgetuserprops_Pb); }
  void TakeProps(const PBCountry::Resgetuserprops_Pb& reply);
  void Fill(PropRow& row, const propInfo& info);
  void Reset();
  void AllowReset(bool isAllowed);

  int resetPrice = 0;
  bool isListed = false;
  Call allowing;
  DoubleTap tap;  // the next stratagem moves up into the place of the one that was used
  List<PropRow> wrap{this, "PanelMove/Warp", {.wrapType = UpSide}};
  Part<Label> payLabel{this, "PanelContent/payIcon/payLabel"};
  Part<Object> btnReflesh{this, "PanelContent/BtnReflesh"};
};

}  // namespace game
