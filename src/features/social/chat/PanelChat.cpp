#include "features/social/chat/PanelChat.h"

#include "features/social/LogicChat.h"

namespace game {
namespace {

constexpr TextId kSendWord{4086}, kNothingWritten{4087};
constexpr TextId<1> kAskPayForLine{4088};
constexpr int kSystemLinesInView = 8;

}  // namespace

void PanelChat::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnSend", [this] { Submit(); });
  On(tabs.selected, [this](int tab) { ShowTab(tab); });
  On(GetLogic<LogicChat>().OnCDChange, [this] { ShowSendButton(); });
  On(chat.OnRedGiftChange, [this] { lines.Refill(); });
  for (int tab = 0; tab <= kSystemTab; ++tab) {
    On(ChannelOf(tab).unread, [this, tab](int, int) { ShowUnread(tab); });
    ShowUnread(tab);
    if (tab == kSystemTab) continue;
    On(ChannelOf(tab).onReceive, [this, tab](const ChatData&) {
      if (tabs.Selected() == tab) ShowLines();
    });
  }
}

void PanelChat::SwitchChannel(int tab) {
  if (tab < 0 || tab > kSystemTab) return Log::Error("频道参数错误，0世界，1国家，2联盟，3，私聊");
  tabs.Select(tab);
}

ChatChannel& PanelChat::ChannelOf(int tab) {
  ChatChannel* const channels[] = {&chat.chatListWorld, &chat.chatListCountry, &chat.chatListUnion,
                                   &chat.chatListSystem};
  return *channels[tab];
}

void PanelChat::ShowTab(int tab) {
  ChannelOf(tab).unread = 0;
  ShowLines();
  ShowSendButton();
  input->SetValue("");
}

void PanelChat::ShowLines() {
  const int tab = tabs.Selected();
  const auto& said = ChannelOf(tab).lines;
  linesPage->SetActive(tab != kSystemTab);
  systemPage->SetActive(tab == kSystemTab);
  lines.Show(tab == kSystemTab ? nullptr : &said);
  if (tab != kSystemTab) return;
  systemLines.Show(
      said, [](SystemItem& row, const ChatData& line) { row.InitData(line); },
      float(std::max(int(said.size()) - kSystemLinesInView, 0)));
}

void PanelChat::ShowUnread(int tab) {
  auto& count = ChannelOf(tab).unread;
  if (tab == kSystemTab) return newSystemLines->SetActive(count > 0);
  if (tab == tabs.Selected()) count = 0;
  unread[tab]->SetText(count.Get());
  unread[tab]->GetObject().Parent()->SetActive(count > 0);
}

void PanelChat::ShowSendButton() {
  using enum ButtonLook;
  const int tab = tabs.Selected();
  const bool canSpeak = tab >= 0 && tab != kSystemTab;
  const int wait = canSpeak ? GetLogic<LogicChat>().SendCD(tab) : 0;
  sendLabel->SetText(wait > 0 ? std::to_string(wait) : Text(kSendWord));
  SetLook(btnSend, "btn_3", !canSpeak ? Disabled : wait > 0 ? Cooling : Normal);
}

void PanelChat::Submit() {
  if (LogicChat::ClearWords(input->Value()).empty()) return Warn(kNothingWritten);
  const int channel = tabs.Selected(), price = DBConfig::GetInt("chat_word_need_gold");
  if (channel != Channel_World || price < 1) return Send(channel);
  const auto send = [self = Ref(*this)] {
    if (self) self->Send(Channel_World);
  };
  PanelMgr::GetInstance().Alert(Text(kAskPayForLine, price), Text(kSendWord), false, send, {});
}

void PanelChat::Send(int channel) {
  LogicChat& logic = GetLogic<LogicChat>();
  const std::string& words = input->Value();
  const bool isSent = channel == Channel_World     ? logic.SendMsgWorld(words)
                      : channel == Channel_Country ? logic.SendMsgCountry(words)
                                                   : logic.SendMsgUnion(words);
  if (isSent) input->SetValue("");
}

}  // namespace game
