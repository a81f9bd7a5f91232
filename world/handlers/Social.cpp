/*
 * Tells the client how to reach the two chat servers, the game's own and the war's, and what has
 * been said on them, and fills the game's chat with the words of the lords. The two templates take
 * the chat server as a parameter, so AddSocial and AddWarChat share them and differ only in the
 * server and the message ids. Greet runs at login and leaves its lines on the game's chat server,
 * where TellHistory finds them when the client asks.
 */
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/StateWar.pb.h"
#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/lords/Person.h"

// How one finds the chat servers, what was said there before, the whole world's channel, and what
// the lords say.
namespace game::world {
namespace {

using engine::Format;

constexpr const char* kWholeWorld = "0";

// The id of the reply carries its type, so the compiler deduces Reply from the argument. Each call
// asks for a new key for this role. The address is the loopback one, so client and chat server
// must share a device.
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
  // An empty channel marks private talk, which ends with the receiver instead of beginning with
  // the channel. World talk goes to the broadcasts, any other channel to channelinfo.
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

/// The lord of the player's own level greets him, and his nearest countryman too.
void Greet(Visit& visit) {
  ChatServer& chat = visit.realm.chat;
  for (ChatServer* one : {&chat, &visit.realm.warChat})
    one->PutAhead(visit.Now() - visit.realm.clock.Seconds());
  // Asking for as many lords as the cast has leaves none out, so those who are away also get their
  // answer set. They are dropped only afterwards, from the greeting.
  auto lords = visit.realm.cast.Near(visit.Level(), int(visit.realm.cast.Lords().size()));
  for (const Lord* lord : lords) chat.SetAnswer(lord->uid, lord->Says(lord->sentence));
  std::erase_if(lords, [&](const Lord* lord) { return IsAway(*lord, visit); });

  std::string name = visit.Main().name();
  // The history separates its fields with '|', so a name that holds one would shift the fields
  // after it. In UTF-8 neither byte occurs inside a longer character.
  std::erase_if(name, [](char byte) { return byte == '|' || byte == '^'; });
  // Removing the absent keeps the order, so the first is still the nearest in level. At least one
  // lord must be left here.
  const Lord& peer = *lords.front();
  chat.LeaveOnChannel(kWholeWorld, peer.uid, visit.role.uid,
                      peer.Says(Format("{0}来了！点我的头像，交个朋友吧。", name)));
  // The search starts at the front again, so a peer of the same country greets twice. Country 2
  // has the channel "102".
  const auto countryman = std::ranges::find(lords, visit.Main().country(), &Lord::country);
  if (countryman == lords.end()) return;
  chat.LeaveOnChannel(Format("10{0}", visit.Main().country()), (*countryman)->uid, visit.role.uid,
                      (*countryman)->Says(Format("同为一国效力，{0}多多关照。", name)));
}

void SayToTheWorld(const ProtocolBuf::Reqwordchat_Pb& asked, Visit& visit) {
  // The '|' would break the records of the history, so such a text is refused before any gold is
  // paid. A price of 0 or less makes speaking free.
  if (asked.content().find('|') != std::string::npos) return visit.Refuse();
  const int price = visit.realm.rows.Setting("chat_word_need_gold");
  if (price > 0 && !visit.Pay({{ItemType::Gold, 0, price}})) return;
  visit.realm.chat.SayOnChannel(kWholeWorld, visit.role.uid, asked.content());
}

}  // namespace

void AddSocial(Handlers& handlers) {
  AddMail(handlers);
  AddFriends(handlers);
  AddBoards(handlers);
  handlers.OnLogin(Greet);
  handlers.On(Msg::Reqchatconfig_Pb,
              [](Visit& visit) { TellServer(visit.realm.chat, Msg::Reschatconfig_Pb, visit); });
  handlers.On(Msg::Reqgetchatinfo_Pb,
              [](Visit& visit) { TellHistory(visit.realm.chat, Msg::Resgetchatinfo_Pb, visit); });
  handlers.On(Msg::Reqwordchat_Pb, SayToTheWorld);
  handlers.On(Msg::ReqDelChatInfo_Pb, [](const ProtocolBuf::Requserinfo_Pb& asked, Visit& visit) {
    visit.realm.chat.DeleteTalk(visit.role.uid, asked.uid());
    AnswerYes(visit, Msg::ResDelChatInfo_Pb);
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
