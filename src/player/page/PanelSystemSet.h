#pragma once
#include "player/page/VolumeRow.h"

namespace game {

/// The player's settings: music, sounds, how much the scenes are decorated, and whether others may
/// challenge him.
class PanelSystemSet final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelSystemSet,
                                   .skin = "Game/User/PanelSystemSet",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Show();

  SystemSetting& setting = SystemSetting::Get();
  VolumeRow sound{this, setting.sound, "BtnSound", "soundSlider"};
  VolumeRow music{this, setting.music, "BtnMusic", "musicSlider"};
  Switch bgEffect{this, "BtnBgEffect"};
  Switch fight{this, "BtnFight"};
  Part<Label> fightLabel{this, "FightLabel"};
};

}  // namespace game
