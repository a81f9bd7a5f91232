/*
 * Ties four tabs to the channel lists of `ChatModel`. Events of the channels, the cooldown and the
 * red gifts refresh the display, while the list and the field themselves are left to `ChatDesk`. A
 * written line goes from `Submit`, which may ask about the price first, through `Send` to
 * `LogicChat`.
 */
#include "features/social/chat/PanelChat.h"

#include "engine/base/WhileAlive.h"
#include "features/social/LogicChat.h"

namespace game {
namespace {

constexpr TextId<1> kAskPayForLine{4088};

}  // namespace

void PanelChat::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnSend", [this] { Submit(); });
  desk.SendOnEnter();
  On(tabs.selected, [this](int tab) { ShowTab(tab); });
  On(GetLogic<LogicChat>().OnCDChange, [this] { ShowSendButton(); });
  On(chat.OnRedGiftChange, [this] { desk.Refill(); });
  for (int tab = 0; tab <= kSystemTab; ++tab) {
    On(ChannelOf(tab).unread, [this, tab](int, int) { ShowUnread(tab); });
    // Lines may have come in before the panel opened, so the count is shown once without waiting
    // for an event.
    ShowUnread(tab);
    On(ChannelOf(tab).onReceive, [this, tab](const ChatData&) {
      if (tabs.Selected() == tab) ShowLines();
    });
  }
}

void PanelChat::SwitchChannel(int tab) {
  if (tab < 0 || tab > kSystemTab) return Log::Error("频道参数错误，0世界，1国家，2联盟，3，私聊");
  tabs.Select(tab);
}

// `tab` must be from 0 to `kSystemTab`, as it is used directly as an index.
ChatChannel& PanelChat::ChannelOf(int tab) {
  ChatChannel* const channels[] = {&chat.chatListWorld, &chat.chatListCountry, &chat.chatListUnion,
                                   &chat.chatListSystem};
  return *channels[tab];
}

void PanelChat::ShowTab(int tab) {
  ChannelOf(tab).unread = 0;
  ShowLines();
  ShowSendButton();
  desk.TurnTo(tab);
}

void PanelChat::ShowLines() {
  const int tab = tabs.Selected();
  if (tab == kSystemTab) return desk.ShowSystem(ChannelOf(tab).lines);
  desk.ShowChannel(ChannelOf(tab).lines);
}

void PanelChat::ShowUnread(int tab) {
  auto& count = ChannelOf(tab).unread;
  // Must leave before `unread` is indexed, which has only the entries 0 to 2.
  if (tab == kSystemTab) return newSystemLines->SetActive(count > 0);
  // The player is already looking at these lines.
  if (tab == tabs.Selected()) count = 0;
  unread[tab]->SetText(count.Get());
  unread[tab]->GetObject().Parent()->SetActive(count > 0);
}

void PanelChat::ShowSendButton() {
  const int tab = tabs.Selected();
  if (tab < 0 || tab == kSystemTab) return desk.ForbidSending();
  desk.AllowSending(GetLogic<LogicChat>().SendCD(tab));
}

void PanelChat::Submit() {
  if (!desk.CheckWritten()) return;
  const int channel = tabs.Selected(), price = DBConfig::GetInt("chat_word_need_gold");
  // With a price of 5, a world line asks first. With 0, or on another channel, it goes out at
  // once.
  if (channel != Channel_World || price < 1) return Send(channel);
  // The channel is fixed here, so a change of tab during the question does not redirect the line.
  // The words are read only when `Send` runs.
  const auto send = WhileAlive(this, [this] { Send(Channel_World); });
  PanelMgr::GetInstance().Alert(Text(kAskPayForLine, price), Text(ChatDesk::kSendWord), false, send,
                                {});
}

void PanelChat::Send(int channel) {
  LogicChat& logic = GetLogic<LogicChat>();
  const std::string& words = desk.Words();
  const bool isSent = channel == Channel_World     ? logic.SendMsgWorld(words)
                      : channel == Channel_Country ? logic.SendMsgCountry(words)
                                                   : logic.SendMsgUnion(words);
  if (isSent) desk.ClearField();
}

}  // namespace game
