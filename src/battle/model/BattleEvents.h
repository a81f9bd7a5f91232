#pragma once
#include "battle/model/BattleTypes.h"
#include "engine/base/Event.h"

// Everything that happens in a fight is an event of its own type:
//   On(unit.PersonEvent.BeHpDamageFront, [](HpDamage& hit) { hit.AddBlock(); });
// Handlers run at once and in order. What they change in a record, later ones and the raiser see.
namespace game {

using namespace engine;

class BuffExecuter;
class HpDamage;
class Person;
class SkillExecuter;
struct AffectInfo;
struct HpHealing;
struct SkillDetailInfo;

/// What happens to one unit, or is done by it.
struct PersonEvents {
  Event<> Destroy;  // it is being removed from the fight
  Event<> Init;     // it has joined the fight

  // --- Its actions

  Event<> StandStart, StandEnd;
  Event<> MoveStart, MoveBeBreak, MoveEnd;
  Event<float> Move;  // the signed distance along x
  Event<> AttackEnd;
  Event<> AttackTargetChange;
  Event<> SkillRiseStart, SkillRiseEnd, SkillLoopStart, SkillLoopEnd;
  Event<SkillExecuter*> SkillRiseBeBreak, SkillLoopBeBreak;  // the cast whose clip was cut
  Event<> DieStart, DieEnd, Revive;
  Event<> InvisibleStart, InvisibleEnd;

  // --- Life and spirit. `Be` events are the target's, `Create` events the creator's.

  Event<int> HpAdd, HpSub;                                // the amount, above 0
  Event<int, int, int> HpChange;                          // new minus old, new, old
  Event<HpDamage&> BeHpDamageFront, CreateHpDamageFront;  // in this order, before it is applied
  Event<HpDamage&> BeHpDamageFrontLast, CreateHpDamageFrontLast;
  Event<HpDamage&> BeHpDamageBack, CreateHpDamageBack;
  Event<HpDamage&> Kill;
  Event<HpHealing&> BeHpHealingFront, BeHpHealingBack, CreateHpHealingBack;
  Event<int&> BeMpHealingFront;  // the amount, which a handler may replace
  Event<int> BeMpHealingBack;

  // --- Its skills; the number is the multiple of the cast

  Event<const SkillDetailInfo&> SkillHad;  // a ball of this skill was born
  Event<bool> ActiveSkillEnable;
  Event<const SkillDetailInfo&, int, Person*> ExecuteSkillStart;  // with the unit that triggered it
  Event<const SkillDetailInfo&, int> ExecuteSkillStartExe, ExecuteSkillEnd;
  /// The last two arguments are the affected unit and the affect, which is null after a whole list
  /// of affects.
  Event<const SkillDetailInfo&, int, Person&, const AffectInfo*> ExecuteSkillAffectTargetFront,
      ExecuteSkillAffectTargetBack;

  // --- Buffs

  Event<BuffExecuter&, Person&> BuffCreate;    // on the creator, with the carrier
  Event<BuffExecuter&, Person*> BuffAdd;       // on the carrier, with the creator
  Event<BuffExecuter&, Person&> BuffDisapear;  // on the carrier, with the carrier

  /// Drops every listener.
  void Clear();
};

/// Changes of a unit's numbers, each with the old and the new value. A `Front` event comes while
/// the old one is still stored.
struct PersonModelEvents {
  Event<PersonState, PersonState> StateFront, State;
  Event<int, int> Mp, HpFront, Hp, HpMax;
  Event<float, float> AttackSpeed, MoveSpeed, BlockPercentBsc;
  Event<bool, bool> ForbidFind, ForbidIdle, ForbidMove, ForbidAttack, ForbidSkill;
  Event<bool, bool> ImmunePhysicalDamage, ImmuneMagicDamage, ImmuneHolyDamage;
  Event<bool, bool> ImmuneDebuff, ImmuneControl, Invisible;

  /// Drops every listener.
  void Clear();
};

/// What happens in the fight as a whole.
struct BattleEvents {
  Event<int> RoundChange;  // the defenders of this wave are in place
  Event<> AttackerCome, DefenderCome;
  Event<Person&> CallPerson;  // a unit was summoned
  Event<Person&> PersonDie;   // it has fallen, and is not yet switched off
  Event<Person&> PersonDestroy, PersonRevive;
  Event<BattleState> StateChange;
  Event<Person&, const SkillDetailInfo&, int> PersonUseSkill;

  // --- After they were applied to the unit

  Event<Person&, const game::HpDamage&> HpDamage;
  Event<Person&, const game::HpHealing&> HpHealing;
  Event<Person&, int> Mp;
  Event<Person&, const game::TextCue&> TextCue;
};

}  // namespace game
