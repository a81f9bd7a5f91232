/*
 * Opens the home scene with a long player name and checks that the name does not run into the VIP
 * plate.
 */
#include "features/home/SceneHome.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

using SceneHomeTest = ScreenTest;

TEST_F(SceneHomeTest, TheVipPlateStandsBehindTheLongestName) {
  UserModel& user = GetModel<UserModel>();
  user.lv = 10;
  user.name = "常山赵子龙在此也";
  Screens::All().Add<SceneHome>();
  SwitchTo(SceneType::SceneHome);
  const Object& group = *SceneMgr::GetInstance().Current()->skin()->Find("UI/Top/GroupHead");
  // Both bounds are measured relative to the same group, so their x values can be compared
  // directly.
  EXPECT_LT(Widget::BoundsBelow(*group.Find("name"), group)->high.x,
            Widget::BoundsBelow(*group.Find("BtnvipBG"), group)->low.x);
}

}  // namespace
}  // namespace game
