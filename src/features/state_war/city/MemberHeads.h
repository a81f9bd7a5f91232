#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Another player's generals with their levels, and a mark on their leader
/// ("Game/StateWars/Members").
class MemberHeads {
 public:
  MemberHeads(PartOwner* owner, std::string path) : heads(owner, std::move(path)) {}

  /// Shows "card:level:leader|...". A card that the tables lack is left out.
  void Show(std::string_view mem);

 private:
  struct Head : Row {
    Part<Sprite> frame{this, "HeadBG"};
    Part<Sprite> icon{this, "HeadSprite"};
    Part<Label> level{this, "Lv"};
    Part<Object> leadIcon{this, "LeadIcon"};
  };

  Copies<Head> heads;
};

}  // namespace game
