/*
 * Drives several reward screens against canned server replies and checks what the player or the
 * tutorial would find on them. Each test stores its replies and model values first, opens a
 * screen, clicks through it and then looks at registered buttons, sprites or positions. A reply
 * stays in the shared answers table until it is overwritten, so a test that needs a different
 * outcome for the next click replaces the entry before clicking.
 */
#include "features/rewards/achievements/SceneAchievement.h"
#include "features/rewards/games/PanelTurntable.h"
#include "features/rewards/games/SceneLuckyCat.h"
#include "features/rewards/hubs/RewardHub.h"
#include "features/rewards/sign/SceneOnlineReward.h"
#include "features/rewards/welfare/DayLists.h"
#include "features/rewards/welfare/SingleClaims.h"
#include "net/messages/Shops.pb.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

class RewardPagesTest : public ScreenTest {
 protected:
  RewardPagesTest() {
    Screens::All().Add<SceneAchievement, SceneWealRewardEntry, PanelGroupSkillsReward>();
    Screens::All().Add<PanelTurntable, PanelAppraise, SceneLuckyCat, SceneOnlineReward>();
  }

  template <class Reply>
  void Answer(int request, int id, const Reply& reply) {
    // The reply is turned into bytes here, so later changes to the message do not reach the stored
    // answer. Partial serialization accepts replies whose required fields are unset.
    answers[request] = ReplyOf({{id, reply.SerializePartialAsString()}});
  }
  static Ref<Object> Guided(BtnId id) { return GuideButtons::All().GetBtn(id); }
};

TEST_F(RewardPagesTest, TheTutorialFindsTheButtonsOfTheScreensThatAreOpen) {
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
  // The lookup happens right before each click, because a click may bring up the button that the
  // next round needs.
  for (const BtnId id :
       {SceneAchievement_First, SceneAchievement_ChildFirst, SceneAchievement_GetFirst}) {
    ASSERT_TRUE(Guided(id)) << int(id);
    Click(*Guided(id));
  }
  const auto claims = Asked(Msg::Reqgetreward_Pb);
  // One claim for two achievements: the entry with status 2 sends nothing, the one with status 1
  // does.
  ASSERT_EQ(claims.size(), 1);
  EXPECT_EQ(claims[0].id(), 103005);
  EXPECT_TRUE(Guided(SceneAchievement_Back));

  Answer(Msg::Reqgetgolv, Msg::Resgetgolv, Resgetgolv_Pb());
  Answer(Msg::Reqopenreward_Pb, Msg::Resopenreward_Pb, Resopenreward_Pb());
  Answer(Msg::Reqgetwonderfulactivityhints_Pb, Msg::Resgetwonderfulactivityhints_Pb,
         Resgetwonderfulactivityhints_Pb());
  OpenScreen(SceneType::SceneWealRewardEntry, Args(1));
  Pass(0.1);
  // A lookup must come back empty once its screen has been replaced, or the tutorial would point
  // at a button that is no longer shown.
  EXPECT_FALSE(Guided(SceneAchievement_Back) || Guided(SceneAchievement_First) ||
               Guided(SceneAchievement_ChildFirst) || Guided(SceneAchievement_GetFirst));
  EXPECT_TRUE(Guided(SceneRewardEntry_Back));
  ASSERT_TRUE(Guided(SceneRewardEntry_FK));
  EXPECT_EQ(Guided(SceneRewardEntry_FK)->Name(), "Entry6");
  OpenScreen(PanelName::PanelGroupSkillsReward);
  EXPECT_TRUE(Guided(PanelSkillsReward_BtnGo));
}

TEST_F(RewardPagesTest, TheTutorialFindsTheFirstOnlineStepAndTheCat) {
  using enum BtnId;
  Resonlinereward_Pb state;
  state.set_day(1);
  state.set_next_time(0);
  state.set_use_num(0);
  Answer(Msg::Reqonlinereward_Pb, Msg::Resonlinereward_Pb, state);
  // The first answer already holds its own bytes with use_num 0, so reusing the message changes
  // only the reply to the claim.
  state.set_use_num(99);
  Answer(Msg::Reqdogetonlinereward_Pb, Msg::Resdogetonlinereward_Pb, state);
  OpenScreen(SceneType::SceneOnlineReward);
  Pass(0.2);
  EXPECT_TRUE(Guided(SceneOnlineReward_Back));
  ASSERT_TRUE(Guided(SceneOnlineReward_First));
  // The button itself does not tell its step; its parent is named after the step's index, and 0 is
  // the first.
  EXPECT_EQ(Guided(SceneOnlineReward_First)->Parent()->Name(), "0");
  Click(*Guided(SceneOnlineReward_First));
  EXPECT_FALSE(IsOpen(PanelName::PanelCommonReward)) << "the answer names no step";

  OpenScreen(SceneType::SceneLuckyCat);
  Pass(0.1);
  EXPECT_FALSE(Guided(SceneOnlineReward_Back) || Guided(SceneOnlineReward_First));
  EXPECT_TRUE(Guided(SceneLuckyCat_Back));
  ASSERT_TRUE(Guided(SceneLuckyCat_Buy));
  EXPECT_EQ(Guided(SceneLuckyCat_Buy)->Name(), "BtnGet");
}

TEST_F(RewardPagesTest, TheRatingsClaimLightsUpAfterALongVisitToTheStore) {
  Answer(Msg::Reqacclaiminfo_Pb, Msg::Resacclaiminfo_Pb, Common(0));
  const Object& page = OpenScreen(PanelName::PanelAppraise);
  // Plays a trip to the store: the app is paused, time passes, the app resumes, and the claim
  // button's sprite tells whether it is lit.
  const auto isLitAfter = [&](double secondsAway) {
    Engine::Get().TellPaused(true);
    Pass(secondsAway);
    Engine::Get().TellPaused(false);
    return SpriteOf(page, "PanelContent/BtnGet") == "btn_7_n";
  };
  Click("BtnAppraise");
  // Ten seconds are too few, and this return also uses up the click. The 20 seconds that follow
  // therefore count for nothing until BtnAppraise is clicked again.
  EXPECT_FALSE(isLitAfter(10));
  EXPECT_FALSE(isLitAfter(20)) << "he has not gone to the store again";
  Click("BtnAppraise");
  EXPECT_TRUE(isLitAfter(20));
}

TEST_F(RewardPagesTest, TheWheelStopsWithTheServersSectorUnderItsPointer) {
  // The activity, the gold and the VIP level are in place before the panel opens, and the dial's
  // state reports no spins used.
  const auto event = std::make_shared<Activity>();
  event->set_a_id(int(ActivityId::Turntable));
  event->set_value("5");
  GetModel<ActivityModel>().activityList = {event};
  GetModel<UserModel>().gold = 1000;
  GetModel<UserModel>().vipLv = 1;
  Resgetluckydial_Pb state;
  state.set_use_num(0);
  Answer(Msg::Reqgetluckydial, Msg::Rspgetluckydial, state);
  const Object& page = OpenScreen(PanelName::PanelTurntable);
  // The pointer is taken to be at the top of the wheel, so the sector under it is the one whose
  // number label has the greatest world height.
  const auto heightOf = [&](int sector) {
    return page.Find(Format("PanelContent/Turntable/Num{0}", sector))->WorldPosition().y;
  };
  // Each round starts where the last spin left the wheel, so the stop is checked from changing
  // start angles as well.
  for (int sector = 1; sector <= WheelSpin::kSectors; ++sector) {
    Resluckydraw_Pb drawn;
    drawn.set_use_num(1);
    drawn.set_get_quality(sector);
    Answer(Msg::Reqdoluckydial, Msg::Rspdoluckydial, drawn);
    Click("BtnSpin");
    ASSERT_TRUE(RunUntil([&] { return page.Find("PanelContent/Scence_Winning")->IsActive(); }, 20));
    // The projection compares heights but the result is the sector number itself. The list is
    // written out by hand and has to match WheelSpin::kSectors.
    EXPECT_EQ(std::ranges::max({1, 2, 3, 4, 5, 6}, {}, heightOf), sector);
    Pass(2);
    Click("BtnTrue1");
  }
}

}  // namespace
}  // namespace game
