/*
 * Checks how the game speaks to the player across its screens: toasts, scrolling notices, alerts
 * and questions, server reports, the busy picture, prompts and help. The fixture loads small text
 * tables, then adds the shared screens, then starts the tips. A test asks for a message through a
 * helper such as Warn or Confirm, a logic or a raised event, steps the game's clock by a fixed
 * number of frames, and reads the words back from the labels on the screen. Panels and services
 * are reached through shared accessors, so what a test replaces or counts there is what the tested
 * code sees.
 */
#include "engine/storage/Saves.h"
#include "engine/widgets/text/Label.h"
#include "net/HttpBusyness.h"
#include "net/ServerTest.h"
#include "net/web/AskWeb.h"
#include "support/UiTest.h"
#include "ui/Lanes.h"
#include "ui/common/CommonScreens.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/WayOut.h"
#include "ui/dialogs/Questions.h"
#include "ui/tips/LogicTips.h"
#include "ui/tips/PromptDialog.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

using Lines = std::vector<std::string>;

/// The shared dialogs, with the texts and reports that they show.
class TipsTest : public UiTest {
 protected:
  // The texts go in before the screens that show them. The list of warnings is emptied last, so
  // that what the set-up itself adds is not counted against a test.
  TipsTest() {
    // Server texts mark the places of their arguments with %0 and %1. Two rows are awkward on
    // purpose: one has an id that is not a number, and the second row 5 must not replace the
    // first.
    PutBundle("DB", {{"lang.xml", R"(<lang>
      <l id="5">%1要%0个</l><l id="159">登录已失效</l><l id="x"/><l id="5">again</l></lang>)"}});
    // Client texts use {0} for an argument. Tests name them by number: 7 for a toast with an
    // argument, 50 and 51 for plain words, 1283 for the price in a pay question.
    PutBundle("ClientDB",
              {{"localization.txt",
                "50=确定\n51=取消\n1282=断了\n1283=花费{0}\n7=好{0}\n1114=退出\n1280=停机{0}\n"
                "1281=重新登录\n"},
               {"config.xml", "<t/>"}});
    AddCommonScreens(Screens::All());
    BeginTips();
    warnings.clear();
  }

  /// The words of all toasts on the screen, the youngest first.
  Lines Toasts() {
    auto views = game.UiRoot().Below<TipsView>();
    // The toast that came last stands at the smallest y, so ascending heights give the youngest
    // first whatever order the tree returns.
    std::ranges::sort(views, {}, [](const auto& view) { return view->GetObject().Position().y; });
    Lines words;
    for (const auto& view : views) words.push_back(WordsOf(*view, "Label"));
    return words;
  }
  static std::string WordsOf(const SpriteBase& screen, const char* path) {
    return screen.skin()->Find(path)->Get<Label>()->Text();
  }
  // An empty result means that no alert is active, which is how the tests check that one has
  // closed.
  std::string Question() {
    const auto alert = PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelAlert);
    return alert ? WordsOf(*alert, "LabelText") : "";
  }
  // Twelve frames of 0.025 s make 0.3 s, the time given to a dialog to open or close before the
  // next click or look.
  void Settled() { game.Step(0.025, 12); }
};

TEST_F(TipsTest, OfSeveralToastsTheNewestComesFirst) {
  // All three are asked for within one frame, so they have to wait for each other. The last one
  // asked for is shown first, then "2", then "1", which is why "3" ends up as the oldest on the
  // screen.
  for (const char* text : {"1", "2", "3"}) Warn(text);
  game.Step();
  EXPECT_EQ(Toasts(), Lines{"3"});
  game.Step(0.025, 36);
  EXPECT_EQ(Toasts(), (Lines{"2", "3"}));
  game.Step(0.025, 28);
  EXPECT_EQ(Toasts(), (Lines{"1", "2", "3"}));
  std::vector<float> heights;
  for (const auto& view : game.UiRoot().Below<TipsView>()) {
    heights.push_back(view->GetObject().Position().y - kToastLane.y);
  }
  std::ranges::sort(heights);
  // Measured from the lane's own y, the toasts stand 50 apart, the first 25 above it.
  EXPECT_EQ(heights, (std::vector<float>{25, 75, 125})) << "they stack in their lane";
  game.Step(0.025, 100);
  EXPECT_EQ(Toasts(), Lines{});

  Done(TextId<1>{7}, "极了");
  game.Step();
  EXPECT_EQ(Toasts(), Lines{"好极了"});
  // Sweep::All counts hidden views too. Four toasts have been shown by now, yet there are three
  // views, so the fourth took over one that had finished.
  EXPECT_EQ(game.UiRoot().Below<TipsView>(Sweep::All).size(), 3u) << "views are used again";
}

TEST_F(TipsTest, ThePlayerHearsThatNothingIsSaved) {
  // Reads the alert and closes it at once, so the next call sees a new alert or none. The text is
  // cut at the full-width colon, because what follows may differ from run to run; without a colon,
  // find returns npos and the whole text is kept.
  const auto answer = [&] {
    const std::string question = Question();
    PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelAlert);
    return question.substr(0, question.find("："));
  };
  const std::string file = folder + "/blocked/role.txt";
  // A plain file now has the name that the save needs for its folder, so the write below it has to
  // fail.
  ASSERT_TRUE(Files::Write(folder + "/blocked", "a file where a folder should be"));
  Saves::Write(file, "role");
  Saves::Finish();
  game.Step(0.025, 60);
  EXPECT_EQ(answer(), "存档写不进磁盘");
  // 60 * 40 frames of 0.025 s are 60 s. The failure is still there but must not be told again so
  // soon; the 70 s that follow are enough for a second warning.
  game.Step(0.025, 60 * 40);
  EXPECT_EQ(answer(), "") << "he has just read it";
  game.Step(0.025, 70 * 40);
  EXPECT_EQ(answer(), "存档写不进磁盘") << "it lasts";

  Files::Delete(folder + "/blocked");
  EXPECT_TRUE(Saves::Finish());
  // A damaged save is another kind of trouble with its own words. It is told once and not repeated
  // within the next 130 s, unlike a failure to write that goes on.
  Saves::SetAside(file, "it is damaged");
  game.Step(0.025, 60);
  EXPECT_EQ(answer(), "有存档已损坏，无法读取，现另存为");
  game.Step(0.025, 130 * 40);
  EXPECT_EQ(answer(), "");
  // What other threads have logged is delivered first, so that TakeErrors can take it along with
  // the rest.
  Log::DeliverFromThreads();
  TakeErrors();
}

TEST_F(TipsTest, ToastsLeaveTheTitleOfTheDialogInFrontFree) {
  Warn("1");
  game.Step();
  PanelMgr::GetInstance().Alert("opens over the toast");
  game.Step(0.025, 20);
  Object& dialog = *PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert)->skin();
  // In a small window, and on the streamer of one as high as the screen
  for (const auto& [rise, picture] : {std::pair(0.0f, "title"), std::pair(86.0f, "streamer")}) {
    SCOPED_TRACE(rise);
    dialog.SetPosition({0, rise, 0});
    dialog.Find("Title")->Get<Sprite>()->SetSpriteName(picture);
    // The title's place is relative to its dialog, so the dialog's rise is added before it is
    // compared with the toasts.
    const float title = dialog.Find("Title")->Position().y + rise;
    const auto expectClear = [&] {
      for (const auto& view : game.UiRoot().Below<TipsView>()) {
        EXPECT_GE(std::abs(view->GetObject().Position().y - title), 48) << WordsOf(*view, "Label");
      }
    };
    // In the first round the toast from before the dialog is still on the screen and must have
    // moved out of the way. In the second round the screen is empty at this point.
    if (rise == 0) expectClear();
    for (const char* text : {"1", "2", "3"}) Warn(text);
    // They come in the order "3", "2", "1". In a free lane all three would fit, but beside a title
    // there is room for two, so "3" has to leave early.
    game.Step(0.025, 72);
    EXPECT_EQ(Toasts(), (Lines{"1", "2"})) << "the oldest gives way";
    expectClear();
    game.Step(0.025, 100);
  }
}

TEST_F(TipsTest, AToastIsLaidOutByTheWordsThatItHasJustTakenUp) {
  Warn("短");
  game.Step();
  const auto view = game.UiRoot().FirstBelow<TipsView>();
  const Ref<Label> words = view->skin()->Find("Label")->Get<Label>();
  const Ref<Sprite> mark = view->skin()->Find("Type")->Get<Sprite>();
  // A fixed width makes the sums below independent of the picture. Words 100 wide, for example,
  // put the mark at -(100 + 60) / 2 = -80, while the words stay at 30.
  mark->SetWidth(40);
  for (const char* text : {"赤壁", "攻下许昌之后就可以领取的奖励"}) {
    // The same view is filled twice, with short and then long words. A width measured before the
    // new text was set would put the mark in the wrong place.
    view->Show(text, TipsView::TipsType::Warning);
    EXPECT_EQ(words->GetObject().Position().x, 30);
    EXPECT_EQ(mark->GetObject().Position().x, -(words->Width() + 60) / 2);
  }
}

TEST_F(TipsTest, NoticesFollowOneAnotherAcrossTheBand) {
  auto& tips = GetLogic<LogicTips>();
  for (const char* text : {"一", "二", "三"}) tips.AddNotice(text);
  const auto view = game.UiRoot().FirstBelow<NoticeView>();
  const auto line = [&](const char* name) { return view->skin()->Find(name); };
  const Ref<Object> first = line("Content/Label0"), second = line("Content/Label1");
  const float width = float(first->Get<Label>()->Width());
  // The band's right end is at 172 and a label's x lies one label width beyond its start. The
  // second notice follows with a gap of 30; each text is a single character, so one width serves
  // for all.
  EXPECT_EQ(first->Position().x, 172 + width);
  EXPECT_EQ(second->Position().x, 172 + width + 30 + width);

  game.Step(0.025, 20);  // half a second at 200 a second
  EXPECT_NEAR(first->Position().x, 72 + width, 0.1);
  // Two labels carry three notices, so the first label is used again for the third once it has
  // passed. It queues behind the second label, or behind the band's end at 172 if the second is
  // already further left, hence the max.
  EXPECT_TRUE(RunUntil([&] { return WordsOf(*view, "Content/Label0") == "三"; }));
  EXPECT_NEAR(first->Position().x, std::max(172.0f, second->Position().x) + 30 + width, 0.1);
  EXPECT_TRUE(RunUntil([&] { return !view->GetObject().IsActive(); }));
}

TEST_F(TipsTest, ANoticeComesAsOftenAsItIsWanted) {
  struct Case {
    int times;
    bool rightnow;
    std::vector<int> shown;  // how many have come at once, and after each wait
  };
  for (const Case& wanted :
       {Case{1, true, {1, 1, 1}}, Case{3, true, {1, 2, 3, 3}}, Case{2, false, {0, 1, 2, 2}},
        Case{0, true, {0, 0}}, Case{-1, false, {0, 0}}}) {
    SCOPED_TRACE(wanted.times);
    // Longer than a notice takes to pass, so each shows the view anew.
    int count = 0;
    // The notice is wanted every 20 s. With rightnow the first comes at once, otherwise after one
    // wait; so 3 times at once gives 1, 2, 3, 3, and 2 times later gives 0, 1, 2, 2. Zero and
    // negative times show nothing.
    GetLogic<LogicTips>().AddNotice("公告", 20, wanted.times, wanted.rightnow);
    for (const int shown : wanted.shown) {
      const auto view = game.UiRoot().FirstBelow<NoticeView>();
      count += view && view->GetObject().IsActive();
      EXPECT_EQ(count, shown);
      // 201 steps of 0.1 s are 20.1 s, just past the interval, so each look falls right after the
      // next notice is due.
      game.Step(0.1, 201);
    }
  }
}

TEST_F(TipsTest, AnAlertOpenedByAnAnswerStays) {
  int answers = 0;
  auto& panels = PanelMgr::GetInstance();
  // Both alerts use the same panel, and the second is opened while the first is handling its
  // answer. The closing of the first must not take the second with it.
  panels.Alert("first", [&] {
    ++answers;
    panels.Alert("second");
  });
  Settled();
  hand.Click(Vector2(20, 20));
  Settled();
  EXPECT_EQ(Question(), "first") << "with an answer to give, the mask does not close it";
  hand.Click("BtnOK");
  Settled();
  EXPECT_EQ(Question(), "second");
  // The second alert has no answer to call, so here a click on the mask is enough to close it.
  hand.Click(Vector2(20, 20));
  Settled();
  EXPECT_EQ(Question(), "");
  EXPECT_EQ(answers, 1);
}

TEST_F(TipsTest, AnAnswerEndsWithTheOneWhoAsked) {
  std::string answer;
  auto asker = std::make_unique<Owner>();
  const auto ask = [&] {
    Confirm(
        *asker, "leave?", [&] { answer += "left"; }, [&] { answer += "stayed"; });
    Settled();
  };
  ask();
  hand.Click("BtnCancel");
  Settled();
  ask();
  hand.Click("BtnOK");
  Settled();
  ask();
  // The question is still open when its asker goes. Pressing OK then must not call the answer, so
  // the string keeps just the words of the first two rounds.
  asker.reset();
  hand.Click("BtnOK");
  Settled();
  EXPECT_EQ(answer, "stayedleft");
}

TEST_F(TipsTest, PayingAsksAgainWhenAnAnswerAsksToPay) {
  Owner asker;
  int paid = 0;
  // The inner question opens from within the answer to the outer one, on the same panel. The price
  // read below has to be 40, not the 20 of the question just answered, and nothing counts as paid
  // until the second answer.
  ConfirmPay(asker, "one?", 20, [&] { ConfirmPay(asker, "two?", 40, [&] { ++paid; }); });
  Settled();
  hand.Click("BtnEnter");
  Settled();
  EXPECT_EQ(
      WordsOf(*PanelMgr::GetInstance().GetPanelByName(PanelName::PanelPayAlertMsg), "PayLabelText"),
      "花费40");
  hand.Click("BtnEnter");
  Settled();
  EXPECT_EQ(paid, 1);
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelPayAlertMsg));
}

TEST_F(TipsTest, ReportsReadTheirArguments) {
  auto& tips = GetLogic<LogicTips>();
  // %0 takes the first argument and %1 the second, whatever their order in the text, and each is
  // wrapped in colour marks. Without arguments the places stay as written.
  EXPECT_EQ(tips.GetLang(5, {"3", "银"}), "[ff0000]银[-]要[ff0000]3[-]个");
  EXPECT_EQ(tips.GetLang(5, {}), "%1要%0个");
  EXPECT_EQ(tips.GetLang(17, {}), "undefined error [17]  in lang.xml");
  EXPECT_EQ(tips.GetLang(17), "undefined error [17] in lang.xml");
}

TEST_F(TipsTest, AnExpiredLoginIsAskedFor) {
  // Report 159 interrupts with an alert and leaves no toast, while report 5 goes to a toast.
  GetLogic<LogicTips>().ShowReport(159, {});
  Settled();
  EXPECT_EQ(Question(), "登录已失效");
  EXPECT_EQ(Toasts(), Lines{});
  GetLogic<LogicTips>().ShowReport(5, {"3", "银"});
  game.Step();
  EXPECT_EQ(Toasts().size(), 1u);
}

TEST_F(TipsTest, WhatAServerSaysBesideItsAnswerIsShown) {
  Resreport_Pb report;
  report.set_serial(1);
  // The message is the number of a text, not the text itself: row 5 with "2" and "玉" as its
  // arguments.
  report.set_reportmsg("5");
  *report.add_args() = "2";
  report.add_args("玉");
  TestWeb web([&](const TestWeb::Question&) {
    // One reply carries both a report and a notice of a shutdown. 1,600,000,000 s is 12:26:40 UTC
    // on 13 September 2020, and the alert shows it eight hours ahead as 20:26:40.
    return ReplyOf(
        {{3, report.SerializeAsString()}, {608, Common(1'600'000'000).SerializeAsString()}});
  });
  GameServer::GetInstance().url = web.Address();
  GameServer::GetInstance().SendPackage(156);
  // The request runs outside the stepped clock. Waiting until none is in flight keeps the game's
  // frames from running on before the answer is there.
  const auto isToasted = [&] {
    while (WebRequest::InFlight() > 0) std::this_thread::yield();
    return !Toasts().empty();
  };
  ASSERT_TRUE(RunUntil(isToasted));
  EXPECT_EQ(Toasts(), Lines{"[ff0000]玉[-]要[ff0000]2[-]个"});
  Settled();
  EXPECT_EQ(Question(), "停机2020/09/13 20:26:40");
}

TEST_F(TipsTest, OnlyALongWaitShowsItsPicture) {
  auto& busy = Service<HttpBusyness>();
  const auto isShown = [&] {
    const auto panel = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelBusyness);
    return panel->skin()->Find("BusyIcon")->IsActiveInTree();
  };
  // The picture needs one unbroken wait: 0.3 s, a count back to zero, and another 0.3 s do not add
  // up, but 0.6 s in one piece is enough. The last countdown hides it without waiting for a frame.
  busy.BusynessCountIncrement();
  game.Step(0.1, 3);
  busy.BusynessCountDescending();
  busy.BusynessCountIncrement();
  game.Step(0.1, 3);
  EXPECT_FALSE(isShown()) << "the wait began anew";
  game.Step(0.1, 3);
  EXPECT_TRUE(isShown());
  busy.BusynessCountDescending();
  EXPECT_FALSE(isShown());
}

TEST_F(TipsTest, ABrokenConnectionLeavesOneWayOn) {
  Lines ways;
  // Recorders take the place of the real ways out, so the test sees which were taken and in which
  // order.
  Service<WayOut>() = {.logOut = [&](bool again) { ways.push_back(again ? "log in" : "log out"); },
                       .quit = [] {},
                       .closeChatReconnect = [&] { ways.push_back("no chat"); }};
  Service<HttpBusyness>().BusynessCountIncrement();  // a second request that waits for its turn
  GameServer::GetInstance().onNetworkAnomaly.Raise("refused");
  Service<HttpBusyness>().BusynessCountDescending();
  Service<HttpBusyness>().BusynessCountIncrement();
  // A full second is longer than the wait that normally brings up the busy picture, yet after the
  // break it must stay hidden and leave the login button free.
  game.Step(0.1, 10);
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelBusyness));
  hand.Click("BtnLogin");
  EXPECT_EQ(ways, (Lines{"no chat", "log in"}));
  // Evens out the second increment, so the count ends where it began.
  Service<HttpBusyness>().BusynessCountDescending();
}

TEST_F(TipsTest, TroubleWithTheWebPlatformIsToasted) {
  Service<WebTrouble>().onTrouble.Raise(TextId{50}, "timeout");
  game.Step();
  EXPECT_EQ(Toasts(), Lines{"确定[timeout]"});
}

TEST_F(TipsTest, PromptsGrowWithTheirText) {
  struct Case {
    PromptDialog::Kind kind;
    int lines;
    int frame, inner;
    float top;
  };
  Object& screen = Object::Make("Screen", game.UiRoot());
  // From 6 to 8 lines a letter's frame and inner sheet both grow by 84, 42 a line, and its label
  // rises by 24. An inner height of 0 marks the kind for which the sheet and label are not
  // checked.
  for (const Case& one :
       {Case{PromptDialog::Notice, 1, 115, 0, 0}, Case{PromptDialog::Notice, 5, 175, 0, 0},
        Case{PromptDialog::Letter, 6, 250, 212, 68}, Case{PromptDialog::Letter, 8, 334, 296, 92}}) {
    SCOPED_TRACE(one.lines);
    std::string text = "字";
    for (int i = 1; i < one.lines; ++i) text += "\n字";
    const auto prompt = LogicCommon::OpenPromptDialog(screen, one.kind, Vector3(0), text);
    const Object& made = prompt->GetObject();
    EXPECT_EQ(made.Find("Sprite")->Get<Sprite>()->Height(), one.frame);
    if (!one.inner) continue;
    EXPECT_EQ(made.Find("Sprite2")->Get<Sprite>()->Height(), one.inner);
    EXPECT_EQ(made.Find("Label")->Position(), Vector3(-200, one.top, 0));
  }
}

TEST_F(TipsTest, AnEmptyListSaysSo) {
  PanelMgr::GetInstance().Alert("a screen");
  const auto screen = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert);
  EmptyNote nothing(&*screen, "Paper", {-90, -20});
  const auto shown = [&] {
    Lines words;
    for (const auto& note : screen->skin()->Below<PromptDialog>())
      words.push_back(note->GetObject().Find("Label")->Get<Label>()->Text());
    return words;
  };
  nothing.Show(false, TextId{50});
  EXPECT_EQ(shown(), Lines{});
  nothing.Show(true, TextId{50});
  // Showing twice must not stack two notes: the one note takes up the later text, number 51.
  nothing.Show(true, TextId{51});
  EXPECT_EQ(shown(), Lines{"取消"});
  nothing.Show(false, TextId{50});
  EXPECT_EQ(shown(), Lines{});
}

TEST_F(TipsTest, HelpOpensAtItsTopic) {
  std::string rows;
  for (int i = 1; i <= 20; ++i) {
    rows += Format(
        "<r><id>{0}</id><name>主题{0}</name><prefabName>Arena</prefabName><sort>{1}</sort></r>", i,
        21 - i);
  }
  PutBundle("ClientDB", {{"help.xml", "<t>" + rows + "</t>"}});
  const auto help = Open(PanelName::PanelHelp, 10);
  ASSERT_TRUE(Settle());
  const auto column = help->skin()->Find("PanelContent/BtnsScrollView/Child");
  EXPECT_EQ(column->Children()[0]->Name(), "20") << "in the order of the column \"sort\"";
  const auto isChosen = [&](const char* topic) {
    return column->Find(topic)->Find("On")->IsActive();
  };
  EXPECT_TRUE(isChosen("10"));
  EXPECT_NEAR(column->Find("10")->WorldPosition().y, 0, 0.01) << "in the middle of the screen";

  hand.Click("Child/9");
  ASSERT_TRUE(Settle());
  EXPECT_TRUE(isChosen("9"));
  EXPECT_FALSE(isChosen("10"));
  // The page of topic 10 has to be gone once topic 9 is open, or the two would lie on each other.
  EXPECT_EQ(help->skin()->Find("PanelContent/HelpDetailPanel")->Children().size(), 1u);
}

TEST_F(TipsTest, TextsOfTheWebPlatformAreReadable) {
  // Both spellings of the line break and the hard space are turned into plain characters; a tag
  // outside these stays in the text as it is.
  const auto rules = Open(PanelName::PanelHelpDescription, "a<br/>b<br>c&nbsp;d<b>");
  EXPECT_EQ(WordsOf(*rules, "ContentView/Label"), "a\nb\nc d<b>");
}

TEST_F(TipsTest, AnAlertMayNameItsOneButton) {
  bool agreed = false;
  PanelMgr::GetInstance().Alert("?", "好", [&] { agreed = true; });
  game.Step(0.1, 3);
  const Object& skin = *PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert)->skin();
  EXPECT_EQ(skin.Find("BtnOK/Label")->Get<Label>()->Text(), "好");
  EXPECT_FALSE(skin.Find("BtnCancel")->IsActive());
  hand.Click("BtnOK");
  EXPECT_TRUE(agreed);
}

}  // namespace
}  // namespace game
