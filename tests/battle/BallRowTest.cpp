/*
 * Plays a team's row of skill balls in a simulated fight and compares it with short strings. Lay
 * turns a string into balls and lets them land, the controller or the auto choice uses some, and
 * Balls writes the row back with its links. The battle's skill event fills casts, so a test sees
 * both what left the row and what it did. Later tests add the launcher's countdown, the goddess,
 * combos and cooldowns.
 */
#include "battle/control/AutoChoice.h"
#include "battle/control/Goddess.h"
#include "battle/control/SkillLauncher.h"
#include "battle/control/TeamController.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/CD.h"
#include "battle/model/kinds/PlayerData.h"
#include "support/FightTest.h"

namespace game {
namespace {

using testing::ElementsAre;

/// Rows are written from slot 0 on: a letter is a general's ball, a capital his great skill, "*"
/// before a letter his convert ball, and "-" a link.
class SkillBalls : public FightTest {
 protected:
  SkillBalls() {
    // Both values are too high to be reached in a short test, so no convert or launched ball mixes
    // with a row laid by hand.
    rules.convertCreateSpend = 1000;
    rules.skillLaunchInterval = 1000;
    for (Person*& general : generals) general = &fight.Attacker();
    On(fight.battle().BattleEvent.PersonUseSkill,
       [this](Person& caster, const SkillDetailInfo& skill, int multiple) {
         casts.push_back(Format("{0}{1}", LetterOf(caster, skill), multiple));
       });
  }
  template <class Source, class F>
  void On(Source& event, F handler) {
    fight.On(event, std::move(handler));
  }

  static SkillRow SkillOf(SkillType type) {
    return PracticeSkill{.execute = "17", .person = "1", .useType = type}.Make();
  }
  static std::string LetterOf(const Person& owner, const SkillDetailInfo& skill) {
    return std::string(1, char((skill.isActive1() ? 'A' : 'a') + owner.index));
  }

  /// Makes the launchers know the first so many generals.
  void GiveSkills(size_t count) {
    for (size_t i = 0; i < count; ++i) generals[i]->personModel.SetSkills({}, great, ballSkill);
    for (size_t i = 0; i < count; ++i) generals[i]->personModel.mpMax = 1000;
    fight.battle().BattleEvent.AttackerCome.Raise();
  }

  // Replaces the row. A star sets the type for the next letter alone: std::exchange hands it over
  // and falls back to Normal, so "*aab" gives one convert ball and two plain ones.
  void Lay(std::string_view text) {
    ours.RemoveAllSkillBall();
    auto type = SkillBallModel::Type::Normal;
    for (char letter : text) {
      if (letter == '*') {
        type = SkillBallModel::Type::Convert;
        continue;
      }
      ours.BornSkillBall(*generals.at(size_t(std::tolower(letter) - 'a')),
                         (std::isupper(letter) ? great : ballSkill).get(), 1,
                         std::exchange(type, SkillBallModel::Type::Normal));
    }
    // Balls come one after another and cannot be used in flight, so the row needs time to land and
    // link.
    fight.Advance(0.7f);
  }

  std::string Balls() const {
    std::string text;
    for (const auto& ball : ours.skillBalls()) {
      if (ball->connectedPrev()) text += "-";
      if (ball->type == SkillBallModel::Type::Convert) text += "*";
      text += LetterOf(*ball->owner, *ball->skillDetailInfo);
    }
    return text;
  }

  BattleConstants& rules = BattleConstants::Get();
  TeamController& ours = *fight.battle().attackController;
  Person& foe = fight.Defender({.hp = 100000});
  std::array<Person*, 6> generals{};
  const SkillRow ballSkill = SkillOf(SkillType::Active2), great = SkillOf(SkillType::Active1);
  std::vector<std::string> casts;
};

TEST_F(SkillBalls, BallsComeATenthOfASecondApartUntilTheRowIsFull) {
  // Nine balls fit: three a and six b. The third request is turned down though one ball is on the
  // row so far, since those still to come already fill it.
  EXPECT_TRUE(ours.BornSkillBall(*generals[0], *ballSkill, 3));
  EXPECT_TRUE(ours.BornSkillBall(*generals[1], *ballSkill, 20));
  EXPECT_FALSE(ours.BornSkillBall(*generals[2], *ballSkill, 1));
  EXPECT_EQ(Balls(), "a");
  EXPECT_EQ(ours.UseSkillBall(0, false), 0) << "it is still flying";
  fight.Advance(0.22f);
  EXPECT_EQ(Balls(), "aaa");
  fight.Advance(1);
  // A chain holds three at most, so six b in a row become two chains.
  EXPECT_EQ(Balls(), "a-a-ab-b-bb-b-b");

  EXPECT_FALSE(ours.BornSkillBall(*generals[0], nullptr, 1));
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("产生了空技能球")));
}

TEST_F(SkillBalls, ATapTakesTheWholeChain) {
  // Slot 2 of a-a-aa takes the chain and casts once with multiple 3, while slot 3 stands alone.
  // When b-b leaves ab-ba, the two a meet and link. A convert ball casts nothing: in bA*acb it
  // vanishes and turns b, c and b into a, while the great ball A stays.
  const struct {
    const char *row, *linked;
    int tap;
    const char *left, *cast;
  } cases[] = {
      {"aaaa", "a-a-aa", 2, "a", "a3"},
      {"aaaa", "a-a-aa", 3, "a-a-a", "a1"},
      {"abba", "ab-ba", 1, "a-a", "b2"},
      {"AAa", "AAa", 0, "Aa", "A1"},
      {"bA*acb", "bA*acb", 2, "aAa-a", ""},
      {"a*aa", "a*aa", 0, "*aa", "a1"},
      {"ab", "ab", 2, "ab", ""},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.row);
    Lay(one.row);
    EXPECT_EQ(Balls(), one.linked);
    casts.clear();
    ours.UseSkillBall(one.tap, false);
    EXPECT_EQ(Balls(), one.left);
    EXPECT_EQ(casts.empty() ? "" : casts[0], one.cast);
  }
}

TEST_F(SkillBalls, TheBallsOfTheFallenGoWithoutEffect) {
  Lay("*aab");
  generals[0]->ToDie();
  EXPECT_EQ(ours.UseSkillBall(0, true), 1);
  EXPECT_EQ(ours.UseSkillBall(0, true), 1);
  EXPECT_EQ(Balls(), "b");
  EXPECT_THAT(casts, testing::IsEmpty());
}

TEST_F(SkillBalls, TheSlowerSideWaitsAndAPauseHoldsTheWait) {
  Lay("a");
  std::vector<int> told;
  On(ours.prioritySkillBall, [&](int seconds) { told.push_back(seconds); });
  ours.SetMorePriority(2.7f);
  fight.Advance(1.5f);
  ours.Pause();
  fight.Advance(5);
  ours.Unpause();
  // The 5 s of the pause do not count: 1.5 of 2.7 s are gone and the team still waits. At 2.1 s
  // the whole seconds left have come down to 0, and the ball can be used.
  EXPECT_EQ(ours.UseSkillBall(0, false), 0);
  fight.Advance(0.6f);
  EXPECT_THAT(told, ElementsAre(2, 1, 0));
  EXPECT_EQ(ours.UseSkillBall(0, false), 1);
}

TEST_F(SkillBalls, AutoBattleGathersChains) {
  // In b*acd the convert ball is saved, while b*acde, with four others to turn, yields a-a-aa. In
  // bacdaeaf the single c, d and e are spent, because three a then meet. A silenced general's
  // balls stay, as B does in AB.
  const struct {
    const char* row;
    char silenced;
    const char* left;
  } cases[] = {
      {"AaaaB", 0, "Aa-a-a"},     {"Aa", 0, "a"},          {"AB", 'b', "B"},
      {"b*acd", 0, "b*acd"},      {"b*acde", 0, "a-a-aa"}, {"abcdefab", 0, "abcdefab"},
      {"bacdaeaf", 0, "ba-a-af"}, {"baaa", 0, "b"},        {"abacabbb", 0, "a-a-ab-b-b"},
      {"acadabbb", 0, "acada"},   {"bcaa", 'b', "bc"},     {"bcda", 'b', "bda"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.row);
    Lay(one.row);
    PersonModel* silent =
        one.silenced ? &generals[size_t(one.silenced - 'a')]->personModel : nullptr;
    // The condition is a count, so the same amount is taken back before the next row is laid.
    if (silent) silent->AddCount(Condition::ForbidSkill, 1);
    UsePool(ChooseBalls(ours.skillBalls()),
            [&](int slot) { return ours.UseSkillBall(slot, true); });
    if (silent) silent->AddCount(Condition::ForbidSkill, -1);
    EXPECT_EQ(Balls(), one.left);
  }
}

TEST_F(SkillBalls, AutoBattleActsAtOnceWhenTheRowFills) {
  Lay("abcdefab");
  ours.SetAuto(true);
  ours.BornSkillBall(*generals[2], *ballSkill, 1);
  EXPECT_EQ(Balls(), "a-abc") << "it clears what lies between the first pair";
}

TEST_F(SkillBalls, TheLeaderOpensAndTheCountdownShortensWithTheTeam) {
  rules.skillLaunchInterval = 3;
  rules.skillLaunchMax = 6;
  rules.leaderWeightForSkillLaunch = 2;
  rules.leaderInitSkills = {{.rebirth = 0, .quality = 1, .skill1Count = 1, .skill2Count = 2}};
  // Places count from 1: 2 and 1 give b and a right after the leader's three balls, which makes
  // ccCba. The 5 is left for the first countdown.
  fight.battle().playerData.localAttackSkillBalls = {2, 1, 5};
  generals[2]->personModel.isLeader = true;
  GiveSkills(3);
  EXPECT_EQ(Balls(), "ccCba");
  // With the leader counted twice, three generals weigh 2 + 1 + 1 = 4, and 3 * 6 / 4 = 4.5.
  EXPECT_FLOAT_EQ(ours.skillLauncher->cd(), 4.5f);
  fight.Advance(4.4f);
  EXPECT_EQ(Balls(), "c-cCba");
  fight.Advance(0.25f);
  EXPECT_EQ(Balls(), "c-cCbaa") << "a place beyond the team stands for the first";

  Lay("abcabcabc");
  fight.Advance(10);
  ours.UseSkillBall(0, false);
  fight.Advance(0.05f);
  EXPECT_EQ(Balls(), "bcabcabcb") << "the full countdown has waited for room";
}

TEST_F(SkillBalls, ANextGeneralWhoLeavesTheFieldDoesNotStopTheBalls) {
  rules.skillLaunchInterval = 0.2f;
  GiveSkills(2);
  const int other = 1 - ours.skillLauncher->next()->index;
  fight.battle().DestroyPerson(*ours.skillLauncher->next());
  ours.RemoveAllSkillBall();
  fight.Advance(0.6f);
  EXPECT_EQ(Balls(), std::string(1, char('a' + other)));
}

TEST_F(SkillBalls, WhoWaitsLongGetsAConvertBall) {
  rules.convertAdd = 0;
  GiveSkills(3);
  rules.convertAdd = 4;
  rules.convertCreateSpend = 10;
  rules.convertCreateReduce = 0.5f;
  Lay("aaAa");
  // Three gains of 4 make 12, which reaches the 10 for a convert ball. b is served and c drops to
  // 6; the next a lifts c to exactly 10, which is enough.
  EXPECT_EQ(Balls(), "a-aAa*b");
  Lay("a");
  EXPECT_EQ(Balls(), "a*c") << "half of 12, and 4";
}

TEST_F(SkillBalls, TheGoddessIsPaidByCastsUpToHerLimit) {
  rules.goddessMpSkill1 = 15;
  rules.goddessMpSkill2 = {10, 20, 30};
  rules.goddessExeMp = 50;
  rules.goddessMaxMp = 60;
  rules.goddessExeTimes = 2;
  rules.skillLaunchInterval = 0.4f;
  generals[0]->personModel.isLeader = true;
  GiveSkills(1);
  GoddessStarInfo stars;
  stars.rand_skill = {0, 2};
  stars.series = 1;
  stars.keep_time = 100;
  const SkillRow hers = SkillOf(SkillType::Passive);
  ours.goddess = std::make_unique<Goddess>(ours, stars, *hers, 5);
  Goddess& goddess = *ours.goddess;
  std::vector<int> gauge;
  On(goddess.onMpChange, [&](int mp) { gauge.push_back(mp); });
  const auto cast = [&](const SkillRow& skill, int multiple) {
    fight.battle().UseSkill(*generals[1], *skill, multiple);
  };

  // She starts with 5, and 30 more make 35, short of the 50 for an appearance, so Appear changes
  // nothing. The foe's skill pays nothing; 20 more make 55, and 15 more are cut at 60.
  cast(ballSkill, 3);
  goddess.Appear();
  fight.battle().UseSkill(foe, *great, 1);
  cast(ballSkill, 2);
  cast(great, 1);
  EXPECT_THAT(gauge, ElementsAre(35, 55, 60));

  ours.RemoveAllSkillBall();
  goddess.Appear();
  fight.Advance(0.5f);
  EXPECT_EQ(ours.skillBalls().size(), 5u) << "three for the leader and two by lot";
  fight.Advance(0.7f);
  EXPECT_EQ(ours.skillBalls().size(), 7u) << "each new ball brings another while she stays";

  ours.SetAuto(true);
  // Her gains are bounded by 50 * 2 = 100, not counting the 5 at the start. 30 + 20 + 5 came
  // before, so 45 are left: 30 lead from 10 to 40, the last 15 to 55, and auto battle spends 50 at
  // once. The other two casts pay nothing.
  for (int i = 0; i < 4; ++i) cast(ballSkill, 3);
  EXPECT_THAT(gauge, ElementsAre(35, 55, 60, 10, 40, 55, 5));
  EXPECT_EQ(goddess.mpRest(), 0);
  fight.Advance(0.1f);
}

TEST_F(SkillBalls, SkillHitsMakeAComboAndEveryHitCountsInTheStatistics) {
  fight.StartBalls(false);
  ComboRecoder& combo = *ours.comboRecoder;
  std::vector<int> counts;
  On(combo.countChange, [&] { counts.push_back(combo.count()); });
  Person& called = fight.battle().CallPerson(*generals[1], generals[1]->personModel.Clone(),
                                             {1, 0, 8}, false, 0, false);
  // The strike and the foe's hit leave the combo at 2. The strike's 100 and the called one's 20
  // both count for generals[1], hence 120 below.
  fight.Hit(*generals[0], foe, 10);
  fight.Hit(called, foe, 20);
  fight.Strike(*generals[1], foe);
  fight.Hit(foe, *generals[0], 5);
  fight.battle().DestroyPerson(called);
  ours.Pause();
  fight.Advance(rules.combo_keep_time + 1);
  ours.Unpause();
  EXPECT_THAT(counts, ElementsAre(1, 2));
  fight.Advance(rules.combo_keep_time + 0.1f);
  EXPECT_THAT(counts, ElementsAre(1, 2, 0));
  EXPECT_EQ(combo.max(), 2);

  std::vector<int> damage;
  for (const auto& general : ours.statistics.personStatistics()) damage.push_back(general.damage);
  EXPECT_THAT(damage, ElementsAre(10, 120, 0, 0, 0, 0));
}

TEST_F(SkillBalls, CoolDownsSignalWhileTheyAreFull) {
  CDAutoTimes thrice(0.1f, 3);
  CDAutoSec brief(0.1f, 0.19f);
  int signals = 0, briefSignals = 0, ends = 0;
  // The restart inside the handler empties the cooldown, so thrice signals once per filling; brief
  // is not restarted and signals on each update while it is full.
  On(thrice.onInterval, [&] { ++signals, thrice.Start(0); });
  On(brief.onInterval, [&] { ++briefSignals; });
  On(thrice.onEnd, [&] { ++ends; });
  On(brief.onEnd, [&] { ++ends; });
  for (int frame = 0; frame < 40; ++frame) {
    game.Step();
    thrice.Update();
    brief.Update();
  }
  EXPECT_EQ(signals, 3);
  EXPECT_EQ(briefSignals, 5) << "frames 4 to 8";
  EXPECT_EQ(ends, 2);
  thrice.Start(1.5f);
  EXPECT_FLOAT_EQ(thrice.current, 0.1f);
}

}  // namespace
}  // namespace game
