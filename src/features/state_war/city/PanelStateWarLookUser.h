#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/shared/players/PlayerHead.h"
#include "features/state_war/WarWidgets.h"
#include "features/state_war/city/MemberHeads.h"

namespace game {

/// Another player before a fight. Arguments: his `Resgetdfdcorps_Pb`, the city and his uid; in
/// JingZhou also the lives that he has left, and his country.
class PanelStateWarLookUser final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarLookUser, "Game/StateWars/PanelStateWarUserInfo");

  std::function<void(int city, const std::string& uid)> lookToFight;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowGoddess(const TextParts& goddess);

  Part<Object> title{this, "BG/Title"};
  Part<Object> lifeLine{this, "BG/Life"};
  Part<Label> lives{this, "BG/Life/Count"};
  PlayerHead head{this, "Head"};
  Part<Label> name{this, "Name"};
  Part<Label> level{this, "Level"};
  Part<Label> vip{this, "Vip"};
  Part<Label> power{this, "Power"};
  PlayerTitle ladderTitle{this, "LadderTitle"};
  Part<Object> goddessBox{this, "Goddess"};
  Part<PictureWidget> goddessIcon{this, "Goddess/icon"};
  Copies<Row> goddessStars{this, "Goddess/Star"};
  MemberHeads members{this, "tranHead"};
  Part<Object> btnGo{this, "BtnGO"};
};

}  // namespace game
