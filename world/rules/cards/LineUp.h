#pragma once
#include <optional>

#include "world/rules/cards/Strength.h"

// The line-up messages of every kind of fight:
//
//     *answer.mutable_warcorpsinfo_pb() = Fight(SideOf(visit, asked.atk_id()), SideOf(visit,
//     lord));
namespace game::world {

/// The members of all line-ups that the world keeps are in the message `Resupcorpsmem_Pb`, with the
/// line-up's kind as their `c_id`.
inline constexpr int kCampaignLineUp = 1;
inline constexpr int kLineUpSize = 5;

/// Who fights on one side.
struct Side {
  std::string uid;
  int leader = 0;  // the `id` of one of the generals
  std::vector<ProtocolBuf::Generalinfo_Pb> generals;
  std::optional<ProtocolBuf::Goddess> goddess;
  Power power;  // of all together
};

/// The records of the cards in a line-up that the world keeps, the leader first.
std::vector<int> MembersOf(const Visit& visit, int lineUp);

/// A line-up that the world keeps.
Side SideOf(const Visit& visit, int lineUp = kCampaignLineUp);
/// The cards that a request names by their records; the first leads. Cards that are not his, and
/// those beyond five, are left out: refuse the fight if `generals` is empty.
Side SideOf(const Visit& visit, std::span<const int> records);
/// A lord's five par cards, led by his favourite.
Side SideOf(const Visit& visit, const Lord& lord);

/// The level of the strongest lord whom his line-up outweighs, and never more than his own: foes of
/// this level suit him.
int FittingLevel(const Visit& visit);

/// Without a defender the client takes the foes from its tables. A helper is a friend's general.
ProtocolBuf::Warcorpsinfo_Pb Fight(const Side& attacker, const std::optional<Side>& defender = {},
                                   const ProtocolBuf::Generalinfo_Pb* helper = nullptr);

/// The same message in the class of the country war's server, which has the same fields.
void CopyForWarServer(const ProtocolBuf::Warcorpsinfo_Pb& fight, Message& copy);

}  // namespace game::world
