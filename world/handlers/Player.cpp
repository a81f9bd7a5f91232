#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"

// The player's own page: its numbers, the head, the name, settings, gift codes.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr int kHeadOfGeneral = 1;

/// A general's id and quality out of the id of his card.
int GeneralOf(int card) { return card / 1000; }
int QualityOf(int card) { return card % 1000; }

/// Every general that the player owns lends him his head; special heads are those of the file.
void ListHeads(Visit& visit) {
  auto heads = visit.role.game.Read<Resuserallhead_Pb>(150);
  for (const Gbagitem& card : visit.role.game.Read<Resupgbagitem_Pb>(43).gbagitem()) {
    Ghead& head = *heads.add_ghead();
    head.set_id(GeneralOf(card.c_id()));
    head.set_quality(QualityOf(card.c_id()));
  }
  visit.Answer(151, heads);
}

void SetHead(const Reqsetuserhead_Pb& asked, Visit& visit) {
  auto& main = visit.ChangeMain();
  const bool isGeneral = asked.type() == kHeadOfGeneral;
  main.set_head((isGeneral ? "g_" : "s_") + std::to_string(asked.id()));
  main.set_head_quality(0);
  for (const Gbagitem& card : visit.role.game.Read<Resupgbagitem_Pb>(43).gbagitem()) {
    if (isGeneral && GeneralOf(card.c_id()) == asked.id()) {
      main.set_head_quality(std::max(main.head_quality(), QualityOf(card.c_id())));
    }
  }
}

void RedeemCode(const Reqonlyuid_Pb& asked, Visit& visit) {
  const auto facts = engine::Files::Read(visit.realm.files + "/platform.json");
  const auto codes =
      nlohmann::json::parse(facts.value_or("{}")).value("gift_codes", nlohmann::json::object());
  if (!codes.contains(asked.id())) return visit.Refuse(UnknownCode);
  visit.Give(ParseItems(codes.at(asked.id()).get<std::string>()));
}

}  // namespace

void AddPlayer(Handlers& handlers) {
  // Each repeats some of the page: coins, gold, stamina, friendship, skill points, level.
  for (const auto& [asked, reply] :
       {std::pair(21, 18), {22, 19}, {39, 40}, {148, 149}, {363, 364}, {367, 368}}) {
    handlers.On(asked,
                [reply = reply](Visit& visit) { visit.Answer(reply, *visit.PartOfMain(reply)); });
  }
  handlers.On(150, ListHeads);
  handlers.On<Reqsetuserhead_Pb>(152, SetHead);
  handlers.On<Reqonlyidint_Pb>(745, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    visit.ChangeMain().set_is_study(asked.id());
  });
  handlers.On<Reqonlyuid_Pb>(606, RedeemCode);
}

}  // namespace game::world
