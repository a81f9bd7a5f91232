/*
 * Declares the chat panel, which keeps no lines of its own but draws them from the shared model as
 * the selected tab demands.
 */
#pragma once
#include "features/shared/chat/ChatDesk.h"
#include "features/state_war/WarWidgets.h"
#include "features/state_war/model/WarChatModel.h"

namespace game {

/// The chat at the left of the war map: the player's country, and what the war's server says.
class PanelStateWarsChat final : public WarPanel {
 public:
  // It has no mask and stays open when the player clicks elsewhere, so it can lie beside the map;
  // it goes when the scene ends.
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStateWarsChat,
                                   .skin = "Game/StateWars/PanelStateWarsChat",
                                   .showStyle = LeftToSlide,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};
  // These are positions in the list of buttons given to `tabs`, so both must keep the same order.
  static constexpr int kCountryTab = 0, kSystemTab = 1;

  void SwitchChannel(int tab);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override { SwitchChannel(kCountryTab); }

  bool ShowsCountry() const { return tabs.Selected() == kCountryTab; }
  void ShowTab();
  void ShowLines();
  void ShowUnread();
  void ShowSendButton();
  void Submit();

  // A reference to the model itself: clearing an unread count here clears it for everyone who
  // reads the model.
  WarChatModel& chat = GetModel<WarChatModel>();
  Tabs tabs{this, "PanelStateWarsChat.rBtn", {"PanelContent/BtnCountry", "PanelContent/BtnSystem"}};
  Part<Object> countryBadge{this, "PanelContent/BtnCountry/Unread"};
  Part<Label> unreadCountry{this, "PanelContent/BtnCountry/Unread/Label"};
  Part<Object> newSystemLines{this, "PanelContent/BtnSystem/New"};
  ChatDesk desk{this};
};

}  // namespace game
