/*
 * Looks up a player's cards by record number and refuses the visit when a card cannot be used.
 * OwnCard searches the bag and then BannerCard, IdleCard narrows that to cards that are free to be
 * spent, and UseUpCards takes away a whole list of those.
 */
#include "world/handlers/cards/CardHandlers.h"

#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Worn.h"

namespace game::world {

using ProtocolBuf::Gbagitem;

std::optional<Gbagitem> OwnCard(int record, Visit& visit) {
  const Gbagitem* inBag = visit.Card(record);
  const auto card = inBag ? std::optional(*inBag) : BannerCard(record, visit);
  // RowOfCard unwraps this row without a check, so a card without one must stop here.
  if (card && visit.realm.rows.Card(card->c_id())) return card;
  visit.Refuse(kNoSuchCard);
  return std::nullopt;
}

std::optional<Gbagitem> IdleCard(int record, Visit& visit) {
  const auto card = OwnCard(record, visit);
  if (!card) return std::nullopt;
  // OwnCard may also return a card from BannerCard, which is not in the bag and cannot be taken
  // from it.
  if (IsIdle(*card) && visit.Card(record)) return card;
  visit.Refuse(kCardIsInUse);
  return std::nullopt;
}

std::vector<Gbagitem> UseUpCards(const google::protobuf::RepeatedField<int>& records,
                                 Visit& visit) {
  std::vector<Gbagitem> used;
  if (records.empty()) visit.Refuse(kNoSuchCard);
  for (const int record : records) {
    const auto card = IdleCard(record, visit);
    if (!card) return {};
    visit.TakeCard(record);
    ForgetGrowth(visit, record);
    used.push_back(*card);
  }
  return used;
}

Row RowOfCard(const Gbagitem& card, const Visit& visit) {
  return visit.realm.rows.Card(card.c_id()).value();
}

bool IsMaterial(const Gbagitem& card, const Visit& visit) {
  constexpr int kLastWhoFights = 6;
  const auto general = visit.realm.rows.Find("DB/general_list", GeneralOf(card.c_id()));
  return !general || general->Int("profession") > kLastWhoFights;
}

}  // namespace game::world
