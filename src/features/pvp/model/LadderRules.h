#pragma once
#include "features/activities/model/ShopTally.h"
#include "features/pvp/model/BestKingNpcInfo.h"
#include "features/pvp/model/BestKingTables.h"
#include "net/Messages.h"

namespace game {

/// Returns the name of a tier, or "" if there is no such tier.
std::string TierName(int tier);
/// Returns "12/30", or the credit alone in the highest tier.
std::string CreditText(int credit, int tier);
/// The mark of the player's own zone, which the names of NPCs carry too.
std::string OwnServerSuffix();
/// The prop that a fight costs once the free ones are used.
ItemData LadderProp();

/// A rival as the ladder's dialogs show him, whether player or NPC.
struct Opponent {
  static Opponent Of(const BestKingNpcInfo& npc, std::string name);
  static Opponent Of(const Musduserinfo& player, std::string name);

  std::string uid, name;
  std::string suffix;  // of his zone
  std::optional<BestKingNpcInfo> npc;
  int score = 0, tier = 0;
  std::string head;
  int headQuality = 0;
};

/// One place for each entry of an offer. It is empty where the entry is broken or its rival
/// unknown.
std::vector<std::optional<Opponent>> OfferedRivals(const Resmultsportscanatk_Pb& offer);

/// One fight of the ladder's log.
struct LadderLogLine {
  /// Returns nothing for a line of an unknown kind, or one that is too short.
  static std::optional<LadderLogLine> Parse(std::string_view line);

  std::string info;
  bool won = false;
  int time = 0;
};

/// The honor shop during one visit: what the player has bought, and what goods cost now.
class HonorStock : public ShopTally {
 public:
  HonorStock() : ShopTally(All<BestKingMallPropInfo>()) {}

  /// Returns the goods without what is sold out for good, and with what is sold out today at the
  /// end.
  std::vector<BestKingMallPropInfo> Shelves() const;
  bool HasReachedLimit(const BestKingMallPropInfo& goods) const {
    return Bought(goods) >= goods.sell_num;
  }
};

}  // namespace game
