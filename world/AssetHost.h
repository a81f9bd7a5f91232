#pragma once
#include <map>
#include <string>

#include "world/servers/HttpServer.h"

namespace game::world {

/// Serves the client's updates: each folder below tables/ is a bundle, packed when the client first
/// asks.
class AssetHost {
 public:
  explicit AssetHost(std::string files) : files(std::move(files)) {}
  HttpAnswer Serve(const std::string& name);

 private:
  void PackAll();
  std::string Notice() const;

  const std::string files;  // the folder world/
  std::map<std::string, std::string> packed;
};

}  // namespace game::world
