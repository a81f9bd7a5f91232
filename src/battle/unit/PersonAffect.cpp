/*
 * Applies affects, damage, healing and spirit to one unit. Each of these opens a chain step first
 * and gives up when the step is refused. Damage and healing then pass the record to the `Front`
 * listeners, change the model, and tell the battle and the `Back` listeners. The order matters,
 * since `Front` listeners may still alter the record that is applied.
 */
#include "battle/unit/PersonAffect.h"

#include "battle/control/TeamController.h"
#include "battle/effects/AffectExecuter.h"
#include "battle/field/Battlefield3D.h"

namespace game {
namespace {

/// The two affects that write attributes, the one that revives, and the lifting of a silence, or he
/// would rise without a voice.
bool ReachesTheDead(const AffectInfo& affect) {
  const int id = affect.executeId;
  if (id == 13) return affect.executeArgs == std::vector<std::string>{"-1"};
  return id == 4 || id == 5 || id == 9;
}

// The member pointer names which of the creator's events to raise; a null or removed creator is
// passed over.
template <class Record>
void TellCreator(Event<Record&> PersonEvents::*event, Record& record) {
  if (Present(record.creator)) (record.creator->PersonEvent.*event).Raise(record);
}

}  // namespace

std::shared_ptr<AffectExecuter> PersonAffect::ExecuteAffect(const AffectInfo& affectInfo,
                                                            Person* creator, float affectFactor,
                                                            const SkillDetailInfo* skillDetailInfo,
                                                            int skillMultiple) {
  if (actor.destroyed() || (actor.dead() && !ReachesTheDead(affectInfo))) return nullptr;
  if (!actor.personModel.CheckAddAffect(affectInfo.executeId)) return nullptr;
  // Kept as a named local so that it lasts until the affect has run, including whatever that sets
  // off.
  const Battlefield3D::ChainStep step(actor.battle, skillDetailInfo);
  if (!step) return nullptr;
  return AffectExecuter::Run(affectInfo, creator, actor, affectFactor, skillDetailInfo,
                             skillMultiple);
}

void PersonAffect::BeHpDamage(HpDamage& hit) {
  const Battlefield3D::ChainStep step(actor.battle, hit.skillDetailInfo);
  if (!step || actor.destroyed()) return;
  PersonModel& model = actor.personModel;
  actor.PersonEvent.BeHpDamageFront.Raise(hit);
  TellCreator(&PersonEvents::CreateHpDamageFront, hit);
  actor.PersonEvent.BeHpDamageFrontLast.Raise(hit);
  TellCreator(&PersonEvents::CreateHpDamageFrontLast, hit);
  // Asked after the `Front` events, so a type or immunity that they changed counts. An immune unit
  // gets no `Back` events and keeps its former `nearestHurter`.
  if (model.IsImmuneTo(hit.type)) return;

  // Strong defences may leave less than nothing, which must not heal.
  model.SetHp(model.hp() - std::max(hit.value(), 0));
  // Only an idle unit flinches, so a hit does not break off an attack or a walk.
  if (hit.value() > 0 && !actor.dead() && model.state() == PersonState::Idle &&
      !model.forbidHurtAction()) {
    actor.actionIdle.Idle(ActionName::Hurt, ActionName::Idle);
  }
  actor.nearestHurter = hit.creator;
  actor.nearestHurt = hit.value();
  actor.battle.BattleEvent.HpDamage.Raise(actor, hit);
  actor.PersonEvent.BeHpDamageBack.Raise(hit);
  TellCreator(&PersonEvents::CreateHpDamageBack, hit);

  // Both are needed: `kill` compared the value with the life when it was set, while `dead` tells
  // whether the unit really fell.
  if (hit.kill() && actor.dead()) {
    actor.killer = hit.creator;
    TellCreator(&PersonEvents::Kill, hit);
  }
  if (hit.style == AttackStyle::Skill && hit.target && hit.target->team() == Team::Defend) {
    const TeamController* attackers = actor.battle.GetTeamController(Team::Attack);
    if (attackers && attackers->comboRecoder) attackers->comboRecoder->Hurt();
  }
}

void PersonAffect::BeHpHealing(HpHealing& healing) {
  const Battlefield3D::ChainStep step(actor.battle, healing.skillDetailInfo);
  // A healing rolled without a creator has value 0 and ends here, before any event.
  if (!step || actor.dead() || healing.value == 0) return;
  actor.PersonEvent.BeHpHealingFront.Raise(healing);
  // Added in 64 bits, so 2,000,000,000 life plus 500,000,000 does not overflow before `SetHp`
  // receives it.
  actor.personModel.SetHp(int64_t(actor.personModel.hp()) + healing.value);
  actor.battle.BattleEvent.HpHealing.Raise(actor, healing);
  actor.PersonEvent.BeHpHealingBack.Raise(healing);
  TellCreator(&PersonEvents::CreateHpHealingBack, healing);
}

void PersonAffect::BeMp(int v) {
  const Battlefield3D::ChainStep step(actor.battle, nullptr);
  // Unlike healing, this also reaches a unit that is dead but not yet removed. A negative amount
  // takes spirit away.
  if (!step || actor.destroyed() || v == 0) return;
  actor.PersonEvent.BeMpHealingFront.Raise(v);
  actor.personModel.SetMp(int64_t(actor.personModel.mp()) + v);
  actor.battle.BattleEvent.Mp.Raise(actor, v);
  actor.PersonEvent.BeMpHealingBack.Raise(v);
}

void PersonAffect::TextCue(const game::TextCue& textCue) {
  if (!textCue.content.empty()) actor.battle.BattleEvent.TextCue.Raise(actor, textCue);
}

}  // namespace game
