#include "features/guild/GuildScene.h"

namespace game {
namespace {

constexpr TextId kWarTitle{4417};

constexpr int kWarHelp = 22;

constexpr PanelName allPanel[] = {PanelName::PanelAGWarBattle, PanelName::PanelAGWarBox,
                                  PanelName::PanelAGWarMaxLvRank, PanelName::PanelAGWarAtkLog,
                                  PanelName::PanelAGWarRecord};

/// The guild war's ground, with a tab for each of its pages.
class SceneArmGroupWar final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupWar, "Game/ArmGroup/ArmGroupWar/SceneArmGroupWar");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kWarTitle), kWarHelp);
    On(tabs.selected, [](int tab) {
      for (const PanelName page : allPanel) {
        if (PanelMgr::GetInstance().GetPanelExist(page))
          PanelMgr::GetInstance().ClosePanelImmediate(page);
      }
      Open(allPanel[tab]);
    });
    On(armModel.IsUnionWar, [this] {
      battleDot->SetActive(armModel.IsUnionWarBattle == 1 || armModel.IsUnionWarSignUp == 1);
      boxDot->SetActive(armModel.IsUnionWarBox == 1);
    });
  }

  void OnShowDone() override { tabs.Select(0); }

  Tabs tabs{this, "SceneArmGroupWar.rBtn", {"Btn0", "Btn1", "Btn2", "Btn3", "Btn4"}};
  Part<Object> battleDot{this, "Btns/Btn0/New"}, boxDot{this, "Btns/Btn1/New"};
};

}  // namespace

void AddGuildWar(Screens& screens) { screens.Add<SceneArmGroupWar>(); }

}  // namespace game
