#pragma once
#include "features/star_mansion/field/PersonLot.h"

namespace game {

class BattlefieldLot;
class BattlePool;

/// The units on the star boss's field, and the camera that follows the foremost general.
class BattlefieldLot3D final : public Component {
 public:
  using State = BattleState;
  struct Events {
    Event<> AttackerCome, DefenderCome;
    Event<PersonLot&> PersonDie, PersonDestroy;
    Event<State> StateChange;
  };

  explicit BattlefieldLot3D(BattlefieldLot& field);
  void StartFight();
  /// Brings in the boss who has been prepared, just beyond the right edge of the view.
  void OnPrepareComplete();

  BattlefieldLot& field;
  BattlePool& pool;
  Events BattleEvent;

  State state() const { return current; }
  void SetState(State value);

  // --- The teams

  PersonLots attackers, defenders;  // a boss who is still falling may be in neither

  /// Returns the places of so many generals, counted from the middle of the view.
  static std::vector<Vector3> posVectors(int personNum);
  PersonLots& TeamOf(Team team) { return team == Team::Attack ? attackers : defenders; }
  PersonLots GetPersonLotsByTeam(Team team, bool excludeDied);
  PersonLots GetPersonLotsAll(bool excludeDied);
  Ref<PersonLot> GetRandomPersonLot(Team team, bool excludeDied);

  /// Finishes a death when the unit has fallen.
  void DiePersonLot(PersonLot& unit);
  void DestroyPersonLot(PersonLot& unit);
  void ClearTeam(Team team);

  // --- A boss stands still until the generals are near

  bool defenderActive() const { return defendersAct; }
  void ActiveDefender();
  void InactiveDefender() { defendersAct = false; }

  // --- The camera

  Ref<PersonLot> focusTarget() const { return focus; }
  void UpdateFocusTarget();

  // --- Pauses and close-ups

  void PausePersonLots();
  void UnpausePersonLots();
  void StartHightLightPersonLot(PersonLot& caster);
  void StopHightLightPersonLot(PersonLot& caster);
  /// Puts an object on the layer of the close-up while there is one, else on that of the units.
  void SetLayer(Object& object) const;

 private:
  void Frame() override;
  void CreateTeam(Team team);
  PersonLot& CreatePersonLot(std::shared_ptr<PersonLotModel> model, int index, Vector3 place);
  void UpdatePause();

  State current = State::Running;
  bool defendersAct = false, paused = false;
  Ref<PersonLot> focus;
  PersonLots hightLightPersonLots;
};

}  // namespace game
