/*
 * Works out what a card is worth in a fight and keeps the told power up to date. A bare record
 * comes from the tables at a level; for a player's card the bonus hooks then add to it, while for
 * a par general a factor on life, attack and score stands in for them. After a change of the role,
 * the power of the player's cards is worked out again and told where it differs. The line-up's
 * totals add up the scores that the cards hold, so they come last.
 */
#include "world/rules/cards/Strength.h"

#include <google/protobuf/descriptor.h>

#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

// Generals above this number are left out of the collectable ones, and so out of the lords'
// line-ups.
constexpr int kLastFightingProfession = 6;

/// The fields of a record, by the number of their attribute less one.
constexpr const char* kAttributeFields[] = {
    "max_red",     "atk",           "reply_red", "sunder", "penetrate", "def",   "m_def",
    "less_damage", "m_less_damage", "quickness", "hit",    "block",     "dodge", "critical_block",
    "quickness",   "atk_get_red",   "cure",      "deadly", "heal"};

/// Chances are 0 in a bare record: the client adds those of the card's row.
Strength BareStrength(Rows& rows, int card, int level) {
  Strength bare;
  Generalinfo_Pb& record = bare.record;
  const auto& fields = *record.GetDescriptor();
  // Goes by type and not by name, so that a new int32 field gets its 0 too. SetInt32 is for
  // singular fields: a repeated int32 in this message would be a fatal error here.
  for (int i = 0; i < fields.field_count(); ++i) {
    const bool isNumber = fields.field(i)->type() == google::protobuf::FieldDescriptor::TYPE_INT32;
    if (isNumber) record.GetReflection()->SetInt32(&record, fields.field(i), 0);
  }
  record.set_uid("");
  record.set_stone_skill("");
  record.set_skill_lv("");
  record.set_c_id(card);
  record.set_g_id(GeneralOf(card));
  record.set_lv(level);
  record.set_is_ok(1);
  record.set_blue(kFirstSpirit);
  const auto row = rows.Card(card), general = rows.Find("DB/general_list", GeneralOf(card));
  // An unknown card still yields a record with its ids and level, but life, attack and power stay
  // 0. The log is the one sign of it.
  if (!row || !general) {
    engine::Log::Error(engine::Format("the local world knows no card {0}", card));
    return bare;
  }
  // Level 1 has the first value itself. With 100 at first and 10.5 a level, level 3 has 100 + 21 =
  // 121.
  record.set_max_red(AtLevel(row->Int("red"), row->Float("red_add"), level));
  record.set_atk(AtLevel(row->Int("atk"), row->Float("atk_add"), level));
  record.set_reply_red(row->Int("get_red"));
  record.set_def(row->Int("def"));
  record.set_m_def(row->Int("m_def"));
  record.set_less_damage(row->Int("less_damage"));
  record.set_move(row->Int("move"));
  record.set_atk_distance(row->Int("atk_distance"));
  record.set_atk_speed(row->Int("atk_speed"));
  // The score grows with the level; the priority is the general's own and the same at each level
  // and quality.
  bare.power = {AtLevel(row->Int("score"), row->Int("score_add"), level),
                general->Int("priority_value")};
  return bare;
}

/// The totals of the campaign's line-up are part of its answer.
void SumUpLineUp(Visit& visit) {
  Resusercorps_Pb totals = visit.role.game.Read(Msg::Requsercorps_Pb);
  // The text from before lets an unchanged sum return without asking for a change of the message.
  const std::string before = totals.SerializePartialAsString();
  totals.set_num(0);
  totals.set_score(0);
  totals.set_priority(0);
  for (const int member : MembersOf(visit, kCampaignLineUp)) {
    const Gbagitem* card = visit.Card(member);
    if (!card) continue;
    totals.set_num(totals.num() + 1);
    // Adds the scores as the cards hold them, without working them out, so new ones must be told
    // before this runs.
    totals.set_score(totals.score() + card->score());
    totals.set_priority(totals.priority() + card->priority_value());
  }
  if (totals.SerializePartialAsString() == before) return;
  visit.role.game.Change(Msg::Requsercorps_Pb) = totals;
}

/// What tells a card's power from that of others: all but its number, its place, its experience
/// within the level, and the result.
std::string KindOf(const Visit& visit, const Gbagitem& card) {
  Gbagitem kind = card;
  kind.set_id(0);
  kind.clear_corps();
  kind.clear_exp();
  kind.clear_score();
  kind.clear_priority_value();
  // Growth is looked up by the card's own id, which the copy has lost. Without it, two cards that
  // differ in growth alone would share one power.
  return kind.SerializePartialAsString() + GrowthText(visit, card.id());
}

}  // namespace

Strength StrengthOf(const Visit& visit, const Gbagitem& card) {
  Strength strength = BareStrength(visit.realm.rows, card.c_id(), card.lv());
  Generalinfo_Pb& record = strength.record;
  record.set_id(card.id());
  record.set_uid(visit.role.uid);
  record.set_exp(card.exp());
  record.set_star(card.star());
  // The player's own fields are set by now, so a bonus can read them. Later bonuses see what
  // earlier ones have added.
  for (const auto& bonus : visit.realm.hooks.bonuses) bonus(visit, card, record, strength.power);
  // Comes after the bonuses, since they may raise the highest life; the card then enters with full
  // life.
  record.set_red(record.max_red());
  return strength;
}

// Takes the lowest quality that allows the level: level 50 gives quality 10, and general 12 the
// card 12010. The factor is then 1.5, so 1000 life become 1500. Defence and priority stay bare.
Strength ParStrength(Rows& rows, int general, int level) {
  Strength par = BareStrength(rows, CardId(general, QualityFor(level)), level);
  par.record.set_max_red(int(par.record.max_red() * ParFactor(level)));
  par.record.set_red(par.record.max_red());
  par.record.set_atk(int(par.record.atk() * ParFactor(level)));
  par.power.score = int(par.power.score * ParFactor(level));
  return par;
}

void AddAttribute(Generalinfo_Pb& record, int attribute, int value) {
  if (attribute < 1 || attribute > std::ssize(kAttributeFields)) return;  // one of no fight
  // The result is used without a check, so each name in the list must be an int32 field of the
  // record.
  const auto* field = record.GetDescriptor()->FindFieldByName(kAttributeFields[attribute - 1]);
  const auto& access = *record.GetReflection();
  access.SetInt32(&record, field, access.GetInt32(record, field) + value);
}

// "2:30|1:120" adds 30 to the attack and 120 to the highest life. An attribute that is listed
// twice adds up.
void AddAttributes(Generalinfo_Pb& record, std::string_view attributes) {
  for (const TextParts& entry : TextParts::Entries(attributes, '|', ':', 2)) {
    AddAttribute(record, entry.Int(0), entry.Int(1));
  }
}

// Keeps a reference to the record and copies of its first values, so the record must outlive the
// meter and the meter must be made before the additions.
PowerMeter::PowerMeter(const ProtocolBuf::Generalinfo_Pb& record)
    : record(record),
      life(record.max_red()),
      attack(record.atk()),
      defence(record.def() + record.m_def()) {}

// Both defences count as one sum. 120 more life, 30 more attack and 10 more defence give 10 + 60 +
// 5 = 75.
int PowerMeter::Gained() const {
  return PowerOf(record.max_red() - life, record.atk() - attack,
                 record.def() + record.m_def() - defence);
}

void RetellCards(Visit& visit) {
  Resupgbagitem_Pb news;
  news.set_is_new(0);
  std::unordered_map<std::string, Power> known;  // hundreds of cards may be alike
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    // The bonuses run once for each kind of card, and its other copies take the result. A bonus
    // that depends on something outside the key would give them a wrong power.
    const auto [place, isNew] = known.try_emplace(KindOf(visit, card));
    if (isNew) place->second = StrengthOf(visit, card).power;
    const Power power = place->second;
    if (power.score == card.score() && power.priority == card.priority_value()) continue;
    // Carries just the id and the two values. The changes are gathered and told after the loop, so
    // the list is not altered while it is walked.
    Gbagitem& change = *news.add_gbagitem();
    change.set_id(card.id());
    change.set_score(power.score);
    change.set_priority_value(power.priority);
  }
  if (news.gbagitem_size() > 0) visit.Tell(Msg::Resupgbagitem_Pb, news);
  for (const Gbagitem& card : BannerCards(visit)) {
    const Power power = StrengthOf(visit, card).power;
    if (power.score == card.score() && power.priority == card.priority_value()) continue;
    Gbagitem change;
    change.set_id(card.id());
    change.set_score(power.score);
    change.set_priority_value(power.priority);
    visit.ChangeCard(change);
  }
  SumUpLineUp(visit);
}

// The lords of the cast are picked by their place in this result, so another order of the rows
// gives them other generals.
std::vector<int> Generals(Rows& rows) {
  std::vector<int> generals;
  for (const Row& row : rows.All("DB/general_list")) {
    const bool fights = row.Int("profession") <= kLastFightingProfession;
    if (fights && row.Int("is_handbook") != 0) generals.push_back(row.Int("id"));
  }
  return generals;
}

}  // namespace game::world
