#pragma once
#include "engine/widgets/PictureWidget.h"
#include "ui/Toolkit.h"

namespace game {

/// Shows a picture from the web in a widget and keeps it on the device for the next time.
class WebPicture {
 public:
  WebPicture(SpriteBase* screen, std::string path)
      : screen(*screen), widget(screen, std::move(path)) {}

  void ShowBuiltIn(const std::string& path);
  /// What cannot be had leaves the widget as it is.
  void Show(const std::string& address);

  /// Returns where the picture of an address is kept.
  static std::string FileOf(std::string address);

 private:
  Routine Load(std::string address);

  SpriteBase& screen;
  Part<PictureWidget> widget;
  RoutineHandle loading;
};

}  // namespace game
