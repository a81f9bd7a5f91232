#pragma once
#include "app/time/Timer.h"
#include "battle/field/BattlePool.h"
#include "battle/unit/Person.h"

namespace engine {
class Camera;
}

namespace game {

class Battlefield;
class BattlefieldView;
class PlayerData;
class TeamController;

/// The fight: two teams on one lane, wave after wave, until one side has fallen or the time is up.
/// It knows no screen; screens listen to its events.
class Battlefield3D final : public Component {
 public:
  using State = BattleState;
  static constexpr int kSecondsPerWave = 300;

  explicit Battlefield3D(Battlefield& field);
  /// Makes the team controllers. The side with the lower priority waits before it may use balls.
  void Init(bool autoMode, int attackPriority, int defendPriority);
  /// Brings the attackers to life where the formation stage left them, and starts the first wave.
  void StartFight() {
    StartWaves();
    StartControllers();
  }
  void StartWaves();
  void StartControllers();
  /// Ends every cast and buff, and stops the team controllers.
  void EndFight();
  /// Removes every unit; the field calls it before it goes.
  void Destroy();

  Battlefield& field;
  PlayerData& playerData;
  BattlePool& pool;
  BattlefieldView& view;
  Ref<Object> hud;  // where effects on the interface go; null in an unseen fight

  BattleEvents BattleEvent;
  Event<bool> onDecided;   // once in a battle: whether the attackers have won
  Event<int> onClockTick;  // with the seconds so far
  Event<bool> onCloseUp;   // the first close-up has begun, or the last has ended
  Event<int> onScene;      // a skill asks for another ground
  Event<> onSceneEnd;

  // --- Where it stands

  State state() const { return current; }
  void SetState(State value);
  int round() const { return wave; }  // from 0; -1 before the start
  float time() const { return float(countdownTimer.Elapsed()); }
  bool countdownTimerIsRunning() const { return countdownTimer.IsRunning(); }
  bool countdownTimerIsComplete() const { return countdownTimer.IsComplete(); }
  bool defenderActive() const { return defendersAct; }
  void ActiveDefender() { defendersAct = true; }
  void InactiveDefender() { defendersAct = false; }

  // The deaths of attackers, less their revivals. Those of summoned units do not count.
  int attackDieCount = 0;
  /// Returns 1 to 3, by the deaths and by the seconds a wave, whichever is worse.
  int StarCount() const;
  /// Reports a loss at once. The units fight on.
  void Skip() { OnOver(false); }

  // --- The teams. Every query returns a new list, attackers before defenders.

  Persons attackers, defenders;
  Ref<TeamController> attackController;
  Ref<TeamController> defendController;  // only where the other side is a player's line-up

  TeamController* GetTeamController(Team team) const;
  const Persons& TeamOf(Team team) const { return team == Team::Attack ? attackers : defenders; }
  Persons GetPersonsAll(bool excludeDied, bool excludeInvisible) const;
  Persons GetPersonsByTeam(Team team, bool excludeDied, bool excludeInvisible) const;
  Persons GetPersonsByTeam_HasSkill2(Team team) const;  // those with a ball skill, dead ones too
  Person* GetRandomPerson(Team team, bool excludeDied, bool excludeInvisible) const;
  Person* GetFrontestPerson(Team team) const;     // of the living; the first on a tie
  Person* GetHpPrtLowestPerson(Team team) const;  // the same
  Person* GetAttackerByCardIndex(int cardIndex) const;

  // --- Coming and going

  /// Summons a unit, which lives for `lifespan` seconds or, with 0, until it is killed.
  Person& CallPerson(Person& creator, std::shared_ptr<PersonModel> personModel, Vector3 bornVt,
                     bool deadFollowCreator, float lifespan, bool saveAfterDie);
  /// Puts a unit on the field, facing its enemies, and tells nobody.
  Person& PlacePerson(std::shared_ptr<PersonModel> personModel, Vector3 position);
  /// Returns where up to six units stand: along x in their order, the taller further back.
  static std::vector<Vector3> PlacesOfSide(const PersonModels& models);
  /// Finishes a death when the unit has fallen.
  void DiePerson(Person& unit);
  void RevivePerson(Person& unit);
  /// Takes a unit out of the fight, alive or not.
  void DestroyPerson(Person& unit);

  // --- Pauses and close-ups. In a close-up only the casters move, and the clock runs on.

  void PausePersons();
  void UnpausePersons();
  bool paused() const { return held; }
  void StartHightLightPerson(Person& caster);
  void StopHightLightPerson(Person& caster);
  bool hightLight() const { return !hightLightPersons.empty(); }
  /// Puts an object on the layer of the close-up while there is one, else on that of the units.
  void SetLayer(Object& object) const;

  // --- What skills show. Effects of the defenders are mirrored.

  Object& CreateUIEffect(Team team, const std::string& path, float length);
  Object& CreateBgUIEffect(Team team, const std::string& path, float length);
  void CreateScene(int scene, float sceneLength);
  void UseSkill(Person& unit, const SkillDetailInfo& skill, int multiple) {
    BattleEvent.PersonUseSkill.Raise(unit, skill, multiple);
  }
  /// Does nothing for an empty name. Sounds that differ only in the number behind their name are
  /// alike, and two of them in a frame are enough.
  void PlaySound(const std::string& name);

  // --- The camera follows the leading attacker

  Person* focusTarget() const { return focus; }
  void SetFocusTarget(Person* unit);
  void UpdateFocusTarget() { SetFocusTarget(GetFrontestPerson(Team::Attack)); }
  float battleCenter() const;
  void ApplyBattleCenter();

  // --- Reports after the battle

  /// One for each member of the line-up. A fallen one reports 0 of 10.
  std::vector<CardStatus> GetCorpsCardStatus() const;
  /// One for each defender with life left, but for those that were summoned.
  std::vector<CardStatus> GetDefendStatus() const;
  /// The life that the defenders have lost.
  int GetDefenderLost() const;

  // --- Safety

  /// Keeps an ended cast, buff or trigger in memory until the frame is over.
  void KeepForFrame(std::shared_ptr<void> ended) { kept.push_back(std::move(ended)); }

  /// One step in a chain of effects that cause one another. It is false when the chain has grown
  /// too long; the step is then left out.
  class ChainStep {
   public:
    ChainStep(Battlefield3D& fight, const SkillDetailInfo* skill);  // which the log names
    ChainStep(const ChainStep&) = delete;
    ~ChainStep();
    explicit operator bool() const { return allowed; }

   private:
    Battlefield3D& fight;
    bool allowed;
  };

 private:
  void Frame() override;

  Person& CreatePerson(Object& figure, std::shared_ptr<PersonModel> personModel);
  void CreateAttackers();
  void CreateDefenders();
  void NextRound();
  void OnPrepareComplete();
  void HoldBackLongReach();
  bool CountsForStars(const Person& unit) const;
  bool Remove(Person& unit);
  void CheckTeam(Team team);
  void Cheer(Team team);
  void Decide(bool won);
  void OnTimeOut();
  void OnOver(bool won);
  void UpdatePause();
  Object& CreateOverlay(Object& parent, Team team, const std::string& path, float length);
  CardStatus StatusOf(const Person& unit, int id, int cardId) const;

  State current = State::Running;
  int wave = -1;
  bool waveStands = false;  // its defenders have come and are not yet cleared
  bool defendersAct = false, held = false, reported = false, ending = false;
  Timer countdownTimer{1, 0};
  Alarm sceneTimer;
  Listeners onPrepared{this};
  Person* focus = nullptr;
  Subscription onFocusMoved;
  Persons hightLightPersons;
  std::vector<std::shared_ptr<void>> kept;
  int chainDepth = 0, chainSteps = 0;
  int64_t soundFrame = 0;  // the frame of the last sound
  std::map<std::string, int> soundsInFrame;
};

}  // namespace game
