#pragma once
#include "features/star_mansion/model/StarBoard.h"
#include "ui/Toolkit.h"

// What the two views of the star board are drawn with.
namespace game {

/// Lines such as "攻击 12".
class BonusLines {
 public:
  BonusLines(PartOwner* owner, std::string path) : lines(owner, std::move(path)) {}
  void Show(const StarBonuses& bonuses);

 private:
  struct Line : Row {
    Part<Label> name{this, "aName"}, value{this, "aValue"};
  };
  Copies<Line> lines;
};

/// A mansion among the others of its constellation.
struct MansionItem final : Row {
  /// `record` is null for one that is not listed.
  void Show(const StarMansionInfo& row, const Mansion* record, bool isPayable);

  Part<Sprite> lamp{this, "Lamp"};
  Part<Object> glow{this, "Glow"};
  Part<Label> name{this, "Name"}, state{this, "IsALabel"};
  BonusLines bonuses{this, "Ates"};
  Part<Object> red{this, "Red"};
};

/// Lights or dims the lamp of a star.
void LightStar(Object& star, bool isLit);
/// Child i of `threads` leads to star i + 1, and is gold once that is lit.
void LightThreads(Object& threads, const std::function<bool(int star)>& isLit);
void ShowRedDot(Object& button, bool isShown);

}  // namespace game
