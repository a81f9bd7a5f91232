#pragma once
#include "battle/effects/BuffExecuter.h"

namespace game {

struct SkillExecuterEvents {
  Event<> Start;
  Event<> BeBreakOnRise, BeBreakOnExe;
  Event<> End;  // broken or not
};

/// One cast of one skill. The base plays the wind-up and the close-up, then calls `OnExecute`, in
/// which a class chooses targets, plays motions and applies affects. The cast lasts until the class
/// calls `Destroy` or it is broken; the base then releases all that the class has started.
///
/// A `Ref` to a cast is empty from the moment at which it begins to end.
class SkillExecuter : public Scope, public std::enable_shared_from_this<SkillExecuter> {
 public:
  enum class State { Riseing, Executeing, End };
  struct Given {
    const SkillDetailInfo& skillDetailInfo;
    const SkillExeInfo& skillExeInfo;
    Person& caster;
    Person* trigger;
    int multiple;
  };
  explicit SkillExecuter(const Given& given);

  /// Returns null, and logs it, when the skill has no row for so many balls or the id is unknown.
  static std::shared_ptr<SkillExecuter> Make(const SkillDetailInfo& skill, Person& caster,
                                             Person* trigger, int multiple);
  static Family<SkillExecuter, Given>& All();
  /// Returns true for a row whose cast needs the caster's body while it executes.
  static bool HasActionLoop(const SkillExeInfo& row);
  /// Returns the full paths of the effects that a row's arguments name.
  static std::vector<std::string> ParseAsset(const SkillExeInfo& row);

  /// Leaves out the dead, and the invisible of the other side.
  static Persons GetPersons(Person& caster, Person* trigger, const PersonSelectorInfo& selector);
  /// Returns zero when there is no such point.
  static Vector3 GetPoint(Person& caster, Person* trigger, const PointSelectorInfo& selector);

  const SkillDetailInfo* const skillDetailInfo;
  const SkillExeInfo& skillExeInfo;
  Person& caster;
  Person* const trigger;
  const int multiple;  // 1 to 3 balls
  SkillExecuterEvents SkillExecuterEvent;

  State state() const { return current; }
  bool executing() const { return current == State::Executeing; }
  bool destroyed() const { return current == State::End; }
  bool breaked() const { return broken; }

  void Start();
  /// Ends it without the caster's `ExecuteSkillEnd`.
  void Break();
  void Destroy();

  std::string Describe() const override;

  // --- Targets and points

  /// The next two take the number of one of the row's selectors.
  Persons Select(size_t index = 0);
  Vector3 SelectPoint(size_t index = 0);
  /// Returns the living units of a side, the invisible ones too.
  Persons OfSide(Side side) const { return caster.GetPersonsBySide(side, true, false); }
  Persons Near(Side side, float x, float radius) const;
  /// Returns the living units of a side that the caster can see.
  Persons InSight(Side side) const { return caster.GetPersonsBySide(side, true, true); }
  /// Visits those that are still in the fight, or alive, for as long as the cast executes.
  void ForEach(Persons units, const std::function<void(Person&)>& visit);
  void ForEachLiving(Persons units, const std::function<void(Person&)>& visit);

  static constexpr std::string_view kNoUnits = "技能释放没有目标单位，终止执行，技能：",
                                    kNoTarget = "技能释放没有目标，终止执行，技能：",
                                    kNoPoint = "技能释放没有目标点，终止执行，技能：",
                                    kSilently = "";
  /// If nothing was found, these log the text with the skill's id, end the cast and return false.
  bool Require(const Persons& units, std::string_view complaint = kNoUnits);
  bool Require(Vector3 point, std::string_view complaint = kNoPoint);
  void GiveUp(std::string_view complaint);

  // --- Affects, with the row's hit effects and sound. Listeners of the caster hear the two forms
  // differently: a single affect before and after, a list only once after it.

  /// Returns one of the row's affects, from 0; a missing one is logged and does nothing.
  const AffectInfo& AffectAt(int index) const;
  void AffectOne(Person& unit, const AffectInfo& affect, float factor = 1);
  void AffectOne(const Persons& units, const AffectInfo& affect);
  /// Applies each of the row's affects by itself.
  void AffectOneByOne(Person& unit);
  /// The same with those at some places of the row, which count from 1.
  void AffectPlaces(Person& unit, std::span<const int> places);
  /// Applies the row's affects as a list.
  void AffectAll(Person& unit, float factor = 1);
  void AffectAll(const Persons& units);
  void AffectList(Person& unit, std::span<const AffectInfo> affects, float factor = 1);
  void PlaySndAffect();

  /// The next two go straight to the unit, if it lives, without an affect or its effects, and
  /// return what was to be applied.
  HpDamage Hurt(Person& victim, float amount, DamageType type);
  HpHealing Heal(Person& patient, float amount);

  bool HasSkill(int skillId) const { return caster.personSkill.HasSkill(skillId); }
  /// Returns true when the caster, who is still in the fight, deals this hit.
  bool IsOwn(const HpDamage& hit) const { return hit.creator == &caster && !caster.destroyed(); }
  /// Calls back once, after his next hit on a unit, if the listener still lives then.
  void OnNextOwnHit(Owner& listener, Person& unit, std::function<void(const HpDamage&)> handler);

  // --- Effects

  /// Borrows an effect in the caster's skin and facing. An empty path gives a bare object.
  Object& CreateAnimation(const std::string& path);
  /// The same in the layer and facing of another unit.
  Object& CreateAnimation(const std::string& path, const Person& like);
  /// Plays an effect on a motion that belongs to the cast.
  template <std::derived_from<AniBase> Motion>
  Motion& Play(const std::string& path, typename Motion::Settings settings) {
    return PlayOn<Motion>(CreateAnimation(path), std::move(settings));
  }
  /// The same, but it runs to its end whatever becomes of the cast.
  template <std::derived_from<AniBase> Motion>
  void Show(const std::string& path, typename Motion::Settings settings) {
    CreateAnimation(path).Attach<Motion>(std::move(settings));
  }
  /// Sends a missile from the caster's hand that follows a unit.
  AniStraightTrackPerson& Shoot(const std::string& path, Person& target, float speed);
  Vector3 ProjectilePoint() const { return caster.personAttachments.GetProjectilePoint(); }
  /// Ends the cast unless one of its motions is under way; meant for `WhenOver`.
  void EndWhenIdle();

 protected:
  // --- What a class fills in

  /// Called before the wind-up clip.
  virtual void OnRise() {}
  /// Called at the end of `Start`, to subscribe to the caster's events. Without a rise time that is
  /// after `OnExecute`, and not at all if the cast has ended there.
  virtual void ListenToCaster() {}
  virtual void OnExecute() = 0;
  /// Called once if it has executed, whatever ends it. Affects can still be applied.
  virtual void BeforeEnd() {}

  // --- The caster's body. A loop lasts until `StopLoop` or the end; the cast breaks when it is
  // cut.

  /// The next two return the length of the clip.
  float PlayLoop(std::string_view clip, ClipWrap wrap = ClipWrap::Loop);
  float PlayOnce(std::string_view clip) { return PlayLoop(clip, ClipWrap::Once); }
  void StopLoop() { loop.Release(); }
  /// Carries him to an x in so many seconds with a clip, and ends the cast with that clip.
  void RunBack(float x, float seconds, std::string_view clip);
  /// Sets him down at a point, unless that is zero.
  void PutBack(Vector3 point);

  const ExeArgs args;
  Persons comboPersons;  // of a combo skill: its other partners

 private:
  void StartActionRise();
  void ShowRiseEffects();
  void StartHL();
  void StartExecute();
  void FindComboPersons();
  Person* GetComboPersonByGid(int gid) const;
  bool MayAffect(const Person& unit) const;
  void Apply(Person& unit, const AffectInfo& affect, float factor);
  void ShowHitEffects(Person& unit);
  float EffectSize() const;

  State current = State::Riseing;
  bool broken = false;
  SkillRow keptSkill;
  Holding loop, closeUp;
  std::vector<Ref<Loan>> riseEffects;
  int sndAffectCount = 0;
};

using SkillExecuters = Family<SkillExecuter, SkillExecuter::Given>;
void AddSkillExecuters(SkillExecuters& all);

}  // namespace game
