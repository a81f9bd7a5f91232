#include "net/messages/Battle.pb.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "world/handlers/cards/CardHandlers.h"

// Cards and line-ups: both lists come as news behind a short answer.
namespace game::world {

using namespace ProtocolBuf;

void AddCards(Handlers& handlers) {
  handlers.On(Msg::Reqgeneralbag_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resgeneralbag_Pb, visit.role.game.Read(Msg::Reqgeneralbag_Pb));
    visit.Answer(Msg::Resupgbagitem_Pb, visit.role.game.Read(Msg::Resupgbagitem_Pb));
  });
  AddCardGrowth(handlers);
  AddCardBag(handlers);
  AddCardShops(handlers);
  handlers.On(Msg::Requsercorps_Pb, [](const Requsercorps_Pb&, Visit& visit) {
    visit.Answer(Msg::Resusercorps_Pb, visit.role.game.Read(Msg::Requsercorps_Pb));
    visit.Answer(Msg::Resupcorpsmem_Pb, visit.role.game.Read(Msg::Resupcorpsmem_Pb));
  });
}

}  // namespace game::world
