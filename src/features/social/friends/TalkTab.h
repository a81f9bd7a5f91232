#pragma once
#include "engine/widgets/text/TextInput.h"
#include "features/shared/chat/ChatLines.h"
#include "features/shared/players/PlayerHead.h"
#include "features/social/model/ChatModel.h"

namespace game {

/// The page of the friends scene for private talks: the partners at the left, the latest on top,
/// and the conversation with one of them. That one stays chosen whoever else writes.
class TalkTab {
 public:
  explicit TalkTab(SpriteBase* scene) : scene(*scene) {}

  /// Wires the buttons and listens to both chats.
  void Init();
  void SetShown(bool shown);
  void OpenTalk(const Talker& partner);

 private:
  struct TalkNameItem : Row {
    PlayerHead head{this, "Head"};
    Part<Label> nameLbl{this, "Name"};
    Part<Sprite> bg{this, "Bg"};
    Part<Object> newIcon{this, "New"};
    Part<Object> btnDelete{this, "Delete"};
  };

  bool IsCurrent(const std::string& uid, bool isStateWar) const;
  void ListPartners();
  void FillPartner(TalkNameItem& row, const Talker& partner);
  void Choose(const Talker& partner);
  void TurnTo(std::optional<Talker> partner);
  void Delete(const Talker& partner);
  void ShowConversation();
  void TakeLine(const ChatData& line, bool isStateWar);
  void ToggleEditing();
  void Send();

  SpriteBase& scene;
  ServerLink server{&scene};
  ChatModel& chat = GetModel<ChatModel>();
  std::vector<Talker> talkerList;
  std::optional<Talker> current;
  std::map<std::pair<std::string, bool>, std::string> unsent;  // by uid and chat
  bool isEdit = false;

  Part<Object> talkPanel{&scene, "Talk"}, btnSend{&scene, "Talk/BtnSendMess"};
  Part<Object> newMessageIcon{&scene, "PanelMenu/BtnTalk/New"};
  List<TalkNameItem> nameWrap{&scene, "Talk/NameMove/PanelMove/Items"};
  ChatLines conversation{&scene, "Talk/Lines/PanelMove/Rows"};
  Part<TextInput> talkInput{&scene, "Talk/Input/Input"};
  Part<Label> btnDeleteLbl{&scene, "Talk/BtnEdit/Label"};
};

}  // namespace game
