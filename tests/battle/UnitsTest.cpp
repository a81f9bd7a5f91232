#include "app/sound/SoundMgr.h"
#include "battle/control/TeamController.h"
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/Selectors.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/kinds/PlayerData.h"
#include "engine/motion/Clips.h"
#include "support/FightTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Key = PersonAttriKeyWrite;
constexpr int kArcher = 46, kHealer = 41;

class Units : public FightTest {
 protected:
  static int Life(const Person& unit) { return unit.personModel.hp(); }
  static PersonState StateOf(const Person& unit) { return unit.personModel.state(); }

  void AdvanceUntil(const Person& unit, PersonState state) {
    ASSERT_TRUE(RunUntil([&] { return StateOf(unit) == state; }));
  }
  /// Counts the raises of an event.
  template <class... Args>
  int& Count(Event<Args...>& event) {
    int& count = counts.emplace_back();
    fight.On(event, [&count] { ++count; });
    return count;
  }

  /// Strikes the caster's target after a wind-up.
  const PracticeSkill slowCut{
      .execute = "17",
      .person = "4",
      .affects = {"1,1,1,3,0,0,0"},
      .more = "<actionRiseName>cast</actionRiseName><riseTime>0.5</riseTime>"};
  /// Raises the carrier's attack by 10.
  static PracticeBuff Might(int id, int stackLimit = 0) {
    return {.execute = "2",
            .duration = 2,
            .person = "1",
            .affects = {"4,0,10,1,0"},
            .id = id,
            .stackLimit = stackLimit,
            .more = "<originalId>1</originalId>"};
  }
  static std::vector<int> BuffsOf(const Person& unit) {
    std::vector<int> ids;
    for (const auto& buff : unit.personBuff.buffExecuters) ids.push_back(buff->buffInfo->id);
    return ids;
  }

  std::deque<int> counts;
  GModelInfo dressed;
};

// --- Walking and striking

TEST_F(Units, OneWalksIntoReachAndStrikesAtHisInterval) {
  Person& blade = fight.Attacker({.acts = true, .reach = 1.5f, .interval = 2});
  Person& far = fight.Defender({.x = 9});
  Person& near = fight.Defender({.x = 4});
  fight.Advance(0.5f);
  EXPECT_EQ(blade.clips.Playing(), "run");
  AdvanceUntil(blade, PersonState::Attack);
  EXPECT_NEAR(blade.x(), 4 - 0.5f - 1.5f, 0.051f);

  const float moment = blade.actionAttack.attackActions[0].affectTime;
  fight.Advance(moment - 0.025f);
  EXPECT_EQ(Life(near), 1000);
  fight.Advance(0.025f);
  EXPECT_EQ(Life(near), 900);
  EXPECT_EQ(near.clips.Playing(), "hurt");
  EXPECT_TRUE(std::ranges::any_of(blade.personModel.gModelInfo->sndHit, [](const auto& name) {
    return Service<SoundMgr>().SoundIsPlaying(name);
  }));
  fight.Advance(1.9f);
  EXPECT_EQ(near.clips.Playing(), "idle");
  EXPECT_EQ(Life(near), 900);
  fight.Advance(0.2f);
  EXPECT_EQ(std::pair(Life(near), Life(far)), std::pair(800, 1000));
}

TEST_F(Units, AQuickAttackerHurriesHisClip) {
  Person& blade = fight.Attacker({.acts = true, .reach = 3});
  const std::string clip = blade.actionAttack.attackActions[0].actionName;
  blade.personModel.SetPart(Key::AttackIntervalBsc, blade.clips.Length(clip) / 2);
  fight.AllowLasting(Key::AttackIntervalBsc);
  Person& foe = fight.Defender();
  AdvanceUntil(blade, PersonState::Attack);
  EXPECT_FLOAT_EQ(blade.clips.Speed(clip), 2);
  fight.Advance(blade.actionAttack.attackActions[0].affectTime / 2 + 0.025f);
  EXPECT_EQ(Life(foe), 900);
}

TEST_F(Units, ABlowIsCalledOffWhenItsTargetDiesOrVanishesOrHeIsHeld) {
  Person& blade = fight.Attacker({.acts = true, .reach = 3});
  Person &first = fight.Defender(), &second = fight.Defender(), &third = fight.Defender();
  int& ends = Count(blade.PersonEvent.AttackEnd);
  AdvanceUntil(blade, PersonState::Attack);
  EXPECT_EQ(blade.attackTarget(), &first);  // of equals
  first.ToDie();
  EXPECT_EQ(std::tuple(StateOf(blade), ends, blade.attackTarget()),
            std::tuple(PersonState::Idle, 1, nullptr));

  AdvanceUntil(blade, PersonState::Attack);
  second.personModel.AddCount(Condition::Invisible, 1);
  EXPECT_LT(second.GetObject().Alpha(), 0.01f);
  AdvanceUntil(blade, PersonState::Attack);
  EXPECT_EQ(blade.attackTarget(), &third);
  blade.personModel.AddCount(Condition::ForbidAttack, 1);
  fight.Advance(3);
  EXPECT_EQ(std::tuple(Life(second), Life(third), ends), std::tuple(1000, 1000, 2));
  blade.personModel.AddCount(Condition::ForbidAttack, -1);
  second.personModel.AddCount(Condition::Invisible, -1);
  EXPECT_EQ(second.GetObject().Alpha(), 1);
}

TEST_F(Units, AnArrowLandsAfterItsFlightEvenIfTheArcherHasDied) {
  Person& archer = fight.Attacker({.general = kArcher, .acts = true, .reach = 9});
  fight.Attacker({.x = -3});
  Person& foe = fight.Defender({.x = 8});
  ASSERT_TRUE(RunUntil([&] { return fight.field().pool.LentCount() > 0; }));
  fight.battle().PausePersons();
  fight.Advance(3);
  EXPECT_EQ(Life(foe), 1000);
  fight.battle().UnpausePersons();
  archer.ToDie();
  fight.Advance(0.9f);
  EXPECT_EQ(Life(foe), 900);
}

TEST_F(Units, AHealerHealsOnlyBelowTheMark) {
  BattleConstants::Get().HealAttackHpPrt = 0.5f;
  BattleConstants::Get().NormalCureK = 2;
  fight.Attacker({.general = kHealer, .acts = true, .reach = 4, .interval = 3});
  Person& ally = fight.Attacker({.x = 1, .hp = 500, .hpMax = 1000});
  Person& foe = fight.Defender();
  fight.Advance(5);
  EXPECT_EQ(std::pair(Life(ally), Life(foe)), std::pair(500, 900));
  ally.personModel.SetHp(499);
  fight.Advance(3);
  EXPECT_EQ(std::pair(Life(ally), Life(foe)), std::pair(699, 900));
}

TEST_F(Units, LifeIsStolenByNormalAttacks) {
  Person& thief = fight.Attacker({.hp = 100,
                                  .hpMax = 1000,
                                  .acts = true,
                                  .reach = 3,
                                  .parts = {{Key::SuckBloodPercentBsc, 0.5f}}});
  Person& foe = fight.Defender();
  ASSERT_TRUE(RunUntil([&] { return Life(foe) < 1000; }));
  EXPECT_EQ(Life(thief), 150);
}

TEST_F(Units, AWalkToAPointEndsJustBeyondIt) {
  Person& unit = fight.Attacker();
  int &ends = Count(unit.PersonEvent.MoveEnd), &breaks = Count(unit.PersonEvent.MoveBeBreak);
  unit.actionMove.Move(-2.01f);
  EXPECT_FALSE(unit.faceRight());
  fight.Advance(2);
  EXPECT_NEAR(unit.x(), -2.05f, 0.001f);
  unit.actionMove.Move(5.0f);
  unit.DelayRun(1);
  unit.DelayRun(9);
  fight.Advance(1);
  EXPECT_EQ(std::tuple(ends, breaks, unit.personModel.forbidMove()), std::tuple(1, 1, false));
}

TEST_F(Units, OthersAreFoundBySideAndDistance) {
  Person &me = fight.Attacker(), &hidden = fight.Attacker({.x = -2});
  Person &foe = fight.Defender({.x = 2}), &lurker = fight.Defender({.x = 0.2f});
  Person& fallen = fight.Defender({.x = 1});
  fallen.ToDie();
  for (Person* unit : {&hidden, &lurker}) unit->personModel.AddCount(Condition::Invisible, 1);
  EXPECT_THAT(me.GetPersonsBySide(Side::All, true, true), ElementsAre(&me, &hidden, &foe));
  EXPECT_THAT(me.GetPersonsBySide(Side::Other, false, false), ElementsAre(&foe, &lurker, &fallen));
  EXPECT_THAT(me.GetPersonsBySide(Side(7), false, false), ElementsAre());
  EXPECT_THAT(me.GetPersonsAround(Side::All, true, false, 2), ElementsAre(&hidden, &foe, &lurker));
  EXPECT_EQ(me.GetRandomPersonAround(Side::Other, true, false, 2, {&lurker}), &foe);
  EXPECT_EQ(me.DistanceToPerson(lurker, true), 0);
  EXPECT_EQ(me.FindNearestEnemy(), &foe);
  fight.battle().SetState(BattleState::Running);
  EXPECT_EQ(me.FindNearestEnemy(), &lurker);
  for (Person* unit : {&hidden, &lurker}) unit->personModel.AddCount(Condition::Invisible, -1);
}

// --- Dying and rising

TEST_F(Units, TheFallenFadeAndCanRiseAgain) {
  Person& unit = fight.Attacker({.skills = {slowCut.Make()}});
  fight.Attacker();
  unit.ToDie();
  fight.Advance(0.2f);
  unit.personModel.SetHp(5);  // while he falls
  fight.Advance(2);
  EXPECT_EQ(std::pair(StateOf(unit), fight.battle().attackDieCount),
            std::pair(PersonState::Idle, 0));

  unit.ToDie();
  fight.Advance(4);
  EXPECT_FALSE(unit.GetObject().IsActive());
  EXPECT_FALSE(unit.personSkill.HasSkill(1));
  EXPECT_EQ(fight.battle().attackDieCount, 1);
  unit.personModel.SetHp(5);
  EXPECT_TRUE(unit.IsEnabledAndActive());
  EXPECT_TRUE(unit.personAttachments.shadowGo()->IsActiveInTree());
  EXPECT_EQ(unit.GetObject().Alpha(), 1);
  EXPECT_TRUE(unit.personSkill.HasSkill(1));
  EXPECT_EQ(fight.battle().attackDieCount, 0);
}

TEST_F(Units, TheSummonedEndWithTheirTimeOrTheirCreator) {
  Person& creator = fight.Attacker();
  fight.Attacker();
  const auto call = [&](bool follows, float seconds) -> Person& {
    return fight.battle().CallPerson(creator, creator.personModel.Clone(), {1, 0, 8}, follows,
                                     seconds, false);
  };
  Person &brief = call(false, 1), &loyal = call(true, 0), &free = call(false, 0);
  fight.Advance(2.5f);
  EXPECT_EQ(std::pair(brief.destroyed(), loyal.dead()), std::pair(true, false));
  creator.ToDie();
  fight.Advance(2.5f);
  EXPECT_EQ(std::pair(loyal.destroyed(), free.dead()), std::pair(true, false));
  EXPECT_EQ(fight.battle().attackers.size(), 3);
  EXPECT_EQ(fight.battle().attackDieCount, 1);
}

TEST_F(Units, OneWhoIsDismissedAliveDoesNotRiseWhenHisBuffsEnd) {
  Person& image = fight.Attacker();
  fight.Attacker();
  PracticeBuff vigour = Might(1);
  vigour.affects = {"4,0,500,29,0"};
  fight.Buff(image, image, vigour);
  ASSERT_EQ(Life(image), 1500);
  image.actionDie.Die();
  fight.Advance(3);
  EXPECT_EQ(StateOf(image), PersonState::Died);
}

TEST_F(Units, ATargetThatIsRemovedAliveIsDropped) {
  Person &unit = fight.Attacker(), &gone = fight.Defender(), &next = fight.Defender({.x = 5});
  ASSERT_EQ(FindAttackTarget(unit), &gone);
  fight.battle().DestroyPerson(gone);
  EXPECT_EQ(FindAttackTarget(unit), &next);
}

// --- Skills

TEST_F(Units, ACastThatOutlivesItsCasterDoesNotStandHimUp) {
  Person& caster = fight.Attacker();
  fight.Attacker();
  fight.Defender();
  fight.Cast(caster, {.execute = "5303,10,0.2", .person = "4", .more = "<riseTime>0.3</riseTime>"});
  caster.ToDie();
  fight.Advance(5);
  EXPECT_EQ(StateOf(caster), PersonState::Died);
  EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr("死亡时，技能持续施法")));
}

TEST_F(Units, TheViewReturnsWithTheLeaderWhomASkillPutsBackButFollowsNoLeap) {
  Person& leader = fight.Attacker();
  const Vector3 start = leader.position();
  fight.Advance(0.6f);
  const float home = fight.field().view.xTarget;
  leader.GetObject().SetPosition(start + Vector3(3, 0, 0));
  fight.Advance(0.6f);
  EXPECT_FLOAT_EQ(fight.field().view.xTarget, home);
  leader.MoveBy(3);
  leader.GetObject().SetPosition(start);
  fight.Advance(0.6f);
  EXPECT_FLOAT_EQ(fight.field().view.xTarget, home);
}

TEST_F(Units, ADashWithoutASpeedStillArrives) {
  Person& caster = fight.Attacker();
  fight.Defender();
  fight.Cast(caster, {.execute = "5303,0,0.2", .person = "4"});
  fight.Advance(5);
  EXPECT_EQ(StateOf(caster), PersonState::Idle);
}

TEST_F(Units, EachFullBarOfSpiritBearsAGreatSkill) {
  PracticeSkill great = slowCut, ball = slowCut;
  great.useType = SkillType::Active1;
  ball.useType = SkillType::Active2;
  Person& unit = fight.Attacker({.skills = {great.Make()}});
  fight.Defender();
  unit.personAffect.BeMp(240);
  fight.Advance(0.5f);
  EXPECT_EQ(unit.personModel.mp(), 40);
  EXPECT_EQ(fight.battle().attackController->skillBalls().size(), 2);

  fight.Cast(unit, ball, 2);
  EXPECT_EQ(unit.personModel.mp(), 40 + BattleConstants::Get().skillMultipleAddMp[2]);
  fight.On(unit.PersonEvent.BeMpHealingFront, [](int& amount) { amount = -1000; });
  unit.personAffect.BeMp(5);
  EXPECT_EQ(unit.personModel.mp(), 0);
}

TEST_F(Units, ACastWaitsForTheBodyAndIsBrokenBySilence) {
  Person& caster = fight.Attacker();
  Person& foe = fight.Defender();
  int& breaks = Count(caster.PersonEvent.SkillRiseBeBreak);
  EXPECT_TRUE(fight.Cast(caster, slowCut));
  EXPECT_TRUE(fight.Cast(caster, slowCut));
  EXPECT_TRUE(caster.attackCD.paused);
  fight.Advance(0.6f);
  EXPECT_EQ(Life(foe), 900);
  fight.Advance(3);
  EXPECT_EQ(Life(foe), 800);

  fight.Cast(caster, slowCut);
  fight.Cast(caster, slowCut);
  caster.personModel.AddCount(Condition::ForbidSkill, 1);
  EXPECT_FALSE(fight.Cast(caster, slowCut));
  caster.personModel.AddCount(Condition::ForbidSkill, -1);
  fight.Advance(3);
  EXPECT_EQ(std::tuple(Life(foe), breaks, caster.attackCD.paused), std::tuple(800, 1, false));
}

TEST_F(Units, ASkillIsRefusedAtTheWrongTimeOrWithoutARow) {
  Person& caster = fight.Attacker();
  fight.Defender();
  EXPECT_FALSE(fight.Cast(caster, slowCut, 4));
  EXPECT_FALSE(fight.Cast(caster, {.execute = "987654"}));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("no row for 4 balls"), HasSubstr("987654")));

  PracticeSkill early = slowCut;
  early.trigger += "<triggerInRunning>1</triggerInRunning>";
  fight.battle().SetState(BattleState::Running);
  EXPECT_FALSE(fight.Cast(caster, slowCut));
  EXPECT_TRUE(fight.Cast(caster, early));
  fight.battle().SetState(BattleState::End);
  EXPECT_FALSE(fight.Cast(caster, early));
}

TEST_F(Units, BuffsStackUpToTheirLimit) {
  Person& unit = fight.Attacker();
  for (const int id : {1, 2, 2}) fight.Buff(unit, unit, Might(id, 3));
  fight.Advance(1);
  fight.Buff(unit, unit, Might(1, 3));  // restarts the oldest
  EXPECT_THAT(BuffsOf(unit), ElementsAre(1, 2, 2));
  fight.Advance(1.5f);
  EXPECT_THAT(BuffsOf(unit), ElementsAre(1));
  for (const int id : {2, 2, 3}) fight.Buff(unit, unit, Might(id, 3));  // pushes it out
  EXPECT_THAT(BuffsOf(unit), ElementsAre(2, 2, 3));
  EXPECT_EQ(unit.personBuff.GetCountById(1), 3);
  unit.personBuff.ClearOneBuffExecuterById(1);
  EXPECT_THAT(BuffsOf(unit), ElementsAre(2, 2));

  int& gone = Count(unit.PersonEvent.BuffDisapear);
  unit.personBuff.ClearAllBuffExecuters(false);
  EXPECT_EQ(gone, 2);
  for (const int id : {1, 1, 2}) fight.Buff(unit, unit, Might(id));  // without stacking
  EXPECT_THAT(BuffsOf(unit), ElementsAre(2));
}

TEST_F(Units, ImmunityClearsAndRefusesDebuffs) {
  Person& unit = fight.Attacker();
  PracticeBuff curse = Might(5, 9), brand = Might(6, 9);
  curse.debuff = brand.debuff = true;
  brand.clearEnabled = false;
  for (const PracticeBuff& buff : {curse, brand, Might(7, 9)}) fight.Buff(unit, unit, buff);
  unit.personModel.AddCount(Condition::ImmuneDebuff, 1);
  EXPECT_EQ(fight.Buff(unit, unit, curse), nullptr);
  EXPECT_THAT(BuffsOf(unit), ElementsAre(6, 7));
  unit.personModel.AddCount(Condition::ImmuneDebuff, -1);
}

// --- Pauses

TEST_F(Units, InACloseUpOnlyTheCastersMoveAndTheClockRunsOn) {
  Battlefield3D& battle = fight.battle();
  Person &first = fight.Attacker({.acts = true}), &second = fight.Attacker({.acts = true});
  Person& foe = fight.Defender({.x = 30, .acts = true});
  const Ref<Object> veil = battle.Find("hightLightCamera/Veil");
  int& changes = Count(battle.onCloseUp);
  battle.StartHightLightPerson(first);
  battle.StartHightLightPerson(first);
  fight.Advance(1);
  EXPECT_GT(first.x(), 1.5f);
  EXPECT_EQ(std::pair(second.x(), foe.x()), std::pair(0.f, 30.f));
  EXPECT_NEAR(battle.time(), 1, 0.01);
  const Ref<Object> spark = first.AddEffectToBattle({"Blow", 4, 3}, true);

  battle.StartHightLightPerson(second);
  battle.StopHightLightPerson(first);
  EXPECT_EQ(std::pair(first.GetObject().RenderLayer(), second.GetObject().RenderLayer()),
            std::pair(9, 10));
  EXPECT_TRUE(veil->IsActiveInTree());
  battle.DestroyPerson(second);  // his close-up ends with him
  EXPECT_EQ(std::tuple(veil->IsActiveInTree(), spark->RenderLayer(), veil->RenderLayer(), changes),
            std::tuple(false, 9, 10, 2));

  battle.PausePersons();
  const Vector3 hand = first.personAttachments.GetBattlePoint(AttachmentDef::Righthand);
  fight.Advance(1);
  EXPECT_EQ(first.personAttachments.GetBattlePoint(AttachmentDef::Righthand), hand);
  EXPECT_NEAR(battle.time(), 1, 0.01);
}

TEST_F(Units, ASecondGroundLastsFromTheLastCall) {
  int& ends = Count(fight.battle().onSceneEnd);
  fight.battle().CreateScene(2, 5);
  fight.Advance(2);
  fight.battle().CreateScene(2, 4);
  fight.Advance(3.9f);
  EXPECT_EQ(ends, 0);
  fight.Advance(0.1f);
  EXPECT_EQ(ends, 1);
}

// --- The pool

TEST_F(Units, ThePoolLendsInTheOrderOfReturn) {
  BattlePool& pool = fight.field().pool;
  Object &one = pool.BorrowEffect("Blow"), &other = pool.BorrowEffect("Blow");
  const Ref<Loan> loan = other.Get<Loan>();
  const Ref<Component> added = other.Attach<Component>();
  for (Object* object : {&other, &one, &other}) BattlePool::Return(*object);
  EXPECT_EQ(pool.IdleCount("Effects/Blow"), 2);
  EXPECT_FALSE(added);
  EXPECT_EQ(&pool.BorrowEffect("Blow"), &other);
  EXPECT_FALSE(loan);  // the old holder cannot reach it any more
  BattlePool::Return(other);

  BattlePool::Return(pool.BorrowEffect("None"));
  EXPECT_THAT(TakeErrors(), testing::Contains("资源未找到,path=Effects/None"));
}

TEST_F(Units, ASkinsEffectGoesBackUnderItsOwnPath) {
  Person& unit = fight.Attacker();
  dressed = *unit.personModel.gModelInfo;
  GModelInfo::SkinInfo& skin = dressed.skins.emplace_back();
  skin.id = unit.personModel.skin = 77;
  skin.effects = {{"Blow", "Magic"}};
  unit.personModel.gModelInfo = &dressed;
  unit.AddEffectToBody({"Blow", 4, -1});
  unit.RemoveEffectFromBody({"Blow", 4, -1});
  EXPECT_EQ(fight.field().pool.IdleCount("Effects/Magic"), 1);
  EXPECT_EQ(fight.field().pool.IdleCount("Effects/Blow"), 0);
  EXPECT_EQ(unit.AddEffectToBody({"Blow", 40, 1}), nullptr);
  EXPECT_EQ(TakeErrors().size(), 1);
}

}  // namespace
}  // namespace game
