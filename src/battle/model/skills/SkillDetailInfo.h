#pragma once
#include <array>
#include <memory>
#include <optional>

#include "battle/model/skills/EffectInfo.h"

// What a skill does in battle: one XML asset a skill, read at one level into a tree of rows. A list
// without elements and a text that is not given are empty.
namespace game {

struct SkillInfo;

/// Something that happens to a unit at once, such as damage. The id names its `AffectExecuter_`.
struct AffectInfo {
  int executeId = 0;
  std::vector<std::string> executeArgs;

  AffectInfo Clone() const { return *this; }
  std::string ToString() const;
};

/// A kind, and the numbers that it takes.
struct PackedRule {
  int type = 0;
  std::vector<float> args;

  /// Returns 0 for a number that the row does not give.
  float Arg(size_t index) const { return index < args.size() ? args[index] : 0; }
};

/// Chooses units; the type is a `SkillSelectPersonType`, in a buff a `BuffSelectPersonType`.
struct PersonSelectorInfo : PackedRule {};

/// Chooses a point; the type is a `SkillSelectPointType`.
struct PointSelectorInfo : PackedRule {};

enum class SkillTriggerType {
  Parasite,  // fired by another skill
  Active,    // by skill balls
  Evt,       // by an event
  CD,        // at intervals
  Init,      // when the unit enters the battle
  Combo,
  Goddess
};

/// The units whose events an event trigger watches.
enum class SkillTriggerEvtTarget { Self = 1, SelfOne, Target, OtherOne, Teammate, All };

/// When a skill fires.
struct SkillTriggerInfo {
  struct TriggerCondition : PackedRule {};

  std::vector<TriggerCondition> triggerConditions;  // all must hold
  SkillTriggerType triggerType = SkillTriggerType::Parasite;
  int triggerAppointSkill = 0;    // fires another skill of the unit in its place
  bool triggerOnForbid = false;   // also while skills are forbidden
  bool triggerOnDead = false;     // also while the unit is dead
  bool triggerInRunning = false;  // also before the first contact

  // --- Of type `Evt`

  SkillTriggerEvtTarget triggerEvtTarget = {};
  int triggerEvtId = 0;  // names its `SkillTriggerEvt_`
  std::vector<std::string> triggerEvtArgs;
  float triggerEvtProbability = 0;
  float triggerEvtCD = 0;                // seconds after each firing
  bool triggerEvtCDFullOnStart = false;  // the first firing needs no wait

  float triggerCDInterval = 0;  // of type `CD`, in seconds

  bool hasTriggerCondition() const { return !triggerConditions.empty(); }
  bool hasTriggerEvtCD() const { return triggerEvtCD > 0; }
};

/// One size of a skill: its wind-up, its executer with the arguments, and what it does to units.
struct SkillExeInfo {
  /// How a partner of a combo skill winds up.
  struct ComboGeneral {
    int gid = 0;
    std::string riseName;
    std::vector<EffectInfo> riseEffects;
  };

  // --- The wind-up

  bool faceX = false;  // the caster turns to face along the lane
  std::string actionRiseName;
  std::vector<EffectInfo> riseEffects, riseUIEffects, bgUIEffects;
  int scene = 0;  // another ground to show, for `sceneLength` seconds
  float sceneLength = 0;
  float riseTime = 0;        // seconds until it executes
  float hightLightTime = 0;  // seconds of close-up
  bool breakOnDie = false;
  std::vector<ComboGeneral> comboGenerals;

  // --- Sounds

  std::vector<std::string> sndStart;  // one of them
  std::string sndExe, sndAffect;
  int sndAffectTimes = 0;  // how often `sndAffect` plays in a cast at most; 0 = no limit

  // --- What it does

  std::vector<PersonSelectorInfo> personSelectors;
  std::vector<PointSelectorInfo> pointSelectors;
  int executeId = 0;  // names its `SkillExecuter_`
  std::vector<std::string> executeArgs;
  std::vector<AffectInfo> affects;
  std::vector<EffectInfo> skillCreateEffects;  // on the target of each affect

  bool hasActionRise() const { return !actionRiseName.empty(); }
  bool hasHightLightTime() const { return hightLightTime != 0; }
  bool hasRiseEffect() const { return !riseEffects.empty(); }
  bool hasRiseUIEffect() const { return !riseUIEffects.empty(); }
  bool hasBgUIEffect() const { return !bgUIEffects.empty(); }
  bool hasSkillCreateEffect() const { return !skillCreateEffects.empty(); }
  bool hasScene() const { return scene != 0; }
  bool hasRiseTime() const { return riseTime != 0; }
  bool hasAffect() const { return true; }  // an empty list of affects still runs
  /// Returns an empty name for a general who is no partner.
  std::string GetComboGeneralRiseName(int gid) const;
};

enum class BuffAffectType { Gain = 1, Debuff = 2 };

/// An effect that lies on a unit for a while.
struct BuffInfo {
  int id = 0;
  int originalId = 0;  // ties the variants of one buff together
  float duration = 0;  // seconds; 0 = until it is broken
  std::optional<EffectInfo> effectInfo;
  bool effectSingle = false;  // shown once, however many of it a unit carries
  BuffAffectType affectType = BuffAffectType::Gain;
  bool clearEnabled = false;  // clearing effects may remove it
  bool stack = false;
  int stackLimit = 0;
  bool resetSameOnStack = false;  // another one restarts those that are there
  int executeId = 0;              // names its `BuffExecuter_`
  std::vector<std::string> executeArgs;
  std::vector<PersonSelectorInfo> personSelectors;
  std::vector<AffectInfo> affects;
  std::string snd, affectSnd;
  std::vector<EffectInfo> affectEffects;

  bool forever() const { return duration == 0; }
  bool hasDisplay() const { return effectInfo.has_value(); }
  bool hasAffectEffects() const { return !affectEffects.empty(); }
  /// Returns true when the two are one buff or variants of one.
  bool Same(const BuffInfo& other) const;
  /// Returns true when the number is its own or that of its family.
  bool HasId(int buffId) const { return id == buffId || originalId == buffId; }
};

using BuffRow = std::shared_ptr<const BuffInfo>;

/// One skill at one level. It always lies in a shared pointer.
struct SkillDetailInfo : std::enable_shared_from_this<SkillDetailInfo> {
  static constexpr int kMultiples = 3;

  int id = 0;
  int skillLv = 0;
  SkillTriggerInfo triggerInfo;
  std::array<std::optional<SkillExeInfo>, kMultiples> exeInfos;  // for one, two and three balls
  std::vector<BuffRow> buffInfos;

  /// Returns the row of a cast with so many balls, or null.
  const SkillExeInfo* ExeInfo(int multiple) const;

  /// Returns the row of the skill table, or null. It is looked up on first use unless it was set.
  const SkillInfo* skillInfo() const;
  void SetSkillInfo(const SkillInfo* row) { tableRow = row; }

  bool isCombo() const { return triggerInfo.triggerType == SkillTriggerType::Combo; }
  bool isActive() const { return triggerInfo.triggerType == SkillTriggerType::Active; }
  bool isPassive() const { return !isActive() && !isCombo(); }
  bool isActive1() const;  // the great skill, paid with spirit
  bool isActive2() const;  // the ball skill

  /// Both log an unknown id and return null. The second returns a copy that the caller may change.
  BuffRow GetBuffInfo(int buffId) const;
  std::shared_ptr<BuffInfo> GetNewBuffInfo(int buffId) const;

  /// Returns null, and logs the reason, when the asset is malformed.
  static std::shared_ptr<SkillDetailInfo> Parse(const Xml& asset, int skillLv);

  /// Replaces each "{1,a,b}" by a + b * (level - 1). Level 0 leaves the text as it is.
  static std::string ApplyLevel(std::string_view content, int skillLv);
  static std::string ParseFormula(std::string_view content, int lv);

 private:
  mutable std::optional<const SkillInfo*> tableRow;
};

using SkillRow = std::shared_ptr<const SkillDetailInfo>;

/// Reads skills; each call reads anew.
struct SkillDetailInfoList {
  /// Returns null when the asset is missing or malformed.
  static std::shared_ptr<SkillDetailInfo> GetSkillDetailInfo(int skillId, int skillLv);
};

}  // namespace game
