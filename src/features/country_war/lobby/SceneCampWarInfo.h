/*
 * Declares the scene behind the lobby: its entry in the scene list, the state it keeps between
 * calls and the widgets it drives. Three server replies feed it, through TakeInfo, InitPanelUI1
 * and TakeRoster. The widgets are bound by their paths in the skin, so a node renamed there has to
 * be renamed here too.
 */
#pragma once
#include "features/country_war/lobby/LobbyDialogs.h"
#include "features/country_war/model/WarWeek.h"
#include "ui/common/CurrencyBox.h"

namespace game {

/// The lobby of the weekly country war. What it offers follows the stage of the week.
class SceneCampWarInfo final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCampWarInfo,
                                  .skin = "Game/CampWar/SceneCampWarInfo",
                                  .music = "scene_02home_music"};

 private:
  enum class EnterLook { SignUp = 1, Closed = 2, War = 3 };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void WireMenu();
  void SetFeats();
  void TakeInfo(const Rescwgetinfo_Pb& info);
  void AskAtNextStage();
  void TakeRoster(const Rescwgetcanuser_Pb& reply);

  void StageStatusMgr();
  void UpdateTheaterBtn();
  void InitPanelUI1(const Rescwgetrank_Pb& reply);
  void UpdateEnterPanel();
  void CountDownSignUp();
  void BtnEnterSet(EnterLook look);
  void Enter();

  // Dialog cannot be deduced from the arguments, so a call has to name it; the types of the values
  // follow from what is passed.
  template <class Dialog, class... Values>
  void SetUIData(const char* button, Values&&... values);
  void Highlight(Ref<Object> button);
  void ClickPanel();

  int curStageId = WarWeek::kNoStage;
  StageTurn times;
  bool isInitReq = false;  // the first action of a stage has run
  // Empty until a roster is stored, which keeps "no roster yet" apart from a roster without
  // entries.
  std::optional<WarRoster> cwUser;
  bool isMember = false;
  bool isEnterPanelUp = false;
  Countdown over_time{this};
  Call askAgain;
  Ref<LobbyDialog> currentPanel;
  Ref<Object> curClickBox;

  CurrencyBox lbltopFeat{this, "TopFeats/Count", ItemType::Feats};
  Part<Object> tranCheckBox{this, "PanelClick/CheckBox"};
  Part<Object> menu{this, "PanelClick/CheckBox/Grid"};
  Part<Object> clickPanelMask{this, "PanelClick/closePanelMask"};
  // The three theater lists count from 1 in the same way, so equal positions belong to the same
  // button.
  Parts<Sprite> btnTheater{this, "Content/BtnKill{0}", 1, WarWeek::kTheaters};
  Parts<Label> theaterTips{this, "Content/BtnKill{0}/lblTip", 1, WarWeek::kTheaters};
  Parts<Object> theaterFires{this, "Content/BtnKill{0}/Marker", 1, WarWeek::kTheaters};
  Part<Object> infoPanel{this, "GroupLeftUp"};
  // Listed singly because their paths differ by a word, not by a number that "{0}" could fill.
  Part<Label> standings[3]{{this, "GroupLeftUp/firstUI/Label"},
                           {this, "GroupLeftUp/secondUI/Label"},
                           {this, "GroupLeftUp/thirdUI/Label"}};
  Part<Object> enterPanel{this, "GroupDown"};
  Part<Label> lbltip{this, "GroupDown/lblTip"};
  Part<Label> lblAddNo{this, "GroupDown/lblAddNo"};
  Part<Object> btnEnter{this, "GroupDown/BtnEnter"};
  Part<Label> enterWords{this, "GroupDown/BtnEnter/Label"};
};

}  // namespace game
