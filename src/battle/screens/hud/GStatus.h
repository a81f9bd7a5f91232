#pragma once
#include "ui/Toolkit.h"

namespace game {

class Person;

/// The head, life and spirit of one of our generals. It blinks while he is near death.
class GStatus final : public Row {
 public:
  /// Null unbinds it.
  void SetPerson(Person* unit);

 private:
  void UpdateHp();
  void UpdateMp();

  Person* person = nullptr;
  Listeners onPerson{this};
  Part<Sprite> hpBar{this, "Hp/Fill"}, mpBar{this, "Mp/Fill"};
  Part<Sprite> iconBG{this, "IconBG"}, icon{this, "Icon"};
  Part<Object> leader{this, "Leader"}, warning{this, "Warning"};
  Part<Label> labelLv{this, "LabelLv"};
};

}  // namespace game
