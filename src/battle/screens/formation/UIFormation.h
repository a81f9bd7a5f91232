/*
 * Declares the screen that edits a line-up over the stage before a fight. It keeps little state of
 * its own: the line-up and the helper live in PlayerData, and the screen redraws from there when
 * their events arrive. Its two own fields, savesUnderWay and isTalking, hold back the start of the
 * fight.
 */
#pragma once
#include "battle/model/kinds/PlayerData.h"
#include "ui/Toolkit.h"
#include "ui/generals/ItemGoddess.h"

namespace game {

class Player;

/// The editor over the stage before a fight: members, leader, helper and goddess, and the way on.
class UIFormation final : public SpriteBase {
 public:
  explicit UIFormation(Player& player);

 private:
  struct LimitRow : Row {
    Part<Label> words{this, ""};
  };

  void OnInitDone() override;
  void FollowLineUp(CorpsModel& corps);

  void UpdateCorpsLeader();
  void UpdateCorpsScore();
  void UpdateLimit();
  void SetHelper();
  void SetGoddess();
  // Also called once by hand from OnInitDone if the stage is already busy.
  void OnBusynessChange(bool busy);

  void OnClickFormation();
  void OnSelectorCard(const std::vector<int>& cards);
  void OnClickCombo();
  void OnClickHelper();
  void OnClickGoddess();
  void OnClickFight();
  void OnClickBack();
  void OnClickGuideTeam();

  // Both are references the screen does not own, so the Player must outlive it.
  Player& player;
  PlayerData& playerData;
  // Member changes sent to the server and not yet answered; never below 0.
  int savesUnderWay = 0;
  // True from the moment the story before the fight begins.
  bool isTalking = false;

  Part<Object> btnFight{this, "BtnFight"}, btnFormation{this, "Entries/BtnFormation"};
  Part<Object> btnGuideTeam{this, "Entries/BtnGuideTeam"};
  Part<Object> btnLeader{this, "BtnLeader"};
  Part<Object> leaderCardItem{this, "BtnLeader/Card"};
  Part<Label> labelCorpsScore{this, "Score/Label"}, labelCorpsSenteValue{this, "Sente/Label"};
  Part<Object> limitBg{this, "Limits"};
  Copies<LimitRow> limitGrid{this, "Limits/Grid"};

  // The parent of the goddess and helper buttons, laid out again whenever one of them appears or
  // goes.
  Part<Object> slots{this, "Slots"};
  Part<Object> btnGoddess{this, "Slots/BtnGoddess"}, btnHelper{this, "Slots/BtnHelper"};
  Part<Object> helperLock{this, "Slots/BtnHelper/IconLocked"};
  Part<ItemGoddess> goddess{this, "Slots/BtnGoddessItem"};
  Part<Object> btnHelperCard{this, "Slots/BtnHelperCard"};
  Part<Object> helper{this, "Slots/BtnHelperCard/Card"};

  GuideButton guideFight{this, BtnId::Formation_Fight, "BtnFight"};
  GuideButton guideHelp{this, BtnId::Formation_Help, "Slots/BtnHelper"};
  GuideButton guideFormation{this, BtnId::Formation_Formation, "Entries/BtnFormation"};
  GuideButton guideBack{this, BtnId::Formation_Back, "BtnBack"};
  GuideButton guideLeader{this, BtnId::Formation_Leader, "BtnLeader"};
  GuideButton guideCombo{this, BtnId::Formation_Combo, "Entries/BtnCombo"};
};

}  // namespace game
