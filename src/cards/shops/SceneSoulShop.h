/*
 * Declares the soul shop and the cell that its list repeats. The scene opens without offers: the
 * list is drawn when the model reports them, and Fill then connects each cell's taps.
 */
#pragma once
#include "cards/model/CardLibraryModel.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "ui/Toolkit.h"

namespace game {

/// A card on offer, with its price.
struct SoulOffer : Row {
  Part<Object> card{this, "CardInfo"};
  Part<Object> btnBuy{this, "btnBuy"};
  // Fill shows either this or noget, depending on whether the card was already bought. The price
  // lies within noget, so it disappears along with it.
  Part<Object> hadget{this, "btnBuy/hadget"};
  Part<Object> noget{this, "btnBuy/noget"};
  Part<Label> price{this, "btnBuy/noget/label"};
};

/// Sells generals for the souls of released cards, each once until the offer is renewed.
class SceneSoulShop final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneSoulShop,
                                  .skin = "Game/CardLibrary/SceneSoulShop",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;

  void ShowOffers();
  void Fill(SoulOffer& cell, const CardSoulInfo& offer);
  void UpdateArrows();
  // The index counts from 0, as in the model's list of offers.
  void Buy(int index);

  Part<Object> content{this, "PanelContent"};
  Part<Label> hours{this, "PanelContent/Info/bg_Title/label"};
  Part<Object> mSoul{this, "PanelContent/Soul"};
  Part<Object> btnAdd{this, "PanelContent/Soul/btnAdd"};
  // Hidden by the first ShowOffers and not shown again by this scene, even when a later request is
  // under way.
  Part<Object> waitTips{this, "PanelContent/WaitTips"};
  Part<Object> btnLeft{this, "PanelContent/TranDrag/left"};
  Part<Object> btnRight{this, "PanelContent/TranDrag/right"};
  Part<ScrollView> view{this, "PanelScrollView"};
  List<SoulOffer> warp{this, "PanelScrollView/Child", {.wrapType = RightSide}};
};

}  // namespace game
