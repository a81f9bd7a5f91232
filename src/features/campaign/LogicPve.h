#pragma once
#include "net/LogicBase.h"

namespace game {

/// Fetches how far the player has come in the campaign, once at the login.
class LogicPve final : public LogicBase {
 public:
  LogicPve();

  Event<> onRefreshPartFinish;
  void RefreshPart() { server.Send(Msg::Reqgetpart_Pb); }
};

}  // namespace game
