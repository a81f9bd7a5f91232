/*
 * Builds the two sides of a fight and packs them into the message that describes it. For a player,
 * MembersOf lists the card records of a line-up, leader first, and SideOf joins the strength of
 * each card into one side; a lord's side is joined the same way from computed generals. Fight
 * writes the finished sides out, and CopyForWarServer carries the result into another message
 * type.
 */
#include "world/rules/cards/LineUp.h"

#include <google/protobuf/text_format.h>

#include "net/messages/Common.pb.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

void Join(Side& side, const Strength& strength) {
  // Whoever joins first leads, so callers must bring the leader first.
  if (side.generals.empty()) side.leader = strength.record.id();
  side.generals.push_back(strength.record);
  side.power.score += strength.power.score;
  side.power.priority += strength.power.priority;
}

void WriteSide(const Side& side, auto& info) {
  info.set_uid(side.uid);
  info.set_order(side.leader);
  info.set_score(side.power.score);
  info.set_priority(side.power.priority);
  for (const Generalinfo_Pb& general : side.generals) *info.add_generalinfo_pb() = general;
  if (side.goddess) *info.mutable_goddess() = *side.goddess;
}

}  // namespace

std::vector<int> MembersOf(const Visit& visit, int lineUp) {
  std::vector<int> records;
  for (const Corpsmem& member : visit.role.game.Read(Msg::Resupcorpsmem_Pb).corpsmem()) {
    if (member.c_id() != lineUp) continue;
    // The member with order 1 goes to the front and the rest keep their order: 4, 9 and 6, with 9
    // marked, become 9, 4, 6.
    records.insert(member.is_order() == 1 ? records.begin() : records.end(), member.card_id());
  }
  return records;
}

Side SideOf(const Visit& visit, int lineUp) { return SideOf(visit, MembersOf(visit, lineUp)); }

Side SideOf(const Visit& visit, std::span<const int> records) {
  Side side;
  side.uid = visit.role.uid;
  for (const int record : records) {
    const Gbagitem* card = visit.Card(record);
    const bool isIn = std::ranges::count(side.generals, record, &Generalinfo_Pb::id) > 0;
    // Missing cards, repeated ones and those beyond kLineUpSize are passed over. If the first is
    // passed over, the next one that joins leads.
    if (card && !isIn && side.generals.size() < kLineUpSize) Join(side, StrengthOf(visit, *card));
  }
  // Bonuses come last, so that each hook sees the whole side. A lord's side gets none.
  for (const auto& bonus : visit.realm.hooks.sideBonuses) bonus(visit, side);
  return side;
}

Side SideOf(const Visit& visit, const Lord& lord) {
  Side side;
  side.uid = lord.uid;
  for (const int general : lord.generals) {
    Strength par = ParStrength(visit.realm.rows, general, lord.level);
    // A lord's generals are numbered from 1 by their place. The id must be set before Join, which
    // takes the leader from it.
    par.record.set_id(int(side.generals.size()) + 1);
    par.record.set_uid(lord.uid);
    Join(side, par);
  }
  return side;
}

int FittingLevel(const Visit& visit) {
  const int power = SideOf(visit).power.score;
  const std::vector<Lord>& lords = visit.realm.cast.Lords();
  // Whoever matches the last lord keeps his own level. The list must not be empty here.
  if (lords.back().score <= power) return visit.Level();
  int level = 1;
  for (const Lord& lord : lords) {
    // With a power of 500 against lords of level 10 (300), 20 (480) and 30 (900), the result is
    // 20, or the player's own level if that is lower.
    if (lord.score <= power) level = std::max(level, lord.level);
  }
  return std::min(level, visit.Level());
}

Warcorpsinfo_Pb Fight(const Side& attacker, const std::optional<Side>& defender,
                      const Generalinfo_Pb* helper) {
  Warcorpsinfo_Pb fight;
  WriteSide(attacker, *fight.mutable_atkinfo());
  // Without a defender the field stays unset, which a reader can tell from an empty side.
  if (defender) WriteSide(*defender, *fight.mutable_dfdinfo());
  if (helper) {
    fight.mutable_helpinfo()->set_type(1);
    *fight.mutable_helpinfo()->mutable_generalinfo_pb() = *helper;
  }
  return fight;
}

// The text format matches fields by name, so the copy may be of another message type. Names it
// lacks are skipped, required fields may be absent, and what it held before is cleared.
void CopyForWarServer(const Warcorpsinfo_Pb& fight, Message& copy) {
  google::protobuf::TextFormat::Parser byName;  // the numbers of the fields may differ
  byName.AllowPartialMessage(true);
  byName.AllowUnknownField(true);
  const google::protobuf::LogSilencer quiet;  // else it warns of each field that the copy lacks
  byName.ParseFromString(ToText(fight), &copy);
}

}  // namespace game::world
