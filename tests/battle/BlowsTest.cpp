/*
 * Damage, healing and their events are checked here with numbers worked out by hand. The fixture
 * fixes the constants of the formulas, and each test makes its fighters with chosen attributes.
 * Some tests call HpLogic directly for a value, others strike through the fight so that life,
 * events and death follow. Chance is scripted, so a test lists its dice in the order in which they
 * are rolled.
 */
#include "battle/model/BattleConstants.h"
#include "battle/unit/HpLogic.h"
#include "support/FightTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Key = PersonAttriKeyWrite;

class Blows : public FightTest {
 protected:
  Blows() {
    BattleConstants& constants = BattleConstants::Get();
    // Damage is multiplied by K / (K + defence), so 500 armour against a K of 500 halves it.
    constants.ArmorK = 500;
    constants.ResistK = 1500;
    constants.BasicCirtDmgMultiPwr = 1.5f;
    constants.BasicBlockDmgMultiPwr = 0.5f;
  }
};

TEST_F(Blows, DefencesLessenDamage) {
  Person& armoured = fight.Defender({.parts = {{Key::PhysicalResistanceBsc, 500},
                                               {Key::MagicResistanceBsc, 500},
                                               {Key::MagicDamageReductionBsc, 50}}});
  // Plain magic gives 1000 * 1500 / 2000 = 750, less the flat 50 = 700. Breaking 600 of 500 armour
  // stops at no armour, so 1000 is not exceeded. Holy damage passes all defences, and an unknown
  // type does nothing.
  const std::tuple<Key, float, DamageType, int> cases[] = {
      {Key::Null, 0, DamageType::Physical, 500},
      {Key::PhysicalResistanceBreakPercentBsc, 1, DamageType::Physical, 1000},
      {Key::PhysicalResistanceBreakFixedValueBsc, 600, DamageType::Physical, 1000},
      {Key::PhysicalResistanceBreakPercentBsc, 1, DamageType::Magic, 700},
      {Key::MagicResistanceBreakPercentBsc, 1, DamageType::Magic, 950},
      {Key::Null, 0, DamageType::Holy, 1000},
      {Key::Null, 0, DamageType(9), 0}};
  for (const auto& [part, value, type, left] : cases) {
    const Person& striker = fight.Attacker({.parts = {{part, value}}});
    EXPECT_EQ(HpLogic::GetDamage(1000, type, &striker, armoured), left) << int(part);
  }
}

TEST_F(Blows, TheDiceAreRolledInOrder) {
  // A die succeeds when it falls below its chance, in the order hit, dodge, block, crit. A miss or
  // a dodge ends the rolling.
  Person& striker = fight.Attacker({.attack = 1000,
                                    .parts = {{Key::HitPercentBsc, 0.8f},
                                              {Key::CritPercentBsc, 0.5f},
                                              {Key::CritAdditionPercentBsc, 0.25f}}});
  Person& foe = fight.Defender({.parts = {{Key::DodgePercentBsc, 0.5f},
                                          {Key::BlockPercentBsc, 0.5f},
                                          {Key::CriticalBlockPercentBsc, 0.125f}}});
  const auto outcome = [](const HpDamage& hit) {
    return Format("{0} {1}{2}{3}{4}", hit.value(), hit.hit, hit.dodge, hit.block, hit.crit);
  };
  const auto attack = [&](std::initializer_list<float> dice) {
    Random().Script(dice);
    return outcome(HpLogic::AttackDamage(&striker, foe));
  };
  EXPECT_EQ(attack({0.9f}), "0 0000");
  EXPECT_EQ(attack({0, 0}), "0 1100");
  // A block leaves 0.5 - 0.125 = 0.375 of the damage, and a critical hit makes it 1.5 + 0.25 =
  // 1.75 times as much.
  EXPECT_EQ(attack({0, 1, 0, 0}), "375 1010");  // blocked, and so never critical
  EXPECT_EQ(attack({0, 1, 1, 0}), "1750 1001");
  EXPECT_EQ(attack({0, 1, 1, 1}), "1000 1000");
  Random().Script({0, 0});  // a skill is neither dodged nor blocked
  HpDamage skill = HpLogic::SkillDamage(1000, DamageType::Holy, &striker, foe, nullptr, 1);
  EXPECT_EQ(outcome(skill), "1750 1001");

  skill.DelCrit();
  EXPECT_EQ(outcome(skill), "1000 1000");
  // kill() follows the present value: 1000 would finish this foe, 375 would not.
  EXPECT_TRUE(skill.kill());
  skill.AddBlock();
  EXPECT_EQ(outcome(skill), "375 1010");
  EXPECT_FALSE(skill.kill());
  skill.AddDodge();
  skill.AddCrit();  // undoes the dodge, and then a block that the fresh value never had
  // The steps cut to whole numbers: 1000 / 0.375 gives 2666, and 2666 * 1.75 gives 4665.
  EXPECT_EQ(outcome(skill), "4665 1001");
  skill.DelHit();
  EXPECT_EQ(outcome(skill), "0 0000");
  EXPECT_EQ(outcome(HpLogic::SkillDamage(9, DamageType::Holy, nullptr, foe, nullptr, 1)), "0 0000");
}

TEST_F(Blows, AHitTakesOneAtLeastAndNeverHeals) {
  Person& striker = fight.Attacker();
  // Life starts below its maximum, so that an unwanted heal would show.
  Person& foe =
      fight.Defender({.hp = 500, .hpMax = 1000, .parts = {{Key::PhysicalDamageReductionBsc, 300}}});
  EXPECT_EQ(fight.Strike(striker, foe).value(), 1);
  fight.On(foe.PersonEvent.BeHpDamageFront, [](HpDamage& hit) {
    hit.DelHit();
    hit.AddHit();
  });
  // Adding the hit again works the value out anew without the minimum of 1: an attack of 100 less
  // 300. His life still stays at 499.
  EXPECT_EQ(fight.Strike(striker, foe).value(), -200);
  EXPECT_EQ(foe.personModel.hp(), 499);
}

TEST_F(Blows, AStageAboveThePlayerWeakensHim) {
  BattleConstants& constants = BattleConstants::Get();
  constants.LvRepressInterval = 2;
  constants.LvRepressK = 0.0625f;
  constants.LvRepressMaxValue = -0.5f;
  constants.LvRepressMultiple = 1.5f;
  Person& ours = fight.Attacker({.attack = 1600});
  Person& theirs = fight.Defender({.attack = 1600});
  // Each full interval of 2 levels counts 0.0625. At 30 against 40 that is 5 * 0.0625 = 0.3125, so
  // 1600 becomes 1100, and foes deal 1.5 times that share more, 2350. At 31 just 4 intervals are
  // full. The limit of 0.5 holds for damage dealt, not for damage taken, as level 10 shows.
  const std::tuple<int, int, int> cases[] = {
      {30, 1100, 2350}, {31, 1200, 2200}, {10, 800, 3850}, {50, 1600, 1600}};
  for (const auto& [level, dealt, taken] : cases) {
    HpLogic::SetLvRepress(level, 40);
    EXPECT_EQ(HpLogic::AttackDamage(&ours, theirs).value(), dealt) << level;
    EXPECT_EQ(HpLogic::AttackDamage(&theirs, ours).value(), taken) << level;
  }
}

TEST_F(Blows, HealingIsRaisedAndCut) {
  Person& healer = fight.Attacker({.parts = {{Key::HealingPercentBsc, 0.5f}}});
  Person& hurt = fight.Attacker(
      {.hp = 100,
       .hpMax = 1000,
       .parts = {{Key::HpRegenerationBsc, 20}, {Key::BeHealingSubPercentBsc, 0.5f}}});
  fight.Heal(healer, hurt, 100);
  // (100 + 20) * 1.5, then halved, adds 90.
  EXPECT_EQ(hurt.personModel.hp(), 190);
  hurt.ToDie();
  fight.Heal(healer, hurt, 100);
  EXPECT_TRUE(hurt.dead());
}

TEST_F(Blows, EventsComeInTheirOrder) {
  Person& striker = fight.Attacker({.attack = 1000});
  Person& foe = fight.Defender();
  std::string heard;
  const auto hear = [&](auto& event, const char* word) {
    fight.On(event, [&heard, word] { heard += word; });
  };
  // The listeners are added out of order, so the expected text can only come from the order in
  // which the events are raised.
  hear(striker.PersonEvent.Kill, "kill");
  hear(striker.PersonEvent.CreateHpDamageBack, "6 ");
  hear(foe.PersonEvent.BeHpDamageBack, "5 ");
  hear(fight.battle().BattleEvent.HpDamage, "shown ");
  hear(foe.PersonEvent.DieStart, "dies ");
  hear(striker.PersonEvent.CreateHpDamageFrontLast, "4 ");
  hear(foe.PersonEvent.BeHpDamageFrontLast, "3 ");
  hear(striker.PersonEvent.CreateHpDamageFront, "2 ");
  hear(foe.PersonEvent.BeHpDamageFront, "1 ");

  foe.personModel.AddCount(Condition::ImmunePhysicalDamage, 1);
  fight.Strike(striker, foe);
  // An immune target still raises the four front events, but nothing after them.
  EXPECT_EQ(std::exchange(heard, ""), "1 2 3 4 ");
  foe.personModel.AddCount(Condition::ImmunePhysicalDamage, -1);
  fight.Strike(striker, foe);
  EXPECT_EQ(std::exchange(heard, ""), "1 2 3 4 dies shown 5 6 kill");
  EXPECT_EQ(foe.killer, &striker);
}

TEST_F(Blows, HitsThatAnswerEachOtherComeToAnEnd) {
  Person& one = fight.Attacker({.hp = 1'000'000, .attack = 1});
  Person& other = fight.Defender({.hp = 1'000'000, .attack = 1});
  for (Person* unit : {&one, &other}) {
    // Each hit is answered by two more, which would double without end. The chain must be cut off
    // with one error.
    fight.On(unit->PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      fight.Strike(*hit.target, *hit.creator);
      fight.Strike(*hit.target, *hit.creator);
    });
  }
  fight.Strike(one, other);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("was cut off")));
  // With an attack of 1, this bounds how many blows may land before the cut.
  EXPECT_GT(other.personModel.hp(), 990'000);
}

}  // namespace
}  // namespace game
