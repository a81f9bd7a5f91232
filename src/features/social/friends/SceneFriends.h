#pragma once
#include "features/social/friends/FriendsItem.h"
#include "features/social/friends/TalkTab.h"

namespace game {

/// The player's friends with their gifts, those who apply, those whom he might ask, and his private
/// talks. Argument 0, if any: the uid of a player to talk with.
class SceneFriends final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneFriends,
                                  .skin = "Game/Friends/SceneFriends",
                                  .music = "scene_02home_music"};

  /// Switches to the scene and returns it.
  static Ref<SceneFriends> Enter();

  void OpenTalk(const Talker& partner);
  /// Opens the talk with the sender of a line.
  void OpenTalkPanel(const ChatData& line) { OpenTalk(Talker::Of(line, line.isStateWars)); }
  /// Opens the talk once the player's profile is known.
  void OpenTalkByUid(const std::string& uid, bool isStateWar = false);

 private:
  using enum FriendsPage;

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override {
    tabs.Select(int(Friends));
    if (args.Has(0)) OpenTalkByUid(args.Text(0));
  }

  void ChoosePage(FriendsPage page);
  void TakeFriends(const Resgetfriend_Pb& reply);
  void TakeRecommended(const Resgetrdafriend_Pb& reply);

  void ShowList(FriendsPage page);
  void RefreshList();
  FriendList Rows() const;
  void FillRow(FriendsItem& row, const Friend& player);
  void FillRoom(int players);
  void ShowCounters();

  void Filter();
  void AskById();
  void AskFriendship(const std::string& uid);
  void Delete(const std::string& uid);
  void TakeDecision(const Rescommon_Pb& reply, const std::string& uid, bool isAccepted);
  void SendGift(const std::string& uid);
  void TakeGift(const std::string& uid);
  Friend* FindFriend(const std::string& uid);

  FriendList mFriendList, mFapplyList, mRdafList;
  FriendsPage mType = Friends;  // whose rows the list holds
  std::string nameFilter;
  int receiveNum = 0, sendNum = 0, applyNum = 0;
  bool receiveFull = false, sendFull = false;

  Tabs tabs{
      this,
      "SceneFriends.rBtn",
      {"PanelMenu/BtnFriends", "PanelMenu/BtnApply", "PanelMenu/BtnAdd", "PanelMenu/BtnTalk"}};
  Part<Object> giftDot{this, "PanelMenu/BtnFriends/New"};
  Part<Object> applyDot{this, "PanelMenu/BtnApply/New"};
  Part<Object> listPage{this, "Move"};
  List<FriendsItem> list{this, "Move/PanelMove/Items"};
  EmptyNote nobody{this, "Move/Nobody"};
  Part<Object> table{this, "Move/Garden/Table"};
  Part<Object> searchBar{this, "PanelMenu/Top"};
  Part<TextInput> filterInput{this, "PanelMenu/Top/InputSprite"};
  Part<TextInput> idInput{this, "PanelMenu/Top/InputAddSprite"};
  Part<Label> searchLabel{this, "PanelMenu/Top/BtnScreening/Label"};
  Part<Label> ownId{this, "PanelMenu/Top/IDSprite/IDLabel"};
  Part<Object> hintLine{this, "PanelMenu/WarnTxt"};
  Part<Object> btnHelp{this, "PanelMenu/TopBar/btnHelp"};
  Part<Label> friendCount{this, "PanelMenu/TopBar/Friend/NumTF"};
  Part<Label> takenCount{this, "PanelMenu/TopBar/Receive/NumTF"};
  Part<Label> sentCount{this, "PanelMenu/TopBar/Send/NumTF"};
  Part<Object> pressTips[3] = {{this, "PanelMenu/TopBar/Friend/pressTipS"},
                               {this, "PanelMenu/TopBar/Receive/pressTipR"},
                               {this, "PanelMenu/TopBar/Send/pressTipS"}};
  TalkTab talk{this};
  GuideButton guideTab{this, BtnId::SceneFriends_TabAdd, "PanelMenu/BtnAdd"};
  GuideButton guideBack{this, BtnId::SceneFriends_Back, "PanelMenu/TopBar/BtnBack"};
  GuideButton guideAdd{this, BtnId::SceneFriends_AddBtn};
};

}  // namespace game
