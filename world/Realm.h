#pragma once
#include <mutex>

#include "world/Hooks.h"
#include "world/players/Accounts.h"
#include "world/players/DataFolder.h"
#include "world/players/Roles.h"
#include "world/players/Rows.h"
#include "world/rules/lords/Cast.h"
#include "world/servers/ChatServer.h"

namespace game::world {

/// What all servers of the world share. Whoever reads or changes it holds the lock.
struct Realm {
  /// `files` is the folder world/, `data` where the players are kept.
  Realm(const std::string& files, const std::string& data)
      : files(files),
        folder(data),
        game("Protocol", files),
        war("StateWarProtocol", files, "war/"),
        rows(TableFiles::WithMade(files + "/tables")),
        cast(files + "/cast.txt", rows),
        accounts(data + "/accounts.json", secrets),
        roles(data + "/players", game, war, accounts) {}

  std::mutex lock;
  const std::string files;
  const DataFolder folder;
  WorldClock clock;
  int lastBeat = 0;
  Trouble trouble{clock};
  Answers game, war;
  Rows rows;
  const Cast cast;
  Hooks hooks;
  Secrets secrets;
  Accounts accounts;
  Roles roles;
  ChatServer chat{trouble, clock, secrets}, warChat{trouble, clock, secrets};
  std::string gameUrl, warUrl;
  std::string picturesUrl;  // of the folder world/pictures/, on the asset host
  std::string pagesUrl;     // of world/pages/, which an event's value writes as "{pages}"

  struct Order {
    std::string uid;
    std::string table;  // of what is bought, with the column "price"
    int payItem;
    std::function<void(Visit&)> deliver;
  };
  std::map<std::string, Order> orders;  // not paid yet
};

}  // namespace game::world
