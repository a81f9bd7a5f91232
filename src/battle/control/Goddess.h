#pragma once
#include "app/time/Timer.h"
#include "features/home/model/GoddessInfo.h"

namespace game {

class Person;
class TeamController;
struct SkillDetailInfo;

/// The goddess of a side. Its casts fill her gauge; when she is called she brings balls, casts her
/// own skill, and multiplies each new ball for as long as she stays.
class Goddess final : public Owner {
 public:
  Goddess(TeamController& teamController, GoddessStarInfo stars, const SkillDetailInfo& skill,
          int mp);

  const GoddessStarInfo goddessStarInfo;
  Event<int> onMpChange;
  Event<> onAppear;

  int mp() const { return gauge; }
  int mpRest() const { return gainLeft; }  // what she may still gain in this battle
  bool appear() const { return staying; }

  /// Does nothing unless the sides are fighting and her gauge holds enough.
  void Appear();
  void Disappear();
  void Pause();
  void Unpause();

 private:
  void UseSkill(const SkillDetailInfo& skill, int multiple);
  void MpAdd(int amount);
  void GiveBalls(Person* unit, int count);
  Person* leader() const;

  TeamController& teamController;
  const SkillDetailInfo& skillDetailInfo;
  int gauge, gainLeft;
  Timer appearTimer;
  bool staying = false, paused = false;
};

}  // namespace game
