#include "net/messages/Common.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "world/handlers/star_mansion/Stars.h"
#include "world/rules/CityBonus.h"

// The raffle of the treasure hunt. Prizes that are dealt wait until he takes one.
namespace game::world {
namespace {

using namespace ProtocolBuf;

std::string& DealtTreasures(Visit& visit) { return visit.role.notes.Text("treasure/raffle"); }

void TellDealtTreasures(ReplyId<GameServer, Rescwgetraffle_Pb> reply, Visit& visit) {
  Rescwgetraffle_Pb answer;
  answer.set_raffle(OrNone(DealtTreasures(visit)));
  visit.Answer(reply, answer);
}

void DealTreasures(const Reqonlyidint_Pb& asked, Visit& visit) {
  constexpr int kSenior = 2, kCards = 3;
  std::vector<Row> pool;
  int weights = 0;
  for (const Row& prize : visit.realm.rows.All("DB/treasure_raffle")) {
    const bool suits = prize.Int("min_lv") <= visit.Level() && visit.Level() <= prize.Int("max_lv");
    if (prize.Int("type") != asked.id() || !suits) continue;
    pool.push_back(prize);
    weights += prize.Int("rand");
  }
  if (pool.size() < kCards || !DealtTreasures(visit).empty()) return visit.Refuse();
  const int price = visit.realm.rows.Setting(
      asked.id() == kSenior ? "treasure_g_raffle_need_emblems" : "treasure_raffle_need_emblems");
  if (!visit.Pay({{ItemType::KingTab, 1, price}})) return;
  for (int card = 0; card < kCards; ++card) {
    auto prize = pool.begin();
    for (int lot = visit.Chance(weights); lot >= prize->Int("rand"); ++prize)
      lot -= prize->Int("rand");
    AddEntry(DealtTreasures(visit),
             prize->Text("item_type") + ":" + prize->Text("item_id") + ":" + prize->Text("num"));
    weights -= prize->Int("rand");
    pool.erase(prize);
  }
  TellDealtTreasures(Msg::Restreasuredoraffle_Pb, visit);
}

void TakeDealtTreasure(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Items prizes = ParseItems(std::exchange(DealtTreasures(visit), ""));
  if (asked.id() < 1 || asked.id() > std::ssize(prizes)) return visit.Refuse();
  visit.Give(WithCityBonus({prizes[size_t(asked.id() - 1)]}, visit));
}

}  // namespace

void AddTreasureRaffle(Handlers& handlers) {
  handlers.On(Msg::Reqstreasurecwgetraffle_Pb,
              [](Visit& visit) { TellDealtTreasures(Msg::Resstreasurecwgetraffle_Pb, visit); });
  handlers.On(Msg::Reqtreasuredoraffle_Pb, DealTreasures);
  handlers.On(Msg::Reqstreasuregetraffleitem_Pb, TakeDealtTreasure);
}

}  // namespace game::world
