#include "cards/model/CardModel.h"

#include <climits>

#include "app/session/Session.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

bool IsNews(int value) { return value != INT_MIN; }
bool IsNews(const std::string& value) { return value != "null"; }

std::string NormalStones(std::string text) {
  const auto slots = TextParts::Entries(text);
  const bool holdsOne = !slots.empty() && slots.front().Count() > 1 &&
                        std::ranges::any_of(slots, [](auto& slot) { return slot.Int(1) > 0; });
  return holdsOne ? std::move(text) : "0";
}

}  // namespace

bool StoneText::Admit(const BaseModel&, const std::string& now, std::string& next) {
  if (next == now) return false;
  next = NormalStones(std::move(next));
  return true;
}

CardRecord CardModel::Make(const CardValues& values) {
  const CardInfo* card = CardInfoList::GetCardInfoById(values.cardid);
  const GeneralInfo* general = card ? card->generalInfo() : nullptr;
  return general ? std::make_shared<CardModel>(values, *card, *general) : nullptr;
}

CardRecord CardModel::Make(const ProtocolBuf::Gbagitem& record) {
  // A new card has nothing that could stay unchanged: what the record leaves out is 0 or empty.
  const auto given = []<class T>(const T& value) { return IsNews(value) ? value : T(); };
  const CardRecord card = Make({.id = record.id(),
                                .cardid = given(record.c_id()),
                                .lv = given(record.lv()),
                                .corps = given(record.corps()),
                                .score = given(record.score()),
                                .cardExp = given(record.exp()),
                                .cardStone = given(record.stone()),
                                .newEquips = {given(record.new_e_1()), given(record.new_e_2()),
                                              given(record.new_e_3()), given(record.new_e_4())},
                                .weapon_id = given(record.weapon_id()),
                                .star = given(record.star()),
                                .priority_value = given(record.priority_value()),
                                .treasure = given(record.treasure())});
  if (card) card->isAway = given(record.is_explore()) > 0;
  return card;
}

CardRecord CardModel::Make(const ProtocolBuf::Resgetgeneral_Pb& details) {
  return Make(
      {.id = details.id(),
       .cardid = details.c_id(),
       .lv = details.lv(),
       .corps = details.corps(),
       .score = details.score(),
       .cardExp = details.exp(),
       .cardStone = details.stone(),
       .newEquips = {details.new_e_1(), details.new_e_2(), details.new_e_3(), details.new_e_4()},
       .weapon_id = details.weapon_id(),
       .star = details.star(),
       .starExp = details.star_exp(),
       .part = details.part()});
}

CardModel::CardModel(const CardValues& values, const CardInfo& card, const GeneralInfo& general)
    : generalInfo(&general),
      cardInfo(&card),
      id(values.id),
      cardid(this, "cardId", card.id),
      lv(this, "lv", values.lv),
      cardExp(this, "cardExp", values.cardExp),
      star(values.star),
      starExp(values.starExp),
      corps(this, "corps", values.corps, {}, [this] { ParseCorps(); }),
      storedScore(this, "score", values.score),
      storedPriority(this, "priority_value", values.priority_value),
      cardStone(this, "cardStone", NormalStones(values.cardStone)),
      newEquips(values.newEquips),
      weapon_id(values.weapon_id),
      part(values.part) {
  ParseCorps();
  SetTreasure(values.treasure);
}

void CardModel::Apply(const ProtocolBuf::Gbagitem& delta) {
  const auto take = [](auto& field, const auto& value) {
    if (IsNews(value)) field = value;
  };
  if (IsNews(delta.c_id())) SetCardId(delta.c_id());
  take(lv, delta.lv());
  take(corps, delta.corps());
  if (IsNews(delta.score())) SetScore(delta.score());
  take(cardExp, delta.exp());
  take(cardStone, delta.stone());
  take(newEquips[0], delta.new_e_1());
  take(newEquips[1], delta.new_e_2());
  take(newEquips[2], delta.new_e_3());
  take(newEquips[3], delta.new_e_4());
  if (IsNews(delta.treasure())) SetTreasure(delta.treasure());
  take(weapon_id, delta.weapon_id());
  if (IsNews(delta.priority_value())) SetPriority(delta.priority_value());
  take(star, delta.star());
  if (IsNews(delta.is_explore())) isAway = delta.is_explore() > 0;
}

void CardModel::SetCardId(int value) {
  if (value == cardid) return;
  const CardInfo* card = CardInfoList::GetCardInfoById(value);
  const GeneralInfo* general = card ? card->generalInfo() : nullptr;
  if (!general) return;
  cardInfo = card;
  generalInfo = general;
  cardid = value;
}

void CardModel::ParseCorps() {
  corpsTypes.clear();
  if (corps.Get() == "0") return;
  for (const int type : ParseInts(corps.Get())) corpsTypes.push_back(CorpsType(type));
}

int CardModel::score() const { return storedScore + GetModel<UserModel>().otherScore; }

int CardModel::priority_value() const {
  return storedPriority + GetModel<UserModel>().otherPriority;
}

void CardModel::SetScore(int value) {
  const int gain = value - storedScore;
  storedScore = value;
  if (gain != 0) MoveLineUpTotals(gain, 0);
}

void CardModel::SetPriority(int value) {
  const int gain = value - storedPriority;
  storedPriority = value;
  if (gain != 0) MoveLineUpTotals(0, gain);
}

void CardModel::MoveLineUpTotals(int scoreGain, int priorityGain) const {
  for (CorpsType type : corpsTypes) {
    // A line-up of the device counts its cards anew whenever it is asked for.
    const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(type);
    if (!lineUp || lineUp->isLocal()) continue;
    lineUp->score += scoreGain;
    lineUp->priority += priorityGain;
  }
}

void CardModel::SetTreasure(std::string_view text) {
  const TextParts values(text, '|');
  treasure_atk_num = values.Count() > 1 ? values.Int(0) : 0;
  treasure_red = treasure_atk_num != 0 ? values.Int(1) : kFullLife;
}

}  // namespace game
