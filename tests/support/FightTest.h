#pragma once
#include <gmock/gmock.h>

#include "battle/field/Battlefield2D.h"
#include "battle/practice/PracticeFight.h"
#include "support/AppTest.h"

namespace game {

/// The world's tables, and the types that the battle's skins use.
class BattleTest : public AppTest {
 protected:
  BattleTest() {
    PutWorldTables();
    Battlefield2D::AddTypes(game.Types());
  }
};

/// A practice fight whose books must balance when the test ends.
class FightTest : public BattleTest {
 protected:
  void TearDown() override {
    EXPECT_THAT(fight.CloseBooks(), testing::IsEmpty());
    fight.field().Destroy();
    BattleTest::TearDown();
  }

  PracticeFight fight;
};

}  // namespace game
