#pragma once
#include <functional>
#include <memory>

#include "app/text/ItemData.h"
#include "battle/model/BattleTypes.h"
#include "battle/model/kinds/StartReplies.h"
#include "engine/objects/Owner.h"
#include "net/Messages.h"

// The requests with which the kinds of battle begin and end. `BattleKind` says which has which.
namespace game {

class PlayerData;

/// Asks the server for leave to fight. A reply that comes after its owner has gone is not heard.
class StartRequest {
 public:
  engine::Owner& owner;
  PlayerData& battle;
  std::function<void(const StartReplies*)> answered;  // with null when the start failed
};

struct Starts {
  using Start = void(StartRequest&);
  static Start AtOnce, Stage, Expedition, MapPoint, City, JingZhou, Arena, WorldBoss, GuildBoss,
      Dungeon, Carriage, Ladder, Lane, Treasure, Friend, Tower, Elite, GuildWar;
};

/// What an end request and its reply hold. Each kind fills what it has.
struct BattleEnd {
  std::shared_ptr<const Reqendwar_Pb> reqendwar_Pb;
  std::shared_ptr<const Resendwar_Pb> resendwar_Pb;
  std::shared_ptr<const Resunionendwar_Pb> resunionendwar_Pb;
  Items rewards;
};

/// Reports the result of a stage. The experience among the rewards is credited at once.
class EndRequest {
 public:
  engine::Owner& owner;
  int stageId;
  const Endwar_Pb& result;
  std::vector<CardStatus> attackers, defenders;
  std::function<void(const BattleEnd*)> answered;  // with null when no reply came
};

struct Ends {
  using End = void(EndRequest&);
  static End Stage, Expedition, Dungeon, Treasure, Tower, Elite;
};

/// Adds the last experience among the rewards to the player's.
void CreditExperience(const Items& rewards);

}  // namespace game
