/*
 * Declares the ranking, reward and charm dialogs, whose rows are small structs bound to nodes of
 * the skin by name. The ranking asks the server on opening and fills itself from the answer. The
 * rewards keep their whole table in memory and show a slice of it per page. The charms remember
 * which one is active, so that its row can be drawn differently.
 */
#pragma once
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/model/TowerInfo.h"
#include "features/campaign/widgets/DraggingStrip.h"
#include "features/shared/players/RankMark.h"

// The three lists beside the tower.
namespace game {

/// Who has climbed highest.
class PanelChallengeRanking final : public PanelBase {
 public:
  static constexpr DialogSpec spec = CampaignDialog(PanelName::PanelChallengeRanking,
                                                    "Game/MilitaryTactics/PanelChallengeRanking");

 private:
  struct Climber : Row {
    RankMark mark{this, "TopSprite", "TopLabel", "Bg"};
    Part<Label> name{this, "NameLabel"}, floor{this, "JiLabel"};
  };

  void OnInitDone() override;
  // Asks anew each time the dialog gets its arguments; `ShowMove` draws the list when the answer
  // comes.
  void OnSetArgs(const Args&) override { server.Send(Msg::Reqgetrankinfo_Pb); }
  void ShowMove(const Resgetrankinfo_Pb& reply);

  List<Climber> climbers{this, "PanelMove/Items"};
  EmptyNote promptDialog{this, "PanelMenu"};
};

/// What each floor gives, fifty floors a page.
class PanelChallengeReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelChallengeReward, "Game/MilitaryTactics/PanelChallengeReward");

 private:
  struct FloorRow : Row {
    // Both strips of a row share these options, which keeps first and repeated rewards at the same
    // scale.
    static constexpr ItemGridOptions kLine{.scale = 0.76f, .perLine = 0, .pivot = Pivot::Center};
    Part<Label> tier{this, "TierLabel"};
    DraggingStrip first{this, "OneList", kLine}, always{this, "TwoList", kLine};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void ShowPage(int page);

  // Filled in `OnSetArgs` before a page is shown. Later taps on a page cut their rows from this
  // copy.
  std::vector<EightBattleFormationInfo> RewardList;
  List<SideItem> pages{this, "PanelBtnMove/Items"};
  List<FloorRow> floors{this, "PanelMove/Items"};
};

/// The charms, of which one at a time helps in the tower. Argument: the active one's id.
class PanelMilitaryTacticsProp final : public PanelBase {
 public:
  static constexpr DialogSpec spec = CampaignDialog(
      PanelName::PanelMilitaryTacticsProp, "Game/MilitaryTactics/PanelMilitaryTacticsProp");

 private:
  struct ItemMilitaryTacticsProp : Row {
    Part<Label> name{this, "NameLabel"}, desc{this, "Desc"}, need{this, "NeedLabel"};
    Part<Sprite> icon{this, "headIcon"};
    Part<Object> levelUp{this, "levelUp"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Use(int id);

  // Set from the argument, then by an accepted request. It is compared with the ids in the table,
  // so 0 cannot serve as a charm's id.
  int pid = 0;  // 0 = nothing is in use
  List<ItemMilitaryTacticsProp> props{this, "PanelMove/Warp"};
};

}  // namespace game
