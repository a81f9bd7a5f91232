#pragma once
#include "features/campaign_map/model/BattleTables.h"
#include "ui/Toolkit.h"
#include "ui/common/BoxTopTitle.h"

namespace game {

/// Before a run: the team, its generals, the price. When runs repeat it starts the next by itself.
/// Arguments: the campaign, the difficulty and its lowest level.
class SceneBattleSet final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBattleSet,
                                  .skin = "Game/Battle/BattleSet/SceneBattleSet",
                                  .music = "scene_battle",
                                  .recorder = false};

 private:
  struct Slot : Row {
    Part<Object> card{this, "Card"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void OnDestroyFront() override;
  /// Wraps what is ignored while the countdown runs.
  std::function<void()> UnlessCounting(std::function<void()> run);
  bool SetPay();
  void OpenTeams();
  void updateTeam(int number, const std::string& letter);
  void ClickOpenSelector();
  void ShowGenerals();
  void StartRun();
  void PrepareLineUp() const;
  void autoStart();
  void AutoTimeIsShow(bool value);

  BattleInfo campaign;
  WarId CampId;
  int diffLv = 0;
  std::vector<int> cardSelects;
  bool hasBegun = false;  // the run; its map is about to show
  bool autoTime = false;
  Call timer;

  Ref<BoxTopTitle> topBar;
  Part<Label> lblTitle{this, "LabelTitle"}, lblDiffcut{this, "Diffect"};
  Part<Sprite> btnCountry{this, "GroupSelectCounty/BtnCounty"}, payIcon{this, "Pay/icon"};
  Part<Label> teamLetter{this, "GroupSelectCounty/BtnCounty/lbl"},
      teamDesc{this, "GroupSelectCounty/desc"};
  Copies<Slot> fightItems{this, "GroupSelectGeneral/GridFight"};
  Part<Label> lblNum{this, "Pay/num"}, doublePrice{this, "Double/num"},
      lblTimeNum{this, "TimeNum/TimeNum"};
  Part<Object> countdown{this, "TimeNum"};
  Part<Object> doubleBtn{this, "Double/buttonGet"}, doubleTick{this, "Double/buttonGet/Tick"};
  Part<Object> autoBtn{this, "Double/buttonAuto"}, autoTick{this, "Double/buttonAuto/Tick"};
  GuideButton guideBack{this, BtnId::SceneBattleSet_Back};
  GuideButton guideTeam{this, BtnId::SceneBattleSet_Team, "GroupSelectCounty/BtnCounty"};
  GuideButton guideCard{this, BtnId::SceneBattleSet_Card1, "GroupSelectGeneral/GridFight/BtnAdd"};
  GuideButton guideFight{this, BtnId::SceneBattleSet_Fight, "BtnGo"};
};

}  // namespace game
