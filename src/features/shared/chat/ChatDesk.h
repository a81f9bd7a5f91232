#pragma once
#include "engine/widgets/text/TextInput.h"
#include "features/shared/chat/ChatLines.h"

namespace game {

/// What lies below the tabs of a chat: the lines of a channel or those of the system, the field to
/// write into and the button that sends.
class ChatDesk {
 public:
  static constexpr TextId<> kSendWord{4086};

  explicit ChatDesk(PartOwner* owner) : owner(owner) {}
  void SendOnEnter();

  /// Keeps a pointer to the lines: call it again whenever some come or go.
  void ShowChannel(const std::deque<ChatData>& said);
  void ShowSystem(const std::deque<ChatData>& said);
  void Refill() { lines.Refill(); }

  /// `wait` is in seconds, until the next line may be sent.
  void AllowSending(int wait);
  void ForbidSending();

  /// Returns false, and tells the player so, if the field holds nothing that could be sent.
  bool CheckWritten();
  const std::string& Words() { return input->Value(); }
  void ClearField() { input->SetValue(""); }
  /// What was written for another tab and not sent waits there.
  void TurnTo(int tab);

 private:
  PartOwner* const owner;
  int shownTab = 0;
  std::map<int, std::string> unsent;  // by tab
  Part<TextInput> input{owner, "PanelContent/InputSprite/Input"};
  Part<Object> btnSend{owner, "PanelContent/InputSprite/BtnSend"};
  Part<Label> sendLabel{owner, "PanelContent/InputSprite/BtnSend/Label"};
  Part<Object> linesPage{owner, "Lines"};
  ChatLines lines{owner, "Lines/PanelMove/Rows"};
  Part<Object> systemPage{owner, "SystemMove"};
  List<SystemItem> systemLines{owner, "SystemMove/Items"};
};

}  // namespace game
