#include "battle/model/skills/SkillDetailInfo.h"
#include "support/AppTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class SkillRows : public AppTest {
 protected:
  static SkillRow Read(const std::string& content, int level = 1) {
    return SkillDetailInfo::Parse(*Xml::Parse("<skill><id>7</id>" + content + "</skill>"), level);
  }
  const std::string parasite = "<trigger><triggerType>0</triggerType></trigger>";
};

TEST_F(SkillRows, FormulasFollowTheLevel) {
  const std::tuple<const char*, int, const char*> cases[] = {
      {"2,{1,100,20},0.5", 3, "2,140,0.5"},
      {"{1,100,20}", 1, "100"},
      {"{1,100,20}", 0, "{1,100,20}"},
      {"{1,0.5,0.25}|{1,1,-1}", 4, "1.25|-2"},
      {"5,{1,2,3", 2, "5,5"},
      {"plain", 9, "plain"}};
  for (const auto& [text, level, result] : cases) {
    EXPECT_EQ(SkillDetailInfo::ApplyLevel(text, level), result);
  }
  EXPECT_EQ(SkillDetailInfo::ApplyLevel("a{2,1,1}", 2), "a2,1,1");
  EXPECT_THAT(TakeErrors(), ElementsAre("配置公式错误"));
}

TEST_F(SkillRows, AnAssetIsReadAtItsLevel) {
  const SkillRow skill = Read(R"(
    <trigger><triggerCondition>4,0,0.5</triggerCondition><triggerType>2</triggerType>
      <triggerOnDead>1</triggerOnDead><triggerOnForbid>true</triggerOnForbid>
      <triggerEvtTarget>5</triggerEvtTarget><triggerEvtId>12</triggerEvtId>
      <triggerEvtArgs>{1,3,1},x</triggerEvtArgs><triggerEvtProbability>{1,0.5,0.25}</triggerEvtProbability>
      <triggerEvtCD>0</triggerEvtCD><triggerCDInterval>9</triggerCDInterval></trigger>
    <exe1><executeId>1</executeId><executeArgs/><sndAffect>Clap,2</sndAffect><scene>3,1.5</scene>
      <riseEffect>A,2</riseEffect><riseEffect>B,0,-1</riseEffect><riseEffect>C,1,2,3</riseEffect>
      <personSelector>8,2,{1,1,1}</personSelector><affect>1,,{1,10,5}</affect></exe1>
    <exe3><executeId>17</executeId><executeArgs>a,b</executeArgs>
      <combo><comboGeneral><comboGid>42</comboGid><comboActionRiseName>roar</comboActionRiseName></comboGeneral></combo></exe3>
    <buff><id>9</id><originalId>7</originalId><duration>{1,2,1}</duration><affectType>2</affectType>
      <clearEnabled>1</clearEnabled><stack>0</stack><executeId>4</executeId><executeArgs/>
      <affect>4,1,5</affect></buff>)",
                              2);
  ASSERT_TRUE(skill);
  const SkillTriggerInfo& trigger = skill->triggerInfo;
  EXPECT_THAT(trigger.triggerConditions.at(0).args, ElementsAre(0, 0.5));
  EXPECT_TRUE(trigger.triggerOnDead);
  EXPECT_FALSE(trigger.triggerOnForbid);
  EXPECT_THAT(trigger.triggerEvtArgs, ElementsAre("4", "x"));
  EXPECT_EQ(trigger.triggerEvtProbability, 0.75f);
  EXPECT_EQ(trigger.triggerCDInterval, 0);  // belongs to another type

  const SkillExeInfo& one = *skill->ExeInfo(1);
  EXPECT_TRUE(one.executeArgs.empty());
  EXPECT_EQ(std::tuple(one.sndAffect, one.sndAffectTimes, one.scene, one.sceneLength),
            std::tuple("Clap", 2, 3, 1.5f));
  const auto lasts = [](float seconds) { return testing::Field(&EffectInfo::length, seconds); };
  EXPECT_THAT(one.riseEffects, ElementsAre(lasts(5), lasts(-1), lasts(5)));
  EXPECT_THAT(one.personSelectors.at(0).args, ElementsAre(2, 2));
  EXPECT_EQ(one.affects.at(0).ToString(), "executeId ={1}args={,15,}");
  EXPECT_EQ(skill->ExeInfo(2), nullptr);
  EXPECT_EQ(skill->ExeInfo(4), nullptr);
  EXPECT_EQ(skill->ExeInfo(3)->GetComboGeneralRiseName(42), "roar");

  EXPECT_EQ(skill->GetBuffInfo(9)->duration, 3);
  EXPECT_THAT(skill->GetBuffInfo(9)->executeArgs, ElementsAre(""));
  skill->GetNewBuffInfo(9)->affects.at(0).executeArgs.clear();
  EXPECT_EQ(skill->GetBuffInfo(9)->affects.at(0).executeArgs.size(), 2);
  EXPECT_EQ(skill->GetBuffInfo(8), nullptr);
  EXPECT_THAT(TakeErrors(), ElementsAre("技能7中未找到Buff 8"));
}

TEST_F(SkillRows, AMalformedAssetGivesNoSkill) {
  for (const std::string& content :
       {std::string(), std::string("<trigger><triggerType>3</triggerType></trigger>"),
        parasite + "<exe1><executeId>1</executeId></exe1>",
        parasite + "<exe1><executeId>1</executeId><executeArgs>{1,2}</executeArgs></exe1>",
        parasite + "<exe1><executeId>1</executeId><executeArgs/><affect/></exe1>",
        parasite + "<exe1><executeId>1</executeId><executeArgs/><riseEffect>A</riseEffect></exe1>",
        parasite + "<buff><id>x</id></buff>"}) {
    EXPECT_EQ(Read(content), nullptr) << content;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the skill 7 cannot be used"))) << content;
  }
}

TEST(BuffRows, VariantsCountAsTheSame) {
  const auto buff = [](int id, int family) {
    BuffInfo row;
    row.id = id;
    row.originalId = family;
    return row;
  };
  EXPECT_FALSE(buff(7, 0).Same(buff(9, 0)));
  EXPECT_TRUE(buff(7, 0).Same(buff(9, 7)));
  EXPECT_TRUE(buff(9, 7).Same(buff(7, 0)));
  EXPECT_TRUE(buff(8, 7).Same(buff(9, 7)));
}

}  // namespace
}  // namespace game
