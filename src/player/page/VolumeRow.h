#pragma once
#include "app/start/SystemSetting.h"
#include "engine/widgets/Slider.h"
#include "player/page/Switch.h"
#include "ui/Toolkit.h"

namespace game {

/// A line of the settings: a switch and a volume, heard at once and kept on the device.
class VolumeRow {
 public:
  VolumeRow(PanelBase* screen, Loudness& loudness, const std::string& button,
            const std::string& slider)
      : screen(*screen), loudness(loudness), button(screen, button), slider(screen, slider) {}

  void Listen();  // once the skin is there
  void Show();
  void Toggle();

 private:
  PanelBase& screen;
  Loudness& loudness;
  Switch button;
  Part<Slider> slider;
};

}  // namespace game
