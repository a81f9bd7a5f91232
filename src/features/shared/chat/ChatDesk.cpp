#include "features/shared/chat/ChatDesk.h"

#include "app/text/OutcomeTexts.h"
#include "features/social/LogicChat.h"
#include "ui/buttons/EnterPresses.h"

namespace game {
namespace {

constexpr int kSystemLinesInView = 8;

}  // namespace

void ChatDesk::SendOnEnter() { EnterPresses::Connect(input->GetObject(), *btnSend); }

void ChatDesk::ShowChannel(const std::deque<ChatData>& said) {
  linesPage->SetActive(true);
  systemPage->SetActive(false);
  lines.Show(&said);
}

void ChatDesk::ShowSystem(const std::deque<ChatData>& said) {
  linesPage->SetActive(false);
  systemPage->SetActive(true);
  lines.Show(nullptr);
  systemLines.Show(
      said, [](SystemItem& row, const ChatData& line) { row.InitData(line); },
      float(std::max(int(said.size()) - kSystemLinesInView, 0)));
}

void ChatDesk::AllowSending(int wait) {
  sendLabel->SetText(wait > 0 ? std::to_string(wait) : Text(kSendWord));
  SetLook(btnSend, "btn_3", wait > 0 ? ButtonLook::Cooling : ButtonLook::Normal);
}

void ChatDesk::ForbidSending() {
  sendLabel->SetText(Text(kSendWord));
  SetLook(btnSend, "btn_3", ButtonLook::Disabled);
}

void ChatDesk::TurnTo(int tab) {
  unsent[shownTab] = Words();
  shownTab = tab;
  input->SetValue(unsent[tab]);
}

bool ChatDesk::CheckWritten() {
  const bool isWritten = !LogicChat::ClearWords(Words()).empty();
  if (!isWritten) Warn(kNothingWritten);
  return isWritten;
}

}  // namespace game
