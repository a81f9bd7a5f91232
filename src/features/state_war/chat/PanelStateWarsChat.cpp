/*
 * Connects the chat's tabs, lines, unread marks and send button to the war's chat model. The
 * selected tab decides nearly everything: which lines are shown, which count is cleared and
 * whether the player may write. New lines redraw the view only if they belong to the channel that
 * is open, while changes of the unread counts redraw the marks.
 */
#include "features/state_war/chat/PanelStateWarsChat.h"

#include "features/state_war/LogicStateWars.h"

namespace game {

void PanelStateWarsChat::OnInitDone() {
  OnButton("BtnSend", [this] { Submit(); });
  desk.SendOnEnter();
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
  // Any other number is logged and leaves the selected tab as it was.
  if (tab != kCountryTab && tab != kSystemTab) return Log::Error("频道参数错误，0国家，1系统");
  tabs.Select(tab);
}

void PanelStateWarsChat::ShowTab() {
  (ShowsCountry() ? chat.chatListCountry : chat.chatListSystem).unread = 0;
  ShowLines();
  desk.TurnTo(tabs.Selected());
  ShowSendButton();
}

void PanelStateWarsChat::ShowLines() {
  if (ShowsCountry()) return desk.ShowChannel(chat.chatListCountry.lines);
  desk.ShowSystem(chat.chatListSystem.lines);
}

void PanelStateWarsChat::ShowUnread() {
  auto& count = chat.chatListCountry.unread;
  // Lines that arrive while the country's channel is open count as read at once, so its badge
  // stays hidden there.
  if (ShowsCountry()) count = 0;
  countryBadge->SetActive(count > 0);
  unreadCountry->SetText(count.Get());
  newSystemLines->SetActive(chat.chatListSystem.unread > 0);
}

void PanelStateWarsChat::ShowSendButton() {
  // Nobody can write to the system's channel. In the country's, the desk gets the current send
  // cooldown, and OnCDChange brings us here again when that changes.
  if (!ShowsCountry()) return desk.ForbidSending();
  desk.AllowSending(GetLogic<LogicStateWars>().SendCD());
}

/// A line that could not be sent stays in the field.
void PanelStateWarsChat::Submit() {
  if (!desk.CheckWritten()) return;
  if (GetLogic<LogicStateWars>().SendMsgCountry(desk.Words())) desk.ClearField();
}

}  // namespace game
