#pragma once
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"
#include "ui/Preload.h"

namespace game {

/// The last stretch into the game: finds the player's role, logs it in, loads all that he has and
/// opens the home scene.
class PanelReadyGo final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelReadyGo,
                                   .skin = "Game/Entry/PanelReadyGo",
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // whether a role was made just now

  void CheckRole();
  void TakeRoles(const ProtocolBuf::Resperson_Pb* reply, const Answer& answer);

  void CheckActivation();
  void CheckActivationLater();
  void TakeLogin(const ProtocolBuf::Reslogin_Pb* reply);
  void GiveUp(const std::string& reason);
  void StartRegister();

  Routine RefreshUser();
  Routine LoadStep(Preload::Row row);
  void ShowTips();
  Routine StartGame();

  Part<Label> label{this, "Label"}, labelTips{this, "LabelTips"},
      labelVersion{this, "LabelVersion"};
  Part<Object> progressBG{this, "ProgressBG"};
  Part<Sprite> progress{this, "ProgressBG/Progress"};

  bool activationState = false;
  bool loaded = false;  // the step under way
  RoutineHandle loading;
  Call retry;
};

}  // namespace game
