/*
 * Checks how notices travel from the server's answer through LogicNotice to the call board and the
 * running line, and how texts and pictures from a second web server are fetched and kept. Fetch
 * lays out the answer, sends the real request and waits for it; the board is then opened and asked
 * which page is active. Notice times are placed around kNow, to which the clock is set. AppData
 * outlives a test, so the update notice is emptied before and after.
 */
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/time/TimeMgr.h"
#include "engine/widgets/text/Label.h"
#include "net/messages/Player.pb.h"
#include "player/LogicNotice.h"
#include "player/PlayerScreens.h"
#include "support/ScreenTest.h"
#include "ui/PanelMgr.h"
#include "ui/common/WebPicture.h"
#include "ui/tips/NoticeView.h"
#include "ui/tips/TipsView.h"

namespace game {
namespace {

constexpr int kNow = 1'600'000'000;
// A picture of one pixel.
const std::string kPixel = [] {
  const std::string hex =
      "89504e470d0a1a0a0000000d4948445200000001000000010806000000"
      "1f15c4890000000d49444154789c6360606060000000050001a5f64540"
      "0000000049454e44ae426082";
  std::string bytes;
  for (size_t i = 0; i < hex.size(); i += 2) {
    bytes += char(std::stoi(hex.substr(i, 2), nullptr, 16));
  }
  return bytes;
}();

class CallBoardTest : public ScreenTest {
 protected:
  CallBoardTest() {
    AddPlayerScreens(Screens::All());
    AppData::Get().asset = host.Address() + "assets";
    AppData::Get().assetUpdateNotice = "";
    Service<TimeMgr>().SetServerTime(kNow);
  }
  ~CallBoardTest() override { AppData::Get().assetUpdateNotice = ""; }

  // start and stop count from kNow, so -5 and 5 frame the present.
  static void Add(Resnotice_Pb& reply, const char* title, int type, int start, int stop) {
    Notice& notice = *reply.add_notice();
    notice.set_title(title);
    notice.set_content("一<br/>二");
    notice.set_url("");
    notice.set_type(type);
    notice.set_start_time(kNow + start);
    notice.set_stop_time(kNow + stop);
    notice.set_play_time(1);
    notice.set_need_version("");
  }
  void Fetch(const Resnotice_Pb& reply, bool tips = false) {
    answers[Msg::Reqnotice_Pb] = ReplyOf({{Msg::Resnotice_Pb, Encode(reply)}});
    GetLogic<LogicNotice>().ReqSystemNotice(tips);
    StepUntilQuiet();
  }

  PanelBase& OpenBoard() {
    const auto board = PanelMgr::GetInstance().ShowPanel(PanelName::PanelCallBoard);
    game.Step();
    return *board;
  }
  static std::string PageOf(const PanelBase& board) {
    for (const char* page : {"PageUpdateNotice", "PageActivity", "PageSystemNotice"}) {
      if (board.skin()->Find(page)->IsActive()) return page;
    }
    return "";
  }

  // Stands before host, whose handler reads it: members are destroyed in reverse order, so the map
  // outlives the server.
  std::map<std::string, std::string> files;
  TestWeb host{[this](const TestWeb::Question& question) {
    const auto found = files.find(question.path);
    return found == files.end() ? TestWeb::Reply{"", {}, 404} : TestWeb::Reply{found->second};
  }};
};

TEST_F(CallBoardTest, OnlyWhatHoldsNowIsKeptTheOldestFirst) {
  Resnotice_Pb reply;
  // A stop of 0 is kNow itself and still holds, while -1 is over and a start of 1 is yet to come.
  // Type 3 is dropped although its time is right. The earliest start comes first: old at -9 before
  // young at -5.
  Add(reply, "young", 1, -5, 0);
  Add(reply, "over", 1, -9, -1);
  Add(reply, "later", 1, 1, 9);
  Add(reply, "unknown", 3, -9, 9);
  Add(reply, "old", 1, -9, 9);
  Fetch(reply);
  const auto& notices = GetLogic<LogicNotice>().systemNoticeList1();
  ASSERT_EQ(notices.size(), 2u);
  EXPECT_EQ(notices[0].title, "old");
  EXPECT_EQ(notices[0].content, "一\n二");
  EXPECT_EQ(notices[1].title, "young");
}

TEST_F(CallBoardTest, RunningNoticesAreShownOnceForEachAnswer) {
  const auto isRunning = [&] { return !game.UiRoot().Below<NoticeView>().empty(); };
  Resnotice_Pb reply;
  Add(reply, "", 2, -5, 5);
  Fetch(reply);
  // The answer alone shows nothing; TipSystemNotice2 starts the notice. Its second call finds the
  // same answer used up and shows nothing more.
  EXPECT_FALSE(isRunning());
  GetLogic<LogicNotice>().TipSystemNotice2();
  EXPECT_TRUE(RunUntil(isRunning, 1));
  EXPECT_TRUE(RunUntil([&] { return !isRunning(); }, 60));
  GetLogic<LogicNotice>().TipSystemNotice2();
  EXPECT_FALSE(RunUntil(isRunning, 1));
}

TEST_F(CallBoardTest, TheBoardOpensWhereThereIsSomethingNew) {
  EXPECT_EQ(PageOf(OpenBoard()), "PageActivity");
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelCallBoard);

  Resnotice_Pb reply;
  Add(reply, "news", 1, -5, 5);
  Fetch(reply);
  EXPECT_EQ(PageOf(OpenBoard()), "PageSystemNotice");
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelCallBoard);

  AppData::Get().assetUpdateNotice = "v2";
  // The path is made of the asset address, the notice's name and .txt. The text is fetched when
  // the board opens, hence the wait before the label is read.
  files["/assets/v2.txt"] = "新<br>版";
  const PanelBase& board = OpenBoard();
  EXPECT_EQ(PageOf(board), "PageUpdateNotice");
  StepUntilQuiet();
  const auto label = board.skin()->Find("PageUpdateNotice/ContentView/Label")->Get<Label>();
  EXPECT_EQ(label->Text(), "新\n版");
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelCallBoard);
  EXPECT_EQ(PageOf(OpenBoard()), "PageSystemNotice");  // it has been read
}

TEST_F(CallBoardTest, AClickShowsTheNoticeThatIsListedThereAlsoWhenNewerOnesHaveCome) {
  Resnotice_Pb reply;
  Add(reply, "old", 1, -9, 9);
  Add(reply, "young", 1, -5, 9);
  Fetch(reply);
  const PanelBase& board = OpenBoard();
  game.Step(2);
  // The new answer replaces the list, which then holds newest alone. The open board still lists
  // old and young, so item 1 has to show young although the logic has no second notice any more.
  reply.Clear();
  Add(reply, "newest", 1, -1, 9);
  Fetch(reply);
  TestInput().Click("PageSystemNotice/PanelMove/Items/1");
  EXPECT_EQ(board.skin()->Find("PageSystemNotice/ContentView/Title")->Get<Label>()->Text(),
            "young");
}

TEST_F(CallBoardTest, AnUpdateNoticeThatFailedIsUnread) {
  AppData::Get().assetUpdateNotice = "v2";
  // The host has no v2.txt and answers 404. The notice is then not marked as read, so its key
  // stays out of the preferences.
  OpenBoard();
  StepUntilQuiet();
  EXPECT_TRUE(RunUntil([&] { return !game.UiRoot().Below<TipsView>().empty(); }, 1));
  EXPECT_FALSE(PlayerPrefsHelper::HasKey(PlayerPrefsHelper::ClientNotice));
}

TEST_F(CallBoardTest, APictureIsFetchedOnceUnlessItsFileIsBroken) {
  PanelBase& board = OpenBoard();
  WebPicture picture(&board, "PageActivity/Crt/Texture");
  const std::string address = host.Address() + "a.png";
  const std::string file = WebPicture::FileOf(address);
  files["/a.png"] = kPixel;
  // A file that exists but is no picture must be fetched again and replaced.
  ASSERT_TRUE(Files::Write(file, "half a pictu"));
  for (int i = 0; i < 2; ++i) {
    picture.Show(address);
    StepUntilQuiet();
    // Ends the writing before the next round, so that the second Show finds the whole picture on
    // disk and does not ask the host.
    Saves::Finish();
  }
  EXPECT_EQ(host.Asked().size(), 1u);
  EXPECT_EQ(Files::Read(file), kPixel);
  TakeErrors();  // the broken file
}

}  // namespace
}  // namespace game
