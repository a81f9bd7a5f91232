#pragma once
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/practice/PracticeSkill.h"

namespace game {

/// A unit for practice. Unless told otherwise it stands still, has no defences, always hits and is
/// never critical.
struct Dummy {
  std::optional<float> x = {};  // attackers stand at 0, defenders at 3
  int hp = 1000;
  int attack = 100;
  std::optional<int> hpMax = {};  // `hp` when not given
  int mp = 0;
  int general = 50;   // gives it its figure, profession, country and gender
  bool acts = false;  // walks and strikes by itself
  float reach = 1.9f, interval = 1, moveSpeed = 2;
  DamageType damageType = DamageType::Physical;
  int quality = 2;
  std::vector<std::pair<PersonAttriKeyWrite, float>> parts = {};  // set after all of these
  std::vector<SkillRow> skills = {};
};

/// The real fight with real puppets and without a screen, for tests and for trying skills out:
///
///   PracticeFight fight;
///   Person& caster = fight.Attacker({.attack = 100});
///   Person& foe = fight.Defender({.x = 3, .hp = 1000});
///   fight.Cast(caster, {.execute = "1,Burst/Steel,1,0.5,2,3", .point = "4", .affects = {...}});
///   fight.Advance(0.6f);
class PracticeFight final : public Owner {
 public:
  /// An empty field on which the fight is already under way. Both sides have a team controller, and
  /// there is no time limit. With `hud` it is seen, and numbers float under that object.
  explicit PracticeFight(Ref<Object> hud = {});
  /// A whole battle with its waves, played by auto battle. It begins when wave 0 is prepared.
  PracticeFight(std::shared_ptr<PlayerData> data, StartReplies replies, Ref<Object> hud = {});
  ~PracticeFight() override;

  Battlefield& field() const { return *stage; }
  Battlefield3D& battle() const { return *stage->bf3D; }
  bool HasBegun() const { return bool(stage->bf3D); }
  bool HasFailedToBegin() const { return failed; }
  std::optional<bool> Outcome() const { return won; }  // once it is decided

  // --- Units. Each is told `Init` at once.

  Person& Attacker(const Dummy& dummy = {}) { return Add(Team::Attack, dummy); }
  Person& Defender(const Dummy& dummy = {}) { return Add(Team::Defend, dummy); }
  Person& Add(Team team, const Dummy& dummy);
  /// Adds a unit from a real card or NPC row.
  Person& Add(std::shared_ptr<PersonModel> model, float x, bool acts);
  /// Lets skill balls come for the units that stand now.
  void StartBalls(bool autoMode);

  // --- Doing things by hand

  /// Returns false when the skill was refused.
  bool Cast(Person& caster, const PracticeSkill& skill, int multiple = 1,
            Person* trigger = nullptr);
  bool Cast(Person& caster, const SkillRow& skill, int multiple = 1, Person* trigger = nullptr);
  /// Applies one affect, written as in a skill's asset; `buffs` are those that it may name.
  void Affect(Person& creator, Person& target, const std::string& affect,
              const std::vector<PracticeBuff>& buffs = {}, float factor = 1);
  /// Returns null when the buff was refused.
  BuffExecuter* Buff(Person& creator, Person& carrier, const PracticeBuff& buff);
  /// Lands one normal attack at once, and returns it as it was applied.
  HpDamage Strike(Person& creator, Person& target);
  /// The same with damage of a skill.
  HpDamage Hit(Person& creator, Person& target, float damage,
               DamageType type = DamageType::Physical);
  HpHealing Heal(Person& creator, Person& target, float healing);

  // --- Time. These step the engine, so they are not for use inside a frame.

  void Advance(float seconds);
  /// Returns the outcome, or nothing if the battle is not decided within so many seconds.
  std::optional<bool> RunToEnd(float limit = 1000);

  /// Ends the fight, lets its effects run out, and returns a line for each thing that is left over:
  /// a raised counter, a cast, a buff, a lent object, or an attribute that is not as it began.
  std::vector<std::string> CloseBooks();
  /// Tells the books that this part may have changed for good.
  void AllowLasting(PersonAttriKeyWrite part) { lasting.insert(part); }
  void AllowLastingGains() { allLasting = true; }

 private:
  struct Account {
    Person* unit;
    PersonModel opening;
  };
  void Begin(bool autoMode, Ref<Object> hud);
  void OpenAccount(Person& unit);
  void Audit(const Account& account, std::vector<std::string>& faults) const;
  const SkillDetailInfo& Keep(SkillRow skill);

  Ref<Battlefield> stage;
  std::deque<NpcInfo> rows;
  std::vector<SkillRow> skills;
  std::vector<Account> accounts;
  std::set<PersonAttriKeyWrite> lasting;
  std::optional<bool> won;
  bool failed = false, allLasting = false;
};

}  // namespace game
