#pragma once
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/SpriteBase.h"

namespace game {

/// A toast: a line with a mark that stands for a moment in the toasts' lane, then folds up. It
/// hides itself and can be shown again.
class TipsView final : public SpriteBase {
 public:
  enum class TipsType { Finish, Warning };

  void Show(const std::string& content, TipsType type);
  /// Moves one line up, for a newer toast.
  void MakeRoom();

 private:
  void OnInitSkinFront() override { SetMainSkinPath("Game/Tips/TipsView"); }
  Vector3 PlaceOfLine() const;

  int line = 0;  // from the foot of the lane
  Part<Sprite> bg{this, "Bg"}, typeSprite{this, "Type"};
  Part<Label> label{this, "Label"};
};

}  // namespace game
