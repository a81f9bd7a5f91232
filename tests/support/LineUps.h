/*
 * Builds the messages that start a fight, filling each general's record from the card tables and
 * wrapping two line-ups into replies.
 */
#pragma once
#include "battle/model/kinds/StartReplies.h"
#include "cards/model/CardInfo.h"
#include "net/messages/Battle.pb.h"

namespace game {

/// The record that a server would send for a general of this quality at level 1.
inline ProtocolBuf::Generalinfo_Pb RecordOf(int general, int quality = 2, int id = 0) {
  constexpr float kParts = 10000;
  ProtocolBuf::Generalinfo_Pb record;
  // An id of 0 means none was given, and the general's number serves instead.
  record.set_id(id != 0 ? id : general);
  record.set_c_id(general * 1000 + quality);
  record.set_lv(1);
  const CardInfo* card = CardInfoList::GetCardInfoById(record.c_id());
  // Without a table entry the record carries only its ids and level, so load the tables first if
  // the stats matter.
  if (!card) return record;
  record.set_red(card->red);
  record.set_max_red(card->red);
  record.set_blue(card->blue);
  record.set_atk(card->atk);
  record.set_def(card->def);
  record.set_m_def(card->m_def);
  // Fractions travel as whole ten-thousandths: 1.5 becomes 15000, and what lies beyond is cut off.
  record.set_move(int(card->move * kParts));
  record.set_atk_distance(int(card->atk_distance * kParts));
  record.set_atk_speed(int(card->atk_speed * kParts));
  return record;
}

/// Two line-ups, each led by its first general.
inline ProtocolBuf::Warcorpsinfo_Pb LineUpsOf(const std::vector<int>& attackers,
                                              const std::vector<int>& defenders = {},
                                              int quality = 2) {
  ProtocolBuf::Warcorpsinfo_Pb lineUps;
  const auto fill = [=](auto& side, const std::vector<int>& generals) {
    for (const int general : generals) *side.add_generalinfo_pb() = RecordOf(general, quality);
    // The order names a record id, which equals the general's number because `RecordOf` gets no id
    // here. An empty side leaves it unset.
    if (!generals.empty()) side.set_order(generals.front());
  };
  fill(*lineUps.mutable_atkinfo(), attackers);
  fill(*lineUps.mutable_dfdinfo(), defenders);
  return lineUps;
}

inline StartReplies ReplyWith(const ProtocolBuf::Warcorpsinfo_Pb& lineUps) {
  StartReplies replies;
  replies.warcorpsinfo_pb = std::make_shared<ProtocolBuf::Warcorpsinfo_Pb>(lineUps);
  return replies;
}

}  // namespace game
