#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Life.h"
#include "world/rules/cards/Par.h"

// The player's own page: its numbers, the head, the name, settings, gift codes.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr int kHeadOfGeneral = 1;

/// Every general that the player owns lends him his head; special heads are those of the file.
void ListHeads(Visit& visit) {
  auto heads = visit.role.game.Read(Msg::Requserallhead_Pb);
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    Ghead& head = *heads.add_ghead();
    head.set_id(GeneralOf(card.c_id()));
    head.set_quality(QualityOf(card.c_id()));
  }
  visit.Answer(Msg::Resuserallhead_Pb, heads);
}

void SetHead(const Reqsetuserhead_Pb& asked, Visit& visit) {
  auto& main = visit.ChangeMain();
  const bool isGeneral = asked.type() == kHeadOfGeneral;
  main.set_head((isGeneral ? "g_" : "s_") + std::to_string(asked.id()));
  main.set_head_quality(0);
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    if (isGeneral && GeneralOf(card.c_id()) == asked.id()) {
      main.set_head_quality(std::max(main.head_quality(), QualityOf(card.c_id())));
    }
  }
}

/// How far one of the three codes that put a role's clock ahead does so; nothing for other codes.
std::optional<int> SecondsSkipped(const std::string& code, const Visit& visit) {
  if (code == "TOMORROW") return kDay;
  // The country war's week is read on the device's clock.
  const auto until = [&](Weekday day, int time) {
    return SecondsUntil(day, time, visit.Now(), visit.realm.clock.DeviceZone());
  };
  if (code == "SUPPORT") return until(Monday, kMinute);
  if (code != "SIGNUP") return {};
  constexpr Weekday kWarsOf[][2] = {{Monday, Wednesday}, {Wednesday, Friday}, {Monday, Friday}};
  constexpr int kShortlyBeforeWar = 6 * kHour - 5 * kMinute;
  const auto [one, other] = kWarsOf[std::clamp(visit.Main().country(), 1, 3) - 1];
  return std::min(until(one, kShortlyBeforeWar), until(other, kShortlyBeforeWar));
}

void PutClockAhead(int seconds, Visit& visit) {
  visit.role.notes.Number(kSecondsAhead) += seconds;
  ComeBack(visit);  // he has been there, so that these are no days of absence
  SendToLogin("时间已快进", visit);
}

void RedeemCode(const Reqonlyuid_Pb& asked, Visit& visit) {
  std::string code(engine::Trimmed(asked.id()));
  for (char& letter : code) letter = char(std::toupper(static_cast<unsigned char>(letter)));
  if (const auto seconds = SecondsSkipped(code, visit)) return PutClockAhead(*seconds, visit);
  const auto facts = engine::Files::Read(visit.realm.files + "/platform.json");
  const auto codes =
      nlohmann::json::parse(facts.value_or("{}")).value("gift_codes", nlohmann::json::object());
  if (!codes.contains(code)) return visit.Refuse(UnknownCode);
  if (!visit.role.notes.Once("player/code/" + code)) return visit.Refuse(HadAlready);
  visit.Give(ParseItems(codes.at(code).get<std::string>()));
}

/// Answers a request with the fields that its reply shares with the player's page.
template <class Request>
void RepeatPartOfMain(Handlers& handlers, Request request) {
  handlers.On(request, [reply = request.replies[0]](Visit& visit) {
    visit.AnswerByNumber(reply, *visit.PartOfMain(reply));
  });
}

}  // namespace

void AddPlayer(Handlers& handlers) {
  RepeatPartOfMain(handlers, Msg::Requsercurcoin_Pb);
  RepeatPartOfMain(handlers, Msg::Requsercurgold_Pb);
  RepeatPartOfMain(handlers, Msg::Requseraction_Pb);
  RepeatPartOfMain(handlers, Msg::Requserfvalue_Pb);
  RepeatPartOfMain(handlers, Msg::Requserskillpoint_Pb);
  RepeatPartOfMain(handlers, Msg::Reqgetuserexp);
  handlers.On(Msg::Requserallhead_Pb, ListHeads);
  handlers.On(Msg::Reqsetuserhead_Pb, SetHead);
  handlers.On(Msg::Reqsetuserstudy, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    visit.ChangeMain().set_is_study(asked.id());
  });
  handlers.On(Msg::Requseexchange, RedeemCode);
}

}  // namespace game::world
