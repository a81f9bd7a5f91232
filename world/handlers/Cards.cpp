#include "net/messages/Battle.pb.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "world/handlers/Handlers.h"

// Cards and line-ups: both lists come as news behind a short answer.
namespace game::world {

using namespace ProtocolBuf;

void AddCards(Handlers& handlers) {
  handlers.On(41, [](Visit& visit) {
    visit.Answer(42, visit.role.game.Read<Resgeneralbag_Pb>(41));
    visit.Answer(43, visit.role.game.Read<Resupgbagitem_Pb>(43));
  });
  handlers.On<Requsercorps_Pb>(70, [](const Requsercorps_Pb&, Visit& visit) {
    visit.Answer(71, visit.role.game.Read<Resusercorps_Pb>(70));
    visit.Answer(72, visit.role.game.Read<Resupcorpsmem_Pb>(72));
  });
}

}  // namespace game::world
