#pragma once
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Claims.h"

// The parts of the feature "cards", and what they share.
namespace game::world {

inline constexpr Report kNoSuchCard{2001}, kCardIsInUse{2002}, kWrongKindOfCard{2003};

/// Feeding, advance, rebirth and star-up.
void AddCardGrowth(Handlers& handlers);
/// Selling, releasing, resetting and inheriting.
void AddCardBag(Handlers& handlers);
/// The soul shop and the skins.
void AddCardShops(Handlers& handlers);

/// A copy of one of his cards; refuses and returns nothing if he has no such card.
std::optional<ProtocolBuf::Gbagitem> OwnCard(int record, Visit& visit);
/// The same for a card that also stands in no line-up, is not away and carries nothing.
std::optional<ProtocolBuf::Gbagitem> IdleCard(int record, Visit& visit);
/// Takes idle cards away and returns them. Refuses, and returns an empty list, if the list is empty
/// or one of them cannot be taken.
std::vector<ProtocolBuf::Gbagitem> UseUpCards(const google::protobuf::RepeatedField<int>& records,
                                              Visit& visit);

/// The row of a card that exists.
Row RowOfCard(const ProtocolBuf::Gbagitem& card, const Visit& visit);
/// Returns whether it is an experience or universal card.
bool IsMaterial(const ProtocolBuf::Gbagitem& card, const Visit& visit);

}  // namespace game::world
