#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/Arena.h"
#include "features/shared/players/RankMark.h"
#include "net/messages/Arena.pb.h"
#include "ui/items/ItemStrip.h"

namespace game {
namespace {

constexpr TextId kNoArenaFights{4182}, kNoOwnChallenges{4183}, kNoChallengers{4184};

/// The player's last fights in the arena: all, his challenges, and those of others.
class PanelArenaBox final : public PvpDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelArenaBox,
                                   .skin = "Game/Arena/PanelArenaBox",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  enum Page { AllFights, OwnChallenges, Challengers };
  struct FightRow : Row {
    Part<Label> title{this, "Title"};
    Part<Label> time{this, "Time"};
  };

  void OnInitDone() override {
    server.Ask(Msg::Reqsportslog_Pb, [this](const Ressportslog_Pb& reply) {
      mAllDataList.clear();
      for (const std::string& line : reply.sportslog()) {
        if (const auto fight = ArenaBoxData::Parse(line)) mAllDataList.push_back(*fight);
      }
      ShowPage();
    });
    On(tabs.selected, [this] { ShowPage(); });
    tabs.Select(AllFights);
  }

  void ShowPage() {
    const int page = tabs.Selected();
    std::vector<ArenaBoxData> fights = mAllDataList;
    std::erase_if(fights, [page](const ArenaBoxData& fight) {
      return page != AllFights && fight.IsOwnChallenge() != (page == OwnChallenges);
    });
    promptDialog.Show(fights.empty(), page == AllFights       ? kNoArenaFights
                                      : page == OwnChallenges ? kNoOwnChallenges
                                                              : kNoChallengers);
    mItems.Show(std::move(fights), [](FightRow& row, const ArenaBoxData& fight) {
      row.title->SetText(fight.Title());
      row.time->SetText(LocalDate(fight.time));
    });
  }

  std::vector<ArenaBoxData> mAllDataList;

  Tabs tabs{this, "PanelArenaBox.rBtn", {"PanelMenu/BtnAll", "PanelMenu/BtnMe", "PanelMenu/BtnHe"}};
  List<FightRow> mItems{this, "PanelMove/Items"};
  EmptyNote promptDialog{this, "PanelMenu"};
};

/// The arena's rules, and what each band of ranks is given.
class PanelArenaRulesBox final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArenaRulesBox, "Game/Arena/PanelArenaRulesBox");

 private:
  struct ArenaRulesBoxInit : Row {
    void InitItem(const Sports_Reward_InfoData& band) {
      band.high <= RankMark::kMedals ? mark.Show(band.high) : mark.ShowBand(band.high, band.low);
      list.Show(band.infoList);
    }

    RankMark mark{this, "TopSprite", "TopLabel"};
    ItemStrip list{this, "List", {.scale = 0.8f}};
  };

  void OnShowDone() override {
    mItems.Show(Sports_Reward_Info::GetTopRewardList(),
                [](ArenaRulesBoxInit& row, const auto& band) { row.InitItem(band); });
  }

  List<ArenaRulesBoxInit> mItems{this, "PanelMoveTop/Items"};
};

}  // namespace

void AddArenaDialogs(Screens& screens) { screens.Add<PanelArenaBox, PanelArenaRulesBox>(); }

}  // namespace game
