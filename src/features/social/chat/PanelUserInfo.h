#pragma once
#include "features/shared/players/PlayerHead.h"
#include "features/social/model/ChatData.h"

namespace game {

/// The card of a player whose head was tapped in the chat.
/// Argument 0: his uid. Argument 1: the tapped line.
class PanelUserInfo final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelUserInfo,
                                   .skin = "Game/Chat/PanelUserInfo",
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Show(const ProtocolBuf::Resuserinfo_Pb& profile);
  void Talk();

  Speaker player;
  ChatData tapped;
  Part<Object> content{this, "PanelContent"};
  PlayerHead head{this, "PanelContent/Head"};
  Part<Label> labelName{this, "PanelContent/Name"};
  Part<Label> labelLV{this, "PanelContent/LabelLv"};
  Part<Label> labelVIP{this, "PanelContent/LabelVIP"};
  Part<Label> labelUID{this, "PanelContent/LabelUID"};
  Part<Label> labelCountry{this, "PanelContent/LabelCountry"};
};

}  // namespace game
