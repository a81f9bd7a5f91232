#pragma once
#include <optional>

#include "app/text/Localization.h"
#include "battle/model/kinds/PlayerType.h"
#include "battle/model/line_ups/CorpsType.h"

namespace game {

class EndRequest;
class PlayerData;
class StartRequest;

/// What sets one kind of battle apart from the others.
struct BattleKind {
  PlayerType type;
  const char* name;
  std::optional<CorpsType> lineUp = CorpsType::PVE;

  /// Sends the request that begins it. Null for kinds that are never fought.
  void (*start)(StartRequest&) = nullptr;
  /// Sends the request of the victory dialog. Null where another dialog or the feature reports.
  void (*end)(EndRequest&) = nullptr;
  /// Copies what it takes to fight it again.
  void (*retry)(const PlayerData& from, PlayerData& to) = nullptr;

  bool pvp = false;       // the other side has balls too
  bool stars = false;     // they show while it is fought
  bool editOnly = false;  // there is no fight, only the line-up
  bool boss = false;      // scored by damage, so that a loss is no defeat

  bool againAfterWin = true, againAfterLoss = true;
  bool awaitsEnd = false;  // the victory dialog takes no clicks until the server has answered
  std::optional<TextId<>> quitQuestion = {};
};

const BattleKind& KindOf(PlayerType type);

}  // namespace game
