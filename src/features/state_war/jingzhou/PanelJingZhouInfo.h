/*
 * Declares a list panel whose rows change with the country shown, and which owns the fight that a
 * row starts. `country` and `feat` come with the arguments; the first goes into the list requests,
 * and the second grows with the results of fights.
 */
#pragma once
#include "features/shared/players/PlayerHead.h"
#include "features/shared/players/RankMark.h"
#include "features/state_war/WarFight.h"
#include "features/state_war/WarWidgets.h"

namespace game {

/// One country's players in JingZhou; those of an enemy are fought from here. Arguments: the
/// country, and the exploit that the player has won there.
class PanelJingZhouInfo final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelJingZhouInfo, "Game/StateWars/PanelJingZhouInfo");

 private:
  struct FighterRow : Row {
    Part<Object> headTap{this, "HeadTap"};
    RankMark rank{this, "Medal", "Rank", "Bg"};
    PlayerHead head{this, "Head", PlayerHead::OnlyKindS};
    Part<Label> name{this, "Name"};
    Part<Label> score{this, "Score"};
    Part<Label> attacks{this, "Attacks"};
    Part<Label> lives{this, "Lives"};
    // Mind the node names: "Other" is switched on for the player's own countrymen, and "Self",
    // which holds the fight button, for enemies. Fill shows one of the two, never both.
    Part<Object> countryman{this, "Other"};
    Part<Label> feats{this, "Other/rewardLbl"};
    Part<Label> wins{this, "Other/win_num"};
    Part<Object> enemy{this, "Self"};
    Part<Label> bounty{this, "Self/rewardLbl"};
    Part<Object> btnFight{this, "Self/FightBtn"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  // The map can close this panel while a battle plays, so the battle's player has to go with it.
  void OnDestroyFront() override { fight.ClosePlayer(); }

  void AskList();
  void ShowList(const PBCountry::Resgetbattlecityuser_Pb& list);
  void Fill(FighterRow& row, const PBCountry::Battle_users& user);
  void LookAt(const std::string& uid, int lives);
  void Fight(const std::string& uid);
  void TakeResult(const PBCountry::Resendwar_Pb* result);

  int country = 0, feat = 0;
  // Set by the first reply; from then on ShowList refreshes the rows instead of setting the list
  // up.
  bool isListed = false;
  WarFight fight{this};
  Part<Label> title{this, "PanelContent/TitleLabel"};
  Part<Label> labelRed{this, "PanelContent/LifeVal"};
  Part<Label> allNum{this, "PanelContent/AllNum"};
  Part<Label> winNum{this, "PanelContent/WinNum"};
  List<FighterRow> wrap{this, "ScrollView/Child", {.wrapType = UpSide}};
};

}  // namespace game
