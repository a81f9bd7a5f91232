#include "battle/model/BattleConstants.h"
#include "battle/model/units/PersonAttri.h"
#include "support/AppTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using Read = PersonAttriKeyRead;
using Write = PersonAttriKeyWrite;

class UnitNumbers : public AppTest {
 protected:
  UnitNumbers() {
    PutWorldTables();
    BattleConstants& constants = BattleConstants::Get();
    constants.HitLvK = constants.HasteLvK = constants.CritDmgLvK = 100;
    constants.CriticalBlockLvK = 100;
  }
  PersonModel unit;
  Owner ears;
};

TEST_F(UnitNumbers, PartsMakeTheValue) {
  struct Case {
    std::vector<std::pair<int, float>> writes;
    Read read;
    float value;
  };
  const Case cases[] = {
      {{{1, 150.9f}, {2, 0.5f}}, Read::AttackDamage, 225},
      {{{1, 2.7f}, {1, -2.7f}}, Read::AttackDamage, 0},
      {{{9, 0.5f}, {10, 0.2f}, {11, 100}}, Read::Hit, 0.6f + 0.5f},
      {{{11, -3}, {12, 0.5f}}, Read::Hit, -5.0f / 95},  // a level is rounded down
      {{{3, 1}, {7, -3}, {8, 0.5f}}, Read::AttackSpeed, 1 / (1 - 4.0f / 96)},  // this one is cut
      {{{3, 2}, {4, 0.5f}, {5, 0.5f}, {7, 100}}, Read::AttackSpeed, 1.5f},
      {{{25, 0.25f}, {27, 50}}, Read::CritAddition, 0.75f},  // linear
      {{{31, -20}}, Read::HpRegeneration, 0},
      {{{37, -20}}, Read::PhysicalResistance, -20},
      {{{53, 10}, {54, 0.5f}}, Read::MagicResistanceBreakFixedValue, 15},
      {{{73, 0.1f}, {75, 25}}, Read::CriticalBlock, 0.3f},
      {{{29, 100}, {30, -2}}, Read::HpMax, 0},
      {{}, Read::HpPercent, 0}};
  for (const Case& one : cases) {
    PersonModel model;
    for (const auto& [key, value] : one.writes) PersonAttri::Write(model, Write(key), value);
    EXPECT_FLOAT_EQ(PersonAttri::Read(model, one.read), one.value) << int(one.read);
  }
}

TEST_F(UnitNumbers, AnUnknownKeyIsLoggedAndDoesNothing) {
  PersonAttri::Write(unit, Write(33), 5);
  PersonAttri::Write(unit, Write(900), 5);
  EXPECT_EQ(PersonAttri::Read(unit, Read(15)), 0);
  EXPECT_EQ(PersonAttri::GetTextCue(Write(33), 1).content, "");
  EXPECT_THAT(TakeErrors(),
              ElementsAre("写属性时，Key无效！key=33,value=5", "写属性时，Key无效！key=900,value=5",
                          "读属性时，Key无效！key=15"));
}

TEST_F(UnitNumbers, LifeFollowsItsMaximum) {
  for (const auto& [hp, hpMax, result] :
       {std::tuple(400, 1200, 600), std::tuple(400, 500, 200), std::tuple(0, 1200, 0)}) {
    unit.SetPart(Write::HpMaxBsc, 1000);
    unit.SetHp(hp);
    unit.SetPart(Write::HpMaxBsc, hpMax);
    EXPECT_EQ(unit.hp(), result);
  }
  std::vector<int> heard;
  ears.On(unit.PersonModelEvent.HpFront, [&] { heard.push_back(unit.hp()); });
  ears.On(unit.PersonModelEvent.Hp, [&] { heard.push_back(unit.hp()); });
  for (const int hp : {5000, 1200, -5}) unit.SetHp(hp);
  EXPECT_THAT(heard, ElementsAre(0, 1200, 1200, 0));
}

TEST_F(UnitNumbers, ConditionsOverlap) {
  std::vector<bool> heard;
  ears.On(unit.PersonModelEvent.ForbidSkill, [&](bool, bool now) { heard.push_back(now); });
  for (const int change : {1, 1, -1}) unit.AddCount(Condition::ForbidSkill, change);
  EXPECT_TRUE(unit.forbidSkill());
  unit.AddCount(Condition::ForbidSkill, -1);
  EXPECT_THAT(heard, ElementsAre(true, false));

  unit.ImmuneAffectAdd(std::array{3, 3});
  unit.ImmuneAffectRemove(3);
  EXPECT_FALSE(unit.CheckAddAffect(3));
  unit.ImmuneAffectRemove(3);
  EXPECT_TRUE(unit.CheckAddAffect(3));
}

TEST_F(UnitNumbers, ADoubleLeavesEffectsBehind) {
  for (const auto& [key, value] :
       {std::pair(1, 100.f), {2, 0.5f}, {29, 1000}, {30, 1}, {11, 100}}) {
    unit.SetPart(Write(key), value);
  }
  unit.SetHp(1500);
  unit.AddCount(Condition::Invisible, 1);
  const auto copy = unit.Clone();
  EXPECT_EQ(std::tuple(copy->attackDamage(), copy->hp(), copy->hit(), copy->invisible()),
            std::tuple(100, 1000, 0.5f, false));
}

TEST_F(UnitNumbers, AChangeIsPutIntoWords) {
  const std::tuple<int, float, const char*, bool> cases[] = {
      {9, 0.155f, "命中 15.5%", true},   {9, -0.1f, "命中 10%", false},
      {69, 0.2f, "重伤 20%", false},     {70, 0.2f, "重伤 20%", true},
      {72, -0.2f, "重伤等级 20%", true}, {1, 12.5f, "攻击 12", true},
      {1, 13.5f, "攻击 14", true},       {1, 2.25f, "攻击 2.2", true},
      {3, 0.5f, "攻击间隔 0.5", true},   {76, 0.3f, "强力格挡等级 0.3", true}};
  for (const auto& [key, value, words, useful] : cases) {
    const TextCue cue = PersonAttri::GetTextCue(Write(key), value);
    EXPECT_EQ(std::pair(cue.content, cue.useful), std::pair(std::string(words), useful));
  }
  for (const Attribute& attribute : Attribute::All()) {  // each has its wording
    PersonAttri::GetTextCue(attribute.first, 1);
    if (attribute.HasLevel()) PersonAttri::GetTextCue(attribute.first + 2, 1);
  }
}

TEST_F(UnitNumbers, ALeaderBringsTheBallsOfTheHighestRowThatHeReaches) {
  BattleConstants& constants = BattleConstants::Get();
  constants.leaderInitSkills = {{1, 5, 1, 2}, {0, 3, 0, 1}};
  using Count = BattleConstants::InitSkillCount;
  EXPECT_EQ(constants.SetInitSkillCount(1, 5), (Count{1, 2, 2}));
  EXPECT_EQ(constants.SetInitSkillCount(1, 4), (Count{0, 1, 4}));
  EXPECT_EQ(constants.SetInitSkillCount(0, 2), (Count{0, 0, 5}));
}

}  // namespace
}  // namespace game
