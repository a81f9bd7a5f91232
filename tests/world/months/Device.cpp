/*
 * Carries requests to a realm's servers and keeps the reply for Get. LogIn has to come first, as
 * it obtains the session and uid that Send puts into every head.
 */
#include "world/months/Device.h"

#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"

namespace game::world {

void Device::LogIn() {
  // A uid from an earlier login must not go into the new session's first requests.
  uid = "";
  session = realm.accounts.EnterAsGuest("player of " + zone, zone).value();
  if (Get(Msg::Reqperson_Pb).person_size() == 0) {
    Ask(Msg::Reqactivation_Pb, "name: \"阿斗\" country: 2");
  }
  uid = Get(Msg::Reqlogin_Pb).uid();
  if (!realm.roles.Find(uid)) throw std::runtime_error("the player cannot log in");
}

bool Device::Send(MessageServer& server, const Answers& answers, int id, const std::string& body) {
  lastRequest = id;
  ProtocolBuf::Order_Pb head;
  head.set_id(id);
  head.set_uid(uid);
  head.set_verfy(session);
  head.set_sess_id(session);
  const std::string bytes = Encode(head);
  const HttpAnswer answer =
      server.Serve({.headLength = std::to_string(bytes.size()), .body = bytes + body});
  arrivals = ReadReply(answer.headLengths, answer.body, answers.protocol);
  // Each server has its own refusal message; a reply without it counts as granted.
  const int refusal = &server == &war ? WarMsg::Resreport_Pb.id : Msg::Resreport_Pb.id;
  return std::ranges::count(arrivals, refusal, &Arrival::id) == 0;
}

}  // namespace game::world
