/*
 * Runs battles from the line-up screen to their result by clicking through the panels, with
 * prepared answers in place of the server. Begin starts a BattleRun whose hooks each add a word to
 * told; Fight leaves the line-up, and Decide lets one side fall and waits for the next word. Tests
 * then compare told, the requests that were sent and what the screens show. Several tests change
 * stage or answers between these steps, and the battle that is already open goes by the new
 * values.
 */
#include "BattleScreenTest.h"
#include "app/sound/SoundMgr.h"
#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/screens/Player.h"
#include "battle/screens/formation/Battlefield3DFormation.h"
#include "battle/screens/results/PanelBossBattleEnd.h"
#include "battle/screens/results/PanelPveWin.h"
#include "battle/screens/results/SportPanels.h"
#include "engine/play/Seek.h"
#include "features/campaign/model/StageInfo.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Guild.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

using testing::ElementsAre;

// The life of 900 is what the boss test reckons from: set to 650, a foe has lost 250.
constexpr char kGeneral[] =
    "generalinfo_pb {id: 2 c_id: 42002 lv: 1 red: 900 max_red: 900 atk: 1 move: 40000 "
    "atk_distance: 19000 atk_speed: 16000}";

// Doubled braces are literal for Format, so both sides hold the same general and the attacker also
// has an order.
std::string BothSides() {
  return Format("warcorpsinfo_pb {{atkinfo {{order: 2 {0}}} dfdinfo {{{0}}}}}", kGeneral);
}

class BattleFlow : public BattleScreenTest {
 protected:
  BattleFlow() {
    answers[Msg::Reqstartwar_Pb] = ReplyOf({Said(Msg::Resstartwar_Pb, BothSides())});
    answers[Msg::Reqstartsports_Pb] = ReplyOf({Said(Msg::Resstartsports_Pb, BothSides())});
    answers[Msg::Reqendwar_Pb] = ReplyOf({Said(Msg::Resendwar_Pb, "")});
    // A copy, so a test can change limits and helpers without touching the shared table.
    stage = *game::Find<StageInfo>(10101);
    stage.npcTeams.resize(1);
  }
  // Members are destroyed from the last to the first, so told and stage go before run. The battle
  // that uses them is dropped here, ahead of that.
  void TearDown() override {
    GetLogic<LogicPlayer>().Drop();
    BattleScreenTest::TearDown();
  }

  void Begin(PlayerType type, std::function<void(bool)> over = {}) {
    PlayerData battle(type, 1);
    // The stage is passed by address: a limit that is lifted after Begin takes effect at the next
    // click.
    if (battle.kind().stars) battle.pveStageInfo = &stage;
    battle.warNum = 1;
    battle.localNpcsAttackers = {1};
    battle.localNpcsDefenders = {{1}};
    Begin(std::move(battle), std::move(over));
  }
  void Begin(PlayerData battle, std::function<void(bool)> over = {}) {
    const auto note = [this](const char* what) { return [this, what] { told.push_back(what); }; };
    run.Start(std::move(battle), {.over =
                                      [this, over](bool won) {
                                        // The word is noted before the test's own handler runs, as
                                        // that handler may stop the battle and so add "closed".
                                        told.push_back(won ? "won" : "lost");
                                        if (over) over(won);
                                      },
                                  .broken = note("broken"),
                                  .left = note("left"),
                                  .edited = note("edited"),
                                  .refused = note("refused"),
                                  .started = note("started"),
                                  .closed = note("closed")});
    Pass(0.2);
  }

  // Valid while a battle is on; after its end player() is null.
  static Player& Screen() { return *LogicPlayer::player(); }
  // A failed ASSERT leaves this helper but not the test that called it.
  void Fight() {
    Click("BtnFight");
    ASSERT_TRUE(RunUntil([] { return bool(Screen().uiFighting); }, 5));
  }
  void Decide(bool won) {
    // Words told so far do not count, so the wait ends with a new one.
    const size_t before = told.size();
    Battlefield3D& fight = *Screen().battlefield->bf3D;
    for (Person* unit : won ? fight.defenders : fight.attackers) unit->ToDie();
    ASSERT_TRUE(RunUntil([&] { return told.size() > before; }, 5));
  }
  static std::string Words(const std::string& path) {
    return SeekShown(path)->Get<Label>()->Text();
  }

  Owner feature;
  // Takes the address of feature, which is therefore declared before it and outlives it.
  BattleRun run{&feature};
  StageInfo stage;
  std::vector<std::string> told;
};

TEST_F(BattleFlow, TheStageOrdersItsFiguresByReachAndKeepsThoseThatStay) {
  stage.helpNpc = 21000;  // a reach of 1.9
  Begin(PlayerType::PveNormal);
  std::vector<int> generals;
  for (const PersonFormation& person : Screen().bf3DF->persons()) {
    // The size is still the index of this figure, as its id is added below: x runs 7.384, 6.664,
    // 5.944, 5.224.
    EXPECT_NEAR(person.figure->Position().x, 5.68 + 1.704 - 0.72 * double(generals.size()), 1e-4);
    generals.push_back(person.personFormationInfo.generalInfo->id);
  }
  EXPECT_THAT(generals, testing::AllOf(testing::SizeIs(4), testing::Contains(50)));
  EXPECT_EQ(generals.front(), 43);
  EXPECT_EQ(generals.back(), 45);
  // References to the figures themselves show whether an edit keeps them or builds them anew.
  const Ref<Object> guard = Screen().bf3DF->persons().front().figure;
  const Ref<Object> scholar = Screen().bf3DF->persons().back().figure;
  EXPECT_NEAR(guard->Position().z, 7.530128, 1e-4);

  // The second edit comes while the first is still being built.
  LineUp().SetCorpsMember(std::vector{3, 4, 2});
  LineUp().SetCorpsMember(std::vector{3, 4});
  Pass(0.2);
  EXPECT_TRUE(guard);
  EXPECT_FALSE(scholar);
  // Two cards and the helper are left; the overtaken edit with its three cards must add nothing.
  EXPECT_EQ(Screen().battlefield->FightNode().Below<PersonAttachments>().size(), 3u);
}

TEST_F(BattleFlow, AStartThatFailsLeadsBackToTheLineUp) {
  // The granted answer is set aside for the last part. A missing answer and one without generals
  // must both leave the line-up usable.
  const auto granted = std::exchange(answers[Msg::Reqstartwar_Pb], ReplyOf({}));
  Begin(PlayerType::PveNormal);
  Click("BtnFight");
  EXPECT_THAT(told, ElementsAre("refused"));

  answers[Msg::Reqstartwar_Pb] =
      ReplyOf({Said(Msg::Resstartwar_Pb, "warcorpsinfo_pb {atkinfo {}}")});
  Click("BtnFight");
  Pass(1.5);
  EXPECT_THAT(told, ElementsAre("refused", "refused"));
  TakeErrors();

  answers[Msg::Reqstartwar_Pb] = granted;
  Fight();
  EXPECT_EQ(Screen().battlefield->FightNode().Below<PersonAttachments>().size(), 3u)
      << "one of ours and two foes: those whom the server left out have gone";
}

TEST_F(BattleFlow, ARivalWithoutGeneralsIsNotFought) {
  const std::string onlyOurs =
      Format("warcorpsinfo_pb {{atkinfo {{order: 2 {0}}} dfdinfo {{}}}}", kGeneral);
  const auto granted = std::exchange(answers[Msg::Reqstartsports_Pb],
                                     ReplyOf({Said(Msg::Resstartsports_Pb, onlyOurs)}));
  Begin(PlayerType::SportAttack);
  Click("BtnFight");
  Pass(1.5);
  EXPECT_THAT(told, ElementsAre("refused"));
  EXPECT_EQ(Words("TipsView/Label"), "这场战斗无法开始，请稍后再试");

  // The same screen can start once the rival has generals, so the refusal has not closed it.
  answers[Msg::Reqstartsports_Pb] = granted;
  Fight();
  EXPECT_THAT(told, ElementsAre("refused", "started"));
}

TEST_F(BattleFlow, TheLimitsOfAStageAndItsStoryComeBeforeTheFight) {
  stage.cardSelector = CardSelector{.lvMin = 5, .lvMax = 9};
  stage.limitCount = 3;
  std::function<void()> endStory;
  PlayerData battle(PlayerType::PveNormal, 1);
  battle.pveStageInfo = &stage;
  // The end of the story is stored instead of called, so the test decides when it comes.
  battle.storyteller = [&](int, PlayerData::Story, std::function<void()> done) { endStory = done; };
  Begin(battle);
  const Object& limits = *SeekShown("Limits/Grid");
  EXPECT_EQ(limits.Child(0)->Get<Label>()->Text(), "至多3人上阵");
  EXPECT_EQ(limits.Child(1)->Get<Label>()->Text(), "武将等级 5~9");
  Click("BtnFight");
  // Still empty: the limits are checked before the story is begun.
  EXPECT_FALSE(endStory);

  stage.cardSelector.reset();
  Click("BtnFight");
  ASSERT_TRUE(endStory);
  EXPECT_TRUE(Asked(Msg::Reqstartwar_Pb).empty());
  Click("BtnBack");
  // The story ends after the screen has been left, and its late callback must not start a war.
  endStory();
  EXPECT_THAT(told, ElementsAre("left", "closed"));
  EXPECT_TRUE(Asked(Msg::Reqstartwar_Pb).empty());
}

TEST_F(BattleFlow, TheVictoryShowsItsStarsAndKeepsThemForTheNextFight) {
  Begin(PlayerType::PveNormal, [](bool) { Open<PanelPveWin>(10101, 2); });
  Fight();
  Decide(true);
  Pass(3);
  // Stars are numbered from 0, so the second of two is Star_1.
  EXPECT_TRUE(SeekShown("Star_1"));
  EXPECT_FALSE(SeekShown("Star_2"));
  Click("BtnChallenge");
  EXPECT_EQ(Screen().playerData.pveStar, 2);
  EXPECT_FALSE(Screen().playerData.pveTalk);
}

TEST_F(BattleFlow, ABattleThatIsStoppedTakesAnOpeningDialogAlong) {
  Begin(PlayerType::PveNormal);
  Open(PanelName::PanelLeader, Screen().playerData.corpsModel);
  GetLogic<LogicPlayer>().Stop();
  EXPECT_FALSE(IsOpen(PanelName::PanelLeader));
  Begin(PlayerType::PveNormal);
  Fight();  // input has come free
}

TEST_F(BattleFlow, ALineUpOfTheDeviceIsEditedWithoutTheServer) {
  PlayerData battle(PlayerType::PveBattle, 1);
  battle.helperNpcList = {21001, 21000};
  // Plays the card picker and answers within the call, so no panel has to be clicked.
  battle.pickCards = [](const auto& members, auto chosen) { chosen({members.front(), 4}); };
  Begin(battle);
  const size_t asked = AskedIds().size();
  Click("BtnFormation");
  EXPECT_THAT(LineUp(CorpsType::PVE_BATTLE).LeaderFirst(), ElementsAre(4, 3));
  Click("BtnLeader");
  Click("Slot0");
  Click("BtnDone");
  EXPECT_EQ(LineUp(CorpsType::PVE_BATTLE).leaderCard, 3);
  Click("BtnHelper");
  Click("Helper0");
  EXPECT_TRUE(Screen().playerData.appointHelperNpc());
  EXPECT_EQ(AskedIds().size(), asked);
  EXPECT_THAT(told, ElementsAre("edited", "edited"));
}

TEST_F(BattleFlow, TheFightWaitsUntilTheLineUpIsSaved) {
  PlayerData battle(PlayerType::SportAttack, 1);
  battle.pickCards = [](const auto&, auto chosen) { chosen({4, 3}); };
  Begin(battle);
  // The answer to the save is held back, so the tap on BtnFight falls into the time of saving.
  web.Hold();
  hand.Click("BtnFormation");
  RunUntil([] { return false; }, 0.4);  // a second tap at once would not count
  hand.Click("BtnFight");
  ASSERT_TRUE(RunUntil([] { return bool(SeekShown("TipsView/Label")); }, 1));
  EXPECT_EQ(Words("TipsView/Label"), "阵容正在保存，请稍候");
  web.Release();
  Pass(0.4);
  // The save is still the last request: the early tap has sent no start.
  EXPECT_EQ(AskedIds().back(), Msg::Reqcorpschangemem_Pb);
  Fight();  // also when the answer is missing
}

TEST_F(BattleFlow, ABiographyIsFoughtAgainUntilItsLimit) {
  stage.maxNum = 3;
  std::vector<bool> agains;
  Begin(PlayerType::PveBiography, [&](bool won) {
    BattleRun::ShowResult(won, stage.id, [&](const BattleEnd& end, bool again) {
      EXPECT_TRUE(end.resendwar_Pb && LogicPlayer::player());
      agains.push_back(again);
    });
  });
  // With maxNum at 3 the first BtnChallenge opens another fight and the second closes the battle,
  // which gives true and false.
  for (int i = 0; i < 2; ++i) {
    Fight();
    Decide(true);
    Pass(3);
    Click("BtnChallenge");
  }
  EXPECT_THAT(agains, ElementsAre(true, false));
  EXPECT_THAT(told, ElementsAre("started", "won", "started", "won", "closed"));
  EXPECT_EQ(Asked(Msg::Reqendwar_Pb).at(0).endwar_pb().star(), "3");
}

TEST_F(BattleFlow, AWinWithoutAnAnswerClosesWithoutTellingOfIt) {
  answers.erase(Msg::Reqendwar_Pb);
  // The handler must not run: without an answer there is no result to hand on, and the battle
  // closes with no win panel.
  Begin(PlayerType::PveNormal,
        [](bool won) { BattleRun::ShowResult(won, 10101, [](auto&, bool) { ADD_FAILURE(); }); });
  Fight();
  Decide(true);
  Pass(0.2);
  EXPECT_FALSE(LogicPlayer::player());
  EXPECT_FALSE(IsOpen(PanelName::PanelPveWin));
}

TEST_F(BattleFlow, TheArenaForcesAutoAndAsksBeforeItIsGivenUp) {
  Begin(PlayerType::SportAttack);
  Fight();
  Click("BtnAuto");
  // Here the lock goes with auto being forced on; below the needed level it goes with auto being
  // off.
  EXPECT_TRUE(SeekShown("BtnAuto/lock"));
  EXPECT_TRUE(Screen().battlefield->bf3D->attackController->auto_());
  Click("BtnSpeed");
  Click("BtnPause");
  Click("BtnExit");
  Click("PanelAlert/BtnCancel");
  // A cancelled exit leaves the fight paused. BtnRestart brings back the speed chosen before, and
  // giving up resets the scale to 1, which would otherwise stay at 0 after the battle.
  EXPECT_EQ(Time().TimeScale(), 0);
  Click("BtnRestart");
  EXPECT_EQ(Time().TimeScale(), 2);
  Click("BtnPause");
  Click("BtnExit");
  Click("PanelAlert/BtnOK");
  EXPECT_THAT(told, ElementsAre("started", "broken", "closed"));
  EXPECT_EQ(Time().TimeScale(), 1);
}

TEST_F(BattleFlow, AFightThatIsDecidedCannotBeGivenUpAnyMore) {
  Begin(PlayerType::SportAttack);
  Fight();
  Click("BtnPause");
  EXPECT_TRUE(IsOpen(PanelName::PanelPlayerPause));
  Screen().battlefield->bf3D->Skip();  // as when the last blow falls in the frame of the tap
  // Skip decides the fight under the open pause panel, which has to close and release the time
  // scale, or BtnExit could still break off a fight that is already lost.
  EXPECT_FALSE(IsOpen(PanelName::PanelPlayerPause));
  EXPECT_EQ(Time().TimeScale(), 1);
  EXPECT_THAT(told, ElementsAre("started", "lost"));
}

TEST_F(BattleFlow, SpeedAndAutoWaitForTheirLevels) {
  GetModel<UserModel>().lv = 1;
  Begin(PlayerType::PveNormal);
  Fight();
  EXPECT_TRUE(SeekShown("BtnSpeed/lock") && SeekShown("BtnAuto/lock"));
  Click("BtnSpeed");
  Click("BtnAuto");
  EXPECT_EQ(Time().TimeScale(), 1);
  EXPECT_FALSE(Screen().battlefield->bf3D->attackController->auto_());

  GetModel<UserModel>().lv = 99;
  GetModel<UserModel>().vipLv = 15;
  // The speed steps run round: after 2 comes 0.
  for (const int step : {1, 2, 0}) {
    Click("BtnSpeed");
    EXPECT_EQ(GetLogic<LogicPlayer>().speed(), step);
  }
}

TEST_F(BattleFlow, TheArenaReportsBothEnds) {
  // Both ends get this same answer, yet exp stands at 30 in the end and not at 60.
  answers[Msg::Reqendsports_Pb] =
      ReplyOf({Said(Msg::Resendsports_Pb, "rank: 17 sgetitem {type: 3 num: 30}")});
  GetModel<UserModel>().exp = 0;
  int rank = 0;
  const auto over = [&](bool won) {
    if (!won) return void(Open<PanelSportLost>("rival"));
    // onWin is set on the panel after it has opened, in time because the answer arrives later.
    Open<PanelSportWin>("rival").onWin = [&](auto&, auto& reply) { rank = reply.rank(); };
  };
  for (const bool won : {true, false}) {
    Begin(PlayerType::SportAttack, over);
    Fight();
    Decide(won);
    Pass(1);
    if (won) EXPECT_EQ(Words("NewLabel"), "17");
    if (!won) {
      GetModel<UserModel>().lv = 1;
      Click("BtnMosaic");
      EXPECT_TRUE(LogicPlayer::player()) << "stones are locked";
    }
    Click("BtnReturn");
    EXPECT_FALSE(LogicPlayer::player());
    EXPECT_EQ(Asked(Msg::Reqendsports_Pb).back().id(), "rival");
    EXPECT_EQ(Asked(Msg::Reqendsports_Pb).back().endwar_pb().star(), won ? "3" : "0");
  }
  EXPECT_EQ(rank, 17);
  EXPECT_EQ(GetModel<UserModel>().exp, 30);
}

TEST_F(BattleFlow, ABossIsScoredByTheDamageAndPaysEveryCurrency) {
  for (const auto& [boss, request, reply] :
       {std::tuple(PanelBossBattleEnd::WorldBoss, Msg::Reqendboss_Pb, Msg::Resendboss_Pb),
        std::tuple(PanelBossBattleEnd::GuildBoss, Msg::Reqendunionboss_Pb,
                   Msg::Resendunionboss_Pb)}) {
    // Two entries of one currency add up: 3 + 4 = 7 gold.
    answers[request] = ReplyOf({Said(reply, "bossget {type: 2 num: 3} bossget {type: 2 num: 4}")});
    GetModel<UserModel>().gold = 0;
    Begin(PlayerType::SportAttack, [boss = boss](bool) { Open<PanelBossBattleEnd>(boss); });
    Fight();
    Screen().battlefield->bf3D->defenders[0]->personModel.SetHp(650);
    // The attackers fall, and the score is still what the foe has lost: 900 - 650 = 250.
    Decide(false);
    Pass(1);
    EXPECT_EQ(Asked(request).at(0).damage(), 250);
    EXPECT_EQ(Words("PrestigeLabel"), "250");
    EXPECT_EQ(Words("Streamer/Label"), "鸣金收兵");
    EXPECT_EQ(GetModel<UserModel>().gold, 7);
    Click("BtnReturn");
  }
  // One falls in the fight, the other by the last of the wounds that all have dealt him.
  for (const int lifeLeft : {1000000, 250}) {
    Begin(PlayerType::SportAttack,
          [lifeLeft](bool) { Open<PanelBossBattleEnd>(PanelBossBattleEnd::WorldBoss, lifeLeft); });
    Fight();
    // With 250 left to the boss, the 250 dealt here finish him, so the fight counts as a victory
    // though the own side falls. With 1000000 left, the foe has to fall in the fight itself.
    if (lifeLeft == 250) Screen().battlefield->bf3D->defenders[0]->personModel.SetHp(650);
    Decide(lifeLeft != 250);
    Pass(1);
    EXPECT_EQ(Words("Streamer/Label"), "大获全胜") << lifeLeft;
    Click("BtnReturn");
  }
}

// The other kinds are fought from their features, in the plays that docs/battle.md names.
TEST_F(BattleFlow, TheKindsThatReportNoEnd) {
  using enum PlayerType;
  // The course picks the steps in the loop below: how a fight starts, if it does, and how the
  // screen is left.
  enum Course { Fought, BeginsByItself, OnlyEdited, HasNoLineUp };
  answers[Msg::Reqseniorwar_Pb] = ReplyOf({Said(Msg::Resseniorwar_Pb, BothSides())});
  const struct {
    PlayerType type;
    Course course;
    std::vector<int> requests;
    std::vector<std::string> told;
  } cases[] = {
      {PveEvt2, Fought, {Msg::Reqseniorwar_Pb}, {"started", "won", "closed"}},
      {LocalNpcs, BeginsByItself, {}, {"started", "won", "closed"}},
      {PveNormalSetting, OnlyEdited, {}, {"left", "closed"}},
      {PveNormalSettingInStateWar, OnlyEdited, {}, {"left", "closed"}},
      {SportDefend, HasNoLineUp, {}, {"left", "closed"}},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(KindOf(one.type).name);
    told.clear();
    const auto before = std::ssize(AskedIds());
    Begin(one.type, [&](bool won) {
      // A fought case hands over to the result panel; the one that begins by itself is stopped at
      // once, which tells "closed".
      one.course == Fought ? BattleRun::ShowResult(won, stage.id) : GetLogic<LogicPlayer>().Stop();
    });
    switch (one.course) {
      case Fought:
        Fight();
        Decide(true);
        Pass(3);
        EXPECT_TRUE(IsOpen(PanelName::PanelPveWin));
        Click("BtnReturn");
        break;
      case BeginsByItself:
        Pass(1.5);
        Decide(true);
        break;
      case OnlyEdited:
        EXPECT_FALSE(SeekShown("BtnFight"));
        Click("BtnBack");
        break;
      case HasNoLineUp:
        Click("BtnFight");
        Pass(1.5);
        Click("BtnBack");
    }
    StepUntilQuiet();
    const auto asked = AskedIds();
    // The requests of earlier cases are skipped by their count. Both iterators come from one local
    // copy, as they must belong to the same vector.
    EXPECT_EQ(std::vector(asked.begin() + before, asked.end()), one.requests);
    EXPECT_EQ(told, one.told);
  }
}

TEST_F(BattleFlow, ADroppedBattleLeavesNoHooksForTheNext) {
  Begin(PlayerType::PveNormal);
  // Drop tells nothing, not even "closed", so told holds the words of the second battle alone.
  GetLogic<LogicPlayer>().Drop();
  Begin(PlayerType::PveNormal);
  Click("BtnBack");
  EXPECT_THAT(told, ElementsAre("left", "closed"));
}

TEST_F(BattleFlow, ASetFightBeginsByItselfAndCanOnlyBeSkipped) {
  Begin(PlayerType::LocalNpcs);
  Pass(1.5);
  EXPECT_FALSE(SeekShown("BtnPause") || SeekShown("BtnSpeed") || SeekShown("Top/Stars"));
  Click("BtnSkip");
  // A skipped fight counts as lost here, and the second click must not tell it again.
  Click("BtnSkip");
  EXPECT_THAT(told, ElementsAre("started", "lost"));
}

TEST_F(BattleFlow, TheMusicFromBeforeReturnsHoweverTheBattleEnds) {
  SoundMgr& sound = Service<SoundMgr>();
  const std::string home = "scene_02home_music";
  sound.PlayMusic(home);
  // Pointers to members let one loop try three ways out; each must restore the music and leave
  // room for the next Begin.
  for (const auto end : {&LogicPlayer::Stop, &LogicPlayer::Break, &LogicPlayer::Drop}) {
    Begin(PlayerType::PveNormal);
    EXPECT_EQ(sound.CurrMusicName(), Screen().playerData.music());
    (GetLogic<LogicPlayer>().*end)();
    EXPECT_EQ(sound.CurrMusicName(), home);
  }
}

TEST_F(BattleFlow, TwoSoundsOfAKindInAFrameAreEnough) {
  Begin(PlayerType::PveNormal);
  Fight();
  const auto sounds = [](const char* name) { return Service<SoundMgr>().SoundIsPlaying(name); };
  Battlefield3D& fight = *Screen().battlefield->bf3D;
  // The names differ by their number and count as one kind, so the third is dropped until the next
  // frame.
  for (const char* name : {"Battle/Clap1", "Battle/Clap2", "Battle/Clap3"}) fight.PlaySound(name);
  EXPECT_TRUE(sounds("Battle/Clap1") && sounds("Battle/Clap2") && !sounds("Battle/Clap3"));
  game.Step();
  fight.PlaySound("Battle/Clap3");
  EXPECT_TRUE(sounds("Battle/Clap3"));
}

TEST_F(BattleFlow, SpeedAndAutoAreRestoredOnlyWhereTheyAreUnlocked) {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  logic.SetSpeed(7);  // as a damaged preference would have it
  logic.SetAutoMode(true);
  const auto restoredAt = [&](int level) {
    GetModel<UserModel>().lv = level;
    logic.Init();
    return std::pair(logic.speed(), logic.autoMode());
  };
  // The order matters: level 0 holds back the saved values without erasing them, so level 60 still
  // finds them. The 7 is cut to 2, the highest step.
  EXPECT_EQ(restoredAt(0), std::pair(0, false));
  EXPECT_EQ(restoredAt(60), std::pair(2, true));
}

TEST_F(BattleFlow, TwentyFightsLeaveAsMuchAsOne) {
  std::set<std::pair<size_t, size_t>> counts;
  for (int i = 0; i < 20; ++i) {
    Begin(PlayerType::PveNormal, [](bool won) { BattleRun::ShowResult(won, 10101); });
    Fight();
    // Rounds go in fours: won, lost, won, given up.
    if (i % 4 == 3) {
      Click("BtnPause");
      Click("BtnExit");
    } else {
      Decide(i % 2 == 0);
      Pass(3);
      Click("BtnReturn");
    }
    // By then each ending has been run at least once, so what is created on first use and kept is
    // already counted. From there on the set must hold a single pair.
    if (i >= 3) counts.emplace(game.ObjectCount(), game.ComponentCount());
  }
  EXPECT_EQ(counts.size(), 1u);
}

}  // namespace
}  // namespace game
