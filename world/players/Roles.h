#pragma once
#include <string>

#include "world/players/Kept.h"

namespace game::world {

/// One player in one zone, as the servers know him.
struct Role {
  std::string uid, account, zone;
  Kept game, war;
  /// What the game server tells him with its next reply, whatever he asks.
  std::vector<std::pair<int, std::string>> news = {};

  /// Tells the player something; from then on the server knows it too.
  void Tell(int id, const Message& message);
};

/// All players, kept in a file each: a second start of the world finds them as they were.
class Roles {
 public:
  Roles(std::string folder, Answers& game, Answers& war);

  /// Whoever asks without having logged in is a newcomer who is not kept.
  Role& Of(const std::string& uid);
  Role& Create(const std::string& account, const std::string& zone);
  std::vector<Role*> In(const std::string& zone, const std::string& account);
  /// The role with a name, or none.
  Role* Named(const std::string& name);
  std::vector<Role*> All();

  /// Gives the roles of one account to another.
  void Move(const std::string& from, const std::string& to);

  /// Writes a role down if it has changed.
  void Save(Role& role);

 private:
  std::unique_ptr<Role> Load(const std::string& file) const;
  std::unique_ptr<Role> Make(const std::string& uid) const;
  void Write(const Role& role) const;
  std::string FileOf(const Role& role) const { return folder + "/" + role.uid + ".txt"; }

  const std::string folder;
  Answers &game, &war;
  std::map<std::string, std::unique_ptr<Role>> roles, strangers;
};

}  // namespace game::world
