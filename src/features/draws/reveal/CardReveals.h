#pragma once
#include "features/draws/reveal/CardBagEffect.h"
#include "ui/buttons/DoubleTap.h"

namespace game {

/// Opens a fresh reveal. The one before may still be closing when the next draw is answered.
template <class... Values>
void OpenReveal(PanelName name, Values&&... values) {
  if (const auto before = PanelMgr::GetInstance().GetPanelByName(name)) before->CloseImmediate();
  Open(name, std::forward<Values>(values)...);
}

/// What all reveals share: the button that draws the same again.
class RevealDialog : public PanelBase {
 protected:
  static constexpr DialogSpec RevealSpec(PanelName name, const char* skin, PanelShowStyle style) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = style,
            .maskStyle = BlackAlpha,
            .isCloseWhenClick = false};
  }

  /// Sends the draw, or says why not. The dialog closes afterwards.
  virtual void DrawAgain() = 0;
  void ShowAgainPrice(const ItemData& price, bool isTen);

  Part<Object> btnAgain{this, "PanelContent/BtnAgain"};
  DoubleTap tap;  // it comes to where he may be tapping to hurry the cards

 private:
  void OnInitSkinDone() final;
  bool AcceptsClick() final { return State() < STATE::CloseFont; }

  Part<Sprite> btnAgainIcon{this, "PanelContent/BtnAgain/icon"};
  Part<Label> btnAgainName{this, "PanelContent/BtnAgain/Label"};
  Part<Label> btnAgainNum{this, "PanelContent/BtnAgain/num"};
};

/// A reveal in which the player turns the card over himself.
class TurningReveal : public RevealDialog {
 protected:
  CardBagEffect& cardBagEff() { return mShow->GetOrAttach<CardBagEffect>(); }
  /// Lets one face-down card bounce in. A tap turns it over, and throwing it away closes the
  /// dialog.
  void ShowCardOne(const ItemData& reward);
  /// Makes a face-down card turn into the reward at its next tap, and calls `tapped` then.
  void AwaitTap(Object& back, const ItemData& reward, std::function<void()> tapped = {});

  Part<Object> mShow{this, "PanelContent/Show"};
  Part<Object> OneTrans{this, "PanelContent/GroupcardBehind/One"};
};

/// A reveal in which ten cards are dealt by themselves.
class DealingReveal : public RevealDialog {
 protected:
  void Deal(Items rewards);

  Part<Object> btnAll{this, "PanelContent/BtnAll"};

 private:
  void PlayCardFinish();

  Part<Object> groupCard{this, "PanelContent/GroupCard"};
};

}  // namespace game
