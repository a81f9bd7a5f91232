/*
 * Checks which buttons the tutorial's registry hands out while reward screens open and replace one
 * another. The fixture registers the screens and stores canned replies by request number; the test
 * opens a screen, looks its buttons up by BtnId, clicks them and reads back the requests this
 * caused. A reply has to be stored before the screen or click that asks for it.
 */
#include "features/rewards/achievements/SceneAchievement.h"
#include "features/rewards/hubs/RewardHub.h"
#include "features/rewards/welfare/DayLists.h"
#include "net/messages/Shops.pb.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

class RewardGuidesTest : public ScreenTest {
 protected:
  RewardGuidesTest() {
    Screens::All().Add<SceneAchievement, SceneWealRewardEntry, PanelGroupSkillsReward>();
  }

  template <class Reply>
  void Answer(int request, int id, const Reply& reply) {
    // Partial serialization lets a test leave required fields of the reply unset.
    answers[request] = ReplyOf({{id, reply.SerializePartialAsString()}});
  }
  static Ref<Object> Guided(BtnId id) { return GuideButtons::All().GetBtn(id); }
};

TEST_F(RewardGuidesTest, TheTutorialFindsTheButtonsOfTheScreensThatAreOpen) {
  Resupachievementitem_Pb list;
  for (const auto& [id, status] : {std::pair(103001, 2), {103005, 1}}) {
    Achievement& told = *list.add_achievement();
    told.set_a_id(id);
    told.set_status(status);
    told.set_finish_time("0");
    told.set_completion_status("1");
  }
  Answer(Msg::Reqachievement_Pb, Msg::Resachievement_Pb, list);
  OpenScreen(SceneType::SceneAchievement);

  using enum BtnId;
  // Each button is looked up only after the one before it was clicked, so one that appears through
  // that click is found too.
  for (const BtnId id :
       {SceneAchievement_First, SceneAchievement_ChildFirst, SceneAchievement_GetFirst}) {
    ASSERT_TRUE(Guided(id)) << int(id);
    Click(*Guided(id));
  }
  // Only 103005, with status 1, is claimed; 103001 has status 2 and is passed over although it is
  // listed first.
  const auto claims = Asked(Msg::Reqgetreward_Pb);
  ASSERT_EQ(claims.size(), 1);
  EXPECT_EQ(claims[0].id(), 103005);
  EXPECT_TRUE(Guided(SceneAchievement_Back));

  Answer(Msg::Reqgetgolv, Msg::Resgetgolv, Resgetgolv_Pb());
  Answer(Msg::Reqopenreward_Pb, Msg::Resopenreward_Pb, Resopenreward_Pb());
  Answer(Msg::Reqgetwonderfulactivityhints_Pb, Msg::Resgetwonderfulactivityhints_Pb,
         Resgetwonderfulactivityhints_Pb());
  OpenScreen(SceneType::SceneWealRewardEntry, Args(1));
  Pass(0.1);
  EXPECT_FALSE(Guided(SceneAchievement_Back) || Guided(SceneAchievement_First) ||
               Guided(SceneAchievement_ChildFirst) || Guided(SceneAchievement_GetFirst));
  EXPECT_TRUE(Guided(SceneRewardEntry_Back));
  ASSERT_TRUE(Guided(SceneRewardEntry_FK));
  EXPECT_EQ(Guided(SceneRewardEntry_FK)->Name(), "Entry6");
  OpenScreen(PanelName::PanelGroupSkillsReward);
  EXPECT_TRUE(Guided(PanelSkillsReward_BtnGo));
}

}  // namespace
}  // namespace game
