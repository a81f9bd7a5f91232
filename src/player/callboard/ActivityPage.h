#pragma once
#include "ui/Toolkit.h"
#include "ui/common/WebPicture.h"
#include "ui/tips/PromptDialog.h"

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
  Part<Object> poster{screen, "PageActivity/Crt"};
  WebPicture picture{screen, "PageActivity/Crt/Texture"};
  EmptyNote nothing{screen, "PageActivity", {117, -16}};
};

}  // namespace game
