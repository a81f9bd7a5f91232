#pragma once
#include <array>

#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/TextInput.h"

namespace game {

using namespace engine;

/// A small window for developers who try a battle from the keyboard: which side they play, and
/// what each function key sets off. There are two; what stands in them is kept until the client
/// ends.
class InputT final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  enum Team { Attacker, Defender };
  /// Skills with how many cast them together; the last key makes a skill ball instead.
  struct Form {
    int team = Attacker;
    std::array<std::string, 4> skills;
    std::array<std::string, 3> multiples;
  };
  static Form forms[2];

 protected:
  void Created() override;

 private:
  void KeepIn(std::string& text, const std::string& field);
  void ShowTeam();
  int windowID = 1;
};

}  // namespace game
