#pragma once
#include "app/text/ItemData.h"
#include "engine/widgets/Sprite.h"
#include "net/LogicBase.h"
#include "ui/items/ItemGridOptions.h"

namespace game {

class ItemGridView;
class ItemSkipCpt;

/// Knows what each kind of item looks like: its picture, frame, name and words, and the tip that
/// tells of it. Whoever shows an item asks here.
class LogicItem final : public LogicBase {
 public:
  enum ItemBGType { Type_88, Type_55 };  // large and small frames

  /// An item that is in no table leaves the icon as it is.
  static void SetItemSprite(Sprite& icon, ItemType type, int id);
  static void SetItemSprite(Sprite& icon, const ItemData& item) {
    SetItemSprite(icon, item.type, item.id);
  }

  static std::string GetItemName(ItemType type, int id);
  static std::string GetItemName(const ItemData& item) { return GetItemName(item.type, item.id); }
  static std::string GetItemDescribe(ItemType type, int id);
  static int GetItemQuality(ItemType type, int id);  // 0 = the kind has no quality

  /// The frame in the colour of a quality.
  static void SetItemBG(Sprite& frame, int quality, ItemBGType size = Type_88);
  static void SetItemBG(Sprite& frame, ItemType type, int id, ItemBGType size = Type_88) {
    SetItemBG(frame, GetItemQuality(type, id), size);
  }
  /// Gives the icon the size of its picture, or less where that is too large for the frame.
  static void SetSpritePerfect(Sprite& icon, const Sprite& frame);

  /// A finger that rests on the object calls up what there is to know about the item.
  static void CommonItemTips(Object& target, const ItemData& item);

  /// The same for a head that is shown without a card.
  static void CreateCardTipByGeneralId(int generalId, Sprite& head);

  /// A click on the object shows where the item can be had.
  static ItemSkipCpt& AddItemSkip(Object& object, ItemType type, int id);

  /// A new grid of items below the parent; null when there is no skin for the style. Screens that
  /// fill it more than once use an `ItemStrip`.
  static Ref<ItemGridView> CreateItemGridView(Object& parent, Vector3 position, Items items,
                                              ItemGridOptions options = {});
  static Ref<ItemGridView> CreateItemGridView(Object& parent, Vector3 position, Items items,
                                              int perLine);
  /// The same for a packed text, "8:301:5|1:0:500".
  static Ref<ItemGridView> CreateItemGridView(Object& parent, Vector3 position,
                                              std::string_view items, ItemGridOptions options = {});
  static Ref<ItemGridView> CreateItemGridView(Object& parent, Vector3 position,
                                              std::string_view items, int perLine);

  bool kingRichBoxSkip = true;  // chests of the treasure hunt open without their show
};

}  // namespace game
