#pragma once
#include "app/text/ItemData.h"
#include "ui/PanelBase.h"
#include "ui/buttons/GuideButton.h"
#include "ui/items/ItemReward.h"
#include "ui/lists/Copies.h"
#include "ui/lists/List.h"

namespace game {

/// Announces what the player has just received, or shows what an exchange yields and asks for his
/// word. Up to five items stand in a row, more of them scroll. Arguments: the `Items`, seconds
/// until it closes by itself, a line of text in place of the button. Whoever opens it sets the
/// rest.
class PanelCommonReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCommonReward,
                                   .skin = "Game/Item/PanelCommonReward",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha,
                                   .isCache = true};
  static constexpr int PEROW = 5;

  void TitleSet(const std::string& sprite);
  void TipSet(const std::string& text);
  void SetTwoButton(bool value);  // "yes" and "no" in place of the one button

  std::function<void()> onClickTrueDelegate;   // he confirmed
  std::function<void()> onClickFalseDelegate;  // it closed without that

  void Close() override;

 private:
  /// The parts that stand in both layouts, for few and for many items.
  struct Layout {
    Layout(PartOwner* owner, const std::string& path)
        : all(owner, path),
          title(owner, path + "/Sprite"),
          tip(owner, path + "/Tips"),
          text(owner, path + "/text", Optional),
          btnTrue(owner, path + "/BtnTrue1"),
          groupBtn(owner, path + "/clickCroup") {}
    Part<Object> all;
    Part<Sprite> title;
    Part<Label> tip, text;
    Part<Object> btnTrue, groupBtn;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void OnHideFront() override;
  void Confirm();

  bool HasRoom() const { return int(items.size()) <= PEROW; }
  Layout& Shown() { return HasRoom() ? few : many; }

  Items items;
  float timeSpan = 0;  // until it closes by itself; hardly any means never
  int shows = 0;
  Call closing;

  Layout few{this, "PanelContent/InfoSprite1"}, many{this, "PanelContent/InfoSprite2"};
  Copies<ItemReward> row{this, "PanelContent/InfoSprite1/grid"};
  Part<Object> scrolling{this, "PanelMove"}, scrollBar{this, "PanelContent/scrollBar"};
  List<ItemReward> lines{this, "PanelMove/Items", {.perLine = PEROW}};
  GuideButton guideOK{this, BtnId::PanelCommonReward_OK};
};

}  // namespace game
