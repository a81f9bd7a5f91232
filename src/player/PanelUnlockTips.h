#pragma once
#include "engine/widgets/PictureWidget.h"
#include "player/model/UnlockInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// Presents a feature: it has just opened, or what it still waits for.
class PanelUnlockTips final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelUnlockTips,
                                   .skin = "Game/User/PanelUnlockTips",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnDestroyFront() override;

  const UnlockInfo* feature = nullptr;
  Part<PictureWidget> picture{this, "Texture"};
  Part<Sprite> lock{this, "Lock"};
  Part<Label> words{this, "Lock/Label"};
  Part<Object> btnGo{this, "BtnGo"}, btnClose{this, "BtnClose"};
};

}  // namespace game
