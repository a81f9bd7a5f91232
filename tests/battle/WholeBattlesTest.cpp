#include "battle/control/TeamController.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "cards/model/CardLibraryModel.h"
#include "engine/draw/Drawing.h"
#include "engine/motion/Clips.h"
#include "engine/skins/Skin.h"
#include "features/campaign/model/StageInfo.h"
#include "support/FightTest.h"
#include "support/LineUps.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
constexpr int kFoe = 8601;  // a stone sentinel of the lowest quality

class WholeBattles : public BattleTest {
 protected:
  void TearDown() override {
    fight.reset();
    BattleTest::TearDown();
  }

  /// Starts a stage and waits until its first wave stands, or it has failed.
  void Begin(NpcTeams waves, const ProtocolBuf::Warcorpsinfo_Pb& lineUps = LineUpsOf({42, 46}),
             Ref<Object> hud = {}) {
    fight.reset();
    stage.npcTeams = std::move(waves);
    auto data = std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1);
    data->type = stage.npcTeams.empty() ? PlayerType::SportAttack : PlayerType::PveNormal;
    data->pveStageInfo = &stage;
    fight.emplace(data, ReplyWith(lineUps), hud);
    ASSERT_TRUE(RunUntil([&] { return fight->HasBegun() || fight->HasFailedToBegin(); }));
    outcomes.clear();
    if (fight->HasBegun())
      fight->On(battle().onDecided, [&](bool won) { outcomes.push_back(won); });
  }
  Battlefield3D& battle() { return fight->battle(); }
  void Fell(Persons units) {
    for (Person* unit : units) unit->ToDie();
    fight->Advance(1.1f);
  }
  void AwaitWave(int round) {
    ASSERT_TRUE(RunUntil([&] { return battle().round() == round && !battle().defenders.empty(); }));
  }
  void StandStill() {
    for (Person* unit : battle().GetPersonsAll(false, false)) unit->standsStill = true;
  }

  StageInfo stage;
  std::optional<PracticeFight> fight;
  std::vector<bool> outcomes;
};

TEST_F(WholeBattles, WavesFollowEachOtherToAWin) {
  Begin({{kFoe, kFoe}, {kFoe}});
  const Person &blade = *battle().attackers[0], &first = *battle().defenders[0];
  const Person& second = *battle().defenders[1];
  EXPECT_NEAR(first.x(), blade.xRight() + 11.36f, 0.1f);
  EXPECT_NEAR(second.x() - first.x(), 0.72f, 0.001f);
  EXPECT_EQ(std::pair(first.position().z, second.position().z),
            std::pair(PlayerDef::INIT_POS[2].z, PlayerDef::INIT_POS[3].z));
  const float start = first.x();
  ASSERT_TRUE(RunUntil([&] { return battle().defenderActive(); }));
  EXPECT_NEAR(first.x() - blade.x(), 4.5f, 0.15f);
  EXPECT_NEAR(first.x(), start, 0.1f);
  ASSERT_TRUE(RunUntil([&] { return battle().state() == BattleState::Fighting; }));
  fight->Advance(1);
  EXPECT_FLOAT_EQ(fight->field().view.x(), blade.xRight());

  Fell(battle().defenders);
  EXPECT_EQ(std::tuple(battle().round(), battle().state(), battle().countdownTimerIsRunning()),
            std::tuple(1, BattleState::Running, false));
  AwaitWave(1);
  EXPECT_TRUE(battle().countdownTimerIsRunning());
  Fell(battle().defenders);
  EXPECT_THAT(outcomes, ElementsAre(true));
  EXPECT_EQ(blade.clips.Playing(), "cheer");
  EXPECT_THAT(fight->CloseBooks(), IsEmpty());
}

TEST_F(WholeBattles, ASummonThatFallsLastDoesNotSkipAWave) {
  Begin({{kFoe}, {kFoe}});
  Person& foe = *battle().defenders[0];
  Person& called =
      battle().CallPerson(foe, foe.personModel.Clone(), foe.position(), false, 0, false);
  Fell({&foe});
  Fell({&called});
  AwaitWave(1);
  EXPECT_THAT(outcomes, IsEmpty());
}

TEST_F(WholeBattles, TheOutcomeIsReportedOnce) {
  Begin({{kFoe}});
  battle().Skip();
  EXPECT_NE(battle().state(), BattleState::End);
  Fell(battle().defenders);
  EXPECT_THAT(outcomes, ElementsAre(false));

  Begin({{kFoe}, {kFoe}});  // the last attacker falls while the next wave is prepared
  battle().defenders[0]->ToDie();
  fight->Advance(0.05f);
  Fell(battle().attackers);
  fight->Advance(3);
  EXPECT_THAT(outcomes, ElementsAre(false));
  EXPECT_THAT(battle().defenders, IsEmpty());
}

TEST_F(WholeBattles, StarsAndTimeRunOut) {
  BattleConstants& limits = BattleConstants::Get();
  std::tie(limits.StarLimitDie3, limits.StarLimitDie2) = std::pair(0, 1);
  std::tie(limits.StarLimitTime3, limits.StarLimitTime2) = std::pair(60, 120);
  Begin({{kFoe}, {kFoe}}, LineUpsOf({42, 46, 41}));
  StandStill();
  const auto starsAfter = [&](int seconds) {
    game.Step(1, seconds);
    return battle().StarCount();
  };
  EXPECT_EQ(starsAfter(120), 3);
  EXPECT_EQ(starsAfter(1), 2);
  Fell({battle().attackers[0]});
  EXPECT_EQ(battle().StarCount(), 2);
  Fell({battle().attackers[1]});
  EXPECT_EQ(starsAfter(470), 1);
  EXPECT_THAT(outcomes, IsEmpty());
  starsAfter(10);
  EXPECT_THAT(outcomes, ElementsAre(false));
  EXPECT_TRUE(battle().countdownTimerIsComplete());

  Begin({{kFoe}});
  Fell(battle().defenders);
  Fell({battle().attackers[0]});  // after the victory
  EXPECT_EQ(battle().StarCount(), 3);
}

TEST_F(WholeBattles, TheDefendersAreReported) {
  Begin({}, LineUpsOf({42}, {43, 44, 46}));
  const Persons foes = battle().defenders;
  const PersonModel& hurt = foes[0]->personModel;
  foes[0]->personModel.SetHp(hurt.hpMax() - 30);
  foes[0]->personModel.SetMp(240);
  foes[1]->ToDie();
  battle().CallPerson(*foes[2], foes[2]->personModel.Clone(), {}, false, 0, false);
  fight->Advance(1);
  const auto greatBalls = std::ranges::count_if(
      battle().defendController->skillBalls(),
      [&](const auto& ball) { return ball->owner == foes[0] && ball->IsGreatSkill(); });
  ASSERT_GE(greatBalls, 2);
  ASSERT_EQ(battle().GetDefendStatus().size(), 2);
  EXPECT_EQ(battle().GetDefendStatus()[0], (CardStatus{43, 43002, hurt.hpMax() - 30, hurt.hpMax(),
                                                       40 + 100 * int(greatBalls), 100}));
  EXPECT_EQ(battle().GetDefenderLost(), 30 + foes[1]->personModel.hpMax());
}

TEST_F(WholeBattles, TheLineUpIsReportedWithoutTheHelperWhoSharesAnIndex) {
  for (const int general : {42, 46}) {
    GetModel<CardLibraryModel>().AddCard(
        {CardModel::Make({.id = general, .cardid = general * 1000 + 2})});
  }
  auto lineUps = LineUpsOf({42, 46});
  lineUps.mutable_helpinfo()->set_type(1);
  *lineUps.mutable_helpinfo()->mutable_generalinfo_pb() = RecordOf(43, 2, 46);
  Begin({{kFoe}}, lineUps);
  battle().playerData.corpsModel = std::make_shared<CorpsModel>(CorpsType::COUNTRY);
  battle().playerData.corpsModel->SetCorpsMember(std::vector{42, 46});
  PersonModel& blade = battle().attackers[1]->personModel;
  blade.SetHp(7);
  battle().attackers[2]->ToDie();
  battle().attackController->RemoveAllSkillBall();
  EXPECT_THAT(battle().GetCorpsCardStatus(),
              ElementsAre(CardStatus{42, 42002, 7, blade.hpMax(), blade.mp(), 100},
                          CardStatus{46, 46002, 0, 10, 0, 10}));
}

TEST_F(WholeBattles, ABossWaitsFurtherOffAndTheArcherLetsTheBladePass) {
  Begin({{kFoe}, {Find<StageInfo>(10106)->npcTeams.back().front()}, {kFoe}});
  StandStill();
  Person &blade = *battle().attackers[0], &archer = *battle().attackers[1];
  archer.MoveBy(blade.x() - archer.x() + 2.5f);
  Fell(battle().defenders);
  AwaitWave(1);
  EXPECT_NEAR(battle().defenders[0]->x(), archer.xRight() + 17.04f, 0.001f);
  EXPECT_GT(battle().defenders[0]->GetObject().Scale().y, blade.GetObject().Scale().y);
  fight->Advance(3 / archer.personModel.moveSpeed() - 0.1f);
  EXPECT_EQ(std::pair(blade.IsDelayed(), archer.IsDelayed()), std::pair(false, true));
  fight->Advance(0.2f);
  EXPECT_FALSE(archer.personModel.forbidMove());

  blade.saveAfterDie = true;
  Fell({&blade});
  Fell(battle().defenders);
  AwaitWave(2);
  EXPECT_FALSE(archer.IsDelayed());  // nobody waits for the fallen
}

TEST_F(WholeBattles, BadRepliesFailTheStartOrAreLeftOut) {
  for (const auto& [waves, lineUps] : {std::pair(NpcTeams{{}}, LineUpsOf({42})),
                                       {{{8699}}, LineUpsOf({42})},
                                       {{{kFoe}}, LineUpsOf({})},
                                       {{{kFoe}}, LineUpsOf({777})},
                                       {{}, LineUpsOf({42}, {})}}) {
    Begin(waves, lineUps);
    EXPECT_TRUE(fight->HasFailedToBegin());
  }
  Begin({std::vector(50, kFoe), {}, {8699}}, LineUpsOf({777, 42}));
  EXPECT_EQ(std::pair(battle().attackers.size(), battle().defenders.size()), std::pair(1ul, 6ul));
  Fell(battle().defenders);
  EXPECT_EQ(fight->RunToEnd(5), true);  // a later wave without foes counts as won
  TakeErrors();
}

TEST_F(WholeBattles, AbsurdNumbersStillEndInAnOutcome) {
  using Record = ProtocolBuf::Generalinfo_Pb;
  for (const int value : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min(), 0}) {
    auto lineUps = LineUpsOf({42, 46}, {43, 41});
    for (Record* record : {lineUps.mutable_atkinfo()->mutable_generalinfo_pb(0),
                           lineUps.mutable_dfdinfo()->mutable_generalinfo_pb(1)}) {
      for (const auto set :
           {&Record::set_atk, &Record::set_blue, &Record::set_move, &Record::set_atk_speed,
            &Record::set_def, &Record::set_less_damage, &Record::set_quickness,
            &Record::set_crit_damage, &Record::set_reply_red, &Record::set_atk_get_red}) {
        (record->*set)(value);
      }
    }
    Begin({}, lineUps);
    for (int frame = 0; frame < 3100 && outcomes.empty(); ++frame) game.Step(0.1);
    EXPECT_EQ(outcomes.size(), 1) << value;
  }
}

TEST_F(WholeBattles, OneSeedGivesOneFightDrawnOrUnseen) {
  const auto story = [&](uint32_t seed, bool drawn) {
    Ref<Object> hud;
    if (drawn) hud = Skin::Make("Game/Player/Battlefield/Battlefield2D", game.UiRoot());
    Random().Seed(seed);
    Begin({}, LineUpsOf({42, 46, 41}, {43, 17, 18}), hud);
    std::string told;
    fight->On(battle().BattleEvent.HpDamage, [&](Person& unit, const HpDamage& hit) {
      told += Format("{0:0.000} {1} {2}\n", battle().time(), unit.name(), hit.value());
    });
    for (int second = 0; second < 20; ++second) {
      fight->Advance(1);
      if (drawn && second % 4 == 0) EXPECT_NE(Service<Drawing>().Picture(), "");
    }
    fight.reset();
    return told;
  };
  const std::string unseen = story(5, false);
  EXPECT_GT(std::ranges::count(unseen, '\n'), 30);
  EXPECT_EQ(story(5, true), unseen);
  EXPECT_NE(story(6, false), unseen);
}

TEST_F(WholeBattles, TwentyFightsLeaveAsMuchAsOne) {
  const auto leftAfter = [&](int fights) {
    for (int i = 0; i < fights; ++i) {
      Begin({{kFoe, kFoe}, {kFoe}}, LineUpsOf({42, 46, 17}));
      game.Step(0.1, 40 + 7 * i);  // broken off at ever another moment
      fight.reset();
    }
    game.Step(1, 5);
    return std::tuple(game.ObjectCount(), game.ComponentCount(), game.AllCalls().Count(),
                      game.AllRoutines().Count());
  };
  const auto afterOne = leftAfter(1);
  EXPECT_EQ(leftAfter(20), afterOne);
}

TEST_F(WholeBattles, TheClientCanQuitInMidFight) {
  Begin({}, LineUpsOf({42, 46, 41}, {43, 17, 18}));
  fight->Advance(9);
  game.End();
}

TEST_F(WholeBattles, WhatOnlyTheLastWaveNeededIsLetGo) {
  constexpr int kRider = 8801;
  Begin({{kRider}, {kFoe}}, LineUpsOf({46}));
  const BattlePool& pool = fight->field().pool;
  EXPECT_EQ(pool.IdleCount("Effects/" +
                           battle().attackers[0]->personModel.gModelInfo->attackMissile->path),
            1);
  Person& rider = *battle().defenders[0];
  fight->field().pool.RrepareGameObject("GModel/IronRider");
  Fell({&rider});
  AwaitWave(1);
  EXPECT_EQ(pool.IdleCount("GModel/IronRider"), 0);
}

}  // namespace
}  // namespace game
