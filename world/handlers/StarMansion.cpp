/*
 * Registers the handlers of the star board, the boss and the treasures, and keeps two counts in
 * the stored reply to Reqgetwarhints_Pb. UpdateStarHints computes both anew at login, on a new day
 * and when experience or a level is gained.
 */
#include "net/messages/Shops.pb.h"
#include "world/handlers/star_mansion/Stars.h"
#include "world/rules/Unlocks.h"

// The star mansion and the treasure hunt.
namespace game::world {

bool HasUnlocked(StarUnlock unlock, const Visit& visit) { return HasUnlocked(int(unlock), visit); }

void UpdateStarHints(Visit& visit) {
  auto& hints = visit.role.game.Change(Msg::Reqgetwarhints_Pb);
  // What is still locked counts as 0, whatever would be left of it.
  hints.set_treasure_num(HasUnlocked(StarUnlock::Treasure, visit) ? TreasureResetsLeft(visit) : 0);
  hints.set_star_soul_fast_free_num(
      HasUnlocked(StarUnlock::Boss, visit) ? FreeQuickCollections(visit) : 0);
}

void AddStarMansion(Handlers& handlers) {
  AddStarBoard(handlers);
  AddStarBoss(handlers);
  AddTreasureHunt(handlers);
  AddTreasureRaffle(handlers);
  handlers.OnLogin(UpdateStarHints);
  handlers.OnNewDay(UpdateStarHints);
  // A higher level may unlock one of the two, so the counts cannot wait for the next login.
  handlers.OnGain([](const ItemData& item, Visit& visit) {
    if (item.type == ItemType::Exp || item.type == ItemType::Lv) UpdateStarHints(visit);
  });
}

}  // namespace game::world
