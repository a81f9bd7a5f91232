/*
 * Lets a player pay feats for a draw of three prizes and then keep one of them. The dealt prizes
 * wait in a note of the player between the two requests, so a filled note means that a choice is
 * still open, and it blocks another draw. Taking a prize empties the note.
 */
#include "net/messages/CountryWar.pb.h"
#include "world/handlers/country_war/CountryWarHandlers.h"

namespace game::world {
namespace {

constexpr Report kPrizeIsWaiting{2811}, kTooFewFeats{2812};
constexpr const char* kDealtNote = "country_war/raffle";
constexpr int kPrizesDealt = 3, kSeniorDraw = 2;

Rescwgetraffle_Pb DealtPrizes(const Visit& visit) {
  const std::string dealt = std::as_const(visit.role.notes).Text(kDealtNote);
  Rescwgetraffle_Pb answer;
  answer.set_raffle(dealt.empty() ? "0" : dealt);
  return answer;
}

/// Deals three different prizes of the draw's kind.
void DrawForFeats(const Reqonlyidint_Pb& asked, Visit& visit) {
  std::vector<std::string> pool;
  for (const Row& row : visit.realm.rows.All("DB/feat_raffle")) {
    if (row.Int("type") == asked.id()) pool.push_back(row.Text("reward"));
  }
  // Checked before he pays: the loop below removes each drawn prize from the pool, so a kind with
  // fewer than three rows, or with none, would run dry.
  if (std::ssize(pool) < kPrizesDealt) return visit.Refuse();
  std::string& dealt = visit.role.notes.Text(kDealtNote);
  if (!dealt.empty()) return visit.Refuse(kPrizeIsWaiting);
  const int price = visit.realm.rows.Setting(asked.id() == kSeniorDraw ? "good_raffle_need_feat"
                                                                       : "raffle_need_feat");
  if (!visit.Take({{ItemType::Feats, 0, price}})) return visit.Refuse(kTooFewFeats);
  for (int card = 0; card < kPrizesDealt; ++card) {
    const auto prize = pool.begin() + visit.Chance(int(pool.size()));
    // This is a reference to the note itself, so appending here is what stores the prizes.
    dealt += (card > 0 ? "|" : "") + *prize;
    pool.erase(prize);
  }
  visit.Answer(Msg::Resdoraffle, DealtPrizes(visit));
}

void TakeFeatPrize(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Items prizes = ParseItems(std::exchange(visit.role.notes.Text(kDealtNote), ""));
  // Choices count from 1 in the order dealt: 2 takes the prize at index 1.
  if (asked.id() < 1 || asked.id() > std::ssize(prizes)) return visit.Refuse();
  visit.Give(prizes[size_t(asked.id() - 1)]);
  visit.Answer(Msg::Resgetraffleitem, GrantedInWar());
}

}  // namespace

void AddFeatRaffle(Handlers& handlers) {
  handlers.On(Msg::Reqcwgetraffle_Pb,
              [](Visit& visit) { visit.Answer(Msg::Rescwgetraffle_Pb, DealtPrizes(visit)); });
  handlers.On(Msg::Reqdoraffle, DrawForFeats);
  handlers.On(Msg::Reqgetraffleitem, TakeFeatPrize);
}

}  // namespace game::world
