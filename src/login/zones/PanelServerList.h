#pragma once
#include <map>

#include "engine/widgets/scrolling/DragScroll.h"
#include "engine/widgets/text/Label.h"
#include "login/model/Server.h"
#include "ui/PanelBase.h"
#include "ui/lists/List.h"
#include "ui/lists/SideItem.h"

namespace game {

struct ServerCell : Row {
  Part<Label> LabelName{this, "LabelName"}, LabelState{this, "LabelState"};
};

struct RoleInZoneCell : Row {
  Part<Label> LabelName{this, "LabelName"}, LabelLv{this, "LabelLv"},
      LabelSvName{this, "LabelSvName"}, LabelVipLv{this, "LabelVipLv"};
};

/// Lets the player choose a zone: one where he has a role, or any other.
class PanelServerList final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelServerList,
                                   .skin = "Game/Entry/PanelServerList",
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // the zone that was shown so far

  void ClickChapter(int chapter);
  Routine ReqServers(int chapter);
  void ShowDirectory(const ServerDirectory& now);
  void UpdateContent();

  void Choose(const Server& server);
  void GoBack(std::shared_ptr<const Server> server);

  std::shared_ptr<const Server> nearestServer;
  ServerDirectory directory;
  int crtIndex = 0;  // the chosen chapter; 0 = the player's own roles
  std::optional<std::vector<UserServer>> userServerList;
  std::map<int, std::vector<Server>> serverListDic;  // by chapter
  RoutineHandle query;

  Part<Label> nearestSvLabel{this, "Nearest/ServerName"};
  Part<Object> nearest{this, "Nearest"}, noRoles{this, "NoRoles"};
  Part<ScrollView> scrollView1{this, "PanelMove1"}, scrollView2{this, "PanelMove2"};
  Part<DragScroll> drag{this, "Drag"};
  List<SideItem> chapters{this, "PanelMoveDir/Items"};
  List<ServerCell> servers{this, "PanelMove1/Items", {.perLine = 2}};
  List<RoleInZoneCell> roles{this, "PanelMove2/Items", {.perLine = 2}};
};

}  // namespace game
