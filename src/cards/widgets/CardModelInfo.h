#pragma once
#include "cards/model/CardModel.h"
#include "ui/Toolkit.h"

namespace game {

/// A large card, as it is held before the lamp: frame, picture, name, country and profession.
class CardModelInfo final : public Row {
 public:
  /// Shows the coloured name, the rebirth and a star for each colour above white.
  void InitData(int cardId);
  /// Shows the plain name; rebirth and stars stay as they are.
  void InitData(const GeneralInfo& general, int quality);

  /// The name in its colour, and the rebirth in the label's child "rebirth_title".
  static void SetModelName(Label& name, const CardInfo& card);
  void SetModelStar(int count);

  Part<Sprite> mTextureModel{this, "Texture/TextureModel"};
  Part<Label> mName{this, "Name"};

 private:
  Part<Sprite> mTexture{this, "Texture"};
  Part<Sprite> mCamp{this, "Camp"};
  Part<Sprite> mProfessional{this, "Professional"};
  Copies<Row> stars{this, "starGrid"};
};

}  // namespace game
