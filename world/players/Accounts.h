#pragma once
#include <map>
#include <optional>
#include <string>

#include "world/players/Secrets.h"

namespace game::world {

/// The accounts of the web platform. Passwords are kept salted and hashed.
class Accounts {
 public:
  struct Result {
    int ret = 0;  // 1 = done, below 0 what was wrong
    std::string id = {}, token = {};
    std::vector<std::string> twins = {};  // other accounts with the same name and password
  };
  // Answers to a login.
  static constexpr int kNoSuchName = -2, kWrongPassword = -3;
  // Answers to a registration.
  static constexpr int kNameTaken = -2, kNotAllowed = -3, kNotKept = -8;

  Accounts(std::string file, Secrets& secrets);

  Result Register(const std::string& name, const std::string& password);
  Result LogIn(const std::string& name, const std::string& password);
  /// A guest's account is named by his device.
  static std::string GuestOf(const std::string& device) { return kGuest + device; }
  static bool IsGuest(const std::string& id) { return id.starts_with(kGuest); }
  Result LogInGuest(const std::string& id) { return Admit(id); }

  /// The login into a zone: a session, if the token is the one that the account was given.
  std::optional<std::string> Enter(const std::string& id, const std::string& token,
                                   const std::string& zone);
  /// Returns nothing if the device is named like a registered account.
  std::optional<std::string> EnterAsGuest(const std::string& device, const std::string& zone);
  struct Session {
    std::string account, zone;
    std::string uid = {};  // of the role that has logged in with it
  };
  /// Returns an empty one if there is no such session.
  Session Of(const std::string& session) const;
  void SetRole(const std::string& session, const std::string& uid);
  /// Returns the zone that the account was in last, or "" if it has not been in any.
  std::string LastZone(const std::string& account) const;

  /// Name and hashed password of an account, for the files of its roles. Empty for a guest.
  std::string LoginOf(const std::string& id) const;
  /// Takes such a login back if the account is unknown.
  void Restore(const std::string& id, const std::string& login);

 private:
  static constexpr const char* kGuest = "guest-";
  struct Account {
    std::string id, salt, hash;
  };
  Result Admit(const std::string& id);
  std::string Open(Session session);
  void Save() const;

  const std::string file;
  Secrets& secrets;
  // By name. Roles from another machine may bring along a second one of a name.
  std::multimap<std::string, Account> accounts;
  std::map<std::string, std::string> tokens;  // by account
  std::map<std::string, Session> sessions;
  std::map<std::string, std::string> lastZones;  // by account
};

}  // namespace game::world
