#pragma once
#include "app/tables/ItemTables.h"
#include "engine/widgets/text/Label.h"
#include "ui/PanelBase.h"
#include "ui/lists/List.h"

namespace game {

/// One place where an item can be had.
struct ItemSourceCpt : Row {
  void InitData(const ItemSourceInfo& source);
  Part<Sprite> SpritePic{this, "SpritePic"};
  Part<Label> LabelName{this, "LabelName"}, LabelDes{this, "LabelDes"}, labelGO{this, "LabelGO"};
};

/// Says what an item is and where it can be had; a click on a place leads there.
class PanelItemSkip final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelItemSkip,
                                   .skin = "Game/Item/PanelItemSkip",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  void OnSetArgs(const Args& args) override;  // the kind and id of the item
  void GoTo(const ItemSourceInfo& source);

  Part<Label> labelName{this, "LabelName"}, labelDes{this, "LabelDes"};
  Part<Sprite> spriteItemBG{this, "SpriteItemBG"}, spriteItem{this, "SpriteItemBG/SpriteItem"};
  List<ItemSourceCpt> sources{this, "PanelScrollView/WarpContent"};
  std::vector<ItemSourceInfo> itemSources;
};

}  // namespace game
