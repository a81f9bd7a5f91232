#pragma once
#include "net/messages/Classes.h"
#include "world/Visit.h"

// The skins that a player owns, and those that his generals wear.
namespace game::world {

bool HasSkin(int skin, const Visit& visit);
/// Does nothing if he has it already, or the table does not.
void GiveSkin(int skin, Visit& visit);

int WornSkin(int general, const Visit& visit);  // 0 = his plain look
void WearSkin(int general, int skin, Visit& visit);

/// The complete list, of all generals for whom he owns a skin.
ProtocolBuf::Resupshape_Pb AllWardrobes(const Visit& visit);

}  // namespace game::world
