#pragma once
#include <string>

#include "world/players/Accounts.h"
#include "world/players/Kept.h"
#include "world/players/Notes.h"

namespace game::world {

/// The starts: the folders of world/starts/. A role without one begins with the plain answers.
inline constexpr const char *kNewcomer = "newcomer", *kVeteran = "veteran";

/// One player in one zone, as the servers know him.
class Role {
 public:
  Role(std::string uid, std::string start, Answers& game, Answers& war)
      : uid(std::move(uid)), start(start), game(game, start), war(war, start) {}

  const std::string uid, start;
  std::string account, zone;
  Kept game, war;
  Notes notes;
  Notes today;             // emptied when the day turns
  bool isPresent = false;  // from his login until another role of his account logs in
  /// What the game server tells him with its next reply, whatever he asks.
  std::vector<std::pair<int, std::string>> news;

  bool IsNewcomer() const { return start == kNewcomer; }
  bool IsVeteran() const { return start == kVeteran; }

  /// Tells the player something; from then on the server knows it too.
  void Tell(int id, const Message& message);

  // --- For the server: a request changes all that it has to, or nothing

  bool HasChanged() const;
  /// What has changed since the last `Commit` stays.
  void Commit();
  /// Takes back what has changed since the last `Commit`, with the news of it.
  void Undo();
  bool isUnsaved = false;

 private:
  Notes notesBefore, todayBefore;
  std::vector<std::pair<int, std::string>> newsBefore;
};

/// All players, kept in a file each: a second start of the world finds them as they were. A file
/// that cannot be read is set aside, and its uid is never dealt out again. Each file also holds the
/// login of its account, for the case that the file of the accounts is lost.
class Roles {
 public:
  Roles(std::string folder, Answers& game, Answers& war, Accounts& accounts);

  /// Returns null if there is no such role.
  Role* Find(const std::string& uid);
  /// Whoever asks before he has logged in. He is not kept.
  Role& Stranger() { return stranger; }
  Role& Create(const std::string& account, const std::string& zone, const std::string& start);
  std::vector<Role*> In(const std::string& zone, const std::string& account);
  /// Returns null if no role in the zone has the name.
  Role* Named(const std::string& name, const std::string& zone);
  std::vector<Role*> All();

  /// Gives the roles of one account to another.
  void Move(std::string from, const std::string& to);
  /// Gives the account that has just logged in the roles of its twins.
  void Join(const Accounts::Result& login) {
    for (const std::string& twin : login.twins) Move(twin, login.id);
  }

  /// Commits what has changed, and hands the role's file over to `engine::Saves`.
  void Save(Role& role);

 private:
  std::unique_ptr<Role> Load(const std::string& file) const;
  void Write(const Role& role) const;

  const std::string folder;
  Answers &game, &war;
  Accounts& accounts;
  std::map<std::string, std::unique_ptr<Role>> roles;
  Role stranger{"", "", game, war};
  int lastUid = 10000;
};

}  // namespace game::world
