#pragma once
#include "cards/model/CardModel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "features/home/hall/GeneralStage.h"

namespace game {

/// The plate above a general at home. A tap opens his details.
class HomefieldGLabel final : public Row {
 public:
  void Show(CardRecord card);

 private:
  void UpdateView();

  CardRecord cardModel;
  Listeners following{this};
  Part<Label> uilabel{this, "Label"};
  Part<Sprite> uiSprite{this, "Sprite"};
};

/// The generals of the campaign's line-up on the terrace, and the hen that lays the daily egg.
class Homefield final : public GeneralStage {
 public:
  /// The values of `UserModel::dayRewards`.
  enum EggState { NoEgg, EggWaits, EggsClaimed };

  Homefield();
  void setChicken(int state);

 private:
  void Created() override;
  void FillPlate(Object& plate, int spot) override;
  void UpdateCorps();
  void setDelayChicken(int state);

  CardRecords cards;  // by spot
  Listeners wardrobes{this};
  Ref<Object> hen;
  Part<Object> nest{this, "Nest"};
};

}  // namespace game
