/*
 * Opens the player's dialogs with their real skins, changes the user model or clicks and types as
 * a player would, then checks labels, sprites, stored preferences and requests. Where a step asks
 * the server, the test first lays the reply into `answers`, because the click or key press also
 * waits for what follows. The reply `Common(0)` acts as a refusal and `Common(1)` as an
 * acceptance, so a test can repeat one step and see that only the accepted request takes effect.
 */
#include <gmock/gmock.h>

#include "app/session/Session.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/start/SystemSetting.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/text/TextInput.h"
#include "net/messages/Player.pb.h"
#include "player/LogicUser.h"
#include "player/PlayerScreens.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "ui/PanelMgr.h"
#include "ui/generals/CommonHead.h"

namespace game {
namespace {

/// The player's own page and what opens from it.
class PageTest : public ScreenTest {
 protected:
  PageTest() { AddPlayerScreens(Screens::All()); }

  // This refers to the shared model, so an assignment in a test also reaches a page that is
  // already open.
  UserModel& user = GetModel<UserModel>();
};

TEST_F(PageTest, ThePageFollowsThePlayer) {
  user.lv = 10;
  user.exp = 1625;
  user.headString = "g_41";
  user.headQuality = 4;
  const Object& page = OpenScreen(PanelName::PanelHead);
  EXPECT_EQ(WordsOf(page, "GroupLabel/labelExp"), "1625/3250");
  // 1625 of 3250 is exactly one half, so the bar needs no tolerance here.
  EXPECT_EQ(page.Find("progress")->Get<ProgressBar>()->Value(), 0.5f);
  EXPECT_EQ(SpriteOf(page, "item_model/icon_01_head"), "41");
  EXPECT_EQ(SpriteOf(page, "item_model/bg_01_Item"), "g_q_4");

  // No frame passes between an assignment and its check, so the page has to follow the model at
  // once. Quality 0 must show "g_q_1", not "g_q_0".
  user.headQuality = 0;
  EXPECT_EQ(SpriteOf(page, "item_model/bg_01_Item"), "g_q_1");
  user.headString = "s_2";
  // An "s_" head takes its whole name as the background, where a "g_" head takes one by quality.
  EXPECT_EQ(SpriteOf(page, "item_model/bg_01_Item"), "s_2");
  user.headString = "nobody";
  // A name of neither form leaves the last icon, "2", in place.
  EXPECT_EQ(SpriteOf(page, "item_model/icon_01_head"), "2");

  while (!user.lvIsFull()) user.lv += 1;
  // At the full level the leftover 5 must not show: the label reads "0/0" and the bar is full
  // rather than empty.
  user.exp = 5;
  EXPECT_EQ(WordsOf(page, "GroupLabel/labelExp"), "0/0");
  EXPECT_EQ(page.Find("progress")->Get<ProgressBar>()->Value(), 1);
}

TEST_F(PageTest, SkillPointsAreAskedForUpToTheLimitOfAVip) {
  user.vipLv = 3;
  // The two sides of the limit at VIP level 3: 25 points still send a request, 26 send none.
  for (const auto& [points, asks] : {std::pair(20, 1u), {25, 1u}, {26, 0u}}) {
    user.skill_point = points;
    const size_t before = AskedIds().size();
    GetLogic<LogicUser>().ReqSkillPoint();
    StepUntilQuiet();
    EXPECT_EQ(AskedIds().size(), before + asks) << points;
  }
}

TEST_F(PageTest, TheBestHeadsComeFirstAndAGrantedOneIsTaken) {
  Resuserallhead_Pb heads;
  heads.add_shead(41);
  // The heads come unsorted and 41 comes twice, so the order below can only result from sorting by
  // quality.
  for (const auto& [id, quality] : {std::pair(16, 0), {41, 3}, {41, 9}, {49, 5}, {17, 2}}) {
    Ghead& head = *heads.add_ghead();
    head.set_id(id);
    head.set_quality(quality);
  }
  answers[Msg::Requserallhead_Pb] = ReplyOf({{Msg::Resuserallhead_Pb, Encode(heads)}});
  answers[Msg::Reqsetuserhead_Pb] = ReplyOf({{Msg::Ressetuserhead_Pb, Encode(Common(0))}});
  user.headString = "g_16";
  const Object& picker = OpenScreen(PanelName::PanelHeadSelect);

  std::vector<std::string> names;
  const Object& list = *picker.Find("GroupScroll/grid");
  for (const auto& head : list.Below<CommonHead>()) names.push_back(head->GetObject().Name());
  // The qualities behind these names run 9, 5, 3, 2, 0, and the head from `shead` comes last. The
  // suffix is 1 for a `ghead` and 2 for a `shead`.
  EXPECT_EQ(names, (std::vector<std::string>{"41|1", "49|1", "41|1", "17|1", "16|1", "41|2"}));

  Click(*list.Find("0/41|1"));
  EXPECT_EQ(user.headString.Get(), "g_16") << "the server has refused it";
  answers[Msg::Reqsetuserhead_Pb] = ReplyOf({{Msg::Ressetuserhead_Pb, Encode(Common(1))}});
  Click(*list.Find("0/41|1"));
  EXPECT_EQ(user.headString.Get(), "g_41");
  // Both copies of 41 share a name, so only the quality tells that the first and better one was
  // taken.
  EXPECT_EQ(user.headQuality, 9);
  EXPECT_FALSE(IsOpen(PanelName::PanelHeadSelect));
}

TEST_F(PageTest, VolumesAreHeardAtOnceAndKept) {
  SystemSetting& setting = SystemSetting::Get();
  setting.GetSystemSet();
  const Object& skin = OpenScreen(PanelName::PanelSystemSet);
  Click(*skin.Find("BtnMusic"));
  // The stored text is the switch, then the volume: "0|1" is off at full volume.
  EXPECT_EQ(PlayerPrefsHelper::GetString("GameMusic"), "0|1");
  Click(*skin.Find("musicSlider"));  // in its middle
  // Moving the slider changes the volume but must not switch the music back on.
  EXPECT_FALSE(setting.music.IsOpen());
  EXPECT_NEAR(setting.music.Volume(), 0.5f, 0.01f);
  EXPECT_EQ(PlayerPrefsHelper::GetString("GameMusic"), Format("0|{0}", setting.music.Volume()));
  EXPECT_EQ(PlayerPrefsHelper::GetString("GameSound"), "1|1");

  answers[Msg::Reqsetuserstudy] = ReplyOf({{Msg::Ressetuserstudy, Encode(Common(0))}});
  Click(*skin.Find("BtnFight"));
  EXPECT_FALSE(setting.fightOpen);
  answers[Msg::Reqsetuserstudy] = ReplyOf({{Msg::Ressetuserstudy, Encode(Common(1))}});
  Click(*skin.Find("BtnFight"));
  EXPECT_TRUE(setting.fightOpen);
}

TEST_F(PageTest, ACodeStaysUntilItIsAccepted) {
  const Object& skin = OpenScreen(PanelName::PanelGiftConvert);
  const auto pressEnter = [this] {
    Service<Input>().Edit(EditKey::Enter);
    Pass(0.4);
  };
  pressEnter();
  // Enter on an empty field must not reach the server.
  EXPECT_TRUE(AskedIds().empty());
  answers[Msg::Requseexchange] = ReplyOf({{Msg::Resuseexchange, Encode(Common(0))}});
  hand.Type(" code ");  // the caret has come by itself
  pressEnter();
  EXPECT_EQ(AskedIds().size(), 1u);
  EXPECT_TRUE(IsOpen(PanelName::PanelGiftConvert));
  answers[Msg::Requseexchange] = ReplyOf({{Msg::Resuseexchange, Encode(Common(1))}});
  Click(*skin.Find("BtnConvert"));
  EXPECT_FALSE(IsOpen(PanelName::PanelGiftConvert));
  // The code was typed once, so the second request also proves that the refusal left it in the
  // field, spaces included.
  EXPECT_THAT(web.Asked().back().body, testing::HasSubstr(" code "));
}

TEST_F(PageTest, ARenameTellsWhatItCosts) {
  struct Case {
    int type, freeLeft;
    const char *title, *price, *note;
  };
  for (const Case& c : {Case{2, 1, "", "免费次数用完后，改名需要200元宝", "还可免费改名1次"},
                        {2, 0, "", "免费次数用完后，改名需要200元宝", "免费改名次数已用完"},
                        {1, 1, "请另取一个名字", "", "名字与他人相同，可免费改名一次"}}) {
    user.can_reName = c.freeLeft;
    const Object& skin = OpenScreen(PanelName::PanelRename, Args(c.type));
    // A hidden label counts as "", so an empty string in a case means that nothing is shown there.
    const auto shown = [&](const char* path) {
      return skin.Find(path)->IsActive() ? WordsOf(skin, path) : "";
    };
    EXPECT_EQ(shown("labelTtile"), c.title);
    EXPECT_EQ(shown("labelDesc"), c.price);
    EXPECT_EQ(shown("labelDesc2"), c.note);
    // The type is passed only on opening, so the dialog is closed before the next case opens it
    // again.
    PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelRename);
  }
}

}  // namespace
}  // namespace game
