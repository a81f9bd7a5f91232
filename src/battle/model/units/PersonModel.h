#pragma once
#include <array>
#include <span>

#include "battle/model/BattleEvents.h"
#include "battle/model/skills/SkillDetailInfo.h"
#include "battle/model/units/Attributes.h"
#include "battle/model/units/GModelInfo.h"

namespace game {

struct CardInfo;
struct GeneralInfo;
struct NpcInfo;

/// What effects can lay on a unit. Each has a counter and holds while that is above 0, so that
/// effects may overlap.
enum class Condition {
  Invisible,
  ForbidFind,  // it keeps its target and looks for no other
  ForbidIdle,
  ForbidMove,
  ForbidAttack,
  ForbidSkill,
  ImmunePhysicalDamage,
  ImmuneMagicDamage,
  ImmuneHolyDamage,
  ImmuneDebuff,
  ImmuneControl
};
inline constexpr int kConditions = 11;

/// The numbers of one unit: who it is, its skills, its life and spirit, its attributes and what is
/// forbidden to it. It changes only when it is told to, and raises an event where others must
/// react.
class PersonModel {
 public:
  using Read = PersonAttriKeyRead;
  using Write = PersonAttriKeyWrite;

  PersonModelEvents PersonModelEvent;

  // --- Who it is

  Team team = Team::Attack;
  int cardIndex = 0;  // of the server's general record; 0 for an NPC
  int lv = 0;
  const NpcInfo* npcInfo = nullptr;    // null for a player's general
  const CardInfo* cardInfo = nullptr;  // null for an NPC
  const GeneralInfo* generalInfo = nullptr;
  const GModelInfo* gModelInfo = nullptr;
  bool isHelper = false, isLeader = false;
  int skin = 0;

  int cardId() const;
  int npcId() const;
  bool isNpc() const { return npcId() != 0; }
  bool isBoss() const { return bossLevel() > 0; }
  int bossLevel() const;
  float initScale() const;    // 0 unless it is an NPC
  float figureScale() const;  // in which its figure stands on the field
  int quality() const;
  int rebirth() const;

  const GModelInfo::SkinInfo* skinInfo() const { return gModelInfo->GetSkinById(skin); }
  const GModelInfo::Figure& SkinFigure() const { return gModelInfo->FigureWith(skin); }
  /// Returns the effect that its skin shows in place of this one, or the same path.
  std::string SkinEffect(const std::string& path) const;

  // --- Skills

  std::vector<SkillRow> skillDetailInfos;
  SkillRow activeSkill1;  // the great skill, or null
  SkillRow activeSkill2;  // the ball skill, or null

  /// Sets the skills, and `mpMax` to the price of the great skill. Without a great skill the bar
  /// never fills.
  void SetSkills(std::vector<SkillRow> skills, SkillRow active1, SkillRow active2);

  // --- State, life, spirit

  PersonState state() const { return current; }
  void SetState(PersonState value);

  int hp() const { return life; }
  /// Keeps it between 0 and `hpMax`. At 0 the unit dies; above 0 a dead one rises.
  void SetHp(int64_t value);
  float hpPrt() const { return hpMax() > 0 ? float(life) / float(hpMax()) : 0; }

  int mp() const { return spirit; }
  /// Stores a negative value as 0. The unit turns each full bar into a skill ball.
  void SetMp(int64_t value);
  int mpMax = 0;

  float moveSpeed() const { return pace; }  // units a second
  void SetMoveSpeed(float value);

  // --- Attributes: the final values, which the rules read

  DamageType attackDamageType = DamageType::Physical;
  float attackDistance = 0;

  int attackDamage() const { return Whole(Read::AttackDamage); }
  float attackSpeed() const { return Value(Read::AttackSpeed); }  // seconds between two attacks
  int hpMax() const { return Whole(Read::HpMax); }
  int hpRegeneration() const { return Whole(Read::HpRegeneration); }  // adds to each healing
  float hit() const { return Value(Read::Hit); }
  float dodge() const { return Value(Read::Dodge); }
  float block() const { return Value(Read::Block); }
  float criticalBlock() const { return Value(Read::CriticalBlock); }
  float crit() const { return Value(Read::Crit); }
  float critAddition() const { return Value(Read::CritAddition); }
  int physicalResistance() const { return Whole(Read::PhysicalResistance); }
  float physicalResistanceBreak() const { return Value(Read::PhysicalResistanceBreak); }
  int physicalResistanceBreakFixedValue() const {
    return Whole(Read::PhysicalResistanceBreakFixedValue);
  }
  int physicalDamageReduction() const { return Whole(Read::PhysicalDamageReduction); }
  int magicResistance() const { return Whole(Read::MagicResistance); }
  float magicResistanceBreak() const { return Value(Read::MagicResistanceBreak); }
  int magicResistanceBreakFixedValue() const { return Whole(Read::MagicResistanceBreakFixedValue); }
  int magicDamageReduction() const { return Whole(Read::MagicDamageReduction); }
  float suckBlood() const { return Value(Read::SuckBlood); }
  float healing() const { return Value(Read::Healing); }
  float beHealingAdd() const { return Value(Read::BeHealingAdd); }
  float beHealingSub() const { return Value(Read::BeHealingSub); }

  // --- Attributes: their parts. `PersonAttri` takes keys that come from a table.

  float Part(Write part) const { return float(parts.at(size_t(part))); }
  int WholePart(Write part) const { return int(parts.at(size_t(part))); }
  /// Stores a part and computes its attribute anew.
  void SetPart(Write part, double value);
  /// Returns a basic part with its share added, as `critPercent` is for `CritPercentBsc`.
  float Raised(Write basic) const { return Part(basic) * (1 + Part(basic + 1)); }
  float critPercent() const { return Raised(Write::CritPercentBsc); }

  // --- Conditions

  int Count(Condition condition) const { return counts[size_t(condition)]; }
  void SetCount(Condition condition, int count);
  void AddCount(Condition condition, int change) { SetCount(condition, Count(condition) + change); }
  bool Is(Condition condition) const { return Count(condition) > 0; }

  bool invisible() const { return Is(Condition::Invisible); }
  bool forbidFind() const { return Is(Condition::ForbidFind); }
  bool forbidIdle() const { return Is(Condition::ForbidIdle); }
  bool forbidMove() const { return Is(Condition::ForbidMove); }
  bool forbidAttack() const;  // also when its figure has no attack
  bool forbidSkill() const { return Is(Condition::ForbidSkill); }
  bool forbidHurtAction() const;  // something holds it, so it does not flinch
  bool immuneDebuff() const { return Is(Condition::ImmuneDebuff); }
  bool immuneControl() const { return Is(Condition::ImmuneControl); }
  bool IsImmuneTo(DamageType type) const;

  // --- Executer ids that it refuses. An id that was added twice must be removed twice.

  void ImmuneBuffAdd(int id) { immuneBuff.push_back(id); }
  void ImmuneBuffAdd(std::span<const int> ids);
  void ImmuneBuffRemove(int id);
  void ImmuneBuffRemove(std::span<const int> ids);
  void ImmuneAffectAdd(int id) { immuneAffect.push_back(id); }
  void ImmuneAffectAdd(std::span<const int> ids);
  void ImmuneAffectRemove(int id);
  void ImmuneAffectRemove(std::span<const int> ids);
  bool HasImmuneIds() const { return !immuneBuff.empty() || !immuneAffect.empty(); }
  bool CheckAddBuff(const BuffInfo& buff) const;
  bool CheckAddAffect(int id) const;

  /// Returns the model of a double: the same basic parts, life and spirit, without what effects
  /// have done to the shares and without the two active skills.
  std::shared_ptr<PersonModel> Clone() const;
  /// Drops every listener. The numbers stay readable.
  void Destroy() { PersonModelEvent.Clear(); }

 private:
  friend struct PersonAttri;
  float Value(Read key) const { return float(values[size_t(key)]); }
  int Whole(Read key) const { return int(values[size_t(key)]); }
  void Update(const Attribute& attribute);
  void UpdateAttackSpeed();
  void UpdateHpMax();

  // A double holds every int and every float exactly.
  std::array<double, size_t(Write::CriticalBlockLevelPct) + 1> parts{};
  std::array<double, size_t(Read::CriticalBlock) + 1> values{};
  std::array<int, kConditions> counts{};
  std::vector<int> immuneBuff, immuneAffect;
  PersonState current = PersonState::None;
  int life = 0, spirit = 0;
  float pace = 0;
};

using PersonModels = std::vector<std::shared_ptr<PersonModel>>;

}  // namespace game
