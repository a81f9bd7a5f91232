#pragma once
#include <optional>
#include <string>
#include <vector>

#include "net/web/Json.h"

namespace game {

/// A zone of the game, as the web platform tells of it.
struct Server {
  enum Status { Crowded = 1, Smooth = 2, Maintained = 3, Recommended = 4, New = 5 };

  int id = 0;  // 0 when the player chose it by a role that he has there
  std::string name;
  std::string sname;  // by which its game server knows it
  std::string url;
  int status = 0;

  /// Returns nothing, with one log line, if the platform has left something out.
  static std::optional<Server> Read(const Json& json);
  /// The platform lists zones that nobody can enter yet.
  static bool IsClosed(const std::string& url) { return url == "http://1"; }
};

/// A zone in which the account has a role.
struct UserServer {
  std::string name, sname, url;
  int status = 0;
  std::string roleName, roleLv, roleVipLv;

  static std::optional<UserServer> Read(const Json& json);
  Server ToServer() const { return {0, name, sname, url, status}; }
};

/// Says that the game is being maintained.
struct StopNotice {
  std::string title, content, url;  // without an address the content is all there is
  int start_time = 0, stop_time = 0;

  static std::optional<StopNotice> Read(const Json& json);
  bool IsDue(double unixSeconds) const {
    return !content.empty() && unixSeconds > start_time && unixSeconds < stop_time;
  }
};

/// The zone that the account entered last.
struct ResGetLastLogin {
  std::optional<Server> server;
  std::optional<StopNotice> stop_notice;
  bool inner = false;  // the account may test what is not public yet

  static ResGetLastLogin Read(const Json& json);
};

/// A part of the list of all zones.
struct ResGetServer {
  int max = 0;  // how many there are
  std::vector<Server> servers;
  std::vector<UserServer> user;

  static std::optional<ResGetServer> Read(const Json& json);
};

/// The chapters of the list of zones: first the player's own roles, then twenty zones each, the
/// newest zones first.
class ServerDirectory {
 public:
  static constexpr int kZones = 20;
  explicit ServerDirectory(int zones = 0) : zones(zones) {}

  int Count() const { return (zones + kZones - 1) / kZones + 1; }
  int First(int chapter) const { return Last(chapter) - kZones + 1; }
  int Last(int chapter) const { return (Count() - chapter) * kZones; }
  friend bool operator==(const ServerDirectory&, const ServerDirectory&) = default;

 private:
  int zones;
};

}  // namespace game
