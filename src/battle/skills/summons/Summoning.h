#pragma once
#include "battle/model/units/NpcInfo.h"
#include "battle/skills/SkillExecuter.h"

namespace game {

/// The base of the casts that bring new units into the fight.
class Summoning : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  /// Picks by the caster's quality from an argument that lists one NPC for each. Both log a missing
  /// row and return null.
  const NpcInfo* NpcByQuality(int argument) const;
  const NpcInfo* Npc(int argument, int npcId) const;

  /// Calls a unit for the caster's team; with a `liveTime` of 0 it has no limit. Returns null when
  /// the row cannot fight.
  Person* Summon(const NpcInfo& npc, Vector3 place, bool isFollowDead, float liveTime);
  /// Returns the row's first points. If there are fewer, or 0 are asked for, it logs that, ends the
  /// cast and returns an empty list.
  std::vector<Vector3> RequirePoints(int count);
  /// Moves a point by chance along x and z, by `posOffset` at most.
  static Vector3 Scatter(Vector3 point, float posOffset);
  /// Returns a copy with these attributes added, and so much of its full life unless that is 0.
  static std::shared_ptr<PersonModel> DoubleOf(const PersonModel& original,
                                               std::span<const std::pair<int, float>> attriSetting,
                                               float hpPercent);

  /// All three return units of his team that the caster has called, the dead and invisible too.
  Persons CalledAs(const NpcInfo& npc) const;
  Persons CalledLike(const PersonModel& original) const;  // with the same figure
  Persons OthersLike(const Person& newcomer) const;
  void Dismiss(const Persons& units);
};

}  // namespace game
