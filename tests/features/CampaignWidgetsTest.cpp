#include "app/sound/SoundMgr.h"
#include "engine/skins/Skin.h"
#include "features/campaign/LogicStageTalk.h"
#include "features/campaign/map/StageView.h"
#include "features/campaign/story/StageTalkView.h"
#include "features/campaign/widgets/ChapterTiles.h"
#include "features/campaign/widgets/Highlights.h"
#include "features/campaign/widgets/PaintedPlace.h"
#include "support/ScreenTest.h"
#include "ui/generals/GPreviewTexture.h"

namespace game {
namespace {

class CampaignWidgetsTest : public ScreenTest {
 protected:
  CampaignWidgetsTest() {
    game.Types().Add<AlphaWin>("AlphaWin");
    game.Types().Add<JumpWin>("JumpWin");
    game.Types().Add<PlaceLight>("PlaceLight");
    Object& board = Object::Make("Board");
    board.Attach<Panel>();
    LayerMgr::GetInstance().AddChild(board, LayerType::Scene);
    root = board;
  }
  template <class Tile>
  Tile& Make(const std::string& skin) {
    Tile& tile = Skin::Make("Game/Pve/" + skin, root)->Attach<Tile>();
    EXPECT_EQ(tile.BindParts(), 0);
    return tile;
  }
  static bool Shows(const Row& row, const char* path) {
    return row.GetObject().Find(path)->IsActive();
  }

  Ref<Object> root;
};

TEST_F(CampaignWidgetsTest, AOnceOnlyStageTurnsOverWhenItIsDone) {
  StageInfo row;
  row.isOnce = row.isBoss = true;
  StageView& view = Make<StageView>("StageView");
  view.Show(row, {.isLocked = false, .star = 3, .isUnDo = true});
  EXPECT_TRUE(view.isOnceCanDo() && Shows(view, "UnLock/Once"));
  EXPECT_FALSE(Shows(view, "UnLock/Boss") || Shows(view, "UnLock/star"));
  view.Show(row, {.isLocked = false});
  EXPECT_FALSE(view.isOnceCanDo());
  EXPECT_NEAR(view.GetObject().Find("Lock")->Euler().y, 0, 0.1);

  view.StartUnlock();
  Pass(1.1);
  EXPECT_FALSE(view.isLocking);
  EXPECT_NEAR(view.GetObject().Find("UnLock")->Euler().y, 0, 0.1);
}

TEST_F(CampaignWidgetsTest, HighlightsStayWithinTheirBounds) {
  Object& light = Object::Make("Light", root);
  light.Attach<AlphaWin>();
  light.Attach<JumpWin>();
  Pass(0.1);
  std::set<int> heights, alphas;
  for (int frame = 0; frame < 200; ++frame) {
    game.Step();
    heights.insert(std::lround(light.Position().y));
    alphas.insert(std::lround(10 * light.Alpha()));
  }
  EXPECT_EQ(std::pair(*heights.begin(), *heights.rbegin()), std::pair(56, 80));
  EXPECT_EQ(std::pair(*alphas.begin(), *alphas.rbegin()), std::pair(5, 10));
}

TEST_F(CampaignWidgetsTest, TilesShowTheirState) {
  ChapterView& chapter = Make<ChapterView>("Tiles/ChapterView");
  chapter.SetState(false, ChapterView::kPerfect, false);
  EXPECT_TRUE(Shows(chapter, "Perfect") && !Shows(chapter, "Label"));

  itemBioPass& pass = Make<itemBioPass>("Tiles/itemBioPass");
  pass.InitData(60101, 2);
  EXPECT_EQ(pass.GetObject().Find("star")->Below<Sprite>().size(), 2u);
  pass.SetState(-1);
  EXPECT_TRUE(Shows(pass, "lock") && !pass.GetObject().Get<TapBox>()->IsEnabled());

  itemGeneral& general = Make<itemGeneral>("Tiles/itemGeneral");
  general.InitModel(42, "关羽");
  EXPECT_TRUE(general.GetObject().FirstBelow<GPreviewTexture>());
  EXPECT_EQ(general.GetObject().FirstBelow<TapBox>()->size, Vector2(220, 300));

  ChapterRewardTips& strip = Make<ChapterRewardTips>("Tiles/ChapterRewardTips");
  strip.InitData(101, 0, 0, ParseChapterRewards("5:1,0,1|10:1,0,1;2,0,7"));
  PointerEvents::Of(*strip.GetObject().Find("Boxes/1")).onPress(true);
  EXPECT_EQ(WordsOf(strip.GetObject(), "tips/label/number"), "10");
  EXPECT_EQ(strip.GetObject().Below<ItemReward>().size(), 2u);
}

TEST_F(CampaignWidgetsTest, ATalkEndsOnceAndBringsTheMusicBack) {
  SoundMgr& sound = Service<SoundMgr>();
  sound.PlayMusic("scene_05combat1_muisc", -1, 0.4f);
  int ends = 0;
  const Ref<StageTalkView> view = LogicStageTalk::AddStageTalk(20206, 2, [&] { ++ends; });
  EXPECT_EQ(sound.CurrMusicName(), "scene_story_music");
  constexpr double kTouchesHeld = 0.85;
  Pass(kTouchesHeld);
  for (int tap = 0; tap < 6; ++tap) {  // three lines, each completed first
    EXPECT_EQ(ends, 0);
    hand.Click("panel_main");
    Pass(0.05);
  }
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(view);
  EXPECT_EQ(sound.CurrMusicName(), "scene_05combat1_muisc");
  EXPECT_FLOAT_EQ(sound.CurrMusic()->Volume(), 0.4f);

  // A talk without music of its own leaves what plays; after silence comes silence.
  const Ref<SoundVO> playing = sound.CurrMusic();
  LogicStageTalk::AddStageTalkBattle(1000001, 1, true, {});
  Pass(kTouchesHeld);
  hand.Click("Btn_tap");
  EXPECT_EQ(sound.CurrMusic(), playing);
  sound.StopAllSound();
  LogicStageTalk::AddStageTalkBattle(1000002, 1, true, {});
  EXPECT_TRUE(sound.CurrMusic());
  Pass(kTouchesHeld);
  hand.Click("Btn_tap");
  EXPECT_FALSE(sound.CurrMusic());
}

TEST_F(CampaignWidgetsTest, ATalkWithoutLinesEndsAtOnce) {
  int ends = 0;
  EXPECT_FALSE(LogicStageTalk::AddStageTalk(10101, 2, [&] { ++ends; }));
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"10101剧情2没有数据！"});
}

}  // namespace
}  // namespace game
