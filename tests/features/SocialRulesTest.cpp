/*
 * Covers the rules of the social screens: how ages are worded, how mail pages and counts follow
 * deletions, what a refused friend request leaves unchanged, and how a paged list asks for more.
 * The screen tests put replies into the answers table, open a scene, click, and then compare
 * labels, toasts, model values and the requests that were sent. Replacing or erasing an entry
 * between two clicks is how they play a server whose state changes or that stays silent.
 */
#include "features/shared/PagedList.h"
#include "features/shared/chat/WrapBoxManager.h"
#include "features/social/friends/SceneFriends.h"
#include "features/social/mail/SceneMail.h"
#include "features/social/model/FriendRules.h"
#include "features/social/ranks/RankCards.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "ui/tips/TipsView.h"

namespace game {
namespace {

class SocialRulesTest : public ScreenTest {
 protected:
  static constexpr int kHour = 3600, kDay = 24 * kHour;

  /// The server holds `count` mails, and answers the next request for a page with some of them.
  void LayOutMails(int count, int newest, int oldest, bool haveAttachments = false) {
    Resgetmail_Pb page;
    page.set_count_num(count);
    page.set_new_num(count);
    // Ids run downward, so row 0 shows the newest mail. The total is set apart from the rows,
    // which lets a test claim 11 mails while handing over one.
    for (int id = newest; id >= oldest; --id) {
      Maillist& mail = *page.add_maillist();
      mail.set_id(id);
      mail.set_subject(std::to_string(id));
      mail.set_send_time(id);
      mail.set_have_affix(haveAttachments);
    }
    answers[Msg::Reqgetmail_Pb] = ReplyOf({{Msg::Resgetmail_Pb, page.SerializePartialAsString()}});
  }

  bool IsToasted(const std::string& words) {
    // Looks through the toasts now below the UI root, so one left from an earlier step matches as
    // well. Only the first label of each toast is compared, and every toast needs at least one.
    return std::ranges::any_of(game.UiRoot().Below<TipsView>(), [&](const Ref<TipsView>& toast) {
      return toast->GetObject().Below<Label>().front()->Text() == words;
    });
  }
};

TEST_F(SocialRulesTest, LastLoginsAreToldRoughly) {
  const WallTime login{.year = 2020, .month = 3, .day = 1};
  // The limits belong to the finer unit: 60 seconds are still told in seconds and 61 become one
  // minute, 7 days are told in days and one second more becomes a week. A login in the future,
  // here by 5 seconds, reads as just now, and after 61 days the login's own date is shown.
  const std::pair<int, const char*> cases[] = {
      {-5, "刚刚在线"},          {60, "60秒前在线"},
      {61, "1分钟前在线"},       {kDay, "24小时前在线"},
      {7 * kDay, "7天前在线"},   {7 * kDay + 1, "一周前在线"},
      {30 * kDay, "两周前在线"}, {61 * kDay, "上次在线2020/03/01"}};
  for (const auto& [age, words] : cases) {
    EXPECT_EQ(DateStringFromNow(login.Text(), WallTime::At(login.ToUnix(0) + age, 0)), words);
  }
  // Text that is no date gives an empty string.
  EXPECT_EQ(DateStringFromNow("yesterday", login), "");
}

TEST_F(SocialRulesTest, MailsTellHowLongTheyStay) {
  // Days and hours are worked out apart. The expected texts fit 30 less the full days and 24 less
  // the hours of the day begun: 3 hours give 30 and 21, 5 days give 25 with no hours named, and 40
  // days and 4 hours leave only the 20 hours.
  const std::pair<int, const char*> cases[] = {{20 * 60, "刚刚送到"},
                                               {3 * kHour, "30天21小时后过期"},
                                               {5 * kDay, "25天后过期"},
                                               {40 * kDay + 4 * kHour, "20小时后过期"}};
  for (const auto& [age, words] : cases) EXPECT_EQ(MailAge(age).passTime, words);
}

TEST_F(SocialRulesTest, MailPagesFollowDeletions) {
  Screens::All().Add<SceneMail>();
  // Ids 11 to 2 are ten rows out of 11 mails, so the label counts two pages.
  LayOutMails(11, 11, 2);
  const Object& skin = OpenScreen(SceneType::SceneMail);
  EXPECT_EQ(WordsOf(skin, "PanelContent/page/centerBG/label"), "1/2");
  // The second page's reply has to be in place before the click on the arrow, which requests it at
  // once.
  LayOutMails(11, 1, 1);
  Click("page/right");
  EXPECT_EQ(Asked(Msg::Reqgetmail_Pb).back().page(), 2);

  Click("0/attach");  // no answer comes
  EXPECT_EQ(WordsOf(skin, "PanelContent/Info/lblAll"), "11/11");
  // Until now the delete request had no reply and the count stayed at 11. With an accepting reply
  // the same click removes mail 1, and the 10 that remain fit on one page.
  answers[Msg::Reqdelmail_Pb] = ReplyOf({{Msg::Resdelmail_Pb, Common(1).SerializeAsString()}});
  Click("0/attach");
  EXPECT_EQ(Asked(Msg::Reqdelmail_Pb).back().id(), 1);
  EXPECT_EQ(WordsOf(skin, "PanelContent/page/centerBG/label"), "1/1");
  EXPECT_EQ(GetModel<UserModel>().mailCount.Get(), 10);
}

TEST_F(SocialRulesTest, CleaningCountsMailsOfPagesThatWereNeverLoaded) {
  Screens::All().Add<SceneMail>();
  LayOutMails(11, 11, 2);
  const Object& skin = OpenScreen(SceneType::SceneMail);
  answers[Msg::Reqdelmail_Pb] = ReplyOf({{Msg::Resdelmail_Pb, Common(1).SerializeAsString()}});
  Click("BtnClean");
  EXPECT_TRUE(IsToasted("没有可以删除的已读邮件"));
  // The rows and the reply to the deletion are the same as before and only the counts drop from 11
  // to 10. The second toast can therefore come only from the counts, since the deleted mail was
  // never among the loaded rows.
  LayOutMails(10, 11, 2);
  Click("BtnClean");
  EXPECT_TRUE(IsToasted("已读邮件已删除"));
  EXPECT_EQ(WordsOf(skin, "PanelContent/page/centerBG/label"), "1/1");
}

TEST_F(SocialRulesTest, WhatIsRefusedChangesNoFriend) {
  game.Types().Add<WrapBoxManager>("WrapBox");
  Screens::All().Add<SceneFriends>();
  Resgetfriend_Pb friends;
  // Both daily gift counters stand at 20, where the screen refuses by itself; the check at the end
  // makes sure no gift request was sent.
  friends.set_get_num(20);
  friends.set_send_num(20);
  friends.set_apply_num(1);
  Friend& one = *friends.add_friend_();
  one.set_uid("8");
  one.set_gift(1);
  answers[Msg::Reqgetfriend_Pb] =
      ReplyOf({{Msg::Resgetfriend_Pb, friends.SerializePartialAsString()}});
  Resgetapply_Pb applicants;
  applicants.add_fapply()->set_uid("9");
  answers[Msg::Reqgetapply_Pb] =
      ReplyOf({{Msg::Resgetapply_Pb, applicants.SerializePartialAsString()}});
  const std::string no = Common(0).SerializeAsString();
  answers[Msg::ReqDelFriends_Pb] = ReplyOf({{Msg::ResDelFriends_Pb, no}});
  answers[Msg::ReqYesFriends_Pb] = ReplyOf({{Msg::ResYesFriends_Pb, no}});
  answers[Msg::ReqNoFriends_Pb] = ReplyOf({{Msg::ResNoFriends_Pb, no}});

  const Object& skin = OpenScreen(SceneType::SceneFriends);
  // The order matters: the fourth case opens the applicants' list, and the fifth clicks in that
  // list without opening it again. Deleting a friend takes a second click to confirm.
  const std::pair<std::vector<const char*>, const char*> cases[] = {
      {{"0/Friend/BtnGift"}, "今日收礼已达上限"},
      {{"0/Friend/BtnSend"}, "今日赠礼已达上限"},
      {{"0/Friend/BtnDelete", "PanelAlert/BtnOK"}, "没能删除这位好友"},
      {{"BtnApply", "0/Applicant/BtnYes"}, "没能同意这份申请"},
      {{"0/Applicant/BtnNo"}, "没能婉拒这份申请"}};
  for (const auto& [buttons, words] : cases) {
    for (const char* button : buttons) Click(button);
    EXPECT_TRUE(IsToasted(words)) << words;
  }
  // The applicant is still listed and the friend still counted, so the refusals removed nothing.
  EXPECT_TRUE(skin.Find("Move/PanelMove/Items/0/Applicant")->IsActiveInTree());
  EXPECT_EQ(WordsOf(skin, "PanelMenu/TopBar/Friend/NumTF"), "1/0");
  EXPECT_TRUE(Asked(Msg::ReqReceiveGift_Pb).empty() && Asked(Msg::ReqSendGift_Pb).empty());
}

TEST_F(SocialRulesTest, OnlyAFriendshipThatTheServerTakesCountsAsAsked) {
  Screens::All().Add<PanelRankUnionInfo>();
  Resunionsimple_Pb guild;
  guild.add_unionofficer()->set_uid("8");
  answers[Msg::Reqgetunionsimpleinfo] =
      ReplyOf({{Msg::Resunionsimple_Pb, guild.SerializePartialAsString()}});
  OpenScreen(PanelName::PanelRankUnionInfo, Args("2"));
  // After the refusal the button must still work, or the second click would fail; only the
  // accepted request switches it off.
  for (const int isOk : {0, 1}) {
    answers[Msg::ReqAddFriends_Pb] =
        ReplyOf({{Msg::ResAddFriends_Pb, Common(isOk).SerializeAsString()}});
    Click("0/btnAdd");
  }
  EXPECT_ANY_THROW(hand.Click("0/btnAdd"));  // it is switched off now
}

TEST_F(SocialRulesTest, TakingAllStopsAtTheFirstFailure) {
  Screens::All().Add<SceneMail>();
  LayOutMails(4, 4, 1, true);
  Resgetaffix_Pb gold;
  Mailaffix& item = *gold.add_mailaffix();
  item.set_type(int(ItemType::Gold));
  item.set_id(0);
  item.set_num(50);
  answers[Msg::Reqgetaffix_Pb] = ReplyOf({{Msg::Resgetaffix_Pb, gold.SerializeAsString()}});
  UserModel& user = GetModel<UserModel>();
  user.gold = 0;
  // Each mail brings 50 gold, so the reply disappears when the second one is credited. The request
  // for mail 2 then stays unanswered and mail 1 is never asked for.
  user.On(user.gold, [this](int, int now) {
    if (now == 100) answers.erase(Msg::Reqgetaffix_Pb);
  });
  OpenScreen(SceneType::SceneMail);
  Click("BtnGet");
  Pass(2);
  std::vector<int> taken;
  for (const auto& asked : Asked(Msg::Reqgetaffix_Pb)) taken.push_back(asked.id());
  EXPECT_EQ(taken, (std::vector{4, 3, 2}));
  EXPECT_EQ(user.gold.Get(), 100);
  // The flag of the running take-all must be cleared by the failure too, not just at the end of
  // the list.
  EXPECT_FALSE(GetLogic<LogicMail>().OneKeyGetAttach);
}

// Restart asks for page 1. Drawing row 0 asks for nothing, drawing the last row asks for page 2,
// and drawing it again while that request is open does not repeat it. Miss gives the request up,
// so the next draw asks for page 2 once more. A late page 1 is rejected, and the empty page 2 ends
// the list.
TEST(PagedListTest, AsksForOnePageAtATimeUntilOneIsEmpty) {
  std::vector<int> asked;
  PagedList<int> list([&](int page) { asked.push_back(page); });
  list.Restart();
  EXPECT_TRUE(list.Add(std::vector{1, 2}, 1));
  list.Drawn(0);
  list.Drawn(1);
  list.Drawn(1);
  list.Miss();
  list.Drawn(1);
  EXPECT_FALSE(list.Add(std::vector{1, 2}, 1));
  EXPECT_TRUE(list.Add(std::vector<int>(), 2));
  list.Drawn(1);
  EXPECT_EQ(asked, (std::vector{1, 2, 2}));
}

}  // namespace
}  // namespace game
