#pragma once
#include "net/messages/Home.pb.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// An egg with what it holds today.
struct itemMeiriJi : Row {
  void InitData(const Getegginfo& egg);

  Part<Sprite> icon{this, "icon"}, iconbg{this, "iconbg"};
  Part<Label> labelTitle{this, "labelTitle"}, leave{this, "leave"};
  Part<Object> btnGet{this, "attach"}, labelHadAttach{this, "labelHadAttach"};
  ItemStrip rewards{this, "tranReward", {.scale = 0.8f, .perLine = 0}};
};

/// The player's eggs, each of which pays once a day for some days.
class PanelMeiRiJi final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelMeiRiJi,
                                   .skin = "Game/Home/PanelMeiRiJi",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void Initwrap(bool fliesIn);
  void resetNumber();
  void Claimed(int egg);

  std::vector<Getegginfo> listData;

  Part<Label> labelNum{this, "PanelContent/number"};
  Part<Object> btnOneKey{this, "PanelContent/BtnOneKey"};
  List<itemMeiriJi> wrap{this, "PanelScrollView/Child"};
};

}  // namespace game
