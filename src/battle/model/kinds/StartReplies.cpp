/*
 * Converts the state war server's line-ups to the game server's message type by writing them to
 * bytes and parsing these again.
 */
#include "battle/model/kinds/StartReplies.h"

#include "net/messages/Battle.pb.h"
#include "net/messages/StateWar.pb.h"

namespace game {

void StartReplies::SetLineUps(const PBCountry::Warcorpsinfo_Pb& warcorpsinfo_pb_PBCountry) {
  auto lineUps = std::make_shared<ProtocolBuf::Warcorpsinfo_Pb>();
  // This works only while both types keep the same field numbers and wire types.
  lineUps->ParsePartialFromString(warcorpsinfo_pb_PBCountry.SerializePartialAsString());
  warcorpsinfo_pb = std::move(lineUps);
}

}  // namespace game
