#pragma once
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// Rewards for doing things often enough during the event, with a page for each kind of deed.
class PanelCumulativeNum final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelCumulativeNum, "Game/Reward/PanelCumulativeNum");

 private:
  struct Target {
    enum ButType { overReward = 1, goScene, doReward };

    int num = 0, user_num = 0;
    Items reward;
    ButType butType = goScene;
  };

  struct Kind {
    std::string e_type;
    ActivityCountNumInfo info;  // empty for a kind that the table lacks
    std::vector<Target> targets;
  };

  struct ItemCumulativeNum : ClaimRow {
    Part<Sprite> icoSprite{this, "ico"};
    Part<Label> numLabel{this, "progresslabel"};
    Part<Object> paleButton{this, "Locked"};
    Part<Object> btnGo{this, "BtnGo"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void TakeTargets(const Resgetcountnuminfo_Pb& reply);
  void SelectPage(int index);
  void ShowTargets();
  void Fill(ItemCumulativeNum& row, const Kind& kind, const Target& target);
  void GoAndDo(const ActivityCountNumInfo& info);
  void Claim(const std::string& e_type, int num);
  void MarkClaimed(const std::string& e_type, int num);

  std::vector<Kind> kinds;  // in the order in which the server first names them
  int page = 0;

  List<SideItem> pages{this, "Pages/Items"};
  List<ItemCumulativeNum> rows{this, "List/Items"};
};

}  // namespace game
