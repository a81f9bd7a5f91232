#pragma once
#include "features/star_mansion/model/StarBossTally.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// One help: how long it still runs, and what another purchase costs.
struct ItemLotBuff final : Row {
  void SetData(const StarSoulHelpInfo& sinfo, int64_t nowTime, int buyNum);

  Part<Sprite> icon{this, "icon"};
  Part<Label> nameText{this, "nameText"}, descText{this, "descText"}, buyText{this, "buyText"};
  Part<Object> sendBtn{this, "sendBtn"};
  ItemStrip itemGridView{this, "Price", {.style = ItemGridOptions::IconAddNumber}};
};

/// Sells the helps against the star boss, for their prop or else for gold. Argument 0: the
/// `StarHelps`.
class PanelLotBuff final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLotBuff,
                                   .skin = "Game/LotStar/View/PanelLotBuff",
                                   .layerType = LayerType::Player,
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

  void showView(const StarHelps& helps);

 private:
  enum class PaidWith { Prop = 0, Gold = 1 };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override { showView(args.Value<StarHelps>(0)); }
  void Buy(const StarSoulHelpInfo& help, int purchases);
  void Send(int helpId, PaidWith money);

  List<ItemLotBuff> wrap{this, "PanelMove/Warp", {.disableDragIfFits = true}};
};

}  // namespace game
