#pragma once
#include "app/text/ItemData.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// One reward in a cell that a skin has made: picture, frame, how many, and whether it is sure.
class ItemReward final : public Row {
 public:
  void InitData(const ItemData& item);

 private:
  Part<Sprite> bg{this, "bg"}, icon{this, "icon"};
  Part<Label> number{this, "number", Optional}, names{this, "name", Optional};
  Part<Object> probtab{this, "probtab", Optional};  // the mark of a reward that may not come
};

}  // namespace game
