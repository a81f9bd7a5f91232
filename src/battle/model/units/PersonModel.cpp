/*
 * Keeps the numbers of a unit and raises events when they change. A write to a part goes through
 * `SetPart`, which stores it and computes the final value of its attribute; a new maximum of life
 * also moves the current life through `SetHp`. Setters return without an event when nothing
 * changes. Since life is clamped to `hpMax`, the maximum has to be set before the life.
 */
#include "battle/model/units/PersonModel.h"

#include "battle/model/BattleConstants.h"
#include "battle/model/PlayerDef.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

constexpr int kLargestInt = std::numeric_limits<int>::max();

/// A share that grows toward 1 with the level.
float LevelShare(int level, float k) {
  // With k = 300, level 100 gives 100 / 400 = 0.25 and level 300 gives 0.5. The check avoids a
  // division by zero when both are 0.
  const float sum = k + float(level);
  return sum == 0 ? 0 : float(level) / sum;
}

// Takes out a single occurrence, so an id added by two effects stays refused until both have
// removed it. An unknown id changes nothing.
void RemoveFirstId(std::vector<int>& ids, int id) {
  const auto found = std::ranges::find(ids, id);
  if (found != ids.end()) ids.erase(found);
}

}  // namespace

// --- Who it is

int PersonModel::cardId() const { return cardInfo ? cardInfo->id : 0; }
int PersonModel::npcId() const { return npcInfo ? npcInfo->id : 0; }
int PersonModel::bossLevel() const { return npcInfo ? npcInfo->boss_lv : 0; }
float PersonModel::initScale() const { return npcInfo ? npcInfo->mod_size : 0; }

float PersonModel::figureScale() const {
  // `initScale` is 0 for a unit that is no NPC, which would make the figure vanish, so 1 takes its
  // place.
  return PlayerDef::INIT_MODEL_SCALE * (initScale() != 0 ? initScale() : 1);
}

int PersonModel::quality() const {
  if (cardInfo) return cardInfo->quality;
  return npcInfo ? npcInfo->quality : 0;
}

int PersonModel::rebirth() const {
  if (cardInfo) return cardInfo->rebirth;
  return npcInfo ? npcInfo->rebirth : 0;
}

std::string PersonModel::SkinEffect(const std::string& path) const {
  // `skinInfo` reads through `gModelInfo`, which must be set by now.
  if (const GModelInfo::SkinInfo* worn = skinInfo()) {
    for (const auto& effect : worn->effects) {
      if (effect.o == path) return effect.n;
    }
  }
  return path;
}

void PersonModel::SetSkills(std::vector<SkillRow> skills, SkillRow active1, SkillRow active2) {
  skillDetailInfos = std::move(skills);
  activeSkill1 = std::move(active1);
  activeSkill2 = std::move(active2);
  const SkillInfo* great = activeSkill1 ? activeSkill1->skillInfo() : nullptr;
  // A price of the largest int stands for a bar that cannot be filled.
  mpMax = great ? great->need_blue : kLargestInt;
}

// --- State, life, spirit

void PersonModel::SetState(PersonState value) {
  const PersonState before = current;
  if (value == before) return;
  // Listeners of the front event still read the old state from `state()`; those of the later one
  // read the new.
  PersonModelEvent.StateFront.Raise(before, value);
  current = value;
  PersonModelEvent.State.Raise(before, value);
}

void PersonModel::SetHp(int64_t value) {
  // The wide parameter lets callers add or subtract large amounts before the clamp. While `hpMax`
  // is 0, any value ends as 0.
  const int before = life, now = int(std::clamp<int64_t>(value, 0, hpMax()));
  if (now == before) return;
  PersonModelEvent.HpFront.Raise(before, now);
  life = now;
  PersonModelEvent.Hp.Raise(before, now);
}

void PersonModel::SetMp(int64_t value) {
  // The upper limit is the int range, not `mpMax`, so spirit may exceed one full bar.
  const int before = std::exchange(spirit, int(std::clamp<int64_t>(value, 0, kLargestInt)));
  if (spirit != before) PersonModelEvent.Mp.Raise(before, spirit);
}

void PersonModel::SetMoveSpeed(float value) {
  // The comparison is false for NaN too, so that also becomes 0.
  const float before = std::exchange(pace, value > 0 ? value : 0);
  if (pace != before) PersonModelEvent.MoveSpeed.Raise(before, pace);
}

// --- Attributes

void PersonModel::SetPart(Write part, double value) {
  const Attribute* attribute = Attribute::Of(part);
  if (!attribute) return;
  // Rounds to the type the part is read back as, so the comparison below ignores differences that
  // no reader could see.
  value = attribute->IsWhole(part) ? double(ToInt32(value)) : double(float(value));
  const double before = std::exchange(parts[size_t(part)], value);
  if (value == before) return;
  if (part == Write::BlockPercentBsc) {
    // Raised before `Update`, so a listener that calls `block()` here still gets the old final
    // value.
    PersonModelEvent.BlockPercentBsc.Raise(float(before), float(value));
  }
  Update(*attribute);
}

void PersonModel::Update(const Attribute& attribute) {
  // These two have their own formulas and raise events; the attributes below change silently.
  if (attribute.read == Read::AttackSpeed) return UpdateAttackSpeed();
  if (attribute.read == Read::HpMax) return UpdateHpMax();
  double& value = values[size_t(attribute.read)];
  if (!attribute.HasLevel()) {
    // A basic 105 with a share of 0.1 gives 115.5, which is stored as 115.
    value = Floor(Raised(attribute.first));
    if (attribute.read == Read::HpRegeneration) value = std::max(value, 0.0);
    return;
  }
  // The level part lies two keys after the basic one and is followed by its own share, so `Raised`
  // works for it as well.
  const int level = Floor(Raised(attribute.first + 2));
  const float k = BattleConstants::Get().*attribute.levelK;
  const float linear = k == 0 ? 0 : float(level) / k;
  // The level's gain is added on top of the raised rate. For level 200 and k = 1000, the linear
  // shape adds 0.2 and the other 200 / 1200, about 0.167. A k of 0 adds nothing in the linear
  // shape.
  value = Raised(attribute.first) +
          (attribute.shape == Attribute::Shape::LinearRate ? linear : LevelShare(level, k));
}

void PersonModel::UpdateAttackSpeed() {
  const int level = ToInt32(Raised(Write::AttackSpeedUpLevelBsc));  // cut, where others round down
  // Haste divides the interval: a share of 0.3 and a level worth 0.2 make 1.5, so 2 seconds become
  // about 1.33.
  const float haste = 1 + Raised(Write::AttackSpeedUpPercentBsc) +
                      LevelShare(level, BattleConstants::Get().HasteLvK);
  // Slowed by a whole or more, the unit does not strike at all.
  const float now =
      haste > 0 ? Raised(Write::AttackIntervalBsc) / haste : std::numeric_limits<float>::max();
  const float before = attackSpeed();
  values[size_t(Read::AttackSpeed)] = now;
  if (now != before) PersonModelEvent.AttackSpeed.Raise(before, now);
}

void PersonModel::UpdateHpMax() {
  const int before = hpMax();
  // Computed in double, because a float cannot hold every large int exactly.
  const double product = (1 + double(Part(Write::HpMaxPct))) * WholePart(Write::HpMaxBsc);
  const int now = std::max(ToInt32(product), 0);
  if (now == before) return;
  // Must be stored before `SetHp` below, which clamps to it.
  values[size_t(Read::HpMax)] = now;
  PersonModelEvent.HpMax.Raise(before, now);
  // A dead unit stays dead when its maximum rises. Past this line life is above 0, and so is the
  // old maximum it is divided by.
  if (life == 0) return;
  // A rise adds the full difference, a fall keeps the proportion. With 600 of 1000, a maximum of
  // 1500 gives 1100 life; going back to 1000 then leaves 733, not 600.
  SetHp(now > before ? int64_t(life) + (now - before)
                     : ToInt32(float(life) / float(before) * float(now)));
}

// --- Conditions

void PersonModel::SetCount(Condition condition, int count) {
  using Events = PersonModelEvents;
  // Indexed by `Condition`, so the entries must keep the order of that enum.
  static constexpr Event<bool, bool> Events::*kNews[kConditions] = {&Events::Invisible,
                                                                    &Events::ForbidFind,
                                                                    &Events::ForbidIdle,
                                                                    &Events::ForbidMove,
                                                                    &Events::ForbidAttack,
                                                                    &Events::ForbidSkill,
                                                                    &Events::ImmunePhysicalDamage,
                                                                    &Events::ImmuneMagicDamage,
                                                                    &Events::ImmuneHolyDamage,
                                                                    &Events::ImmuneDebuff,
                                                                    &Events::ImmuneControl};
  const bool before = Is(condition);
  counts[size_t(condition)] = count;
  // Only crossing 0 is news: 0 to 1 and 1 to 0 raise the event, while 1 to 2 does not.
  if (Is(condition) != before) (PersonModelEvent.*kNews[size_t(condition)]).Raise(before, !before);
}

bool PersonModel::forbidAttack() const {
  return Is(Condition::ForbidAttack) || gModelInfo->attackActions.empty();
}

bool PersonModel::forbidHurtAction() const {
  // Tests the condition itself instead of `forbidAttack()`, so a unit whose figure has no attack
  // can still flinch.
  return Is(Condition::ForbidAttack) || forbidMove() || forbidFind() || forbidSkill();
}

bool PersonModel::IsImmuneTo(DamageType type) const {
  return (type == DamageType::Physical && Is(Condition::ImmunePhysicalDamage)) ||
         (type == DamageType::Magic && Is(Condition::ImmuneMagicDamage)) ||
         (type == DamageType::Holy && Is(Condition::ImmuneHolyDamage));
}

void PersonModel::ImmuneBuffAdd(std::span<const int> ids) {
  for (const int id : ids) ImmuneBuffAdd(id);
}
void PersonModel::ImmuneBuffRemove(int id) { RemoveFirstId(immuneBuff, id); }
void PersonModel::ImmuneBuffRemove(std::span<const int> ids) {
  for (const int id : ids) ImmuneBuffRemove(id);
}
void PersonModel::ImmuneAffectAdd(std::span<const int> ids) {
  for (const int id : ids) ImmuneAffectAdd(id);
}
void PersonModel::ImmuneAffectRemove(int id) { RemoveFirstId(immuneAffect, id); }
void PersonModel::ImmuneAffectRemove(std::span<const int> ids) {
  for (const int id : ids) ImmuneAffectRemove(id);
}

// A buff is refused either as a debuff under general immunity or by its executer id.
bool PersonModel::CheckAddBuff(const BuffInfo& buff) const {
  if (immuneDebuff() && buff.affectType == BuffAffectType::Debuff) return false;
  return std::ranges::count(immuneBuff, buff.executeId) == 0;
}

bool PersonModel::CheckAddAffect(int id) const { return std::ranges::count(immuneAffect, id) == 0; }

// Copies only the basic and level parts; their shares, the conditions, refused ids and listeners
// start empty. Life is set after the parts and clamped to the lower maximum: 1200 life on a base
// of 1000 raised by half becomes 1000 in the double.
std::shared_ptr<PersonModel> PersonModel::Clone() const {
  auto copy = std::make_shared<PersonModel>();
  copy->team = team;
  copy->cardIndex = cardIndex;
  copy->npcInfo = npcInfo;
  copy->cardInfo = cardInfo;
  copy->lv = lv;
  copy->generalInfo = generalInfo;
  copy->gModelInfo = gModelInfo;
  copy->skin = skin;
  copy->skillDetailInfos = skillDetailInfos;
  copy->attackDamageType = attackDamageType;
  copy->attackDistance = attackDistance;
  for (const Attribute& attribute : Attribute::All()) {
    if (attribute.read == Read::CriticalBlock) continue;  // a double blocks like anybody
    const Write basic = attribute.first, level = attribute.first + 2;
    copy->SetPart(basic, parts[size_t(basic)]);
    if (attribute.HasLevel()) copy->SetPart(level, parts[size_t(level)]);
  }
  copy->SetHp(life);
  copy->SetMoveSpeed(pace);
  // Copied directly, as `SetSkills`, which would derive it, is not called for the double.
  copy->mpMax = mpMax;
  copy->SetMp(spirit);
  return copy;
}

}  // namespace game
