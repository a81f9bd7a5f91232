/*
 * Checks buffs that answer events: blows taken or dealt, healing, dodges, casts, deaths and the
 * passing of time. A table row names the carrier, the buff, what happens and the lives expected
 * afterwards; one parameterised test builds the scene, lets the lord lay the buff, runs the event
 * and compares. Blows of different sizes, such as 100 for an attack and 10 for a skill, let the
 * final sums tell which of them the buff answered. A last test stands apart and lets a unit fight
 * by itself.
 */
#include "battle/SkillTest.h"

namespace game {
namespace {

using enum PersonAttriKeyWrite;

/// Two against two. The lord lays the buff; all have 100 attack, 500 of 1000 life and talent 1.
struct BuffScene {
  // All members are references to units and a fight owned elsewhere, so the scene must not outlive
  // the test that made it.
  PracticeFight& fight;
  Person &lord, &ally, &foe, &other;
};

struct ReactionCase {
  std::string name;
  // A function and not a unit, because the table is built before a scene exists.
  Person& (*carrier)(BuffScene&);
  std::string buff;  // its duration, then its lines
  // A plain function pointer, so a lambda in the table may not capture anything; what it needs
  // comes through the scene.
  void (*happens)(BuffScene&);
  std::vector<int> lives;  // lord, ally, foe, other
  // Whether the buff 1 is still on its carrier at the end. Rows that use it up, outlive it or kill
  // its carrier or creator set this to false.
  bool lasts = true;
};
// GoogleTest finds this by its name and prints the row's name instead of the bytes of the struct.
void PrintTo(const ReactionCase& row, std::ostream* out) { *out << row.name; }

Person& OnLord(BuffScene& s) { return s.lord; }
Person& OnAlly(BuffScene& s) { return s.ally; }
Person& OnFoe(BuffScene& s) { return s.foe; }

// The count is a template argument, so that FoeStrikesAlly<2> is itself a function that fits into
// the table.
template <int Times>
void FoeStrikesAlly(BuffScene& s) {
  for (int i = 0; i < Times; ++i) s.fight.Strike(s.foe, s.ally);
}
template <int Times>
void AllyStrikesFoe(BuffScene& s) {
  // Four strikes in ThreeAttacksCarryMore cost 4 * 100 + 3 * 10 = 430 and leave 70, so the fourth
  // carried nothing extra.
  for (int i = 0; i < Times; ++i) s.fight.Strike(s.ally, s.foe);
}
void AllyStrikesAndCasts(BuffScene& s) {
  // An attack of 100, then a skill of 10. OnlyAttacksCarryIt expects 100 + 30 + 10 = 140 off; had
  // the skill carried the 30 too, the foe would be at 330 and not 360.
  s.fight.Strike(s.ally, s.foe);
  s.fight.Hit(s.ally, s.foe, 10);
}
// Exactly the whole life of the foe, so he dies of it.
void FoeFalls(BuffScene& s) { s.fight.Hit(s.ally, s.foe, 500); }
template <int Tenths>
void TimePasses(BuffScene& s) {
  // The divisor is a float because 26 / 10 in integers would give 2 seconds, too short for a buff
  // of 2.5.
  s.fight.Advance(Tenths / 10.0f);
}

/// Sets a chance of a unit for as long as this lives.
struct ForAWhile {
  // Needs a named variable: a temporary would be undone at the end of its own statement.
  ForAWhile(Person& unit, PersonAttriKeyWrite part, float value) : unit(unit), part(part) {
    unit.personModel.SetPart(part, value);
  }
  // Writes 0 and not the former value, so it suits only parts that are 0 beforehand.
  ~ForAWhile() { unit.personModel.SetPart(part, 0); }
  Person& unit;
  PersonAttriKeyWrite part;
};

class BuffReactions : public SkillTest, public testing::WithParamInterface<ReactionCase> {};

// Order matters: the buff is laid before the event, and lives are read only after the event has
// returned, when a ForAWhile inside it is already undone.
TEST_P(BuffReactions, ChangeLivesAsWorkedOut) {
  const auto add = [this](Team team, float x) -> Person& {
    return fight.Add(team, {.x = x, .hp = 500, .hpMax = 1000, .skills = {Skill("", 1)}});
  };
  // Braces evaluate their entries from left to right, so the units join as lord, ally, foe, other,
  // the order in which the rows list their lives. Foe and other stand 1 apart, near enough for
  // buffs that reach 2 around the carrier.
  BuffScene scene{fight, add(Team::Attack, -1), add(Team::Attack, 1), add(Team::Defend, 3),
                  add(Team::Defend, 4)};
  Person& carrier = GetParam().carrier(scene);
  // The text goes on with the row's duration. Even a harmful buff is laid as a gain here.
  Lay(scene.lord, carrier, "buff 1 gain " + GetParam().buff);
  GetParam().happens(scene);
  EXPECT_EQ(Lives(), GetParam().lives);
  // Looks for id 1 alone; the buffs that some rows lay under id 2 do not count.
  EXPECT_EQ(carrier.personBuff.HasBuff(1), GetParam().lasts);
}

// clang-format off
const ReactionCase kReactions[] = {
    // --- Answers
    {"ThornsReturnAShare", OnAlly, "9; execute 10 0.3,Holy,,", FoeStrikesAlly<1>, {500, 400, 470, 500}},
    {"ThornsDoNotAnswerThorns", OnAlly, "9; execute 10 0.5,Holy,,", [](BuffScene& s) {
       // Both carry thorns of one half. The strike costs the ally 100 and the foe 50; an answer to
       // the answer would take 25 more from the ally.
       s.fight.Buff(s.foe, s.foe, {.execute = "10,0.5,3,,", .id = 2});
       s.fight.Strike(s.foe, s.ally);
     }, {500, 400, 450, 500}},
    {"BladesAnswerTheKillingBlow", OnAlly, "9; execute 4403 1,0.1,Holy; showsEach Flame/Steel,Body",
     [](BuffScene& s) { s.fight.Hit(s.foe, s.ally, 600); }, {500, 0, 440, 500}},
    {"AWoundHealsOnceInAWhile", OnAlly, "9; execute 27 0,1,2; heal 0.1", [](BuffScene& s) {
       // Both strikes fall at the same moment, so only one of them heals: 500 - 200 + 10.
       s.fight.Advance(2.1f);
       FoeStrikesAlly<2>(s);
     }, {500, 310, 500, 500}},
    {"OnlySkillsAreAnswered", OnAlly, "9; execute 28 2,1,0; damage 0.3 Holy", [](BuffScene& s) {
       // The strike goes unanswered and leaves the foe at 500, while the skill of the other costs
       // him 30.
       s.fight.Strike(s.foe, s.ally);
       s.fight.Hit(s.other, s.ally, 10);
     }, {500, 390, 500, 470}},
    {"ADodgeHealsOnceInAWhile", OnAlly, "9; execute 41 0,1,0,1,5; heal 0.1", [](BuffScene& s) {
       // The first strike lands and heals nothing. Of the two dodged ones just one heals, which
       // gives 400 + 10.
       FoeStrikesAlly<1>(s);
       const ForAWhile nimble(s.ally, DodgePercentBsc, 1);
       FoeStrikesAlly<2>(s);
     }, {500, 410, 500, 500}},
    {"OneSkillEchoesOnNeighbours", OnFoe, "9; execute 37 7; select CarrierRound Other,2; damage 0.2 Holy", [](BuffScene& s) {
       // Both skills take 10 from the foe, but only the one with id 7 echoes, so his neighbour
       // loses 20 once.
       for (const int id : {7, 8}) s.fight.Cast(s.ally, {.execute = "17", .person = "15", .affects = {"1,0,10,3,0,0,0"}, .id = id}, 1, &s.foe);
     }, {500, 500, 480, 480}},
    {"OneHealingEchoes", OnAlly, "9; execute 38 7; select Creator; heal 0.2", [](BuffScene& s) {
       // The ally gains 10 from each of the two skills, the creator 20 from the echo of id 7 only.
       for (const int id : {7, 8}) s.fight.Cast(s.ally, {.execute = "17", .person = "1", .affects = {"2,0,10,0"}, .id = id});
     }, {520, 520, 500, 500}},

    // --- The carrier's own blows
    {"AttacksSplash", OnAlly, "9; execute 29 0.5,Holy,5; select Backest Other; affect 2 2,0.2,0", AllyStrikesAndCasts, {500, 500, 390, 534}},
    {"ThreeAttacksCarryMore", OnAlly, "9; execute 51 3; damage 0.1 Holy", AllyStrikesFoe<4>, {500, 500, 70, 500}, false},
    {"OnlyAttacksCarryIt", OnAlly, "9; execute 4802; damage 0.3 Holy", AllyStrikesAndCasts, {500, 500, 360, 500}},
    {"TheVictimAffectsHimself", OnAlly, "9; execute 67 1,0; affect 1 2,0.5,Holy,0,0,0", AllyStrikesFoe<1>, {500, 500, 200, 500}},
    {"AnAttacksEndAffectsTheTarget", OnAlly, "9; execute 67 1,1; damage 0.3 Holy", [](BuffScene& s) {
       // The event is raised without a blow, so the 30 taken from the attack target can come from
       // the buff alone.
       s.ally.SetAttackTarget(&s.other);
       s.ally.PersonEvent.AttackEnd.Raise();
     }, {500, 500, 500, 470}},
    {"SkillsChangeTheirTypeAndAttacksDoNot", OnAlly, "9; execute 63 Holy", [](BuffScene& s) {
       // Armour of 5 works on physical damage: the strike is cut to 95, while the skill, turned
       // Holy, keeps its 10. Together that is 105.
       const ForAWhile armoured(s.foe, PhysicalDamageReductionBsc, 5);
       AllyStrikesAndCasts(s);
     }, {500, 500, 395, 500}},
    {"AnAttacksEndHeals", OnAlly, "9; execute 36 1; heal 0.1", [](BuffScene& s) { s.ally.PersonEvent.AttackEnd.Raise(); }, {500, 510, 500, 500}},
    {"ADodgedBlowHealsTheSelected", OnAlly, "9; execute 61 0,1,0,1,0; select Creator; heal 0.1", [](BuffScene& s) {
       // The strike that lands gives nothing; the two dodged ones heal the lord by 10 each.
       AllyStrikesFoe<1>(s);
       const ForAWhile nimble(s.foe, DodgePercentBsc, 1);
       AllyStrikesFoe<2>(s);
     }, {520, 500, 400, 500}},
    {"APlainHitUsesUpTheSecond", OnAlly, "9; execute 42 1,0,0,1; heal 0.1", [](BuffScene& s) {
       // The plain hit spends the chance of this second, so the dodge straight after it heals
       // nothing. After another 1.1 seconds two dodges share one healing of 10.
       s.fight.Advance(1.1f);
       AllyStrikesFoe<1>(s);
       const ForAWhile nimble(s.foe, DodgePercentBsc, 1);
       AllyStrikesFoe<1>(s);
       s.fight.Advance(1.1f);
       AllyStrikesFoe<2>(s);
     }, {500, 510, 400, 500}},
    {"OnlyALethalSkillHeals", OnAlly, "9; execute 44 0,2; heal 0.1", [](BuffScene& s) {
       // Leaves the foe with 1 life, so that the strike kills him. A kill by attack gives nothing;
       // the 10 come from the skill that kills the other.
       s.fight.Hit(s.ally, s.foe, 499);
       s.fight.Strike(s.ally, s.foe);
       s.fight.Hit(s.ally, s.other, 500);
     }, {500, 510, 0, 0}},
    {"PreyFeedsTheCreator", OnFoe, "9; execute 1002 2; buff 2 gain 9; stacks 5; execute 2; raise AttackDamageBsc 50", [](BuffScene& s) {
       // A strike on the prey adds 50 attack after its own blow. The blows are 100, 100, 150 and
       // 200, so the foe ends at 250 and the other at 200.
       for (Person* victim : {&s.other, &s.foe, &s.foe, &s.other}) s.fight.Strike(s.lord, *victim);
     }, {500, 500, 250, 200}},
    {"PreyIsFreeWhenTheCreatorDies", OnFoe, "9; execute 1002 1", [](BuffScene& s) { s.lord.ToDie(); }, {0, 500, 500, 500}, false},

    // --- Wards
    {"AShieldBurstsAtTheHitThatIsTooLarge", OnAlly, "9; execute 54 5,1.5,0,Physical; select All Other; damage 0.2 Holy", FoeStrikesAlly<2>, {500, 400, 480, 480}, false},
    {"TheCreatorBleedsForOneHitMoreThanTheLimit", OnAlly, "9; execute 56 0.5,0.255,1,Physical", FoeStrikesAlly<3>, {450, 300, 500, 500}, false},
    {"WoundsOfOneTypeHealTheCreator", OnAlly, "9; execute 57 0.5,0.2,0,Magic", [](BuffScene& s) {
       // The physical strike costs the full 100, but the magic hit of 101 only about half, which
       // leaves 350.
       FoeStrikesAlly<1>(s);
       s.fight.Hit(s.foe, s.ally, 101, DamageType::Magic);
     }, {520, 350, 500, 500}},
    {"NoHitTakesMoreThanAShare", OnLord, "9; execute 65 0.125; select All Self", [](BuffScene& s) {
       // An eighth of 1000 is 125: the strike of 100 stays below it and counts in full, the hit of
       // 300 is cut to 125.
       FoeStrikesAlly<1>(s);
       s.fight.Hit(s.foe, s.lord, 300);
     }, {375, 400, 500, 500}},
    {"NeitherHurtNorStunned", OnLord, "9; execute 66; select All Self", [](BuffScene& s) {
       // The lord carries the buff, yet the ally is the one struck, which shows that the
       // protection reaches the whole side.
       FoeStrikesAlly<1>(s);
       EXPECT_TRUE(s.ally.personModel.immuneControl());
     }, {500, 500, 500, 500}},
    {"LifeComesBackAtTheEnd", OnAlly, "1; execute 62", [](BuffScene& s) {
       // The 1.1 seconds carry the fight past the duration of 1, and the 200 lost come back.
       FoeStrikesAlly<2>(s);
       s.fight.Advance(1.1f);
     }, {500, 500, 500, 500}, false},
    {"ButNotWhenItIsCleared", OnAlly, "1; execute 62", [](BuffScene& s) {
       // The same wounds, but the gain is cleared before its time is up, so the life stays lost.
       FoeStrikesAlly<2>(s);
       s.ally.personBuff.ClearAllGain();
     }, {500, 300, 500, 500}, false},
    {"ListedAffectsAreRefused", OnAlly, "9; execute 59 2,9", [](BuffScene& s) {
       // Kinds 2 and 9 are on the buff's list and do nothing; kind 1 is not and takes its 7.
       for (const char* affect : {"2,0,10,0", "9,0.1", "1,0,7,3,0,0,0"}) s.fight.Affect(s.lord, s.ally, affect);
     }, {500, 493, 500, 500}},

    // --- Healing
    {"OnlyHisOwnHealingPasses", OnFoe, "9; execute 48 0,2", [](BuffScene& s) {
       // The 100 from his companion are refused, and his own 10 pass.
       s.fight.Heal(s.other, s.foe, 100);
       s.fight.Heal(s.foe, s.foe, 10);
     }, {500, 500, 510, 500}},
    {"TheCreatorsWoundsEatHealing", OnFoe, "9; execute 69 0.5,Physical,Aura/Curse,UnderFeet", [](BuffScene& s) {
       // Two wounds of 40 leave 420. Only the lord's counts, and half of it, 20, is eaten from
       // later healing: all of the 15 and 5 of the 30, so 25 arrive.
       for (Person* dealer : {&s.lord, &s.ally}) s.fight.Hit(*dealer, s.foe, 40);
       for (const float healing : {15.0f, 30.0f}) s.fight.Heal(s.other, s.foe, healing);
     }, {500, 500, 445, 500}},
    {"HealingHurtsTheSelected", OnAlly, "9; execute 64 Holy,0.5; select All Other", [](BuffScene& s) { s.fight.Heal(s.lord, s.ally, 300); }, {500, 800, 350, 350}},

    // --- Gains
    {"TheLowerBoundWins", OnAlly, "9; execute 49 AttackDamageBsc,1,0.2,10,2,0.05,103,0.04", AllyStrikesFoe<1>, {500, 500, 360, 500}},
    {"TheUpperBoundCuts", OnAlly, "9; execute 49 AttackDamageBsc,201,50,0,1,0.25,0,0", AllyStrikesFoe<1>, {500, 500, 375, 500}},
    {"StrongerForTwoAttacks", OnAlly, "9; execute 50 AttackDamageBsc,0,20,0,0,0,0,0,2", [](BuffScene& s) {
       // The blows are 120, 10, 120 and 100. The skill in between does not use up one of the two
       // stronger attacks.
       AllyStrikesAndCasts(s);
       AllyStrikesFoe<2>(s);
     }, {500, 500, 150, 500}, false},
    {"TheCreatorGrowsByCappedSteps", OnAlly, "9; execute 47 AttackDamageBsc,0.25,1,0.5", [](BuffScene& s) {
       // A quarter of 40 adds 10 and a quarter of 400 would add 100, but a step is capped at half
       // of the lord's 100. He strikes with 160.
       for (const float blow : {40.0f, 400.0f}) s.fight.Hit(s.foe, s.ally, blow);
       s.fight.Strike(s.lord, s.foe);
     }, {500, 60, 340, 500}},
    {"TheFirstWoundLiftsToTheMinimum", OnAlly, "9; execute 5805 AttackDamageBsc,0.125,0,99,0.25", [](BuffScene& s) {
       s.fight.AllowLasting(AttackDamageBsc);
       for (int i = 0; i < 3; ++i) {  // gains of 10: lifted to 125, left there, then 135
         // The lord strikes after each hit, so the foe's life records all three stages: 125 + 125
         // + 135 = 385 leaves 115.
         s.fight.Hit(s.foe, s.ally, 80);
         s.fight.Strike(s.lord, s.foe);
       }
     }, {500, 260, 115, 500}},
    {"BlockAboveTheCapBecomesAttack", OnAlly, "9; execute 46 0.5,AttackDamageBsc,100", [](BuffScene& s) {
       // Block 0.75 lies 0.25 above the 0.5 in the buff, and 0.25 * 100 makes the strike 125.
       const ForAWhile guarded(s.ally, BlockPercentBsc, 0.75f);
       AllyStrikesFoe<1>(s);
     }, {500, 500, 375, 500}},

    // --- Transfers and turning points
    {"WoundsGoOnToTheOtherFoes", OnFoe, "9; execute 404 0.5", [](BuffScene& s) {
       // Half of the ally's hit goes on to the other. The 20 dealt by the foe's own companion are
       // not passed on.
       s.fight.Hit(s.ally, s.foe, 101);
       s.fight.Hit(s.other, s.foe, 20);
     }, {500, 500, 379, 450}},
    {"HealingStopsAtItsTotal", OnFoe, "9; execute 52 0.5,1,0,120,1,0,11|1", [](BuffScene& s) {
       // Neither the lord's own strike nor the ally's skill heals the lord. The ally's three
       // strikes would give 3 * 50 = 150, but the total of 120 stops them.
       s.fight.Strike(s.lord, s.foe);
       s.fight.Hit(s.ally, s.foe, 10);
       EXPECT_EQ(s.lord.personModel.hp(), 500);
       AllyStrikesFoe<3>(s);
     }, {620, 500, 90, 500}},
    {"ADeathHealsTheCreator", OnFoe, "9; execute 53 0.25", FoeFalls, {625, 500, 0, 500}, false},
    {"HitsKnockStacksOff", OnAlly, "9; execute 55 2,3,2; buff 2 gain 0; stacks 5; execute 2; raise AttackDamageBsc 10", [](BuffScene& s) {
       // The first strike is worth 130, so three stacks stood. The blow taken knocks two off, and
       // the second strike is worth 110.
       AllyStrikesFoe<1>(s);
       FoeStrikesAlly<1>(s);
       AllyStrikesFoe<1>(s);
     }, {500, 400, 260, 500}},
    {"AWindUpSetsItOff", OnAlly, "9; execute 45; select All Other; damage 0.1 Holy", [](BuffScene& s) {
       // The skill has no affects, so the 10 lost by both foes come from the buff that its wind-up
       // sets off.
       s.fight.Cast(s.ally, {.execute = "17", .person = "1", .more = "<actionRiseName>spell</actionRiseName>"});
     }, {500, 500, 490, 490}},
    {"TheFirstGiftAtHisDeath", OnFoe, "1; execute 60; select Creator; heal 0.1; heal 0.2", FoeFalls, {510, 500, 0, 500}, false},
    {"TheSecondAtItsEnd", OnFoe, "1; execute 60; select Creator; heal 0.1; heal 0.2", TimePasses<11>, {520, 500, 500, 500}, false},

    // --- Beats
    {"EachBeatIsWorse", OnFoe, "2.5; execute 5205 1,1,0.5,Holy,0.25", TimePasses<26>, {500, 500, 200, 500}, false},
    {"AHitSetsOffEveryCharge", OnFoe, "9; execute 40 3,1,1,Aura/Curse,UnderFeet,0.5,1,1; heal 0.1; damage 0.5 Holy", [](BuffScene& s) {
       // Three charges have healed 10 each by now. After the strike, 500 + 30 - 100 gives the 430
       // checked here, before a charge goes off.
       s.fight.Advance(4);
       AllyStrikesFoe<1>(s);
       EXPECT_EQ(s.foe.personModel.hp(), 430);
       // Passes the delay of 0.5 in the buff, after which three charges of 50 bring 430 down to
       // 280.
       s.fight.Advance(0.7f);
     }, {500, 500, 280, 500}, false},
    {"AllChargesGoOffAfterTheLastBeat", OnFoe, "9; execute 40 3,1,1,,0,0,1,1; heal 0.1; damage 0.5 Holy", [](BuffScene& s) {
       // The delay is 0 here, so strike and charges fall together: 530 - 100 - 150.
       s.fight.Advance(4);
       AllyStrikesFoe<1>(s);
     }, {500, 500, 280, 500}, false},
    {"WithoutTheTalentChargesFizzle", OnFoe, "9; execute 40 3,1,1,,0,0,2,1; heal 0.1; damage 0.5 Holy", AllyStrikesFoe<1>, {500, 500, 410, 500}},

    // --- Control
    {"AFreezeBurstsAtHisDeath", OnFoe, "9; execute 68 5; select CarrierRound Other,2; damage 0.3 Holy", FoeFalls, {500, 500, 0, 470}, false},
    {"AFreezeCancelsACritOfAnother", OnFoe, "9; execute 5 1", [](BuffScene& s) {
       // The ally is certain to crit, so a plain blow of 100 shows that the freeze suppressed it.
       const ForAWhile keen(s.ally, CritPercentBsc, 1);
       EXPECT_FALSE(s.fight.Strike(s.ally, s.foe).crit);
     }, {500, 500, 400, 500}},
    {"TheCreatorsKeennessShattersIt", OnFoe, "9; execute 5 1", [](BuffScene& s) {
       // The ally has no crit of his own; the lord, who laid the freeze, lends his, and the blow
       // of 150 ends it.
       const ForAWhile keen(s.lord, CritPercentBsc, 0.5f);
       AllyStrikesFoe<1>(s);
     }, {500, 500, 350, 500}, false},
    {"ADeepSleepCannotDodge", OnFoe, "9; execute 7 0", [](BuffScene& s) {
       // A dodge chance of 1 would make the strike miss, but it lands in full.
       const ForAWhile nimble(s.foe, DodgePercentBsc, 1);
       AllyStrikesFoe<1>(s);
     }, {500, 500, 400, 500}},
    {"ImmunityWakesHim", OnFoe, "9; execute 7 0", [](BuffScene& s) { s.fight.Buff(s.foe, s.foe, {.execute = "58", .id = 2}); }, {500, 500, 500, 500}, false},
    {"HeWakesLashingOut", OnFoe, "9; execute 5604 1,1,2,0.5,Holy", AllyStrikesFoe<1>, {500, 500, 400, 450}, false},
};
// clang-format on

INSTANTIATE_TEST_SUITE_P(All, BuffReactions, testing::ValuesIn(kReactions),
                         [](const auto& row) { return row.param.name; });

}  // namespace

TEST_F(SkillTest, ABuffCastsASkillWithTheNextAttacks) {
  // Picks the rearmost enemy, so its damage falls on `far` and can be read apart from the defender
  // in front.
  const SkillRow jab = Skill("execute 17; select Backest Other; damage 1 Holy", 7);
  Person& hero = fight.Attacker({.x = 2, .acts = true, .skills = {jab}});
  fight.Defender();
  const Person& far = fight.Defender({.x = 6});
  // The 7 is the id of the jab above, which has to be among the hero's skills, and 2 is the number
  // of attacks that cast it.
  Lay(hero, hero, "buff 1 gain 0; execute 70 7,2");
  fight.Advance(4);
  // Two jabs of 100 are gone from 1000, and the attacks after them cast no more.
  EXPECT_EQ(Life(far), 800);
}

}  // namespace game
