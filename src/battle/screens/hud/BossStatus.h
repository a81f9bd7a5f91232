#pragma once
#include "ui/Toolkit.h"

namespace game {

class Person;

/// The life of a boss as several bars, one over the other, each in its own colour.
class BossStatus final : public Row {
 public:
  /// The bar that a life lies in, from 1, and how much of that bar is left.
  struct Tier {
    int number = 1;
    float fill = 0;
  };
  static Tier TierOf(int hp, double hpOfOne);
  static Color TierColor(int tier);

  /// Shows it for a unit until that one is removed. Null unbinds it.
  void SetPerson(Person* unit);

 private:
  void Frame() override;
  void UpdateHp();
  void ShowTier(int tier);

  Person* person = nullptr;
  Listeners onPerson{this};
  double bossLevelHp = 1;
  int crtTier = -1;
  Part<Sprite> hpBar{this, "HpBar"}, hpBarBg{this, "HpBarBg"}, hpBarNext{this, "HpBarNext"};
  Part<Sprite> iconBG{this, "IconBG"}, icon{this, "Icon"};
  Part<Label> labelLv{this, "LabelLv"}, labelName{this, "LabelName"}, hpLabel{this, "HpLabel"};
};

}  // namespace game
