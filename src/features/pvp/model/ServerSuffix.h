#pragma once
#include <string>
#include <string_view>

#include "engine/text/Numbers.h"

namespace game {

/// Returns the mark of a player's zone that follows his name where zones meet: ".S3".
inline std::string GetServerSuffix(std::string_view pname, std::string_view sname) {
  constexpr int kIosOffset = 10;
  const int zone = pname == "ios" ? engine::ToInt(sname) : 0;
  return ".S" + (zone > kIosOffset ? std::to_string(zone - kIosOffset) : std::string(sname));
}

}  // namespace game
