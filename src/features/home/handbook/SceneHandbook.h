#pragma once
#include "features/home/model/HandbookModel.h"
#include "ui/Toolkit.h"

namespace game {

/// A line of the handbook: the name of a rarity, or its generals.
class ItemHandbook final : public Row {
 public:
  void Show(const HandbookLine& line);

 private:
  struct Slot : Row {
    void Show(const HandbookItemData& item);
    Part<Sprite> frame{this, ""}, icon{this, "Icon"}, camp{this, "Not/Camp"}, pro{this, "Not/Pro"};
    Part<Label> name{this, "Not/Name"}, value{this, "SenteValue/ValueLabel"};
    Part<Object> senteValue{this, "SenteValue"}, flag{this, "Flag"}, mystery{this, "Mystery"};
  };

  Part<Object> mTitle{this, "Title"};
  Part<Label> rarity{this, "Title/label"};
  Copies<Slot> slots{this, "Generals"};
};

/// All generals by rarity, the collected ones in colour. With arguments it opens one's page at
/// once: 1 and a general, 2 and a card, or 3 and a `HandbookItemData`.
class SceneHandbook final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneHandbook,
                                  .skin = "Game/Handbook/SceneHandbook",
                                  .music = "scene_02home_music"};
  enum Mode { OfGeneral = 1, OfCard = 2, OfRecord = 3 };

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  std::vector<HandbookLine> Lines() const;

  Part<Object> content{this, "PanelContent"};
  /// All, then the countries by their numbers.
  Tabs countries{this, "SceneWarehouse.rBtn", {"BtnAll", "BtnWei", "BtnShu", "BtnWu", "BtnQun"}};
  List<ItemHandbook> wrap{this, "PanelMove/wrapContent", {.wrapType = UpSide}};
};

}  // namespace game
