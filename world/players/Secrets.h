#pragma once
#include <string>
#include <vector>

namespace game::world {

/// Makes the words that open an account or a chat, and remembers them: no log may hold one.
class Secrets {
 public:
  std::string New();
  const std::vector<std::string>& All() const { return all; }

 private:
  std::vector<std::string> all;
};

}  // namespace game::world
