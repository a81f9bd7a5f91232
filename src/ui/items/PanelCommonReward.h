#pragma once
#include "app/text/ItemData.h"
#include "ui/PanelBase.h"
#include "ui/buttons/GuideButton.h"
#include "ui/items/ItemReward.h"
#include "ui/lists/Copies.h"
#include "ui/lists/List.h"

namespace game {

/// Shows what the player has just received, or asks him to confirm what an exchange yields. Up to
/// five items stand in a row; more of them scroll.
/// Arguments: 0 the `Items`, 1 seconds until it closes by itself, 2 a text in place of the button.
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

  std::function<void()> onClickTrueDelegate;  // called when the player confirms
  /// Called when the dialog closes unconfirmed, or the next rewards take its place.
  std::function<void()> onClickFalseDelegate;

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
  float timeSpan = 0;  // seconds until it closes by itself; about 0 means never
  int shows = 0;
  Call closing;

  Layout few{this, "PanelContent/InfoSprite1"}, many{this, "PanelContent/InfoSprite2"};
  Copies<ItemReward> row{this, "PanelContent/InfoSprite1/grid"};
  Part<Object> scrolling{this, "PanelMove"}, scrollBar{this, "PanelContent/scrollBar"};
  List<ItemReward> lines{this, "PanelMove/Items", {.perLine = PEROW}};
  GuideButton guideOK{this, BtnId::PanelCommonReward_OK};
};

}  // namespace game
