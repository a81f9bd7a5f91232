/*
 * Turns attacks, skills and healings into rolled records, and holds the code that changes such a
 * record afterwards. A damage roll goes from hit to defences to block or crit, then through the
 * level factor, and ends at 1 or more unless it missed or was dodged. The Add and Del methods
 * rework a finished record from its raw `damage` or by its multipliers, so `damage` must stay as
 * it was before the defences. The value is written through `SetValue`, which keeps the kill flag
 * in step. The level factors are shared state that `DoLvRepress` reads for each hit.
 */
#include "battle/unit/HpLogic.h"

#include "battle/model/BattleConstants.h"
#include "battle/unit/Person.h"

namespace game {
namespace {

// One factor for hits dealt by the attacking team and one for hits dealt by the defending team.
// Both start at 0, which changes nothing.
struct LevelRepression {
  float attackers = 0, defenders = 0;
};

float CritMultiplier(const Person& creator) {
  return BattleConstants::Get().BasicCirtDmgMultiPwr + creator.personModel.critAddition();
}

float BlockMultiplier(const Person& target) {
  return BattleConstants::Get().BasicBlockDmgMultiPwr - target.personModel.criticalBlock();
}

/// Takes a multiplier out of a value again; one of 0 has left nothing to take it out of.
int Undo(int value, float multiplier) {
  // Not an exact inverse, since both ways round down: 101 times 1.5 is stored as 151, and 151 /
  // 1.5 gives back 100.
  return multiplier == 0 ? value : Floor(float(value) / multiplier);
}

struct Defence {
  int resistance = 0, reduction = 0;
  float k = 0;
};

// The share is ignored first, then the points, and resistance never falls below 0. With resistance
// 300, share 0.5, 50 points and k 100, 300 becomes 150, then 100, which stops 100 / 200 = half.
// Damage 80 with reduction 10 then leaves 30. A large reduction can push the result below 0.
int AfterDefence(float damage, const Defence& defence, float shareIgnored, int pointsIgnored) {
  const float effective =
      std::max((1 - shareIgnored) * float(defence.resistance) - float(pointsIgnored), 0.0f);
  // The test for 0 also avoids 0 / 0 when `k` is 0.
  const float stopped = effective == 0 ? 0 : effective / (defence.k + effective);
  return Floor((1 - stopped) * damage - float(defence.reduction));
}

/// Starts a record afresh and rolls whether it hits.
bool RollHit(HpDamage& record, AttackStyle style, Person* creator, Person& target) {
  record.creator = creator;
  record.target = &target;
  record.style = style;
  record.dodge = record.block = record.crit = false;
  // Needs `target` to be set already, because the kill flag is worked out from the target's life.
  record.SetValue(0);
  // A null or removed creator fails before the dice are rolled. After a true result the callers
  // may therefore dereference `creator` without a test of their own.
  record.hit = Present(creator) && Random().Float() <= creator->personModel.hit();
  return record.hit;
}

bool RollCrit(const Person& creator) { return Random().Float() < creator.personModel.crit(); }

// The minimum comes last, so neither strong defences nor the level factor can bring a landed hit
// below 1: a value of -15 becomes 1.
void FinishHit(HpDamage& record) {
  HpLogic::DoLvRepress(record);
  if (record.value() < 1) record.SetValue(1);
}

HpHealing RollHealing(HpHealing record, float healing) {
  if (!Present(record.creator)) return record;
  const PersonModel& healed = record.target->personModel;
  // The healed unit's own regeneration is added before the shares. Regeneration 20 and healing 80
  // with shares of 0.5 from the healer, 0 added and 0.5 taken away give 100 * 1.5 * 1 * 0.5 = 75.
  record.value = Floor((float(healed.hpRegeneration()) + healing) *
                       (1 + record.creator->personModel.healing()) * (1 + healed.beHealingAdd()) *
                       (1 - healed.beHealingSub()));
  if (RollCrit(*record.creator)) record.AddCrit();
  record.value = std::max(record.value, 1);
  return record;
}

std::string NameIfPresent(const Person* unit) { return Present(unit) ? unit->name() : ""; }

}  // namespace

// --- The rules

HpDamage HpLogic::AttackDamage(Person* creator, Person& target) {
  HpDamage record;
  return ResetAttackDamage(record, creator, target);
}

// Takes type and damage anew from the creator; with a null creator the record keeps its old ones
// and becomes a miss.
HpDamage& HpLogic::ResetAttackDamage(HpDamage& record, Person* creator, Person& target) {
  if (creator) {
    record.type = creator->personModel.attackDamageType;
    record.damage = float(creator->personModel.attackDamage());
  }
  if (!RollHit(record, AttackStyle::Attack, creator, target)) return record;
  record.dodge = Random().Float() < target.personModel.dodge();
  // A dodged attack still counts as `hit`, with value 0, and skips block, crit and the minimum of
  // 1.
  if (record.dodge) return record;
  record.SetValue(GetDamage(record.damage, record.type, creator, target));
  // Crit is rolled only when the block roll fails, so one roll never gives both.
  if (Random().Float() < target.personModel.block()) {
    record.AddBlock();
  } else if (RollCrit(*creator)) {
    record.AddCrit();
  }
  FinishHit(record);
  return record;
}

HpDamage HpLogic::SkillDamage(float damage, DamageType damageType, Person* creator, Person& target,
                              const SkillDetailInfo* skillDetailInfo, int skillMultiple) {
  HpDamage record;
  record.damage = damage;
  record.type = damageType;
  record.skillDetailInfo = skillDetailInfo;
  record.skillMultiple = skillMultiple;
  return ResetSkillDamage(record, creator, target);
}

// Unlike the attack version it keeps the record's own `damage` and `type`, so both must be filled
// in beforehand, as `SkillDamage` does.
HpDamage& HpLogic::ResetSkillDamage(HpDamage& record, Person* creator, Person& target) {
  if (!RollHit(record, AttackStyle::Skill, creator, target)) return record;
  record.SetValue(GetDamage(record.damage, record.type, creator, target));
  if (RollCrit(*creator)) record.AddCrit();
  FinishHit(record);
  return record;
}

HpHealing HpLogic::AttackHealing(float healing, Person* creator, Person& target) {
  return RollHealing({creator, &target, AttackStyle::Attack}, healing);
}

HpHealing HpLogic::SkillHealing(float healing, Person* creator, Person& target,
                                const SkillDetailInfo* skillDetailInfo, int skillMultiple) {
  return RollHealing({creator, &target, AttackStyle::Skill, skillDetailInfo, skillMultiple},
                     healing);
}

// Holy damage passes by both defences and is only rounded down. A type outside the three gives 0.
int HpLogic::GetDamage(float damage, DamageType type, const Person* attacker,
                       const Person& defender) {
  if (type == DamageType::Physical) return GetPhysicalDamage(damage, attacker, defender);
  if (type == DamageType::Magic) return GetMagicDamage(damage, attacker, defender);
  return type == DamageType::Holy ? GetHolyDamage(damage) : 0;
}

int HpLogic::GetPhysicalDamage(float damage, const Person* attacker, const Person& defender) {
  const Defence armour{defender.personModel.physicalResistance(),
                       defender.personModel.physicalDamageReduction(),
                       BattleConstants::Get().ArmorK};
  // Without an attacker in the fight nothing is broken through, so the full resistance counts.
  if (!Present(attacker)) return AfterDefence(damage, armour, 0, 0);
  return AfterDefence(damage, armour, attacker->personModel.physicalResistanceBreak(),
                      attacker->personModel.physicalResistanceBreakFixedValue());
}

int HpLogic::GetMagicDamage(float damage, const Person* attacker, const Person& defender) {
  const Defence ward{defender.personModel.magicResistance(),
                     defender.personModel.magicDamageReduction(), BattleConstants::Get().ResistK};
  if (!Present(attacker)) return AfterDefence(damage, ward, 0, 0);
  return AfterDefence(damage, ward, attacker->personModel.magicResistanceBreak(),
                      attacker->personModel.magicResistanceBreakFixedValue());
}

int HpLogic::GetHolyDamage(float damage) { return Floor(damage); }

// --- Levels

void HpLogic::SetLvRepress(int playerLv, int stageLv) {
  const BattleConstants& constants = BattleConstants::Get();
  // Only whole intervals count: player level 10 on stage 25 with interval 5 gives 3 steps. A stage
  // at or below the player's level gives 0, and so does an interval of 0, which would otherwise
  // divide by zero.
  const int64_t interval = constants.LvRepressInterval;
  const float steps =
      interval == 0 ? 0 : float(std::max<int64_t>((int64_t(stageLv) - playerLv) / interval, 0));
  // The attackers' factor is negative for a positive `LvRepressK`, so the max limits how far it
  // sinks: 3 steps of 0.1 against a limit of -0.2 give -0.2. The defenders' factor below has no
  // such limit.
  SetLvRepressAtk(std::max(constants.LvRepressK * -steps, constants.LvRepressMaxValue));
  SetLvRepressDef(constants.LvRepressMultiple * constants.LvRepressK * steps);
}

void HpLogic::ClearLvRepress() { Service<LevelRepression>() = {}; }
void HpLogic::SetLvRepressAtk(float v) { Service<LevelRepression>().attackers = v; }
void HpLogic::SetLvRepressDef(float v) { Service<LevelRepression>().defenders = v; }
float HpLogic::lvRepressAtk() { return Service<LevelRepression>().attackers; }
float HpLogic::lvRepressDef() { return Service<LevelRepression>().defenders; }

// The creator's team picks the factor, and the share is added to the value: 100 with a factor of
// -0.25 becomes 75.
void HpLogic::DoLvRepress(HpDamage& record) {
  if (!Present(record.creator)) return;
  const float factor = record.creator->team() == Team::Attack ? lvRepressAtk() : lvRepressDef();
  record.SetValue(ToInt32(double(record.value()) + ToInt32(factor * float(record.value()))));
}

// --- A hit

void HpDamage::SetValue(int value) {
  amount = value;
  // Compared with the target's life at this moment; a later change of life does not update it.
  kills = target && value >= target->personModel.hp();
}

// Only a record that had missed is worked out again, so calling this on a landed hit keeps its
// block or crit.
void HpDamage::AddHit() {
  if (!std::exchange(hit, true)) SetValue(HpLogic::GetDamage(damage, type, creator, *target));
}

// Drops the other outcomes too, since none of them can stand without a hit.
void HpDamage::DelHit() {
  if (!hit) return;
  hit = dodge = block = crit = false;
  Clear();
}

void HpDamage::AddDodge() {
  AddHit();
  if (!std::exchange(dodge, true)) Clear();
}

void HpDamage::DelDodge() {
  if (std::exchange(dodge, false)) SetValue(HpLogic::GetDamage(damage, type, creator, *target));
}

// The dodge is lifted first because it had set the value to 0, and a multiplier on 0 would leave
// 0.
void HpDamage::AddBlock() {
  AddHit();
  DelDodge();
  if (!std::exchange(block, true)) SetValue(Floor(BlockMultiplier(*target) * float(amount)));
}

void HpDamage::DelBlock() {
  if (std::exchange(block, false)) SetValue(Undo(amount, BlockMultiplier(*target)));
}

// Dodge and block are undone before the multiplier is applied: a blocked 50 with block multiplier
// 0.5 returns to 100, and a crit multiplier of 1.5 makes it 150. Without a present creator those
// steps still happen, but the record does not become critical.
void HpDamage::AddCrit() {
  AddHit();
  DelDodge();
  DelBlock();
  if (!Present(creator) || std::exchange(crit, true)) return;
  SetValue(Floor(CritMultiplier(*creator) * float(amount)));
}

// The multiplier is read from the creator's model, so once he is removed the flag and the value
// stay as they are.
void HpDamage::DelCrit() {
  if (!Present(creator) || !std::exchange(crit, false)) return;
  SetValue(Undo(amount, CritMultiplier(*creator)));
}

void HpDamage::ClearIf(DamageType immune) {
  if (type == immune) Clear();
}

void HpDamage::ImmunDamage() {
  ImmunePhysicalDamage();
  ImmuneMagicDamage();
  ImmunHolyDamage();
}

// Needs a target; the creator and the skill may be null.
std::string HpDamage::ToString() const {
  return Format(
      "伤害来自：{0},伤害对象：{1},伤害值：{2},伤害方式：{3},伤害技能：{4},伤害技能倍数：{5},"
      "伤害类型：{6},命中：{7},闪避：{8},格档：{9},暴击：{10}",
      NameIfPresent(creator), target->name(), amount, style,
      skillDetailInfo ? skillDetailInfo->id : 0, skillMultiple, type, hit, dodge, block, crit);
}

// --- A healing

void HpHealing::AddCrit() {
  if (!Present(creator) || std::exchange(crit, true)) return;
  value = Floor(CritMultiplier(*creator) * float(value));
}

void HpHealing::DelCrit() {
  if (Present(creator) && std::exchange(crit, false)) value = Undo(value, CritMultiplier(*creator));
}

std::string HpHealing::ToString() const {
  return Format("治疗来自：{0},治疗对象：{1},治疗值：{2},治疗方式：{3},来自技能：{4},暴击：{5}",
                NameIfPresent(creator), target->name(), value, style,
                skillDetailInfo ? skillDetailInfo->id : 0, crit);
}

}  // namespace game
