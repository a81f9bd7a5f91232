/*
 * Declares the dialog that picks a helper and the row that shows one. PanelHelper fills its rows
 * through one of the two InitData overloads, for players or for NPCs, and both end in the same
 * private Show.
 */
#pragma once
#include "battle/screens/BattleDialog.h"

namespace game {

struct NpcInfo;

/// One who offers his help: another player's general, or an NPC.
class PanelHelperItem final : public Row {
 public:
  void InitData(const Helplist& player, bool selected);
  void InitData(const NpcInfo& npc, bool selected);

 private:
  // An empty friendship marks a passer-by and hides the friendship and bonus groups.
  void Show(const std::string& name, int score, std::optional<int> friendship, bool selected);

  Part<Object> cardItem{this, "Card"}, spritePasser{this, "Passer"},
      spriteSelected{this, "Selected"};
  Part<Label> labelUserName{this, "LabelUserName"}, labelScore{this, "Score/Label"};
  Part<Object> friendGroup{this, "Friendship"}, bonusGroup{this, "Bonus"};
  Part<Label> labelFV{this, "Friendship/LabelFV"};
  Part<Label> labelFEKey{this, "Bonus/LabelFEKey"}, labelFEValue{this, "Bonus/LabelFEValue"};
};

/// Picks the helper of the coming battle. Picking the same one again sends him home.
class PanelHelper final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelHelper, "Game/Player/UIFormation/PanelHelper", RightToSlide, true);

 private:
  struct BonusRow : Row {
    Part<Label> labelFV{this, "LabelFV"}, labelFE{this, "LabelFE"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  // The ids come from the battle itself, so this list needs no answer from the server.
  void InitData_Npc(const std::vector<int>& ids);
  void InitData_Player(const Resgethelp_Pb& reply, const Answer& answer);
  void GuideToFirst(const PanelHelperItem& item);
  void OnClickHelp();

  List<PanelHelperItem> list{this, "PanelScrollView/WarpContent"};
  EmptyNote nobody{this, "PanelScrollView"};
  Part<Sprite> help{this, "Help"};
  Copies<BonusRow> bonuses{this, "Help/Rows"};
  GuideButton guideFirst{this, BtnId::PanelHelper_First};
  // The object that guideFirst is bound to, or null; GuideToFirst compares against it to notice
  // when that object is filled for another index.
  Ref<Object> firstItem;
};

}  // namespace game
