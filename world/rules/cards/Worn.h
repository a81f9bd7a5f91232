#pragma once
#include <array>

#include "net/messages/Cards.pb.h"
#include "world/Visit.h"

namespace game::world {

// The equipment that the player owns, and who wears it.

inline constexpr int kWornSlots = 4;
inline constexpr Report kPieceIsWorn{2302};

/// Returns null if he has no such piece. The pointer is valid until his equipment changes.
const ProtocolBuf::Newequipitem* PieceOf(int record, const Visit& visit);
Row RowOfPiece(const ProtocolBuf::Newequipitem& piece, const Visit& visit);
/// Returns whether a record of the bag stands for a piece that a general wears.
bool IsWorn(const ProtocolBuf::Storageitem& record, const Visit& visit);

/// The uses that are left of an enchant and one more, so that 0 is one that was never learned.
int& LearnedNote(const Row& enchant, Visit& visit);
/// The column "study_need" of an enchant names the scroll that teaches it.
void LearnEnchant(const Row& enchant, int scrolls, Visit& visit);

/// The records of a card's pieces by slot; 0 for an empty one.
std::array<int, kWornSlots> WornBy(const ProtocolBuf::Gbagitem& card);
/// Returns whether a card may be given up: it stands in no line-up, is not away, and carries
/// neither stones nor pieces, which would be lost with it.
bool IsIdle(const ProtocolBuf::Gbagitem& card);
/// Returns "suit:pieces worn|...".
std::string SuitsOf(const ProtocolBuf::Gbagitem& card, const Visit& visit);

}  // namespace game::world
