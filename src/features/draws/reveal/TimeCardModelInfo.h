#pragma once
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The colours of quality that the reveal tells apart. Purple and better is a great card.
enum RevealColor { RevealWhite = 1, RevealGreen, RevealBlue, RevealPurple, RevealRed };

/// Returns the colour in which a reward is revealed: a card's own, blue for any other item.
int RevealColorOf(const ItemData& reward);
/// Returns false for a card that the tables do not know.
bool CanBeRevealed(const ItemData& reward);

/// The face of a drawn card: a general, or an item on a card of its own.
class TimeCardModelInfo final : public Row {
 public:
  void InitPanelItemCard(const ItemData& reward);

 private:
  Part<Object> general{this, "General"};
  Part<Object> itemCard{this, "ItemCard"};
  Part<Label> itemName{this, "ItemCard/Name"};
  ItemStrip item{this, "ItemCard/TextureModel", {.scale = 1.8f, .pivot = Pivot::Center}};
};

}  // namespace game
