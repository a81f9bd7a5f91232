#pragma once

#include "features/guild/GuildScene.h"
#include "features/shared/players/PlayerHead.h"

namespace game {

/// The second page of the guild's home: all members, and the card of the selected one.
class MemberPage final : public Row {
 public:
  /// Follows the model from now on, also while the page is hidden.
  void Begin();
  /// Lists the members that are known, or asks for them.
  void Show();

 private:
  struct MemberRow : Row {
    Part<Label> name{this, "NameLabel"}, level{this, "LvValue"}, post{this, "Post"};
    PlayerHead head{this, "CommonHead", PlayerHead::OnlyKindS};
  };

  void Rebuild();
  void Select(int row);
  void TakeDetail(Resunionmeminfo_Pb detail);
  void ShowCard(const Resunionmeminfo_Pb& member);
  void AskForFriendship();

  LogicArmGroup& logicArmGroup = GetLogic<LogicArmGroup>();
  ArmGroupModel& armModel = GetModel<ArmGroupModel>();
  ServerLink server{this};
  std::vector<UnionMember> listMem;
  std::map<std::string, Resunionmeminfo_Pb> dicMember;  // asked for once a visit
  std::string currentMem, shownMem;  // the card follows the selection when its record has come

  List<MemberRow> list{this, "PanelMove/Warp", {.marker = "PanelMove/Select"}};
  Part<Object> card{this, "PanelInfo"};
  PlayerHead head{this, "PanelInfo/CommonHead", PlayerHead::OnlyKindS};
  Part<Label> name{this, "PanelInfo/GroupLabel/Name"};
  Part<Label> level{this, "PanelInfo/GroupLabel/LV"};
  Part<Label> vip{this, "PanelInfo/GroupLabel/VipLv"};
  Part<Label> post{this, "PanelInfo/GroupLabel/Post"};
  Part<Label> title{this, "PanelInfo/GroupLabel/Camp"};
  Part<Label> office{this, "PanelInfo/GroupLabel/Office"};
  Part<Label> courage{this, "PanelInfo/GroupLabel/JiFen"};
  Part<Label> allGet{this, "PanelInfo/GroupLabel/AllGet"};
  Part<Label> eachGet{this, "PanelInfo/GroupLabel/EachGet"};
  Part<Label> todayGet{this, "PanelInfo/GroupLabel/TodayGet"};
  Part<Label> lastLogin{this, "PanelInfo/GroupLabel/LastLogin"};
  Part<Object> addFriend{this, "PanelInfo/AddFriend"}, clickChat{this, "PanelInfo/ClickChat"};
  Part<Object> btnImpeach{this, "PanelInfo/GroupLabel/BtnImpeach"};
};

}  // namespace game
