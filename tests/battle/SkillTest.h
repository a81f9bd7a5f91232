#pragma once
#include "battle/skills/SkillExecuter.h"
#include "support/FightTest.h"
#include "world/make/SkillNotation.h"

namespace game {

/// A practice fight with skills in the notation of `world/skills/`; "; " may stand for a new line.
class SkillTest : public FightTest {
 protected:
  /// Makes a skill of the lines below its heading. `kind` is "talent", "ball" or "great".
  static SkillRow Skill(std::string lines, int id = 1, std::string_view kind = "talent");

  /// Casts at once, which must not be refused.
  void Cast(Person& caster, const std::string& lines, int multiple = 1, Person* trigger = nullptr) {
    EXPECT_TRUE(fight.Cast(caster, Skill(lines), multiple, trigger));
  }
  /// Lays buff 1 on a unit; the lines begin with its heading: "buff 1 gain 5; execute 14 ...".
  void Lay(Person& creator, Person& carrier, const std::string& lines) {
    Cast(creator, "execute 17; select Trigger; add 1; " + lines, 1, &carrier);
  }

  static int Life(const Person& unit) { return unit.personModel.hp(); }
  /// Returns the life of every unit, the attackers first.
  std::vector<int> Lives() const;
  static std::vector<int> BuffsOf(const Person& unit);
};

/// The first attacker casts one skill, and everybody's life is looked at as time goes by.
struct CastCase {
  struct Moment {
    float time;              // seconds since the cast; leave 0.05 on either side of a hit
    std::vector<int> lives;  // the attackers first
    std::optional<bool> casting = {};
  };
  std::string name;
  std::string skill;
  std::vector<Moment> moments;
  std::vector<Dummy> foes = {{}}, own = {{}};
  int multiple = 1;
};

/// Runs a table of them: `CAST_CASES(Blasts, {"HitsThoseNearby", "execute 1 ...", {...}}, ...)`.
class Casts : public SkillTest, public testing::WithParamInterface<CastCase> {};
inline void PrintTo(const CastCase& row, std::ostream* out) { *out << row.name; }

#define CAST_CASES(file, ...)                                                                  \
  INSTANTIATE_TEST_SUITE_P(file, Casts, testing::ValuesIn(std::vector<CastCase>{__VA_ARGS__}), \
                           [](const auto& row) { return row.param.name; })

}  // namespace game
