#pragma once
#include "engine/widgets/ProgressBar.h"
#include "ui/Toolkit.h"

namespace game {

inline constexpr TextId kOwnTroops{3216};

/// The render layers of the lanes. Each has a camera of its own, and all three scroll together.
struct LaneLayer {
  static constexpr int Ground = 12, Figures = 13, Labels = 14;
};

/// Makes a country's variant of a model, such as "Qi_Wei". Returns null for another id than 1 to 3.
Ref<Object> MakeCountryModel(const std::string& model, int country, Object& parent);

/// A home or a tower: its picture, flag and fires on the field, and its bar above.
class LaneBuilding final : public Row {
 public:
  /// `building` lies in the field, beside its ruin.
  void Init(Object& building, int fullHealth);
  void Dress(int country, bool isHome, bool hasFlag);
  /// Tells whose soldiers attack here.
  void MarkAttackers(bool areEnemies, bool isMirrored);

  /// Draws the bar, or the ruin. Lights no fires.
  void ShowHealth(int health);
  /// The same for a blow that falls just now: fires break out, and a building collapses.
  void TakeHit(int health);
  void ShowAttackers(int count);

  Vector3 Place() const { return house->Position(); }

  Part<ProgressBar> bar{this, "blood"};

 private:
  void BuildFire(int fires);
  void Collapse();

  Ref<Object> house, ruin;
  int fullHealth = 1;
  int burning = 0;  // how many fires burn; they are never put out

  Part<Label> value{this, "blood/value"};
  Part<Label> fightNum{this, "blood/FightNum"};
  Part<Sprite> attackerPlate{this, "blood/FightNum/bg/icon"};
  Part<Label> attackerWords{this, "blood/FightNum/bg/label"};
};

}  // namespace game
