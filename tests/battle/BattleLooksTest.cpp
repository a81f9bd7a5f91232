/*
 * What a battle shows is checked against plain numbers here. The gauge, the boss bars and the
 * dimmed text are static calculations and need no fight. The ground tests attach a
 * BattlefieldGround to a practice fight, move its camera or change its state, and read which
 * tiles, covers and scenes are active. The last test casts a skill from several places and
 * measures where its letter lands.
 */
#include "battle/screens/formation/BondRows.h"
#include "battle/screens/ground/BattlefieldGround.h"
#include "battle/screens/hud/BossStatus.h"
#include "battle/screens/hud/GoddessGauge.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/motion/Material.h"
#include "support/FightTest.h"

namespace game {
namespace {

using testing::ElementsAre;

// A charge is the number of spare full gauges and the fill of the current one. An exact multiple
// counts as a full gauge, not as an empty next one: 200 of 100 is {1, 1}, and 250 is {2, 0.5}.
TEST(BattleLooks, AFullGaugeStandsForOneCallOfTheGoddess) {
  for (const auto& [mp, charge] : std::initializer_list<std::pair<int, GoddessGauge::Charge>>{
           {0, {0, 0}}, {99, {0, 0.99f}}, {100, {0, 1}}, {200, {1, 1}}, {250, {2, 0.5f}}}) {
    EXPECT_EQ(GoddessGauge::ChargeOf(mp, 100), charge) << mp;
  }
}

// The bar number is rounded up, so 2000 life at 1000 a level is bar 2, full. At 0 life bar 1
// remains, empty.
TEST(BattleLooks, ABossHasOneBarForEachOfHisLevels) {
  for (const auto& [hp, tier] : std::initializer_list<std::pair<int, BossStatus::Tier>>{
           {3000, {3, 1}}, {2500, {3, 0.5f}}, {2000, {2, 1}}, {1, {1, 0.001f}}, {0, {1, 0}}}) {
    EXPECT_EQ(BossStatus::TierOf(hp, 1000).number, tier.number) << hp;
    EXPECT_FLOAT_EQ(BossStatus::TierOf(hp, 1000).fill, tier.fill) << hp;
  }
  // A level that is no whole number must not be pushed to a fourth bar by rounding.
  EXPECT_EQ(BossStatus::TierOf(1000, 1000 / 3.0).number, 3);
}

TEST(BattleLooks, ADimmedBondKeepsOnlyTheColourOfItsTitle) {
  EXPECT_EQ(DimmedText("[ffff00]甲[-]乙[00ff00]+5[-]"), "[ffff00]甲[-]乙+5");
  EXPECT_EQ(DimmedText("乙[00ff00]+5"), "乙+5");
}

using BattleGround = FightTest;

std::vector<float> ShownTiles(const Object& layer) {
  std::vector<float> places;
  for (const Ref<Object>& tile : layer.Children()) {
    // Rounding to hundredths gives the same float as a literal such as 7.36f, so the lists can be
    // compared exactly.
    if (tile->IsActive()) places.push_back(std::round(tile->WorldPosition().x * 100) / 100);
  }
  std::ranges::sort(places);
  return places;
}

TEST_F(BattleGround, LayersPassAtTheirSpeedsAndUseTheirTilesAgain) {
  Object& node = fight.field().GroundNode();
  auto& ground = node.Attach<BattlefieldGround>();
  ground.Init(1);
  // The camera rests at 5.68, so this moves it by 4, and a layer shifts back by that times the
  // speed in its name: 4, 2 or 0. Tiles are 11.36 apart, which puts the next one at -4 + 11.36 =
  // 7.36.
  ground.OnCameraMove(5.68f + 4);
  EXPECT_THAT(ShownTiles(*node.Find("1/1")), ElementsAre(-4, 7.36f));
  EXPECT_THAT(ShownTiles(*node.Find("1/0.5")), ElementsAre(-2, 9.36f));
  EXPECT_THAT(ShownTiles(*node.Find("1/0")), ElementsAre(0));
  for (int x = 10; x < 200; ++x) ground.OnCameraMove(float(x));
  for (int x = 200; x >= 4; --x) ground.OnCameraMove(float(x));
  EXPECT_THAT(ShownTiles(*node.Find("1/1")), ElementsAre(-9.68f, 1.68f));
  EXPECT_LE(node.Find("1/1")->ChildCount(), 3);
  // The % of C++ would give -1 here.
  EXPECT_EQ(BattlefieldLayer::ModuloOperation(-1, 3), 2);
}

std::vector<bool> ShownCovers(const Object& layer) {
  std::vector<bool> shown;
  for (const Ref<Object>& tile : layer.Children()) {
    if (tile->IsActive()) shown.push_back(tile->Find("Cover")->IsActive());
  }
  return shown;
}

TEST_F(BattleGround, WhatCoversTheLaneIsAwayForTheWholeFightAlsoInTilesThatComeIn) {
  Object& node = fight.field().GroundNode();
  auto& ground = node.Attach<BattlefieldGround>();
  ground.Init(7);
  const Object& front = *node.Find("7/1.2");
  EXPECT_THAT(ShownCovers(front), ElementsAre(true));
  ground.OnStateChange(BattleState::Fighting);
  fight.Advance(1);
  EXPECT_THAT(ShownCovers(front), ElementsAre(false));
  ground.OnCameraMove(5.68f + 4);  // a new tile
  ground.OnCameraMove(5.68f + 14);
  ground.OnCameraMove(5.68f + 4);  // one that was put away
  EXPECT_THAT(ShownCovers(front), ElementsAre(false, false));
  // Covers return at once, without time passing, and also in tiles that come in later.
  ground.OnStateChange(BattleState::Running);
  ground.OnCameraMove(5.68f + 14);
  EXPECT_THAT(ShownCovers(front), ElementsAre(true, true));
}

TEST_F(BattleGround, ASkillsPlaceFadesAndTheFrontWaitsForTheLastCloseUp) {
  Object& node = fight.field().GroundNode();
  auto& ground = node.Attach<BattlefieldGround>();
  ground.Init(1);
  // Scenes are asked of the battle below, so the ground has to be joined to it first.
  ground.StartFight(fight.battle());
  fight.battle().CreateScene(2, 1);
  fight.battle().CreateScene(3, 1);
  EXPECT_FALSE(node.Find("Battleground_2") || node.Find("1")->IsActive());
  EXPECT_THAT(ShownCovers(*node.Find("Battleground_3/1.2")), ElementsAre(false));
  // By now the skill's place is fading, so it and the usual ground are both there.
  fight.Advance(1.5f);
  EXPECT_TRUE(node.Find("Battleground_3") && node.Find("1")->IsActive());
  fight.Advance(2);
  EXPECT_FALSE(node.Find("Battleground_3"));

  ground.CreateScene2(999);
  EXPECT_THAT(TakeErrors(), testing::Contains("缺少战斗场景配置id:999"));
  EXPECT_TRUE(node.Find("1")->IsActive());

  const Ref<Camera> front = node.Find("CameraFrontGround")->Get<Camera>();
  // Calls are counted: two hides need two shows before the camera is on again.
  ground.HideFront();
  ground.HideFront();
  ground.ShowFront();
  EXPECT_FALSE(front->IsEnabled());
  ground.ShowFront();
  EXPECT_TRUE(front->IsEnabled());
}

using CloseUp = FightTest;

TEST_F(CloseUp, TheLetterOfAGreatSkillIsNeverCutOffByTheScreen) {
  constexpr float kHalfLetter = 1.14f;
  BattlefieldView& view = fight.field().view;
  // The view moves right by up to 0.5, which takes room from the left edge only. That is why the
  // left check below adds 0.5 and the right one does not.
  view.xTarget = view.x() + 0.5f;  // it glides on meanwhile
  const PracticeSkill great{
      .execute = "17",
      .person = "1",
      .more = "<riseTime>0.5</riseTime><riseEffect>Letter,1,1</riseEffect>",
      .id = 4101,
      .useType = SkillType::Active1,
  };
  for (const Team team : {Team::Attack, Team::Defend}) {
    for (const float x : {0.8f, 2.f, 6.f, 9.f, 10.6f}) {
      Person& caster = fight.Add(team, {.x = x});
      fight.Cast(caster, great);
      const auto letters = caster.GetObject().Below<Dye>();
      ASSERT_EQ(letters.size(), 1u);
      const float place = letters.front()->Find("Figure")->WorldPosition().x;
      EXPECT_GE(place - kHalfLetter, view.left() + 0.5f) << x;
      EXPECT_LE(place + kHalfLetter, view.right()) << x;
      // Pushing the letter back into view is not enough, since it must also keep clear of its
      // caster.
      EXPECT_GT(std::abs(place - x), 0.9f) << "he would hide it";
    }
  }
}

}  // namespace
}  // namespace game
