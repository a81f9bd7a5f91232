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

template <class Server, class Reply>
void TellServer(ChatServer& chat, ReplyId<Server, Reply> reply, Visit& visit) {
  Reply answer;
  answer.set_key(chat.NewKey(visit.role.uid));
  answer.set_server("127.0.0.1");
  answer.set_port(chat.PortNumber());
  visit.Answer(reply, answer);
}

template <class Server, class Reply>
void TellHistory(ChatServer& chat, ReplyId<Server, Reply> reply, Visit& visit) {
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
  handlers.On(Msg::Reqchatconfig_Pb,
              [](Visit& visit) { TellServer(visit.realm.chat, Msg::Reschatconfig_Pb, visit); });
  handlers.On(Msg::Reqgetchatinfo_Pb,
              [](Visit& visit) { TellHistory(visit.realm.chat, Msg::Resgetchatinfo_Pb, visit); });
  handlers.On(Msg::Reqwordchat_Pb, [](const ProtocolBuf::Reqwordchat_Pb& asked, Visit& visit) {
    visit.realm.chat.SayOnChannel(kWholeWorld, visit.role.uid, asked.content());
  });
  handlers.On(Msg::Reqcountryurl_Pb, [](Visit& visit) {
    ProtocolBuf::Rescountryurl_Pb answer;
    answer.set_url(visit.realm.warUrl);
    visit.Answer(Msg::Rescountryurl_Pb, answer);
  });
}

void AddWarChat(Handlers& handlers) {
  handlers.On(WarMsg::Reqgetchatconfig, [](Visit& visit) {
    TellServer(visit.realm.warChat, WarMsg::Resgetchatconfig, visit);
  });
  handlers.On(WarMsg::Reqgetchatinfo_Pb, [](Visit& visit) {
    TellHistory(visit.realm.warChat, WarMsg::Resgetchatinfo_Pb, visit);
  });
}

}  // namespace game::world
