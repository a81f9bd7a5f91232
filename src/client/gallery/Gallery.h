#pragma once
#include <string>

#include "engine/objects/Component.h"

namespace game {

/// Pages that show what the engine can do, each drawn and alive: an index of them, and three
/// screens that lead to one another as they will in the game.
class Gallery final : public engine::Component {
 public:
  /// Shows a page by the name of its skin, in place of the one before.
  static void Open(const std::string& page = "Index");

 protected:
  void Frame() override;

 private:
  void Show(const std::string& page);
  std::string shown;
  engine::Ref<engine::Object> page;
};

}  // namespace game
