#pragma once
#include "battle/effects/AffectExecuter.h"
#include "battle/effects/Dice.h"
#include "battle/effects/Scope.h"
#include "battle/effects/Selectors.h"
#include "battle/model/units/PersonAttri.h"
#include "battle/unit/HpLogic.h"

namespace game {

struct BuffExecuterEvents {
  Event<> Affect;   // it has applied an affect
  Event<> Break;    // it is being broken off; `Destroy` follows
  Event<> Reset;    // it was added again
  Event<> Destroy;  // it has ended, for whatever reason
};

/// An effect that lies on a unit, its carrier, until its time is up or it is broken. A class fills
/// in `StartExecute`; the base owns the duration, the display and all that the class starts.
///
/// A `Ref` to a buff is empty from the moment at which it begins to end.
class BuffExecuter : public Scope, public std::enable_shared_from_this<BuffExecuter> {
 public:
  enum class State { Init, Start, End };
  struct Given {
    BuffRow buffInfo;
    Person* creator;
    Person& carrier;
    const SkillDetailInfo* skillDetailInfo;
    int skillMultiple;
  };
  explicit BuffExecuter(const Given& given);

  /// Shows the display and plays the sound. Returns null for an unknown id.
  static std::shared_ptr<BuffExecuter> Make(BuffRow buffInfo, Person* creator, Person& carrier,
                                            const SkillDetailInfo* skillDetailInfo,
                                            int skillMultiple);
  static Family<BuffExecuter, Given>& All();

  const BuffRow buffInfo;
  Person* const creator;  // may be null, dead or removed
  Person& carrier;
  const SkillDetailInfo* const skillDetailInfo;
  const int skillMultiple;
  BuffExecuterEvents BuffExecuterEvent;

  State state() const { return current; }
  bool destroyed() const { return current == State::End; }

  void Start();
  /// Restarts the duration and the display, when the buff is added again.
  void ResetExecute();
  /// Adds seconds, unless less than 0 would be left. Before the start a call replaces the last.
  void AddDuration(float duration);
  void Break();
  void Destroy();

  /// Returns the point of the carrier that its display hangs on.
  Object& displayParent() const;
  /// Returns its own display. Of stacked buffs that share one, only one has it.
  Ref<Object> Display() const;

  // --- Verbs

  /// Returns the units of one of the row's selectors.
  Persons Select(size_t index = 0) const;
  Persons GetPersons(const PersonSelectorInfo& selector) const;
  /// Returns one of the row's affects; a missing one is logged and does nothing.
  const AffectInfo& AffectAt(size_t index) const;

  /// Applies an affect with the row's hit effects and sound. Returns null when it was refused.
  std::shared_ptr<AffectExecuter> AffectOne(Person& unit, const AffectInfo& affect);
  void AffectOne(const Persons& units, const AffectInfo& affect);
  /// Applies each of the row's affects in turn.
  void AffectAll(Person& unit);
  void AffectAll(const Persons& units);
  /// The general form, in anybody's name.
  std::shared_ptr<AffectExecuter> CreateAffect(Person* affectCreator, Person& affectTarget,
                                               const AffectInfo& affectInfo, float affectFactor = 1,
                                               bool createEffect = true, bool createSnd = true);
  /// Rolls skill damage of this buff's skill; the victim's `PersonAffect` applies it.
  HpDamage SkillDamage(float amount, DamageType type, Person* dealer, Person& victim) const;
  /// Borrows an effect in the creator's skin and hangs it on a point, where it stays until
  /// returned.
  Object& CreateAnimation(Object& parent, const std::string& path) const;

  std::string Describe() const override;

 protected:
  virtual void StartExecute() {}
  /// Called after the base has restarted the duration.
  virtual void OnReset() {}
  virtual void OnDurationTimer() { Destroy(); }
  /// An empty override makes the buff outlast its carrier.
  virtual void OnCarrierDeath() { Break(); }

  // The next two are called once if the buff has started, whatever ends it.
  /// What it holds is still held, and listeners still hear its affects.
  virtual void BeforeEnd() {}
  /// It has left its carrier, and nobody hears its affects.
  virtual void AfterEnd() {}

  const ExeArgs args;

 private:
  void CreateDisplay();
  void RemoveDisplay();
  void ArrangeSeals() const;

  State current = State::Init;
  SkillRow keptSkill;
  Wait durationTimer;
  float exaTime = 0;
  Ref<Loan> display;
};

using Buffs = Family<BuffExecuter, BuffExecuter::Given>;
void AddBuffs(Buffs& all);

}  // namespace game
