/*
 * Runs a unit's normal attack, from the choice of a target to the life lost or gained. Attack()
 * picks a unit and a clip and sets two alarms: at the first the blow lands at once or leaves as a
 * missile, at the second the unit goes back to standing. The target pointer doubles as the sign
 * that a swing is under way, and AttackComplete() clears it together with both alarms and the
 * listeners on the target. CreateAffect() is handed the struck unit instead of reading that
 * pointer, since a missile can land after its swing is over.
 */
#include "app/tools/RandomTool.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"
#include "battle/unit/HpLogic.h"
#include "battle/unit/Missile.h"
#include "cards/model/GeneralInfo.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

// The order decides when several flags are set: a blow both critical and blocked sounds critical.
// The miss sound is left for a blow with none of the four flags.
std::string SoundOfBlow(const HpDamage& blow, const GModelInfo& model) {
  if (blow.crit) return model.sndCrit;
  if (blow.block) return model.sndBlock;
  if (blow.dodge) return model.sndDodge;
  return blow.hit ? RandomTool::GetRandom(model.sndHit) : model.sndMiss;
}

}  // namespace

void ActionAttack::Init() {
  attackActions = actor.personModel.gModelInfo->attackActions;
  PersonModelEvents& model = actor.personModel.PersonModelEvent;
  On(model.State, [this](PersonState left, PersonState) {
    if (left == PersonState::Attack) AttackComplete();
  });
  On(model.ForbidAttack, [this](bool, bool forbidden) {
    if (forbidden && actor.personModel.state() == PersonState::Attack) actor.actionIdle.Idle();
  });
}

void ActionAttack::Destroy() {
  AttackComplete();
  // The list is emptied before the walk, so a RemoveMissile() call made meanwhile cannot disturb
  // the loop.
  for (const Ref<Missile>& missile : std::exchange(missiles, {})) {
    if (missile) missile->Remove();
  }
}

// --- The swing

void ActionAttack::Attack() {
  const PersonModel& model = actor.personModel;
  if (model.forbidAttack()) return actor.actionIdle.Idle();
  if (attacking()) {
    return Debugger::LogError("当前正在攻击时，不允许再调用攻击，如有需求，再修改逻辑");
  }
  Person* chosen = ChooseTarget();
  if (!chosen) return;
  if (chosen->dead()) return Debugger::LogError("目标正在死亡，不允许攻击");

  const auto& healer = model.gModelInfo->healingAttack;
  const bool heals = chosen->team() == actor.team() && healer && !healer->attackActions.empty();
  const auto& swings = heals ? healer->attackActions : attackActions;
  // Nothing has been set yet, so attacking() stays false after this return.
  if (swings.empty()) return;
  const GModelInfo::AttackActionInfo swing = RandomTool::GetRandom(swings);
  target = chosen;
  FaceTarget();

  // A clip is hurried to fit between two attacks, and never slowed down.
  const float length = actor.clips.Length(swing.actionName), interval = model.attackSpeed();
  // With a length of 1.2 and an interval of 0.8 the speed is 1.5, so a hit due at 0.6 comes at 0.4
  // and the end at 0.8. An interval of 2, or of zero or less, leaves the speed at 1.
  const float speed = interval > 0 && interval < length ? length / interval : 1;
  actor.clips.SetSpeed(swing.actionName, speed);
  Restart(swing.actionName, ClipWrap::Once);
  affectTimer.Set(std::min(swing.affectTime, length) / speed, [this] { AttackAffect(); });
  endTimer.Set(length / speed, [this] { AttackEnd(); });

  onTarget.On(target->PersonEvent.DieStart, [this] { CallOff(); });
  onTarget.On(target->PersonEvent.Destroy, [this] { CallOff(); });
  if (!isHealingAttack()) onTarget.On(target->PersonEvent.InvisibleStart, [this] { CallOff(); });
  actor.attackCD.Start(0);
  actor.personModel.SetState(PersonState::Attack);
}

// A healer whose weakest ally is at or above the limit falls back on the ordinary target, like
// everybody else. The result may be null.
Person* ActionAttack::ChooseTarget() const {
  if (actor.personModel.generalInfo->profession == PROFESSION::Heal) {
    Person* weakest = actor.battle.GetHpPrtLowestPerson(actor.team());
    if (weakest && weakest->personModel.hpPrt() < BattleConstants::Get().HealAttackHpPrt) {
      return weakest;
    }
  }
  return actor.attackTarget();
}

// A unit that treats itself has no direction to its target, so it looks at its foe, or along its
// side's way when it has none.
void ActionAttack::FaceTarget() {
  const Person* faced = target == &actor ? actor.attackTarget() : target;
  faced ? actor.Face(faced->position()) : actor.FaceAlong(actor.team() == Team::Attack);
}

bool ActionAttack::isHealingAttack() const { return target && target->team() == actor.team(); }

void ActionAttack::AttackAffect() {
  const GModelInfo& model = *actor.personModel.gModelInfo;
  const MissileInfo* missile = model.attackMissile ? &*model.attackMissile : nullptr;
  if (isHealingAttack()) {
    const bool flies =
        target != &actor && model.healingAttack && model.healingAttack->attackMissile;
    // A healing blow without a missile of its own lands at once; it never borrows the one meant
    // for foes.
    missile = flies ? &*model.healingAttack->attackMissile : nullptr;
  }
  missile ? Missile::Shoot(actor, *target, *missile) : CreateAffect(*target);
}

void ActionAttack::CallOff() {
  if (affectTimer.IsSet()) AttackEnd();  // after the hit the clip plays out
}

void ActionAttack::AttackEnd() {
  // The target is forgotten before the events, so a listener of AttackEnd may start the next
  // attack, and Idle() has already run and cannot undo it.
  AttackComplete();
  actor.actionIdle.Idle();
  actor.PersonEvent.AttackEnd.Raise();
}

void ActionAttack::AttackComplete() {
  affectTimer.Cancel();
  endTimer.Cancel();
  onTarget.Clear();
  target = nullptr;
}

// --- The blow

void ActionAttack::CreateAffect(Person& struck) {
  // The unit may have died while the missile was on its way.
  if (struck.dead()) return;
  struck.team() == actor.team() ? Heal(struck) : Hurt(struck);
}

void ActionAttack::Heal(Person& ally) {
  const PersonModel& model = actor.personModel;
  const auto& row = model.gModelInfo->healingAttack;
  HpHealing healing = HpLogic::AttackHealing(
      BattleConstants::Get().NormalCureK * float(model.attackDamage()), &actor, ally);
  if (row) {
    for (const EffectInfo& effect : row->attackCreateEffects) ally.AddEffectToBattle(effect, true);
  }
  ally.personAffect.BeHpHealing(healing);
  if (!row || !Present(healing.creator)) return;
  actor.battle.PlaySound(healing.crit ? row->sndCrit : RandomTool::GetRandom(row->sndHit));
}

void ActionAttack::Hurt(Person& foe) {
  const PersonModel& model = actor.personModel;
  HpDamage blow = HpLogic::AttackDamage(&actor, foe);
  if (blow.hit && !blow.dodge) {
    for (const EffectInfo& effect : model.gModelInfo->attackCreateEffects) {
      foe.AddEffectToBattle(effect, true);
    }
  }
  foe.personAffect.BeHpDamage(blow);
  // An attacker who died in the course of the blow steals nothing. A share of 0.2 and a blow of
  // 150 ask for a healing of 30.
  if (!actor.dead() && model.suckBlood() > 0 && blow.value() > 0) {
    actor.personAffect.BeHpHealing(
        HpLogic::AttackHealing(model.suckBlood() * float(blow.value()), &actor, actor));
    actor.AddEffectToBattle(suckBloodEffect, true);
  }
  if (Present(blow.creator)) actor.battle.PlaySound(SoundOfBlow(blow, *model.gModelInfo));
}

// --- Missiles

void ActionAttack::AddMissile(Missile& missile) { missiles.emplace_back(missile); }

void ActionAttack::RemoveMissile(Missile& missile) {
  // References whose missile is gone are swept out on the same pass.
  std::erase_if(missiles, [&](const Ref<Missile>& one) { return !one || one == &missile; });
}

void ActionAttack::Pause() {
  affectTimer.Pause();
  endTimer.Pause();
  for (const Ref<Missile>& missile : missiles) {
    if (missile) missile->Pause();
  }
}

void ActionAttack::Unpause() {
  affectTimer.Unpause();
  endTimer.Unpause();
  for (const Ref<Missile>& missile : missiles) {
    if (missile) missile->Unpause();
  }
}

}  // namespace game
