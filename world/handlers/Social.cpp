#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/Social.pb.h"
#include "net/messages/StateWar.pb.h"
#include "world/handlers/Handlers.h"

// How one finds the chat servers, what was said there before, and the whole world's channel.
namespace game::world {
namespace {

using engine::Format;

constexpr const char* kWholeWorld = "0";

template <class Reply>
void TellServer(ChatServer& chat, int reply, Visit& visit) {
  Reply answer;
  answer.set_key(chat.NewKey(visit.role.uid));
  answer.set_server("127.0.0.1");
  answer.set_port(chat.PortNumber());
  visit.Answer(reply, answer);
}

template <class Reply>
void TellHistory(ChatServer& chat, int reply, Visit& visit) {
  Reply answer;
  for (const auto& said : chat.Heard(visit.role.uid)) {
    if (said.channel.empty()) {
      answer.add_privateinfo(Format("{0}|{1}|{2}|{3}", said.uid, said.text, said.time, said.to));
    } else {
      (said.channel == kWholeWorld ? answer.add_broadcast() : answer.add_channelinfo())
          ->assign(Format("{0}|{1}|{2}|{3}", said.channel, said.uid, said.text, said.time));
    }
  }
  visit.Answer(reply, answer);
}

}  // namespace

void AddSocial(Handlers& handlers) {
  handlers.On(156, [](Visit& visit) {
    TellServer<ProtocolBuf::Reschatconfig_Pb>(visit.realm.chat, 157, visit);
  });
  handlers.On(849, [](Visit& visit) {
    TellHistory<ProtocolBuf::Resgetchatinfo_Pb>(visit.realm.chat, 848, visit);
  });
  handlers.On<ProtocolBuf::Reqwordchat_Pb>(
      158, [](const ProtocolBuf::Reqwordchat_Pb& asked, Visit& visit) {
        visit.realm.chat.SayOnChannel(kWholeWorld, visit.role.uid, asked.content());
      });
  handlers.On(758, [](Visit& visit) {
    ProtocolBuf::Rescountryurl_Pb answer;
    answer.set_url(visit.realm.warUrl);
    visit.Answer(759, answer);
  });
}

void AddWarChat(Handlers& handlers) {
  handlers.On(1, [](Visit& visit) {
    TellServer<PBCountry::Reschatconfig_Pb>(visit.realm.warChat, 2, visit);
  });
  handlers.On(80, [](Visit& visit) {
    TellHistory<PBCountry::Resgetchatinfo_Pb>(visit.realm.warChat, 81, visit);
  });
}

}  // namespace game::world
