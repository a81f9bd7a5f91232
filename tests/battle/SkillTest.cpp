/*
 * Turns a few lines of skill notation into a SkillRow and checks casts against tables of expected
 * lives. Skill puts a heading before the lines, has world::ReadSkills make an asset and a row from
 * them, and ties the two together. It returns null when the asset can't be parsed.
 */
#include "battle/SkillTest.h"

namespace game {

SkillRow SkillTest::Skill(std::string lines, int id, std::string_view kind) {
  for (size_t at; (at = lines.find("; ")) != lines.npos;) lines.replace(at, 2, "\n");
  const auto written =
      world::ReadSkills(Format("skill {0} 试 试 {1}\n{2}", id, kind, lines), "test");
  const auto skill = SkillDetailInfo::Parse(Xml::Parse(written.at(0).asset).value(), 1);
  if (!skill) return nullptr;
  const Xml row = Xml::Parse(written.at(0).row).value();
  Columns columns(row, false);
  // A deque leaves its elements in place when it grows at the end, so the pointers held by earlier
  // skills stay valid.
  SkillInfo& info = Service<std::deque<SkillInfo>>().emplace_back();
  info.Parse(columns);
  skill->SetSkillInfo(&info);
  return skill;
}

std::vector<int> SkillTest::Lives() const {
  std::vector<int> lives;
  for (const Person* unit : fight.battle().GetPersonsAll(false, false))
    lives.push_back(Life(*unit));
  return lives;
}

std::vector<int> SkillTest::BuffsOf(const Person& unit) {
  std::vector<int> ids;
  for (const auto& buff : unit.personBuff.buffExecuters) ids.push_back(buff->buffInfo->id);
  return ids;
}

TEST_P(Casts, ChangeLivesAsWorkedOut) {
  const CastCase& row = GetParam();
  for (const Dummy& dummy : row.own) fight.Attacker(dummy);
  for (const Dummy& dummy : row.foes) fight.Defender(dummy);
  Person& caster = *fight.battle().attackers.front();
  Cast(caster, row.skill, row.multiple, fight.battle().defenders.front());
  float now = 0;
  for (const CastCase::Moment& moment : row.moments) {
    // Moments are counted from the cast and have to ascend: 0.5 and 2 advance the fight by 0.5 and
    // then 1.5.
    fight.Advance(moment.time - std::exchange(now, moment.time));
    EXPECT_EQ(Lives(), moment.lives) << "after " << now << " s";
    const bool casting = !caster.personSkill.skillExecuters.empty();
    // Where a case leaves casting open, the value is compared with itself and passes.
    EXPECT_EQ(casting, moment.casting.value_or(casting)) << "after " << now << " s";
  }
}

}  // namespace game
