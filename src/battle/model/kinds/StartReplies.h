#pragma once
#include <memory>
#include <vector>

#include "net/messages/Classes.h"

namespace game {

/// What the server has answered to the start of a battle. Each kind fills what it has.
struct StartReplies {
  /// The line-ups of both sides. They are dropped when the fight starts, since only wave 0 reads
  /// them.
  std::shared_ptr<const ProtocolBuf::Warcorpsinfo_Pb> warcorpsinfo_pb;
  std::shared_ptr<const ProtocolBuf::Resstartbattlewar_Pb> resstartbattlewar_Pb;  // campaign map
  std::shared_ptr<const ProtocolBuf::Rescwstartwar_Pb> rescwstartwar_Pb;          // country war

  /// Takes the line-ups of the state war's server, which have the same fields.
  void SetLineUps(const PBCountry::Warcorpsinfo_Pb& warcorpsinfo_pb_PBCountry);
};

}  // namespace game
