#pragma once
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "world/handlers/Handlers.h"

namespace game::world {

// The parts of the feature "equipment", and what they share.

inline constexpr Report kAtItsHighest{2301};

/// Skill levels, and the five pieces that a general is born with.
void AddOwnGrowth(Handlers& handlers);
void AddStones(Handlers& handlers);
/// Wearing, refining and enchanting, and the shop that takes what is left of released pieces.
void AddPieces(Handlers& handlers);
void AddPieceShop(Handlers& handlers);
void AddForge(Handlers& handlers);
void AddDivineWeapons(Handlers& handlers);

}  // namespace game::world
