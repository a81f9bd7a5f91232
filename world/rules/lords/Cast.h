#pragma once
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/text/Format.h"
#include "world/players/Rows.h"

namespace game::world {

/// One of the made-up players whom every feature meets. He never grows.
struct Lord {
  std::string uid, name;
  std::string sentence;  // his answer to a private line
  int level = 0, vipLevel = 0, country = 0;
  int guild = 0;              // its id
  std::vector<int> generals;  // five, his favourite first
  int score = 0;              // the power of his line-up
  int quality = 0;            // of his cards, and of the frame of his head

  std::string Head() const { return "g_" + std::to_string(generals.front()); }
  /// Returns his words as a line of a chat.
  std::string Says(const std::string& words) const {
    return engine::Format("{0}^{1}^{2}^{3}^{4}", name, country, quality, Head(), words);
  }
  /// The id of his favourite's card.
  int Card() const;
};

struct Guild {
  int id = 0, country = 0;
  std::string name, notice;
};

/// A line of a ranking.
struct Ranked {
  const Lord* lord;  // null for the player
  int value, rank;   // ranks count from 1
};

/// The sixty lords and six guilds of the world, from cast.txt. No feature invents a player.
class Cast {
 public:
  Cast(std::string file, Rows& rows) : file(std::move(file)), rows(rows) {}

  /// Returns them from the weakest up: uids from 9001, levels 3 to 62, twenty a country, ten a
  /// guild.
  const std::vector<Lord>& Lords() const { return Load().lords; }
  const std::vector<Guild>& Guilds() const { return Load().guilds; }
  /// These return null if there is no such lord.
  const Lord* Find(const std::string& uid) const;
  const Lord* Named(const std::string& name) const;
  const Guild* FindGuild(int id) const;

  /// The members of a guild, the strongest first. He leads it.
  std::vector<const Lord*> MembersOf(int guild) const;
  /// Returns so many lords, the nearest to a level first.
  std::vector<const Lord*> Near(int level, int count) const;
  /// Returns all lords and the player, the highest value first. The player wins a tie.
  std::vector<Ranked> Ranking(const std::function<int(const Lord&)>& valueOf, int players) const;

 private:
  struct All {
    std::vector<Lord> lords;
    std::vector<Guild> guilds;
  };
  const All& Load() const;

  const std::string file;
  Rows& rows;
  mutable All all;  // read when first asked for
};

}  // namespace game::world
