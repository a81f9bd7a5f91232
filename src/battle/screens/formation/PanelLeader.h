/*
 * Declares the dialog that picks a line-up's leader. The cards and the slots run in parallel, the
 * choice waits in chosenCard until it is confirmed, and the balls are rebuilt for each new choice.
 */
#pragma once
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/screens/BattleDialog.h"

namespace game {

/// Picks the leader of a line-up, and shows the balls with which each would open the fight.
class PanelLeader final : public PanelBase {
 public:
  static constexpr DialogSpec spec = OverBattle(
      PanelName::PanelLeader, "Game/Player/UIFormation/PanelLeader", CenterScaleBigNomal, true);

 private:
  struct Slot : Row {
    Part<Object> card{this, "Card"}, leaderIcon{this, "LeaderIcon"};
    Part<Object> leaderSelected{this, "LeaderSelected"};
  };
  // Second is drawn with a link and LastSecond without one; Plus is the sign after them, not a
  // ball.
  enum class BallKind { Second, LastSecond, Plus, First, Random };
  struct Ball : Row {
    Part<Object> second{this, "SkillBall2"}, first{this, "SkillBall1"};
    Part<Object> plus{this, "Add"}, random{this, "SkillBallRandom"}, link{this, "ConnectedPrev"};
    Part<Sprite> icon{this, "Icon"};
  };

  void OnInitDone() override;
  /// Argument 0: the line-up.
  void OnSetArgs(const Args& args) override;
  void SetCorpsLeader(int cardIndex);
  void UpdateSkillBalls(const CardModel& leader);
  void OnClickDone();

  std::shared_ptr<CorpsModel> corpsModel;
  // In the order of cardItems, so one index serves both.
  std::vector<std::shared_ptr<CardModel>> cards;
  // The id of the marked card, 0 before one is marked.
  int chosenCard = 0;

  Copies<Slot> cardItems{this, "CardItems"};
  Copies<Ball> skillBalls{this, "Skill"};
  Part<Label> leaderEffectLabel{this, "LeaderEffectLabel"};
  GuideButton guideDone{this, BtnId::PanelLeader_OK, "Foot/BtnDone"};
  GuideButton guideBest{this, BtnId::PanelLeader_Best};
};

}  // namespace game
