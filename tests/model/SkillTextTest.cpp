#include "cards/model/CardInfo.h"
#include "cards/model/skills/SkillTextFormula.h"
#include "support/AppTest.h"

namespace game {
namespace {

class SkillTextTest : public AppTest {
 protected:
  SkillTextTest() {
    PutBundle("DB", {{"config.xml",
                      "<t><r><name>HandBookSkillLv</name><value>10</value></r>"
                      "<r><name>max_lv</name><value>80</value></r></t>"}});
    std::string texts = "230=level\n101=attack\n140=crit\n114=crit damage\n";
    for (const int other : {116, 118, 123, 138, 139, 141, 128, 130, 132, 119, 142, 117, 136}) {
      texts += std::to_string(other) + "=word" + std::to_string(other) + "\n";
    }
    PutBundle("ClientDB", {{"localization.txt", texts}});
    card.atk = 500;
    card.atk_add = 10;
    card.crit = 0.35f;
    card.crit_damage = 0.5f;
  }

  std::string Shown(const std::string& description) {
    return SkillTextFormula(card).ReplaceSkillString(description);
  }

  CardInfo card;
};

TEST_F(SkillTextTest, FormulasBecomeNumbers) {
  const std::pair<const char*, const char*> cases[] = {
      {"hits for {level*2+5} damage", "hits for 25 damage"},
      {"{level*0.5} {level*0.5}%", "5.0 5.0%"},
      {"{25}%", "25.0%"},
      {"{attack*0.1+level}", "60"},
      {"{12.7} {-12.7} {10} {-10} {9.96}", "12 -12 10 -10 10.0"},
      {"{3.25} {-0.05} {crit}", "3.3 -0.1 0.4"},
      {"{crit damage * 100}%", "50.0%"},
      {"{2*(1-4)}", "-6.0"},
      {"{5-(1+2)} {5-(2-4)}", "2.0 7.0"},
      {"{(2+3)*(1+1)} {((1+2)*3)}", "10 9.0"},
      {"{-level} {-5+3} {10-4-3}", "-10 -2.0 3.0"},
      {"{2*3+12*3} {10-2*3}", "42 4.0"},
      {"{2*-(1+2)} {2*-(1-4)} {2*-3}", "-6.0 6.0 -6.0"},
      {"{0.1*250} {12000000+12000000}", "25 24000000"},
      {"{2*unknown*3+} {+ 1 + 2}", "6.0 3.0"},
      {"[06ff00]{level}[-] and {level}", "[06ff00]10[-] and 10"},
      {"no formula", "no formula"},
  };
  for (const auto& [description, shown] : cases) EXPECT_EQ(Shown(description), shown);
}

TEST_F(SkillTextTest, AWrongFormulaLeavesTheDescriptionAsItIs) {
  const std::string deep(100'000, '(');
  for (const std::string& wrong :
       {std::string("}x{level}"), std::string("{level"), std::string("{}"),
        std::string("{level} {(1+2}"), std::string("{1+2)}"), std::string("{(1)2}"),
        std::string("{unknown}"), "{" + deep + "}"}) {
    EXPECT_EQ(Shown(wrong), wrong);
    EXPECT_EQ(TakeErrors(), std::vector<std::string>{"技能公式出错:" + wrong});
  }
}

TEST_F(SkillTextTest, TheAttributesComeFromTheCardOrTheServer) {
  EXPECT_EQ(SkillTextFormula(card, 3).ReplaceSkillString("{attack+level}", 2), "532");
  EXPECT_EQ(SkillTextFormula(card, 0).ReplaceSkillString("{attack}"), "1290");
  const std::array<int, SkillTextFormula::kAttributes> served{700, 0, 0, 0, 0, 0, 33};
  EXPECT_EQ(SkillTextFormula(served).ReplaceSkillString("{attack} {crit*0.01}", 1, 2), "700 0.33");
}

}  // namespace
}  // namespace game
