#include "battle/model/units/GModelInfo.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "cards/model/growth/GeneralStarLvInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "support/AppTest.h"

namespace game {
namespace {

class CardTablesTest : public AppTest {
 protected:
  // The file is named after the model's id, which is how a lookup by number finds it, so the name
  // has to match the id asked for.
  void PutModel(const std::string& name, const std::string& content) {
    PutBundle("GModelInfo", {{name + ".xml", content}});
  }
};

TEST_F(CardTablesTest, WhatAGeneralHas) {
  // The row leaves several columns empty or out on purpose, and one skill entry starts with a
  // letter, to show that a general is still usable with gaps like these.
  PutBundle("DB", {{"general_list.xml", R"(<t><r><id>7</id><name>马超</name><pic/><model/><desc/>
    <chapter>0</chapter><gender>1</gender><country>2</country><profession>4</profession>
    <atk_type>2</atk_type><skill>0:1:1001|0:5:1002|x:1:3|1:1:1101</skill><equipment/>
    <q_list>3|5</q_list><is_handbook>2</is_handbook><shape/><in_skill/><all_general_friend/>
    <priority_value>60</priority_value><add_priority>2</add_priority>
    <add_priority_prop>8:301:5</add_priority_prop><priority_use_num>9</priority_use_num></r></t>)"}});
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(7);
  ASSERT_TRUE(general);
  EXPECT_EQ(general->pic, 50) << "the plain head stands in";
  EXPECT_EQ(general->model, 50);
  EXPECT_EQ(general->profession, Far_Phy);
  EXPECT_EQ(general->species, SPECIES::Mag);
  // The row has no such column at all, and the value falls back to 0. The missing skins likewise
  // give an empty list.
  EXPECT_EQ(general->rare, 0);
  EXPECT_EQ(general->pProp, (std::vector{8, 301, 5}));
  EXPECT_TRUE(general->skins.empty());
  EXPECT_EQ(GeneralInfoList::GetHandbookList(), std::vector{general});

  // A skill entry is rebirth, lowest quality, skill id. Quality 4 therefore gets 1001 alone and
  // quality 5 also 1002. Rebirth 1 gets just its own 1101 and nothing from rebirth 0, and the
  // entry starting with "x" is dropped without spoiling its neighbours.
  EXPECT_EQ(general->GetSkillByRebirthQuality(0, 4), (std::vector{1001}));
  EXPECT_EQ(general->GetSkillByRebirthQuality(0, 5), (std::vector{1001, 1002}));
  EXPECT_EQ(general->GetSkillByRebirthQuality(1, 9), (std::vector{1101}));
  EXPECT_EQ(general->GetSkillByRebirth(0), (std::vector{1001, 1002}));
  EXPECT_EQ(general->GetSkillConditionsByRebirth(1), (std::vector<SkillCondition>{{1, 1, 1101}}));

  // An unknown id gives null and leaves one error, so callers must test the pointer.
  EXPECT_FALSE(GeneralInfoList::GetGeneralInfoById(8));
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"根据ID=8找不到对应的武将数据"});
}

TEST_F(CardTablesTest, PicturesAndColours) {
  EXPECT_EQ(CardAtlasSetDef::GetProfessionSpByType(8), "label_14_8");
  EXPECT_EQ(CardAtlasSetDef::GetProfessionSpByType(9), "");
  EXPECT_EQ(CardAtlasSetDef::GetTeamSpByType(4), "bg_33_4");
  EXPECT_EQ(CardAtlasSetDef::GetTeamSpByType(0), "");
  // The ids have gaps, and one without a picture gives an empty name. Different ids may share a
  // picture, as 12 and 14 do.
  const std::map<int, std::string> icons{{-1, ""},
                                         {0, ""},
                                         {1, "sprite_10_life2"},
                                         {4, ""},
                                         {10, "sprite_04_speed"},
                                         {12, "sprite_02_block"},
                                         {14, "sprite_02_block"},
                                         {19, "yuhe"},
                                         {20, ""}};
  for (const auto& [id, icon] : icons) EXPECT_EQ(CardAtlasSetDef::GetAttributeIconById(id), icon);

  // Name colours come with brackets, ready to stand in front of a text, while the plain colour
  // string below is bare hex digits.
  EXPECT_EQ(QualityInfoList::GetNameColorByQualityId(3), "[3eaffe]");
  EXPECT_EQ(QualityInfoList::GetNameColorByQualityId(7), "[fee64b]");
  EXPECT_EQ(QualityInfoList::GetNameColorByQualityId(8), "");
  EXPECT_EQ(QualityInfoList::GetColorStrByColorId(5), "E00000");
  // The two fallbacks differ: an unknown colour is black as a string but white as a Color.
  EXPECT_EQ(QualityInfoList::GetColorStrByColorId(7), "000000");
  EXPECT_EQ(QualityInfoList::GetColorByColorId(7), Color(1, 1, 1));
  // Colour 7 was asked for twice above but appears once, so just one of those two calls reports
  // it. The unknown professions, teams and icons gave an empty name without an error.
  EXPECT_EQ(TakeErrors(), (std::vector<std::string>{"颜色码不对：8", "未找到颜色7"}));
}

TEST_F(CardTablesTest, AModelIsReadOnceAndAllOfItsParts) {
  // The content mixes full and shortened forms: an effect with and without its third part, a
  // missile with an empty last part, and a skin with id 0 next to a proper one.
  PutModel("7", R"(<model><id>7</id><gModel>MaChao</gModel><gAni>General</gAni><gWeapon1/>
    <moveSpeed>2</moveSpeed><height>2.1</height><radius>0.5</radius>
    <attackAction>attack,0.4</attackAction><attackMissile>Arrow,9,</attackMissile>
    <attackCreateEffect>Hit,4</attackCreateEffect><sndHit>a|b</sndHit><sndMiss/>
    <action><name>cheer</name><snd/><effect>Glow,1,-1</effect></action>
    <skin><id>0</id><gModel>No</gModel><gAni>No</gAni></skin>
    <skin><id>3</id><gModel>Red</gModel><gAni>General</gAni><effect o="Hit" n="Burn"/></skin>
    <show><showActions>attack,cheer</showActions>
      <showSkillAction id="701">cast,cheer</showSkillAction></show></model>)");
  const GModelInfo* model = GModelInfoList::GetGModelInfo(7);
  ASSERT_TRUE(model);
  // The same pointer comes back, so the second lookup is served from what the first one read.
  EXPECT_EQ(GModelInfoList::GetGModelInfo(7), model);
  EXPECT_EQ(model->attackActions.at(0).affectTime, 0.4f);
  EXPECT_TRUE(model->isProjectileAttack());
  EXPECT_EQ(model->attackMissile->speed, 9);
  // The third part of an effect is its length. "Hit,4" has none and gets 5, while the -1 written
  // for Glow is kept as it is.
  EXPECT_EQ(model->attackCreateEffects.at(0).length, 5);
  EXPECT_EQ(model->sndHit, (std::vector<std::string>{"a", "b"}));
  ASSERT_TRUE(model->GetActionByName("cheer"));
  EXPECT_EQ(model->GetActionByName("cheer")->effects.at(0).length, -1);
  EXPECT_FALSE(model->GetActionByName("run"));
  EXPECT_FALSE(model->healingAttack);

  // Id 0 is not accepted as a skin even though the file has one.
  EXPECT_FALSE(model->GetSkinById(0));
  EXPECT_EQ(model->GetSkinById(3)->effects.at(0).n, "Burn");
  EXPECT_EQ(model->FigureWith(3).gModel, "Red");
  // Unlike GetSkinById, which gives null, this falls back to the model's own figure for an unknown
  // skin, so its result can be used without a test.
  EXPECT_EQ(model->FigureWith(9).gModel, "MaChao");
  EXPECT_EQ(model->show->GetShowSkillAction(701)->actions,
            (std::vector<std::string>{"cast", "cheer"}));
  EXPECT_FALSE(model->show->GetShowSkillAction(702));
}

TEST_F(CardTablesTest, AModelThatIsBrokenIsToldOnce) {
  PutModel("7", "<model><id>7</id></model>");
  EXPECT_FALSE(GModelInfoList::GetGModelInfo(7));
  // The failure is remembered as well: the second lookup gives null again without a second error.
  // The message names the first column found missing.
  EXPECT_FALSE(GModelInfoList::GetGModelInfo(7));
  EXPECT_EQ(TakeErrors(),
            std::vector<std::string>{"the model 7 cannot be used, column \"gModel\": is missing"});
}

/// What the local world serves fits together: nobody lacks a card, a model or a skill.
TEST_F(CardTablesTest, TheGeneralsOfTheLocalWorldAreWhole) {
  PutWorldTables();
  const auto generals = GeneralInfoList::GetAllList();
  // Without a lower bound an empty table would pass, since the loop below would have nothing to
  // check.
  EXPECT_GE(generals.size(), 12u);
  for (const GeneralInfo* general : generals) {
    // Adds the general's name to failures inside the loop, which would otherwise not tell whose
    // row is broken.
    SCOPED_TRACE(general->name);
    EXPECT_TRUE(GModelInfoList::GetGModelInfo(general->model));
    EXPECT_TRUE(RareInfoList::GetRareInfoById(general->rare));
    EXPECT_NE(ReadXmlCardInfo::GetProfessionByPro(general->profession), "");
    EXPECT_TRUE(ReadXmlCardInfo::GetCardCounty().contains(general->country));
    for (const SkillCondition& one : general->skillConditions) {
      EXPECT_TRUE(SkillInfoList::GetSkillInfoById(one.skillId)) << one.skillId;
    }
    for (const int quality : ParseInts(general->q_list)) {
      const CardInfo* card = CardInfoList::GetCardInfoByGeneralId(general->id, quality);
      // This has to be an ASSERT, because the next lines read through the pointer.
      ASSERT_TRUE(card) << quality;
      EXPECT_EQ(card->generalInfo(), general);
      EXPECT_TRUE(card->qualityInfo());
      // A value of 0 means that there is no next quality, so the end of the chain is not looked
      // up.
      if (card->up_q_id != 0) EXPECT_TRUE(CardInfoList::GetCardInfoById(card->up_q_id));
    }
  }
  EXPECT_EQ(LocalNpcInfoList::GetLocalNpcInfo(13)->mod_size, 1.3f);
  EXPECT_EQ(NpcInfoList::GetNpcInfo(21)->boss_lv, 1);
  EXPECT_EQ(GeneralStarLvInfoList::GeneralStarLvInfBylv(4)->count_red_add, 3);
  EXPECT_FALSE(GeneralStarLvInfoList::GeneralStarLvInfBylv(11));

  EXPECT_FALSE(CardInfoList::GetCardInfoById(99005));
  EXPECT_FALSE(CardInfoList::GetCardInfoById(99005));
  // Unlike a broken model, a missing card warns on every lookup: two calls, two lines.
  EXPECT_EQ(warnings, std::vector<std::string>(2, "配置中未找到卡牌数据，cardId=99005"));
}

}  // namespace
}  // namespace game
