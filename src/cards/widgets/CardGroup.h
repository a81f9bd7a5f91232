#pragma once
#include "cards/model/choosing/CardGroups.h"
#include "cards/widgets/CardItem.h"

namespace game {

/// A line of a card list: as many tiles as its skin has room for. In the first line of a group the
/// title stands in place of the first tile.
class CardGroup : public Row {
 public:
  enum class Kind { Plain = 1, WithPriority = 2, Weapons = 3 };
  using Marker = std::function<void(CardItem& tile, const CardModel& card)>;

  /// Fills the line; `mark` then sets the screen's own marks on each tile that shows a card.
  void InitCardGroup(const CardGroupItemBag& line, Kind kind, const Marker& mark);

  /// Returns the tile of a card among the lines that a list has in sight; empty if it is not in
  /// sight.
  static Ref<CardItem> FindTile(ListBase& list, int record);

 private:
  void FindTiles();

  std::vector<Ref<CardItem>> cardItemList;
  Part<Object> titleTrans{this, "sprite_title"};
  Part<Label> mTitle{this, "sprite_title/Label"};
  Part<Sprite> icon{this, "sprite_title/icon"};
  Part<Object> grid{this, "grid_contant"};
};

/// The tabs of a card list, in the order in which they stand.
inline constexpr std::array kCardGroupings{GROUP_TYPE::Quality, GROUP_TYPE::Level,
                                           GROUP_TYPE::Country, GROUP_TYPE::Profession};
inline std::vector<std::string> CardTabNames() {
  return {"Btn_01_btnQuality", "Btn_02_btnLevel", "Btn_04_btnForces", "Btn_03_Profession"};
}

}  // namespace game
