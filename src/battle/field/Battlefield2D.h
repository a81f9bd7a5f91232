#pragma once
#include <map>

#include "battle/field/HeadTop.h"
#include "battle/field/HpStatus.h"

namespace game {

/// What the interface draws over the units: their life bars, and the numbers and words that float
/// over their heads. It only listens to the fight.
class Battlefield2D final : public Component {
 public:
  /// Registers the components that its skins name.
  static void AddTypes(ComponentTypes& types);

  explicit Battlefield2D(Battlefield3D& fight) : fight(fight) {}
  /// Takes all that it shows with it.
  void Destroy();

  /// Texts do not run under this part of the interface.
  void KeepClear(Object& shown) {
    std::erase(keptClear, nullptr);
    keptClear.emplace_back(shown);
  }

  /// Returns the point of the interface's world that lies so far over a unit's head.
  static Vector3 HeadPoint(const Person& unit, float above = 0);

 private:
  void Created() override;
  /// Keeps the texts apart, also those over neighbours: the newer one stays, the older one rises.
  void LateFrame() override;

  void CreateHpState(Person& unit);
  void RemoveHpState(Person& unit);

  void ShowDamage(Person& unit, const HpDamage& hit);
  void ShowHealing(Person& unit, const HpHealing& healing);
  void ShowSkill(Person& unit, const SkillDetailInfo& skill, int multiple);
  void ShowNumber(Person& unit, const std::string& kind, int font, int value);
  /// The kind names a skin: "Value" is "HeadTop_Value".
  HeadTop& StartHeadTop(Person& unit, const std::string& kind);
  const Label& Font(int number);

  Battlefield3D& fight;
  Ref<Object> bars, texts;
  std::vector<Ref<Object>> keptClear;
  std::vector<Ref<HpStatus>> hpStateList;                       // those without a unit wait for one
  std::vector<Ref<HeadTop>> headTops;                           // those that are shown
  std::map<std::string, std::vector<Ref<HeadTop>>> spareTexts;  // by kind
  std::map<int, Ref<Label>> fonts;
};

}  // namespace game
