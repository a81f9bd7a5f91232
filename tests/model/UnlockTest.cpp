#include "app/text/Localization.h"
#include "model/PlayerTest.h"
#include "player/model/PopupInfo.h"
#include "player/model/Unlock.h"

namespace game {
namespace {

class UnlockTest : public PlayerTest {
 protected:
  UnlockTest() {
    PutBundle("ClientDB", {{"unlock.xml", R"(<root><other id="9"/>
      <unlock id="1" name="招募" unlockLv="10" unlockGuide="3" isNotice="1" panels="2|30"/>
      <unlock id="2" name="试炼" unlockStage="10212" showLock="1" isNotice="1" scenes="5"/>
      <unlock id="3" name="商店" unlockLv="8" isNotice="1" pic="shop"/>
      <unlock id="4" name="邮件"/></root>)"},
                           {"localization.txt", "1291=通关{0}\n"}});
    PutBundle("DB", {{"user_lv.xml", tables[0].second},
                     {"popups.xml", R"(<t><row><id>1</id><name>a</name><min_lv>10</min_lv>
      <max_lv>20</max_lv><pic/><go_show/></row><row><id>2</id><name>b</name><min_lv>21</min_lv>
      <max_lv>30</max_lv><pic/><go_show/></row></t>)"}});
  }
  void Be(int lv, int guide) {
    user.lv = lv;
    user.guideId = guide;
  }
};

TEST_F(UnlockTest, AFeatureNeedsItsLevelGuideAndStage) {
  struct Case {
    int lv, guide, feature;
    bool isOpen;
  };
  for (const Case& c : std::initializer_list<Case>{{10, 3, 1, false},
                                                   {10, 4, 1, true},
                                                   {9, 9, 1, false},
                                                   {10, 9, 2, false},
                                                   {1, -1, 4, false},  // not loaded yet
                                                   {1, 0, 4, true},
                                                   {1, 0, 99, true}}) {
    Be(c.lv, c.guide);
    EXPECT_EQ(CheckUnlock(c.feature), c.isOpen) << c.lv << " " << c.guide << " " << c.feature;
  }
  EXPECT_TRUE(CheckUnlockShow(2));
  Be(1, 0);
  EXPECT_FALSE(CheckUnlockShow(3));
}

TEST_F(UnlockTest, DialogsAndScenesAreGuardedAndTheReasonIsShown) {
  std::vector<int> told;
  Service<LockTip>().show = [&](const UnlockInfo& feature) { told.push_back(feature.id); };
  Be(10, 0);
  EXPECT_FALSE(CheckUnlock(PanelName::PanelLuckyCard, true));
  EXPECT_FALSE(CheckUnlock(PanelName::PanelLuckyCard));
  EXPECT_FALSE(CheckUnlock(SceneType::SceneHome, true));
  EXPECT_TRUE(CheckUnlock(PanelName::PanelAlert, true));
  EXPECT_EQ(told, std::vector({1, 2}));
}

TEST_F(UnlockTest, ConditionsAreRedUntilTheyAreMet) {
  Be(10, 0);
  const auto text = [](int id, ConditionStyle style) { return GetUnlockConditionDes(id, style); };
  EXPECT_EQ(text(1, LevelAndStage), "[0aa703]Lv10[-] ");
  EXPECT_EQ(text(2, LevelAndStage), " [ff0000]通关2-12[-]");
  EXPECT_EQ(text(2, LevelAndPoint), " [ff0000]2-12[-]");
  EXPECT_EQ(text(2, LevelOnly), "");
  EXPECT_EQ(text(99, LevelAndStage), "");
  Be(9, 0);
  EXPECT_EQ(text(1, LevelOnly), "[ff0000]Lv10[-]");
}

TEST_F(UnlockTest, WhatOpensNextComesByLevelThenStage) {
  Be(1, 0);
  std::vector<int> ids;
  for (const UnlockInfo* feature : GetAllLock()) ids.push_back(feature->id);
  EXPECT_EQ(ids, std::vector({2, 3, 1}));
  EXPECT_EQ(GetWillOpen()->id, 2);
}

TEST_F(UnlockTest, PagesAreForTheirLevelsBothEndsIncluded) {
  EXPECT_EQ(GetPopupInfoByLv(20).size(), 1u);
  EXPECT_EQ(GetPopupInfoByLv(20)[0]->id, 1);
  EXPECT_EQ(GetPopupInfoByLv(21)[0]->id, 2);
  EXPECT_TRUE(GetPopupInfoByLv(31).empty());
}

}  // namespace
}  // namespace game
