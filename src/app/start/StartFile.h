#pragma once
#include <functional>
#include <stdexcept>
#include <string>

namespace game {

struct AppData;

/// The client cannot start; the text is for the player.
struct StartFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The built-in file "entry": where the servers are and what is logged.
class StartFile {
 public:
  /// Fills the start-up values and sets up the log. Fails when the file or a required value is
  /// missing. `setUrl` may put other addresses in place of those in the file.
  static void Read(AppData& data, const std::function<void(std::string&)>& setUrl = {});
};

}  // namespace game
