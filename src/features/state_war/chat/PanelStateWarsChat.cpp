#include "features/state_war/chat/PanelStateWarsChat.h"

#include "features/social/LogicChat.h"
#include "features/state_war/LogicStateWars.h"

namespace game {
namespace {

constexpr TextId kSendWord{4086}, kNothingWritten{4087};
constexpr int kSystemLinesInView = 8;

}  // namespace

void PanelStateWarsChat::OnInitDone() {
  OnButton("BtnSend", [this] { Submit(); });
  On(tabs.selected, [this] { ShowTab(); });
  On(GetLogic<LogicStateWars>().OnCDChange, [this] { ShowSendButton(); });
  On(chat.chatListCountry.unread, [this] { ShowUnread(); });
  On(chat.chatListSystem.unread, [this] { ShowUnread(); });
  On(chat.chatListCountry.onReceive, [this] {
    if (ShowsCountry()) ShowLines();
  });
  On(chat.chatListSystem.onReceive, [this] {
    if (!ShowsCountry()) ShowLines();
  });
  ShowUnread();
}

void PanelStateWarsChat::SwitchChannel(int tab) {
  if (tab != kCountryTab && tab != kSystemTab) return Log::Error("频道参数错误，0国家，1系统");
  tabs.Select(tab);
}

void PanelStateWarsChat::ShowTab() {
  (ShowsCountry() ? chat.chatListCountry : chat.chatListSystem).unread = 0;
  ShowLines();
  input->SetValue("");
  ShowSendButton();
}

void PanelStateWarsChat::ShowLines() {
  linesPage->SetActive(ShowsCountry());
  systemPage->SetActive(!ShowsCountry());
  lines.Show(ShowsCountry() ? &chat.chatListCountry.lines : nullptr);
  if (ShowsCountry()) return;
  const auto& said = chat.chatListSystem.lines;
  systemLines.Show(
      said, [](SystemItem& row, const ChatData& line) { row.InitData(line); },
      float(std::max(int(said.size()) - kSystemLinesInView, 0)));
}

void PanelStateWarsChat::ShowUnread() {
  auto& count = chat.chatListCountry.unread;
  if (ShowsCountry()) count = 0;
  countryBadge->SetActive(count > 0);
  unreadCountry->SetText(count.Get());
  newSystemLines->SetActive(chat.chatListSystem.unread > 0);
}

void PanelStateWarsChat::ShowSendButton() {
  using enum ButtonLook;
  const int wait = ShowsCountry() ? GetLogic<LogicStateWars>().SendCD() : 0;
  sendLabel->SetText(wait > 0 ? std::to_string(wait) : Text(kSendWord));
  SetLook(btnSend, "btn_3", !ShowsCountry() ? Disabled : wait > 0 ? Cooling : Normal);
}

/// A line that could not be sent stays in the field.
void PanelStateWarsChat::Submit() {
  if (LogicChat::ClearWords(input->Value()).empty()) return Warn(kNothingWritten);
  if (GetLogic<LogicStateWars>().SendMsgCountry(input->Value())) input->SetValue("");
}

}  // namespace game
