#pragma once
#include "battle/model/CD.h"
#include "battle/model/units/PersonModel.h"
#include "features/star_mansion/field/ActionsLot.h"
#include "features/star_mansion/model/PlayerLotData.h"
#include "ui/generals/PersonAttachments.h"

namespace engine {
class Clips;
}

namespace game {

class BattlefieldLot3D;
using PersonLots = std::vector<Ref<PersonLot>>;

/// A general who runs at the star boss and strikes in his own rhythm, or the boss, who only comes
/// within his reach and stands there.
class PersonLot final : public Component {
 public:
  struct Events {
    Event<> Init, StandStart, MoveStart, MoveEnd, AttackEnd, DieStart, DieEnd, Destroy;
    Event<float> Move;  // with the step along x
  };

  PersonLot(BattlefieldLot3D& battle, std::shared_ptr<PersonLotModel> model, Object& object);
  void Init();
  /// Ends all that it does. Its figure stays until it has faded.
  void Destroy();

  BattlefieldLot3D& battle;
  const std::shared_ptr<PersonLotModel> personLotModel;
  PersonAttachments& personLotAttachments;
  Clips& clips;
  Events PersonEvent;
  int index = 0;  // of its place
  CD attackCD;

  ActionIdleLot actionIdle{*this};
  ActionMoveLot actionMove{*this};
  ActionAttackLot actionAttack{*this, figure().attackActions};
  ActionDieLot actionDie{*this};
  std::string crtActionName;
  const GModelInfo::ActionInfo* crtActionInfo = nullptr;

  const GModelInfo& figure() const { return *personLotModel->gModelInfo; }
  Team team() const { return personLotModel->team; }
  PersonState state() const { return personLotModel->state(); }
  bool destroyed() const { return isRemoved; }
  bool dead() const { return isRemoved || state() >= PersonState::Die; }

  // --- Where it stands

  Vector3 position() const { return GetObject().Position(); }
  float x() const { return position().x; }
  float radius() const { return figure().radius; }
  float xLeft() const { return x() - radius(); }
  float xRight() const { return x() + radius(); }
  bool faceRight() const;
  void Face(Vector3 point);

  float DistanceToPersonLot(const PersonLot& other, bool itsRadiusCounts) const;
  float DistanceToPt(float pointX, bool ownRadiusCounts) const;
  bool Reaches(const PersonLot& other) const;

  // --- Other units

  Ref<PersonLot> attackTarget() const { return target; }
  /// Turns toward a new one.
  void SetAttackTarget(Ref<PersonLot> value);
  /// The first of the nearest.
  Ref<PersonLot> FindNearestEnemy() const;
  PersonLots GetPersonLotsBySide(Side side, bool excludeDied) const;
  PersonLots GetPersonLotsAround(Side side, bool excludeDied, float range) const;
  Ref<PersonLot> GetRandomPersonLotAround(Side side, bool excludeDied, float range,
                                          const PersonLots& excluded = {}) const;

  // --- What is seen of it

  /// Shows an effect at one of its points, where that stays for its length.
  void AddEffectToBattle(const EffectInfo& effect, bool inFront);
  /// The same for one that moves with it.
  void AddEffectToBody(const EffectInfo& effect);
  void RemoveEffectFromBody(const EffectInfo& effect);
  /// Fades from where it is, then hides or destroys the figure.
  void FadeOut(bool destroy);
  void StopFadeOut();
  void SetLayer(int layer);

  void Pause() { SetPaused(true); }
  void Unpause() { SetPaused(false); }
  bool paused() const { return isPaused; }

 private:
  void Frame() override;
  void Decide();
  void SetPaused(bool value);
  Ref<Object> PointOf(const EffectInfo& effect) const;
  Ref<Object> BorrowFor(const EffectInfo& effect);

  Ref<PersonLot> target;
  bool isPaused = false, isRemoved = false;
};

}  // namespace game
