#pragma once
#include "net/messages/Common.pb.h"
#include "world/Visit.h"

// A card on a banner has left the card bag, and is kept here. It can be improved like any other.
namespace game::world {

std::vector<ProtocolBuf::Gbagitem> BannerCards(const Visit& visit);
/// Returns nothing if no such card is on a banner.
std::optional<ProtocolBuf::Gbagitem> BannerCard(int record, const Visit& visit);

void MoveToBanner(int record, Visit& visit);
void ReturnToBag(int record, Visit& visit);
/// Returns false if no such card is on a banner.
bool ChangeBannerCard(const ProtocolBuf::Gbagitem& change, Visit& visit);

}  // namespace game::world
