#pragma once
#include <nlohmann/json_fwd.hpp>

#include "world/Realm.h"
#include "world/servers/HttpServer.h"

namespace game::world {

/// The makers' web platform: which zones there are, accounts, the login check, direct payment. What
/// it tells lies in platform.json.
class WebPlatform {
 public:
  explicit WebPlatform(Realm& realm) : realm(realm) {}

  /// Zones, notices and the login check; `path` is what stands behind the platform's address.
  HttpAnswer Serve(const std::string& path, const HttpQuestion& question);
  /// The account service, which has an address of its own.
  HttpAnswer ServeAccounts(const HttpQuestion& question);

 private:
  nlohmann::json Zones(const HttpQuestion& question);
  nlohmann::json LastLogin(const std::string& account);
  nlohmann::json RolesOf(const std::string& account);
  std::string FindGuest(const std::string& device);
  nlohmann::json CheckGuest(const std::string& device);

  Realm& realm;
};

}  // namespace game::world
