/*
 * Looks up NPC rows, turns them into units of the caster's team, and finds those units again. A
 * cast passes the row from NpcByQuality or Npc to Summon, which builds a model and places it on
 * the field. The searches keep no list of their own: each filters the team by creator, and the
 * result can go to Dismiss.
 */
#include "battle/skills/summons/Summoning.h"

#include "battle/model/units/UnitMaker.h"

namespace game {

const NpcInfo* Summoning::NpcByQuality(int argument) const {
  const std::vector<int> npcsId = args.Ints(argument);
  const int quality = caster.personModel.quality();
  // Qualities count from 1, entries from 0: with three NPCs, quality 3 takes entry 2, while 0 or 4
  // is logged and gives null.
  if (quality >= 1 && quality <= int(npcsId.size())) {
    return Npc(argument, npcsId[size_t(quality - 1)]);
  }
  args.Complain(argument, Format("there is no NPC for quality {0}", quality));
  return nullptr;
}

const NpcInfo* Summoning::Npc(int argument, int npcId) const {
  const NpcInfo* npc = NpcInfoList::GetNpcInfo(npcId);
  if (!npc) args.Complain(argument, Format("the NPC {0} is unknown", npcId));
  return npc;
}

Person* Summoning::Summon(const NpcInfo& npc, Vector3 place, bool isFollowDead, float liveTime) {
  const auto model = CreatePersonModel(caster.team(), npc);
  return model ? &bf3D.CallPerson(caster, model, place, isFollowDead, liveTime, false) : nullptr;
}

std::vector<Vector3> Summoning::RequirePoints(int count) {
  std::vector<Vector3> points;
  if (count > std::ssize(skillExeInfo.pointSelectors)) {
    args.Complain(0, "each double needs a point");
    Destroy();
    return points;
  }
  while (std::ssize(points) < count) points.push_back(SelectPoint(points.size()));
  if (points.empty()) GiveUp(kNoPoint);
  return points;
}

Vector3 Summoning::Scatter(Vector3 point, float posOffset) {
  if (posOffset == 0) return point;
  // Each axis gets its own roll, so points fill a square: an offset of 2 can reach about 2.8 away
  // at a corner.
  point.x += Random().Float(-posOffset, posOffset);
  point.z += Random().Float(-posOffset, posOffset);
  return point;
}

std::shared_ptr<PersonModel> Summoning::DoubleOf(
    const PersonModel& original, std::span<const std::pair<int, float>> attriSetting,
    float hpPercent) {
  const auto model = original.Clone();
  for (const auto& [key, value] : attriSetting) {
    PersonAttri::Write(*model, PersonAttriKeyWrite(key), value);
  }
  // Runs after the attributes are written, so a changed hpMax counts. A share of 0.001 of 500
  // floors to 0 and is raised to 1.
  if (hpPercent != 0) model->SetHp(std::max(Floor(hpPercent * float(model->hpMax())), 1));
  return model;
}

Persons Summoning::CalledAs(const NpcInfo& npc) const {
  Persons units = bf3D.TeamOf(caster.team());
  std::erase_if(units, [&](const Person* unit) {
    return unit->creator != &caster || unit->personModel.npcId() != npc.id;
  });
  return units;
}

Persons Summoning::CalledLike(const PersonModel& original) const {
  Persons units = bf3D.TeamOf(caster.team());
  std::erase_if(units, [&](const Person* unit) {
    return unit->creator != &caster || unit->personModel.gModelInfo != original.gModelInfo;
  });
  return units;
}

Persons Summoning::OthersLike(const Person& newcomer) const {
  return Without(CalledLike(newcomer.personModel), &newcomer);
}

void Summoning::Dismiss(const Persons& units) {
  for (Person* unit : units) bf3D.DestroyPerson(*unit);
}

}  // namespace game
