#pragma once
#include <mutex>

#include "world/players/Accounts.h"
#include "world/players/Roles.h"
#include "world/players/Rows.h"
#include "world/servers/ChatServer.h"

namespace game::world {

/// What all servers of the world share. Whoever reads or changes it holds the lock.
struct Realm {
  /// `files` is the folder world/, `data` where the players are kept.
  Realm(const std::string& files, const std::string& data)
      : files(files),
        game("Protocol", files + "/answers"),
        war("StateWarProtocol", files + "/answers/war"),
        rows(files + "/tables"),
        accounts(data + "/accounts.json", secrets),
        roles(data + "/players", game, war) {}

  std::mutex lock;
  const std::string files;
  WorldClock clock;
  Trouble trouble{clock};
  Answers game, war;
  Rows rows;
  Secrets secrets;
  Accounts accounts;
  Roles roles;
  ChatServer chat{trouble, clock, secrets}, warChat{trouble, clock, secrets};
  std::string gameUrl, warUrl;

  struct Order {
    std::string uid;
    int payItem;
  };
  std::map<std::string, Order> orders;  // not paid yet
};

}  // namespace game::world
