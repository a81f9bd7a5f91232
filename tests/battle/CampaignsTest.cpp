// Whole battles of the real roster. The long runs are started by hand: see docs/adding-a-skill.md.
#include "app/tools/RandomTool.h"
#include "battle/Steering.h"
#include "battle/control/Goddess.h"
#include "battle/control/TeamController.h"
#include "battle/model/PlayerData.h"
#include "cards/model/GeneralInfo.h"
#include "features/campaign/model/StageInfo.h"
#include "support/FightTest.h"
#include "support/LineUps.h"
#include "world/rules/Par.h"

namespace game {
namespace {

using ProtocolBuf::Warcorpsinfo_Pb;
constexpr int kFirstStage = 10101, kLineUp = 5;
constexpr int kChapters[] = {101, 102, 103, 201, 202, 301, 302, 401, 402, 501, 502, 503};

int Setting(const char* name, int otherwise) {
  return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise;
}

class Campaigns : public BattleTest {
 protected:
  struct Result {
    bool won = false;
    float seconds = 0;
    double damage = 0, bySkills = 0;  // of the attackers
    bool operator==(const Result&) const = default;
  };
  using Player = std::function<void(TeamController&)>;

  Campaigns() {
    for (const GeneralInfo* general : GeneralInfoList::GetAllList()) {
      if (general->isShowBook == 1 && general->profession < God) roster.push_back(general->id);
    }
  }

  /// Returns different generals, among them those that are given.
  std::vector<int> Draw(size_t count, std::vector<int> generals = {}) {
    while (generals.size() < count) {
      const int general = RandomTool::GetRandom(roster);
      if (!std::ranges::count(generals, general)) generals.push_back(general);
    }
    return generals;
  }

  /// Gives the attackers the strength that a player should have at a stage.
  static void MakePar(Warcorpsinfo_Pb& lineUps, const StageInfo& stage) {
    const int level = NpcInfoList::GetNpcInfo(stage.npcTeams.front().front())->lv;
    for (auto& record : *lineUps.mutable_atkinfo()->mutable_generalinfo_pb()) {
      const int card = world::CardId(world::GeneralOf(record.c_id()), world::QualityFor(level));
      const CardInfo& row = *CardInfoList::GetCardInfoById(card);
      const double factor = world::ParFactor(level) * Setting("STRENGTH", 100) / 100;
      record.set_lv(level);
      record.set_max_red(int(world::AtLevel(row.red, row.red_add, level) * factor));
      record.set_red(record.max_red());
      record.set_atk(int(world::AtLevel(row.atk, row.atk_add, level) * factor));
    }
  }

  /// Without a stage the two line-ups meet. Without a player, auto battle plays.
  Result Fight(const Warcorpsinfo_Pb& lineUps, const StageInfo* stage, const Player& player = {}) {
    constexpr float kTap = 0.35f, kLongest = 600;
    auto battle = std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1);
    battle->type = stage ? PlayerType::PveNormal : PlayerType::SportAttack;
    battle->pveStageInfo = stage;
    std::vector<int> generals;
    for (const auto& record : lineUps.atkinfo().generalinfo_pb()) {
      generals.push_back(world::GeneralOf(record.c_id()));
    }
    battle->UpdateComboSkillsForAttack(generals);

    Result result;
    PracticeFight fight(battle, ReplyWith(lineUps));
    while (!fight.HasBegun() && !fight.HasFailedToBegin()) fight.Advance(0.025f);
    if (!fight.HasBegun()) throw std::runtime_error("the battle has failed to begin");
    fight.On(fight.battle().BattleEvent.HpDamage, [&](Person& victim, const HpDamage& hit) {
      if (victim.team() == Team::Attack) return;
      result.damage += hit.value();
      if (hit.style != AttackStyle::Attack) result.bySkills += hit.value();
    });
    fight.On(fight.battle().BattleEvent.PersonUseSkill,
             [&](Person& caster, const SkillDetailInfo& skill, int multiple) {
               if (caster.team() != Team::Attack || !skill.isActive()) return;
               ++casts[skill.isActive1() ? 0 : size_t(multiple)];
             });
    TeamController& team = *fight.battle().attackController;
    team.SetAuto(!player);
    for (; !fight.Outcome() && result.seconds < kLongest; result.seconds += kTap) {
      if (player) player(team);
      fight.Advance(kTap);
    }
    EXPECT_TRUE(fight.Outcome().has_value()) << "it does not end";
    result.won = fight.Outcome().value_or(false);
    game.Time().SetTimeScale(1);
    fight.AllowLastingGains();
    EXPECT_THAT(fight.CloseBooks(), testing::IsEmpty());
    EXPECT_THAT(TakeErrors(), testing::IsEmpty());
    return result;
  }

  /// Any generals with all their skills and a goddess, against others or on any stage, with random
  /// taps at a random speed.
  Result RandomFight(int seed) {
    SCOPED_TRACE(Format("SEED={0}", seed));
    auto& dice = game.Random();
    dice.Seed(unsigned(seed));
    const auto combos = SkillInfoList::comboSkills();
    const bool hasCombo = !combos.empty() && seed % 3 == 0, onStage = seed % 2 == 0;
    const auto attackers =
        Draw(kLineUp, hasCombo ? RandomTool::GetRandom(combos)->need_general : std::vector<int>());
    Warcorpsinfo_Pb lineUps = LineUpsOf(attackers, Draw(onStage ? 0 : kLineUp), dice.Int(11, 15));
    ProtocolBuf::Goddess& goddess = *lineUps.mutable_atkinfo()->mutable_goddess();
    goddess.set_g_id(dice.Int(1, 4));
    goddess.set_star(dice.Int(1, 5));
    const int chapter = kChapters[dice.Int(0, std::size(kChapters) - 1)];
    const StageInfo* stage =
        onStage ? Find<StageInfo>(chapter * 100 + std::min(dice.Int(1, 12), 6)) : nullptr;
    if (stage) MakePar(lineUps, *stage);
    if (dice.Float() < 0.3f) return Fight(lineUps, stage);
    return Fight(lineUps, stage, [&](TeamController& team) {
      if (dice.Float() < 0.02f) game.Time().SetTimeScale(float(dice.Int(1, 3)));
      if (dice.Float() < 0.3f) team.UseSkillBall(dice.Int(0, 8), dice.Float() < 0.5f);
      if (dice.Float() < 0.3f) Steer(team);
      if (dice.Float() < 0.1f && team.goddess) team.goddess->Appear();
    });
  }

  /// A line-up as a player would have it: a guard, a healer and any others.
  Warcorpsinfo_Pb ParLineUp(const StageInfo& stage, size_t count) {
    const auto anyOf = [&](PROFESSION profession) {
      for (;;) {
        const int general = RandomTool::GetRandom(roster);
        if (GeneralInfoList::GetGeneralInfoById(general)->profession == profession) return general;
      }
    };
    const int level = NpcInfoList::GetNpcInfo(stage.npcTeams.front().front())->lv;
    auto generals = count < kLineUp ? Draw(count, {anyOf(Near_Phy), anyOf(Far_Phy)})
                                    : Draw(count, {anyOf(Tank), anyOf(Heal)});
    if (std::getenv("GENERALS")) generals = ParseInts(std::getenv("GENERALS"));
    Warcorpsinfo_Pb lineUps = LineUpsOf(generals, {}, world::QualityFor(level));
    lineUps.mutable_atkinfo()->set_order(generals.back());
    MakePar(lineUps, stage);
    return lineUps;
  }

  std::vector<int> roster;
  std::array<int, 4> casts{};  // great skills, then ball skills by their size
};

TEST_F(Campaigns, RandomFightsEndWithBalancedBooks) {
  const int first = Setting("SEED", 1), count = Setting("FIGHTS", 3);
  for (int seed = first; seed < first + count; ++seed) RandomFight(seed);
}

TEST_F(Campaigns, OneSeedGivesOneFight) { EXPECT_TRUE(RandomFight(7) == RandomFight(7)); }

TEST_F(Campaigns, AutoBattleWinsTheFirstStageWithinAMinute) {
  const StageInfo& stage = *Find<StageInfo>(kFirstStage);
  const Result result = Fight(ParLineUp(stage, 2), &stage);
  EXPECT_TRUE(result.won);
  EXPECT_THAT(result.seconds, testing::AllOf(testing::Gt(30), testing::Lt(60)));
}

TEST_F(Campaigns, DISABLED_SteeringFigures) {
  const StageInfo& stage = *Find<StageInfo>(Setting("STAGE", 10306));
  const int count = Setting("FIGHTS", 500);
  const std::pair<const char*, Player> players[] = {{"auto", {}}, {"steered", Steer}};
  for (const auto& [name, player] : players) {
    Result all;
    int wins = 0;
    casts = {};
    for (int seed = 1; seed <= count; ++seed) {
      game.Random().Seed(unsigned(seed));
      const Result one = Fight(ParLineUp(stage, size_t(Setting("OURS", kLineUp))), &stage, player);
      wins += one.won;
      all = {false, all.seconds + one.seconds, all.damage + one.damage,
             all.bySkills + one.bySkills};
    }
    std::cout << Format("stage {4}, {0}: {1} % won, {2} s, {3} % by skills", name,
                        100 * wins / count, int(all.seconds) / count,
                        int(100 * all.bySkills / all.damage), stage.id);
    std::cout << Format("; casts of 1, 2, 3 balls: {1}, {2}, {3}, great: {0}\n", casts[0] / count,
                        casts[1] / count, casts[2] / count, casts[3] / count);
  }
}

TEST_F(Campaigns, DISABLED_WorthOfEachGeneral) {
  std::map<int, std::pair<int, int>> wonOfFought;
  const int first = Setting("SEED", 1), count = Setting("FIGHTS", 2000);
  float seconds = 0;
  for (int seed = first; seed < first + count; ++seed) {
    game.Random().Seed(unsigned(seed));
    const std::vector<int> all = Draw(2 * kLineUp);
    const auto middle = all.begin() + kLineUp;
    const int quality = Setting("QUALITY", 12);
    const Result duel = Fight(LineUpsOf({all.begin(), middle}, {middle, all.end()}, quality), {});
    seconds += duel.seconds;
    for (auto general = all.begin(); general != all.end(); ++general) {
      wonOfFought[*general].first += duel.won == (general < middle);
      ++wonOfFought[*general].second;
    }
  }
  std::cout << Format("duels last {0} s\n", int(seconds) / count);
  for (const auto& [general, tally] : wonOfFought) {
    std::cout << Format("general {0} {1}: {2} of {3} won, {4} %\n", general,
                        GeneralInfoList::GetGeneralInfoById(general)->name, tally.first,
                        tally.second, 100 * tally.first / tally.second);
  }
}

}  // namespace
}  // namespace game
