#pragma once
#include "battle/effects/Amounts.h"
#include "battle/effects/ExeArgs.h"
#include "battle/effects/Family.h"
#include "battle/effects/Rows.h"

namespace game {

/// Something that happens to one unit at once: damage, healing, a buff added. Its work is done when
/// `Run` returns; a buff may then ask it for the row that undoes that.
class AffectExecuter {
 public:
  struct Given {
    const AffectInfo& affectInfo;
    Person* creator;
    Person& target;
    float affectFactor;
    const SkillDetailInfo* skillDetailInfo;
    int skillMultiple;
  };
  explicit AffectExecuter(const Given& given);
  virtual ~AffectExecuter() = default;

  /// Returns null for an unknown id. Callers go through the target's `PersonAffect`.
  static std::unique_ptr<AffectExecuter> Run(const AffectInfo& affectInfo, Person* creator,
                                             Person& target, float affectFactor,
                                             const SkillDetailInfo* skillDetailInfo,
                                             int skillMultiple);
  static Family<AffectExecuter, Given>& All();

  /// Logs an error for an affect that cannot be undone.
  virtual std::optional<AffectInfo> GetRevertAffect() const;

 protected:
  virtual void StartExecute() = 0;

  /// Reads a magnitude, which the links of a chain weaken by their factor.
  float Scaled(int index) const { return args.Float(index) * affectFactor; }
  /// Deals skill damage, and returns the record as it was applied.
  HpDamage Hurt(Person& victim, float amount, DamageType type) const;
  void Heal(Person& patient, float amount) const;

  const ExeArgs args;     // readable only until `Run` returns
  Person* const creator;  // null when it is absent or was removed
  Person& target;
  const float affectFactor;
  const SkillDetailInfo* const skillDetailInfo;
  const int skillMultiple;
};

using Affects = Family<AffectExecuter, AffectExecuter::Given>;
void AddAffects(Affects& all);

}  // namespace game
