#pragma once

#include "net/messages/Player.pb.h"
#include "world/Visit.h"

namespace game::world {

// The guilds as one player's world has them: the six of the cast, and the one that he has founded.
// What belongs to his guild lies in his notes under "guild/", and goes when he leaves it.

enum Post { kMember = 0, kDeputy = 9, kLeader = 10 };

struct GuildMate {
  const Lord* lord;
  int post;
};

struct GuildState {
  int id = 0, country = 0, level = 1;
  std::string name, notice;
  std::vector<GuildMate> lords = {};  // the strongest first; the player is not among them
  bool isOwn = false;
  int power = 0;  // of all members

  int Size() const { return int(lords.size()) + isOwn; }
  /// Returns null if the lord is no member.
  const GuildMate* Mate(const std::string& uid) const;
};

inline bool HasGuild(const Visit& visit) { return visit.Main().union_id() != 0; }
int OwnPost(const Visit& visit);

/// Returns all guilds, the most powerful first.
std::vector<GuildState> AllGuilds(const Visit& visit);
std::optional<GuildState> FindGuild(int id, const Visit& visit);
inline std::optional<GuildState> OwnGuild(const Visit& visit) {
  return FindGuild(visit.Main().union_id(), visit);
}
/// Returns 0, or an empty text, for a lord whom the player has thrown out.
int GuildIdOf(const Lord& lord, const Visit& visit);
std::string GuildNameOf(const Lord& lord, const Visit& visit);

/// Makes a guild the player's own, with him in this post.
void EnterGuild(const GuildState& guild, int post, Visit& visit);
void LeaveGuild(Visit& visit);
/// Takes a lord into the player's guild, or changes his post. Without a post he leaves it.
void SetMate(const Lord& lord, std::optional<int> post, Visit& visit);

}  // namespace game::world
