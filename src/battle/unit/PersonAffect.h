#pragma once
#include "battle/unit/HpDamage.h"

namespace game {

class AffectExecuter;

/// The one way by which damage, healing, spirit and instant effects reach a unit.
class PersonAffect {
 public:
  explicit PersonAffect(Person& actor) : actor(actor) {}
  PersonAffect(const PersonAffect&) = delete;

  /// Returns the affect after it has done its work, or null when the unit refuses it. A dead unit
  /// takes only those that write attributes or revive.
  std::shared_ptr<AffectExecuter> ExecuteAffect(const AffectInfo& affectInfo, Person* creator,
                                                float affectFactor,
                                                const SkillDetailInfo* skillDetailInfo,
                                                int skillMultiple);

  // --- Each raises its events; afterwards the record holds what was applied

  void BeHpDamage(HpDamage& hpDamage);
  void BeHpDamage(HpDamage&& hpDamage) { BeHpDamage(hpDamage); }
  void BeHpHealing(HpHealing& hpHealing);
  void BeHpHealing(HpHealing&& hpHealing) { BeHpHealing(hpHealing); }
  void BeMp(int v);

  /// Floats words over the unit.
  void TextCue(const game::TextCue& textCue);

 private:
  Person& actor;
};

}  // namespace game
