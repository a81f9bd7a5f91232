#pragma once
#include "battle/unit/Person.h"

namespace game {

/// What a coefficient is multiplied with. `Own` is the creator, `Its` the unit that is affected.
enum class Amount {
  Nothing,  // gives 0
  Fixed,    // the coefficient itself
  OwnAttack,
  OwnHp,
  OwnHpMax,
  OwnMissingHp,
  OwnMissingHpAtLeastAFifth,
  ItsAttack,
  ItsHp,
  ItsHpMax,
  ItsMissingHp,
  ItsMissingHpAtLeastAFifth,
  ItsMissingShare,  // from 0 to 1
  Distance,
  DistanceTimesAttack,
  LastHurt,    // the last hit that the creator took; the coefficient does not count
  ComboAttack  // of all who take part in the combo skill
};

/// Returns 0 if it needs a creator and he is null. The skill matters only for a combo.
float AmountOf(Amount kind, float coefficient, const Person* creator, const Person& target,
               const SkillDetailInfo* skill = nullptr);

/// Raises a hit by a fifth for each unit of distance, up to three times its value.
void AddDistanceBonus(HpDamage& hit, float distance);
/// Makes a hit land as it is: not missed, dodged, blocked, critical or absorbed.
void MakePlainHit(HpDamage& hit);

/// The amounts that the codes of one class stand for, code 0 first.
class AmountCodes {
 public:
  /// A code outside the list gives 0, and logs the complaint with the code unless that is empty.
  AmountCodes(std::vector<Amount> kinds, std::string complaint = "")
      : kinds(std::move(kinds)), complaint(std::move(complaint)) {}

  /// Codes are compared as texts, so "1.0" is not a code.
  std::optional<Amount> Find(std::string_view code) const;
  float Evaluate(std::string_view code, float coefficient, const Person* creator,
                 const Person& target, const SkillDetailInfo* skill = nullptr) const;

 private:
  std::vector<Amount> kinds;
  std::string complaint;
};

}  // namespace game
