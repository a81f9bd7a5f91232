#pragma once
#include "app/text/ItemData.h"
#include "engine/objects/Component.h"

namespace game {
using namespace engine;

struct ItemSkipInfo;

/// Leads from wherever an item is missing to the places where it can be had.
class ItemSkipCpt final : public Component {
 public:
  void SetData(ItemType type, int id);

 protected:
  void Created() override;

 private:
  ItemType itemType{};
  int itemId = 0;
  const ItemSkipInfo* itemSkipInfo = nullptr;
};

}  // namespace game
