// Whole battles of the real roster. The long runs are started by hand: see docs/adding-a-skill.md.
#include "app/tools/RandomTool.h"
#include "battle/Steering.h"
#include "battle/control/Goddess.h"
#include "battle/control/TeamController.h"
#include "battle/model/kinds/PlayerData.h"
#include "cards/model/GeneralInfo.h"
#include "features/campaign/model/StageInfo.h"
#include "features/campaign/model/TowerInfo.h"
#include "features/campaign_map/model/BattlenpcmemInfo.h"
#include "features/star_mansion/model/TreasureNpcInfo.h"
#include "support/FightTest.h"
#include "support/LineUps.h"
#include "world/rules/cards/Par.h"

namespace game {
namespace {

using ProtocolBuf::Warcorpsinfo_Pb;
// A stage id is its chapter times 100 plus its number, so chapter 101 begins with 10101.
constexpr int kFirstStage = 10101, kLineUp = 5;
constexpr int kChapters[] = {101, 102, 103, 201, 202, 301, 302, 401, 402, 501, 502, 503};

// Reads a whole number from the environment. A variable that is set but holds no number counts as
// 0, not as the default.
int Setting(const char* name, int otherwise) {
  return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise;
}

/// Reads a list such as "10106|10206".
std::vector<int> Settings(const char* name) {
  return std::getenv(name) ? ParseInts(std::getenv(name)) : std::vector<int>();
}

std::string Survivors(const Battlefield3D& fight) {
  std::string names;
  for (const Person* unit : fight.GetPersonsAll(true, false)) {
    names += Format("{0} with {1} life; ", unit->name(), unit->personModel.hp());
  }
  return names;
}

/// A battle against rows of foes, and the line-up that a player brings to it.
struct Trial {
  std::string name;
  PlayerType type;
  // Puts the foes into the field that this kind of battle reads. It runs again for each battle
  // that Fight makes, so one trial serves many fights.
  std::function<void(PlayerData&)> nameFoes;
  // The level of the foes, which also sets the par strength and card quality of the player's
  // line-up.
  int level;
  int country = 0;  // of all generals; 0 = any

  // Takes the first foe of the first wave for all of them, so the teams must not be empty.
  static int LevelOf(const NpcTeams& foes) {
    return NpcInfoList::GetNpcInfo(foes.front().front())->lv;
  }

  static Trial Stage(int id) {
    const StageInfo* stage = Find<StageInfo>(id);
    const auto nameFoes = [=](PlayerData& battle) { battle.pveStageInfo = stage; };
    return {Format("stage {0}", id), PlayerType::PveNormal, nameFoes, LevelOf(stage->npcTeams)};
  }

  /// A stage of the elite or the hell campaign.
  static Trial Elite(int id) {
    const auto stage = std::make_shared<const EliteStageInfo>(Find<EliteStageInfo>(id).value());
    // Parts are found by the hundreds of the chapter: 203 would belong to part 2.
    const auto part = Find<ElitePartInfo>(stage->chapter / 100);
    const bool isHell = part->type == 2;
    const auto nameFoes = [=](PlayerData& battle) {
      (isHell ? battle.pveHellStageInfo : battle.pveEliteStageInfo) = stage;
    };
    return {Format("{0} {1}", isHell ? "hell" : "elite", id),
            isHell ? PlayerType::PveNormalHell : PlayerType::PveNormalElites, nameFoes,
            LevelOf(stage->npcTeams), part->country};
  }

  static Trial Floor(int id) {
    const auto floor = Find<EightBattleFormationInfo>(id);
    const auto nameFoes = [=](PlayerData& battle) {
      battle.npcTeams = floor->mem;
      battle.ebSkillId = floor->buff_skill;
    };
    return {Format("floor {0}", id), PlayerType::PveEightbattle, nameFoes, LevelOf(floor->mem)};
  }

  /// A team that guards a fort of the treasure hunt.
  static Trial Guards(int id) {
    const auto nameFoes = [=](PlayerData& battle) { battle.npcWarId = id; };
    return {Format("guards {0}", id), PlayerType::KingRiches, nameFoes,
            Find<TreasureNpcInfo>(id).value().lv};
  }

  /// A fight on the campaign map. The tower's kind of battle takes any waves as they are.
  static Trial Point(int id) {
    const NpcTeams waves = Find<BattlenpcmemInfo>(id)->npcTeams;
    const auto nameFoes = [=](PlayerData& battle) { battle.npcTeams = waves; };
    return {Format("point {0}", id), PlayerType::PveEightbattle, nameFoes, LevelOf(waves)};
  }
};

class Campaigns : public BattleTest {
 protected:
  struct Result {
    bool won = false;
    float seconds = 0;
    double damage = 0, bySkills = 0;  // of the attackers
    // The comparison is exact, also for the sums of damage, so OneSeedGivesOneFight notices the
    // smallest drift.
    bool operator==(const Result&) const = default;
  };
  using Player = std::function<void(TeamController&)>;

  Campaigns() {
    for (const GeneralInfo* general : GeneralInfoList::GetAllList()) {
      // Draws are made from generals shown in the book whose profession comes before God in the
      // enum.
      if (general->isShowBook == 1 && general->profession < God) roster.push_back(general->id);
    }
  }

  /// Returns different generals, among them those that are given.
  std::vector<int> Draw(size_t count, std::vector<int> generals = {}, int country = 0) {
    // Drawing repeats until enough different generals are found, so the roster must hold that many
    // of the country. Given generals stay in front, and a count of 0 returns them alone.
    while (generals.size() < count) {
      const int general = AnyGeneral(country).id;
      if (!std::ranges::count(generals, general)) generals.push_back(general);
    }
    return generals;
  }

  const GeneralInfo& AnyGeneral(int country) {
    for (;;) {
      // Each rejected general uses up a roll, so a country changes what follows from the same
      // seed.
      const auto& general = *GeneralInfoList::GetGeneralInfoById(RandomTool::GetRandom(roster));
      if (country == 0 || int(general.country) == country) return general;
    }
  }

  /// Gives the attackers the strength that a player should have at a level.
  static void MakePar(Warcorpsinfo_Pb& lineUps, int level) {
    for (auto& record : *lineUps.mutable_atkinfo()->mutable_generalinfo_pb()) {
      // The figures come from the card of the quality that fits the level, while c_id stays as it
      // is. Par strength therefore does not depend on the quality the line-up was made with.
      const int card = world::CardId(world::GeneralOf(record.c_id()), world::QualityFor(level));
      const CardInfo& row = *CardInfoList::GetCardInfoById(card);
      // STRENGTH is a percentage of par: 120 gives life and attack 1.2 times as high.
      const double factor = world::ParFactor(level) * Setting("STRENGTH", 100) / 100;
      record.set_lv(level);
      record.set_max_red(int(world::AtLevel(row.red, row.red_add, level) * factor));
      // Has to follow the new maximum, so that everybody starts with full life.
      record.set_red(record.max_red());
      record.set_atk(int(world::AtLevel(row.atk, row.atk_add, level) * factor));
    }
  }

  /// Without a trial the two line-ups meet. Without a player, auto battle plays.
  Result Fight(const Warcorpsinfo_Pb& lineUps, const Trial* trial, const Player& player = {}) {
    constexpr float kTap = 0.35f, kLongest = 600;
    // LocalNpcs makes a battle without a corpsModel. The kind that is really fought is set
    // afterwards, and its foes are named after that.
    auto battle = std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1);
    battle->type = trial ? trial->type : PlayerType::SportAttack;
    if (trial) trial->nameFoes(*battle);
    std::vector<int> generals;
    for (const auto& record : lineUps.atkinfo().generalinfo_pb()) {
      generals.push_back(world::GeneralOf(record.c_id()));
    }
    // Combo skills depend on general ids, not card ids, and have to be known before the fight is
    // made.
    battle->UpdateComboSkillsForAttack(generals);

    Result result;
    PracticeFight fight(battle, ReplyWith(lineUps));
    while (!fight.HasBegun() && !fight.HasFailedToBegin()) fight.Advance(0.025f);
    // The loop also ends when the start fails, and the team used below exists only in a battle
    // that has begun.
    if (!fight.HasBegun()) throw std::runtime_error("the battle has failed to begin");
    fight.On(fight.battle().BattleEvent.HpDamage, [&](Person& victim, const HpDamage& hit) {
      // Hits on the attackers are left out, so the damage is what the player's side deals.
      if (victim.team() == Team::Attack) return;
      result.damage += hit.value();
      if (hit.style != AttackStyle::Attack) result.bySkills += hit.value();
    });
    fight.On(fight.battle().BattleEvent.PersonUseSkill,
             [&](Person& caster, const SkillDetailInfo& skill, int multiple) {
               if (caster.team() != Team::Attack || !skill.isActive()) return;
               // Slot 0 is for great skills, and a ball skill is counted at its size of 1 to 3.
               // The counts run on over fights until Measure clears them.
               ++casts[skill.isActive1() ? 0 : size_t(multiple)];
             });
    TeamController& team = *fight.battle().attackController;
    team.SetAuto(!player);
    // The player acts once per 0.35 seconds, before time moves on. A fight without an outcome
    // stops at 600 seconds, fails the test and counts as lost.
    for (; !fight.Outcome() && result.seconds < kLongest; result.seconds += kTap) {
      if (player) player(team);
      fight.Advance(kTap);
    }
    EXPECT_TRUE(fight.Outcome().has_value()) << "it does not end: " << Survivors(fight.battle());
    result.won = fight.Outcome().value_or(false);
    // A random player may have changed the speed, which would otherwise carry over into the next
    // fight.
    game.Time().SetTimeScale(1);
    fight.AllowLastingGains();
    EXPECT_THAT(fight.CloseBooks(), testing::IsEmpty());
    EXPECT_THAT(TakeErrors(), testing::IsEmpty());
    return result;
  }

  /// Fights with any generals of any quality and a goddess, against others or on any stage, with
  /// random taps at a random speed.
  Result RandomFight(int seed) {
    SCOPED_TRACE(Format("SEED={0}", seed));
    auto& dice = game.Random();
    // All choices below come from these dice, so an added or moved roll changes the fight that a
    // seed stands for.
    dice.Seed(unsigned(seed));
    const auto combos = SkillInfoList::comboSkills();
    // Even seeds fight on a stage, and multiples of 3 bring the generals of a combo: 6 does both,
    // 7 neither.
    const bool hasCombo = !combos.empty() && seed % 3 == 0, onStage = seed % 2 == 0;
    const auto attackers =
        Draw(kLineUp, hasCombo ? RandomTool::GetRandom(combos)->need_general : std::vector<int>());
    Warcorpsinfo_Pb lineUps = LineUpsOf(attackers, Draw(onStage ? 0 : kLineUp), dice.Int(2, 15));
    ProtocolBuf::Goddess& goddess = *lineUps.mutable_atkinfo()->mutable_goddess();
    goddess.set_g_id(dice.Int(1, 4));
    goddess.set_star(dice.Int(1, 5));
    const int chapter = kChapters[dice.Int(0, std::size(kChapters) - 1)];
    std::optional<Trial> trial;
    // Rolls of 6 to 12 all mean the sixth stage, which thus comes up 7 times in 12. Chapter 101
    // with a roll of 9 gives 10106.
    if (onStage) trial = Trial::Stage(chapter * 100 + std::min(dice.Int(1, 12), 6));
    // Foes of a stage have a fixed level, so the attackers are brought to it. Two drawn line-ups
    // keep the strength they were made with.
    if (trial) MakePar(lineUps, trial->level);
    const Trial* stage = trial ? &*trial : nullptr;
    if (dice.Float() < 0.3f) return Fight(lineUps, stage);
    return Fight(lineUps, stage, [&](TeamController& team) {
      if (dice.Float() < 0.02f) game.Time().SetTimeScale(float(dice.Int(1, 3)));
      if (dice.Float() < 0.3f) team.UseSkillBall(dice.Int(0, 8), dice.Float() < 0.5f);
      if (dice.Float() < 0.3f) Steer(team);
      if (dice.Float() < 0.1f && team.goddess) team.goddess->Appear();
    });
  }

  /// A line-up as a player would have it: a guard, a healer and any others.
  Warcorpsinfo_Pb ParLineUp(const Trial& trial, size_t count) {
    const auto anyOf = [&](PROFESSION profession) {
      // Ends only when a general of both the country and the profession turns up, so the roster
      // must have one.
      for (;;) {
        const GeneralInfo& general = AnyGeneral(trial.country);
        if (general.profession == profession) return general.id;
      }
    };
    // A short line-up starts with a near and a far fighter, a full one with a guard and a healer.
    // Either way two generals are there before Draw adds more.
    auto generals = count < kLineUp ? Draw(count, {anyOf(Near_Phy), anyOf(Far_Phy)})
                                    : Draw(count, {anyOf(Tank), anyOf(Heal)}, trial.country);
    if (std::getenv("GENERALS")) generals = Settings("GENERALS");
    Warcorpsinfo_Pb lineUps = LineUpsOf(generals, {}, world::QualityFor(trial.level));
    // The last general becomes the line-up's order, so the sequence in GENERALS matters.
    lineUps.mutable_atkinfo()->set_order(generals.back());
    MakePar(lineUps, trial.level);
    return lineUps;
  }

  /// Prints how a player fares over many seeds.
  void Measure(const Trial& trial, const char* name, const Player& player) {
    const int first = Setting("SEED", 1), count = Setting("FIGHTS", 500);
    Result all;
    int wins = 0;
    casts = {};
    for (int seed = first; seed < first + count; ++seed) {
      SCOPED_TRACE(Format("{0}, {1}, SEED={2}", trial.name, name, seed));
      // Seeding anew for each fight gives every player the same line-ups, so two measurements
      // differ by the way of playing.
      game.Random().Seed(unsigned(seed));
      const Result one = Fight(ParLineUp(trial, size_t(Setting("OURS", kLineUp))), &trial, player);
      wins += one.won;
      // Just the sums matter here, and wins are counted apart.
      all = {false, all.seconds + one.seconds, all.damage + one.damage,
             all.bySkills + one.bySkills};
    }
    // These are whole-number divisions, so 2 wins in 3 fights print as 66 %. FIGHTS must be at
    // least 1.
    std::cout << Format("{4}, {0}: {1} % won, {2} s, {3} % by skills", name, 100 * wins / count,
                        int(all.seconds) / count, int(100 * all.bySkills / all.damage), trial.name);
    std::cout << Format("; casts of 1, 2, 3 balls: {1}, {2}, {3}, great: {0}", casts[0] / count,
                        casts[1] / count, casts[2] / count, casts[3] / count)
              << std::endl;
  }

  std::vector<int> roster;
  std::array<int, 4> casts{};  // great skills, then ball skills by their size
};

TEST_F(Campaigns, RandomFightsEndWithBalancedBooks) {
  // The default seeds 1 to 3 cover a plain duel, a stage and a duel with a combo, if there are
  // combos.
  const int first = Setting("SEED", 1), count = Setting("FIGHTS", 3);
  for (int seed = first; seed < first + count; ++seed) RandomFight(seed);
}

// Both runs share one game, so anything that the first leaves behind and the second picks up also
// shows as a difference.
TEST_F(Campaigns, OneSeedGivesOneFight) { EXPECT_TRUE(RandomFight(7) == RandomFight(7)); }

TEST_F(Campaigns, AutoBattleWinsTheFirstStageWithinAMinute) {
  const Trial stage = Trial::Stage(kFirstStage);
  const Result result = Fight(ParLineUp(stage, 2), &stage);
  EXPECT_TRUE(result.won);
  // The lower bound matters too: a win in under 30 seconds would mean that the balance has
  // shifted.
  EXPECT_THAT(result.seconds, testing::AllOf(testing::Gt(30), testing::Lt(60)));
}

// GoogleTest skips names with this prefix unless disabled tests are asked for. The ids come from
// the environment, and each trial is played by auto battle and by Steer over the same seeds.
TEST_F(Campaigns, DISABLED_SteeringFigures) {
  std::vector<Trial> trials;
  for (const int id : Settings("STAGE")) trials.push_back(Trial::Stage(id));
  for (const int id : Settings("ELITE")) trials.push_back(Trial::Elite(id));
  for (const int id : Settings("FLOOR")) trials.push_back(Trial::Floor(id));
  for (const int id : Settings("GUARDS")) trials.push_back(Trial::Guards(id));
  for (const int id : Settings("POINT")) trials.push_back(Trial::Point(id));
  ASSERT_FALSE(trials.empty()) << "name them in STAGE, ELITE, FLOOR, GUARDS or POINT";
  for (const Trial& trial : trials) {
    Measure(trial, "auto", {});
    Measure(trial, "steered", Steer);
  }
}

TEST_F(Campaigns, DISABLED_WorthOfEachGeneral) {
  std::map<int, std::pair<int, int>> wonOfFought;
  const int first = Setting("SEED", 1), count = Setting("FIGHTS", 2000);
  float seconds = 0;
  for (int seed = first; seed < first + count; ++seed) {
    game.Random().Seed(unsigned(seed));
    // Ten different generals are drawn and split in half, so nobody meets himself or is counted
    // twice in a duel.
    const std::vector<int> all = Draw(2 * kLineUp);
    const auto middle = all.begin() + kLineUp;
    const int quality = Setting("QUALITY", 12);
    // Both sides get the same quality, and auto battle plays, so the generals and chance make the
    // difference.
    const Result duel = Fight(LineUpsOf({all.begin(), middle}, {middle, all.end()}, quality), {});
    seconds += duel.seconds;
    for (auto general = all.begin(); general != all.end(); ++general) {
      // The first half attacks. A general scores if he attacked and the attackers won, or defended
      // and they did not. A duel that runs out of time thus counts for the defenders.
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
