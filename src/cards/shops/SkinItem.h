#pragma once
#include "cards/model/SkinInfo.h"
#include "ui/Toolkit.h"

namespace game {

class GPreview;

/// A skin in the wardrobe or the shop: its picture, and whether it is owned or what it costs.
class SkinItem final : public Row {
 public:
  /// `priceNote` names the full price. Skin 0 is the general as he always looks.
  void Show(const SkinInfo& skin, TextId<1> priceNote, bool isSelected);

  /// Buys the skin if its button was clicked. Returns false for any other part.
  bool BuyIfAsked(const Object& clicked) const;

 private:
  void ShowOffer(const SkinInfo& skin);

  int skinId = 0;
  Part<Sprite> picture{this, "Picture"};
  Part<Label> name{this, "Name"};
  Part<Label> label{this, "Label"};
  Part<Object> btnBuy{this, "BtnBuy"};
  Part<Label> price{this, "BtnBuy/Label"};
  Part<Sprite> currency{this, "BtnBuy/Icon"};
  Part<Sprite> badge{this, "Type"};
  Part<Object> discount{this, "Sale"};
  Part<Label> discountLabel{this, "Sale/Label"};
  Part<Object> selected{this, "Selected"};
};

/// A general on a stage, who tries skins on.
class FittingStage {
 public:
  FittingStage(PartOwner* owner, std::string path) : place(owner, std::move(path)) {}
  void Show(int general, int skin);

 private:
  Part<Object> place;
  Ref<GPreview> preview;
};

}  // namespace game
