#pragma once
#include <memory>

#include "app/time/Timer.h"

namespace game {

class Person;
struct SkillDetailInfo;

/// One ball of a row: whose skill it carries, where it lies and to which neighbours it is linked.
class SkillBallModel final : public Owner, public std::enable_shared_from_this<SkillBallModel> {
 public:
  enum class Type {
    Normal,
    Convert,  // casts nothing, but turns the other balls into its owner's
  };
  SkillBallModel(Type type, Person& owner, const SkillDetailInfo& skill)
      : type(type), owner(&owner), skillDetailInfo(&skill) {}

  Type type;
  Person* owner;  // neither of the two is ever null
  const SkillDetailInfo* skillDetailInfo;

  Event<> indexChange, connectedPrevChange, connectedNextChange, onConvert;
  Event<> bornningChange;  // raised once, when it lands

  int index() const { return slot; }
  void SetIndex(int value);
  bool connectedPrev() const { return prev != nullptr; }
  bool connectedNext() const { return next != nullptr; }
  bool connected() const { return prev || next; }
  void SetConnectedPrev(const SkillBallModel* ball);
  void SetConnectedNext(const SkillBallModel* ball);
  bool borning() const { return flying; }

  bool IsGreatSkill() const;
  bool HasLivingOwner() const;
  bool canUse() const;  // the owner is not silenced
  /// Returns whether the two would link if they lay side by side.
  bool Connect(const SkillBallModel& other) const;
  /// Takes over owner and skill. A great skill stays as it is.
  void Convert(const SkillBallModel& source);

  void StartFly();
  void EndBorn();
  void Pause();
  void Unpause();
  /// Called when it leaves the row: it lands no more and tells nobody anything.
  void Destroy();

 private:
  int slot = -1;
  const SkillBallModel *prev = nullptr, *next = nullptr;  // only compared, never followed
  bool flying = true, paused = false;
  Timer flyTimer{1, 1};
};

}  // namespace game
