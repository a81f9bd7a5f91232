#pragma once
#include "ui/Toolkit.h"
#include "ui/common/WebPicture.h"

namespace game {

/// The page of the call board that invites to what the game offers now.
class ActivityPage {
 public:
  explicit ActivityPage(PanelBase* screen) : screen(screen) {}

  void Show();
  /// Follows the link of the chosen invitation.
  void Go();

 private:
  struct Invitation {
    std::string name, pic, go;
    bool isFromWeb = false;  // `pic` is an address
  };
  static std::vector<Invitation> Invitations();
  void Choose(int index);

  PanelBase* screen;
  std::vector<Invitation> invitations;
  List<SideItem> list{screen, "PageActivity/PanelMove/Items"};
  WebPicture picture{screen, "PageActivity/Crt/Texture"};
};

}  // namespace game
