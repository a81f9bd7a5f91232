/*
 * Runs the daily fight against a boss whose state is kept in each player's own notes, together
 * with attempts, inspiration, ranking and rewards. The boss's life is not stored but computed from
 * the time since he came and the player's wounds. Building a WorldBoss may replace a fallen one,
 * so even a handler that merely shows him can change the notes. A fight starts by noting the
 * boss's number and ends by comparing it, which shows whether the same one still stands. The rank
 * reached is noted at the end of a fight and paid by mail on the new day.
 */
#include "net/messages/Shops.pb.h"
#include "world/handlers/pvp/PvpHandlers.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Vip.h"

// The boss keeps his wounds. The lords take a hundredth of his life each hour; when he falls, one
// comes who suits the player's level. Damage, ranking and inspiration begin anew each day.

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kBossHasFallen{2709}, kInspiredEnough{2710};
constexpr const char *kBossDamage = "boss/damage", *kBossBonus = "boss/bonus";
constexpr const char *kBossFights = "boss/fights", *kBossRank = "boss/rank";
constexpr const char* kBossFought = "boss/fought";  // the number of the one whom he is fighting
constexpr int kLevelForBoss = 15;

/// The boss who stands now. He was chosen by the player's level.
class WorldBoss {
 public:
  // Kind 0 means that no boss has come yet. It is tested first because Life() looks up the row of
  // the kind. The members below are bound before this body runs, so both tests see the stored
  // notes.
  explicit WorldBoss(Visit& visit) : visit(visit) {
    if (kind == 0 || Life() <= 0) Raise();
  }

  Row Kind() const { return visit.realm.rows.Find("DB/boss", kind).value(); }
  int LevelOf(const Row& boss) const {
    return visit.realm.rows.Npc(boss.Int("npc")).value().Int("lv");
  }
  int FullLife() const { return visit.realm.rows.Npc(Kind().Int("npc")).value().Int("red"); }
  // A new boss already stands at 90 percent. With a full life of 1000000, five hours gone and
  // 200000 wounds, he has 1000000 - 150000 - 200000 = 650000 left. Without the player's help he
  // falls after 90 hours. The hours are 64 bits wide so that the product with his life does not
  // overflow an int.
  int64_t Life() const {
    constexpr int kHoursAtFirst = 10;  // the lords have been at him for a while
    const int64_t hours = (visit.Now() - since) / kHour + kHoursAtFirst;
    return FullLife() - FullLife() * hours / 100 - wounds;
  }

  Visit& visit;
  int& number = visit.role.notes.Number("boss/number");  // counts those before him
  int& kind = visit.role.notes.Number("boss/kind");
  int& wounds = visit.role.notes.Number("boss/wounds");  // by the player
  int& since = visit.role.notes.Number("boss/since");

 private:
  void Raise() {
    // A new number is what tells EndBossFight that a fight begun earlier was against somebody
    // else.
    ++number;
    for (const Row& boss : visit.realm.rows.All("DB/boss")) {
      // The last row that suits the level wins, so the table has to rise by level: with bosses of
      // 10, 20 and 30, a player of 25 gets the one of 20. If none suits, the first row is taken
      // for a first boss, and later the former kind stays.
      if (kind == 0 || LevelOf(boss) <= visit.Level()) kind = boss.Int("id");
    }
    wounds = 0;
    since = visit.Now();
  }
};

int BossAttemptsLeft(Visit& visit) {
  const int free = visit.realm.rows.Setting("boss_free_num") + VipRight("boss_atk_num", visit);
  return free - visit.role.today.Number(kBossFights);  // negative once he has bought some
}

// While free attempts remain, and at 0 left, the price is 20. Every bought attempt takes the
// number left one further below zero: -1 gives 40, -2 gives 60.
int PriceOfBossAttempt(Visit& visit) { return 20 * (1 - std::min(BossAttemptsLeft(visit), 0)); }

/// Those who have hurt the boss today.
std::vector<Ranked> BossRanking(Visit& visit) {
  // The lords do not really fight. Their damage is half as much again as their score, so 1001
  // counts as 1501, and those below the boss level get 0 and drop out with the idle ones.
  auto all = visit.realm.cast.Ranking(
      [](const Lord& lord) { return lord.level < kLevelForBoss ? 0 : lord.score * 3 / 2; },
      visit.role.today.Number(kBossDamage));
  std::erase_if(all, [](const Ranked& line) { return line.value == 0; });
  return all;
}

// A line without a lord is the player's own. The result is 0 when he has done no damage today.
int OwnBossRank(Visit& visit) {
  for (const Ranked& line : BossRanking(visit)) {
    if (!line.lord) return line.rank;
  }
  return 0;
}

// The records are a template parameter because the two answers that use this hold lists of
// different types. Stopping at the first rank above count relies on the ranking being in order of
// rank.
void WriteBossRanking(int count, Visit& visit, auto& records) {
  for (const Ranked& line : BossRanking(visit)) {
    if (line.rank > count) break;
    auto& record = *records.Add();
    record.set_uid(line.lord ? line.lord->uid : visit.role.uid);
    record.set_name(line.lord ? line.lord->name : visit.Main().name());
    record.set_rank(line.rank);
    record.set_damage(line.value);
  }
}

void TellOwnPart(Visit& visit) {
  Resgetuserbossinfo_Pb answer;
  answer.set_num(std::max(BossAttemptsLeft(visit), 0));
  answer.set_damage(visit.role.today.Number(kBossDamage));
  answer.set_rank(OwnBossRank(visit));
  answer.set_add(visit.role.today.Number(kBossBonus));
  WriteBossRanking(3, visit, *answer.mutable_bossbest());
  visit.Answer(Msg::Resgetuserbossinfo_Pb, answer);
}

void TellBoss(Visit& visit) {
  const WorldBoss boss(visit);
  Resgetbossinfo_Pb answer;
  answer.set_lv(boss.LevelOf(boss.Kind()));
  answer.set_cur_boss(boss.Kind().Int("id"));
  answer.set_exp(boss.Life());
  answer.set_max_exp(boss.FullLife());
  visit.Answer(Msg::Resgetbossinfo_Pb, answer);
}

/// Gold always works, coins two times in three.
void Inspire(const Reqbossinspire_Pb& asked, Visit& visit) {
  Rows& rows = visit.realm.rows;
  const bool forGold = asked.type() == 2;
  const int highest = rows.Setting("boss_inspire_max_value") + VipRight("boss_inspire_add", visit);
  // The limit is checked before payment, so a player who has reached it loses nothing.
  if (visit.role.today.Number(kBossBonus) >= highest) return visit.Refuse(kInspiredEnough);
  const ItemData price = forGold
                             ? ItemData(ItemType::Gold, 0, rows.Setting("boss_inspire_need_gold"))
                             : ItemData(ItemType::Coin, 0, rows.Setting("boss_inspire_need_coin"));
  if (!visit.Pay({price})) return;
  const bool works = forGold || visit.Chance(3) > 0;
  Resbossinspire_Pb answer;
  answer.set_is_success(works);
  // The answer carries the total after the addition. A failed try adds 0, yet its coins are spent.
  answer.set_new_add(visit.role.today.Number(kBossBonus) +=
                     works ? rows.Setting("boss_inspire_add_value") : 0);
  visit.Answer(Msg::Resbossinspire_Pb, answer);
}

void StartBossFight(const Reqstartboss_Pb& asked, Visit& visit) {
  const Side ours = SideNamed(asked.atk(), visit);
  if (ours.generals.empty()) return visit.Refuse(kLineUpIsEmpty);
  // The price has to be worked out before the fight is counted, or this attempt would be charged
  // at the rate of the next.
  if (BossAttemptsLeft(visit) < 1 && !visit.Pay({{ItemType::Gold, 0, PriceOfBossAttempt(visit)}}))
    return;
  ++visit.role.today.Number(kBossFights);
  const WorldBoss boss(visit);
  visit.role.notes.Number(kBossFought) = boss.number;
  Resstartboss_Pb answer;
  answer.set_boss(boss.Kind().Int("id"));
  answer.set_lv(boss.LevelOf(boss.Kind()));
  answer.set_add(visit.role.today.Number(kBossBonus));
  *answer.mutable_warcorpsinfo_pb() = Fight(ours);
  visit.Answer(Msg::Resstartboss_Pb, answer);
}

void EndBossFight(const Reqendboss_Pb& asked, Visit& visit) {
  constexpr int kDamageACoin = 20, kCoinsAtLeast = 2000, kCoinsALevel = 300, kGoldForLastBlow = 50;
  constexpr int kMostLives = 10;  // a fight counts its last blows in full, beyond his life
  // Clearing the number while reading it lets a fight be ended once. Without a fight under way it
  // is 0, which no boss has, as Raise counts up before the first one.
  const int fought = std::exchange(visit.role.notes.Number(kBossFought), 0);
  if (fought == 0) return visit.Refuse(kNoFightIsOn);
  // The lords may have brought the boss down during the fight. In that case this line raises the
  // next one, the numbers differ, and the damage is not put on the newcomer.
  const WorldBoss boss(visit);
  if (fought != boss.number) return visit.Refuse(kBossHasFallen);
  // The damage comes from the client. A negative amount counts as 0, and a very large one is cut
  // to ten full lives.
  const int damage = std::clamp(asked.damage(), 0, kMostLives * boss.FullLife());
  boss.wounds += damage;
  visit.role.today.Number(kBossDamage) += damage;
  // The rank can be read once today's damage is added. It is stored in the lasting notes, since
  // the new day's mail needs it.
  visit.role.notes.Number(kBossRank) = OwnBossRank(visit);
  CountDeed(Deed::BossFight, visit);
  // At level 20 the share for damage ends at 6000 coins: 200000 damage would be 10000, so he gets
  // 2000 + 6000 = 8000.
  const int coins = std::min(damage / kDamageACoin, kCoinsALevel * visit.Level());
  Items spoils{{ItemType::Coin, 0, kCoinsAtLeast + coins}};
  // Life() is computed anew from the wounds added above. The successor is not raised here but by
  // the next WorldBoss that is built.
  if (boss.Life() <= 0) {
    spoils.emplace_back(ItemType::Gold, 0, kGoldForLastBlow);
    visit.realm.chat.Say(engine::Format("202|0|0|tips|14|{0}", visit.Main().name()));
    visit.realm.chat.Say("202|0|0|tips|7");  // the next one
  }
  visit.Give(spoils);
  Resendboss_Pb answer;
  WriteItems(spoils, *answer.mutable_bossget());
  visit.Answer(Msg::Resendboss_Pb, answer);
}

void MailBossReward(Visit& visit) {
  // Taking the rank out keeps an old one from being paid again after a day without a fight.
  const int rank = std::exchange(visit.role.notes.Number(kBossRank), 0);
  for (const Row& band : visit.realm.rows.All("DB/boss_rank_reward")) {
    // Both ends of a band belong to it: a band from 4 to 10 pays rank 4 as well as rank 10.
    if (band.Int("type") != 1 || rank < band.Int("start") || rank > band.Int("end")) continue;
    SendMail(visit, "世界首领排名奖励",
             engine::Format("主公讨伐首领，伤害位列第{0}名，特此犒赏。", rank),
             band.ItemsIn("reward"));
  }
}

}  // namespace

void AddWorldBoss(Handlers& handlers) {
  handlers.On(Msg::Reqgetuserbossinfo_Pb, TellOwnPart);
  handlers.On(Msg::Reqgetbossinfo_Pb, TellBoss);
  handlers.On(Msg::Reqbossinspire_Pb, Inspire);
  handlers.On(Msg::Reqstartboss_Pb, StartBossFight);
  handlers.On(Msg::Reqendboss_Pb, EndBossFight);
  handlers.On(Msg::Reqbossrank_Pb, [](Visit& visit) {
    Resbossrank_Pb answer;
    WriteBossRanking(INT_MAX, visit, *answer.mutable_bossrank());
    visit.Answer(Msg::Resbossrank_Pb, answer);
  });
  handlers.On(Msg::Reqbossbuynumneedgold_Pb, [](Visit& visit) {
    Resbossbuynumneedgold_Pb answer;
    answer.set_gold(PriceOfBossAttempt(visit));
    visit.Answer(Msg::Resbossbuynumneedgold_Pb, answer);
  });
  handlers.On(Msg::Reqgetwarhints_Pb, [](Visit& visit) {
    // Below the boss level the hint stays at 0, whatever attempts he has.
    const int waiting = visit.Level() < kLevelForBoss ? 0 : std::max(BossAttemptsLeft(visit), 0);
    visit.role.game.Change(Msg::Reqgetwarhints_Pb).set_boss_num(waiting);
  });
  handlers.OnNewDay(MailBossReward);
}

}  // namespace game::world
