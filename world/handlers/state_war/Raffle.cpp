// The raffle that feats buy: three prizes are dealt, and wait until the player takes one.
#include "net/messages/Common.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Claims.h"

namespace game::world {
namespace {

constexpr const char* kDealtPrizes = "state/raffle";

Rescwgetraffle_Pb DealtPrizes(Visit& visit) {
  const std::string& prizes = visit.role.notes.Text(kDealtPrizes);
  Rescwgetraffle_Pb dealt;
  dealt.set_raffle(prizes.empty() ? "0" : prizes);
  return dealt;
}

void DealPrizes(const Reqonlyidint_Pb& asked, Visit& visit) {
  constexpr int kCards = 3, kSenior = 2;
  std::string& prizes = visit.role.notes.Text(kDealtPrizes);
  std::vector<Row> pile = visit.realm.rows.All("DB/feat_raffle");
  std::erase_if(pile, [&](const Row& prize) { return prize.Int("type") != asked.id(); });
  if (!prizes.empty() || pile.size() < kCards) return visit.Refuse();
  const int price = visit.realm.rows.Setting(asked.id() == kSenior ? "good_raffle_need_feat"
                                                                   : "raffle_need_feat");
  if (!PayFeats(visit, price)) return;
  for (int card = 0; card < kCards; ++card) {
    const auto drawn = pile.begin() + visit.Chance(int(pile.size()));
    Append(prizes, drawn->Text("reward"));
    pile.erase(drawn);
  }
  visit.Answer(Msg::Resdoraffle, DealtPrizes(visit));
}

void TakePrize(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Items prizes = ParseItems(std::exchange(visit.role.notes.Text(kDealtPrizes), ""));
  if (asked.id() < 1 || asked.id() > std::ssize(prizes)) return visit.Refuse();
  visit.Give(prizes[size_t(asked.id() - 1)]);
  visit.Answer(Msg::Resgetraffleitem, Granted());
}

}  // namespace

void AddFeatRaffle(Handlers& handlers) {
  handlers.On(Msg::Reqcwgetraffle_Pb,
              [](Visit& visit) { visit.Answer(Msg::Rescwgetraffle_Pb, DealtPrizes(visit)); });
  handlers.On(Msg::Reqdoraffle, DealPrizes);
  handlers.On(Msg::Reqgetraffleitem, TakePrize);
}

}  // namespace game::world
