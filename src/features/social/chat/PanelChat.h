#pragma once
#include "features/shared/chat/ChatDesk.h"
#include "features/social/model/ChatModel.h"

namespace game {

/// The chat at the left of the home scene: a tab for each channel, and a field to write into.
class PanelChat final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelChat,
                                   .skin = "Game/Chat/PanelChat",
                                   .showStyle = LeftToSlide,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};

  /// The first three tabs have the numbers of their channels.
  static constexpr int kSystemTab = 3;
  void SwitchChannel(int tab);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override { SwitchChannel(Channel_World); }

  ChatChannel& ChannelOf(int tab);
  void ShowTab(int tab);
  void ShowLines();
  void ShowUnread(int tab);
  void ShowSendButton();
  void Submit();
  void Send(int channel);

  ChatModel& chat = GetModel<ChatModel>();
  Tabs tabs{this,
            "PanelChat.rBtn",
            {"PanelContent/BtnWorld", "PanelContent/BtnCountry", "PanelContent/BtnUnion",
             "PanelContent/BtnSystem"}};
  Part<Label> unread[kSystemTab] = {{this, "PanelContent/BtnWorld/Unread/Label"},
                                    {this, "PanelContent/BtnCountry/Unread/Label"},
                                    {this, "PanelContent/BtnUnion/Unread/Label"}};
  Part<Object> newSystemLines{this, "PanelContent/BtnSystem/New"};
  ChatDesk desk{this};
};

}  // namespace game
