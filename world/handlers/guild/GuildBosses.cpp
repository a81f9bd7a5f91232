// The guild's boss. His wounds stay, and when he falls the next one takes his place.
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

constexpr Report kBossIsUp{2612}, kNoBossIsUp{2613}, kTooLittleGuildAction{2614};

constexpr int kMembersSharePercent = 35;                 // of a new boss's life
constexpr int kDailySharePercent = 8, kLeftPercent = 5;  // of his whole life
constexpr int kFirstAttemptPrice = 20, kLeastCourage = 20, kCourageForWholeLife = 100;
constexpr int kGuildBossRewards = 2;

std::optional<Row> GuildBoss(const Visit& visit) {
  return visit.realm.rows.Find("DB/union_boss_list",
                               std::as_const(visit.role.notes).Number("guild/boss"));
}

/// What one fight can take at most.
int LifeInFight(const Row& boss, const Visit& visit) {
  return visit.realm.rows.Npc(boss.Int("npcid")).value().Int("red");
}

int WholeLife(const Row& boss, const Visit& visit) {
  return LifeInFight(boss, visit) * boss.Int("lives");
}

std::string WoundNote(const std::string& uid) { return "guild/wound/" + uid; }

/// Returns those who have wounded the boss, the best first.
std::vector<Bossrank> DamageRanking(const Visit& visit) {
  std::vector<Bossrank> ranking;
  const auto add = [&](const std::string& uid, const std::string& name) {
    const int damage = std::as_const(visit.role.notes).Number(WoundNote(uid));
    if (damage == 0) return;
    Bossrank& place = ranking.emplace_back();
    place.set_uid(uid);
    place.set_name(name);
    place.set_damage(damage);
  };
  add(visit.role.uid, visit.Main().name());
  for (const Lord& lord : visit.realm.cast.Lords()) add(lord.uid, lord.name);
  std::ranges::stable_sort(ranking, std::greater(), &Bossrank::damage);
  for (int rank = 0; Bossrank & place : ranking) place.set_rank(++rank);
  return ranking;
}

int OwnDamageRank(const Visit& visit) {
  const auto ranking = DamageRanking(visit);
  const Bossrank* own = RecordWith(ranking, visit.role.uid, &Bossrank::uid);
  return own ? own->rank() : 0;
}

/// Returns the free attempts left today, or minus those that he has bought.
int FreeAttempts(Visit& visit) {
  return visit.realm.rows.Setting("union_boss_atk_num") -
         visit.role.today.Number("member/bossFights");
}

int PriceOfAttempt(Visit& visit) {
  return kFirstAttemptPrice * std::max(1 - FreeAttempts(visit), 0);
}

void TellGuildBoss(Visit& visit) {
  Notes& notes = visit.role.notes;
  const auto boss = GuildBoss(visit);
  if (!boss) {
    Resunionnoboss_Pb answer;
    answer.set_manage(OwnPost(visit));
    answer.set_action(notes.Number("guild/action"));
    answer.set_lv(GuildLevel(visit));
    return visit.Answer(Msg::Resunionnoboss_Pb, answer);
  }
  Resunionhaveboss_Pb answer;
  answer.set_boss_id(boss->Int("id"));
  answer.set_num(std::max(FreeAttempts(visit), 0));
  answer.set_buy_num(std::max(-FreeAttempts(visit), 0));
  answer.set_damage(notes.Number(WoundNote(visit.role.uid)));
  answer.set_rank(OwnDamageRank(visit));
  answer.set_end_time(0);
  answer.set_exp(notes.Number("guild/bossLife"));
  answer.set_max_exp(WholeLife(*boss, visit));
  answer.set_courage(visit.Has(ItemType::UnionJiFen));
  for (const Bossrank& place : DamageRanking(visit)) {
    if (place.rank() > 3) break;
    Ubossbest& best = *answer.add_ubossbest();
    best.set_rank(place.rank());
    best.set_name(place.name());
  }
  visit.Answer(Msg::Resunionhaveboss_Pb, answer);
}

void CallGuildBoss(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto boss = visit.realm.rows.Find("DB/union_boss_list", asked.id());
  if (!boss) return visit.Refuse();
  if (GuildBoss(visit)) return visit.Refuse(kBossIsUp);
  if (GuildLevel(visit) < boss->Int("need_union_lv")) return visit.Refuse(kGuildLevelIsTooLow);
  if ((visit.role.notes.Number("guild/action") -= boss->Int("need_action")) < 0)
    return visit.Refuse(kTooLittleGuildAction);
  RaiseBoss(asked.id(), visit);
  const std::string call = Format("{0}|{1}", visit.Main().name(), asked.id());
  WriteLog(Logged::CalledBoss, call, visit);
  visit.Answer(Msg::Rescallboss, Granted());
  SayToGuild("callboss|" + call, visit);
}

void StartGuildBoss(const Reqstartboss_Pb& asked, Visit& visit) {
  const auto boss = GuildBoss(visit);
  if (!boss) return visit.Refuse(kNoBossIsUp);
  const Side side = SideOf(visit, std::span(asked.atk().data(), size_t(asked.atk_size())));
  if (side.generals.empty()) return visit.Refuse();
  if (-FreeAttempts(visit) >= visit.realm.rows.Setting("union_boss_buy_atk_num"))
    return visit.Refuse(NoAttemptsLeft);
  if (!visit.Pay({{ItemType::Gold, 0, PriceOfAttempt(visit)}})) return;
  ++visit.role.today.Number("member/bossFights");
  visit.role.notes.Number("guild/bossFight") = 1;
  Resstartboss_Pb answer;
  answer.set_boss(boss->Int("id"));
  *answer.mutable_warcorpsinfo_pb() = Fight(side);
  visit.Answer(Msg::Resstartunionboss_Pb, answer);
}

/// Pays the ranks, puts his spoils up for auction, and raises the next boss that the guild can
/// meet.
void FellGuildBoss(const Row& boss, Visit& visit) {
  const int rank = OwnDamageRank(visit), id = boss.Int("id");
  for (const Row& band : visit.realm.rows.All("DB/boss_rank_reward")) {
    if (band.Int("type") != kGuildBossRewards || rank < band.Int("start") || rank > band.Int("end"))
      continue;
    SendMail(visit, "军团首领奖励",
             Format("{0}已被击败，主公的伤害名列第{1}，奖励随信奉上。", boss.Text("name"), rank),
             band.ItemsIn("reward"));
  }
  PutUpLots(boss.ItemsIn("show_reward"), visit);
  WriteLog(Logged::BossFell, std::to_string(id), visit);
  const auto next = visit.realm.rows.Find("DB/union_boss_list", id + 1);
  RaiseBoss(next && GuildLevel(visit) >= next->Int("need_union_lv") ? id + 1 : 1, visit);
  SayToGuild(Format("bossdie|{0}", id), visit);
}

void EndGuildBoss(const Reqendboss_Pb& asked, Visit& visit) {
  constexpr int kMostLives = 10;  // a fight counts its last blows in full, beyond his life
  Notes& notes = visit.role.notes;
  if (!std::exchange(notes.Number("guild/bossFight"), 0)) return visit.Refuse();
  const Row boss = GuildBoss(visit).value();
  const int most = LifeInFight(boss, visit), damage = std::clamp(asked.damage(), 0, most);
  notes.Number(WoundNote(visit.role.uid)) += std::clamp(asked.damage(), 0, kMostLives * most);
  const Items reward{
      {ItemType::UnionJiFen, 0, kLeastCourage + int(int64_t(damage) * kCourageForWholeLife / most)},
      {ItemType::UnionShare, 0, 50}};
  Earn(reward, visit);
  Resendboss_Pb answer;
  WriteItems(reward, *answer.mutable_bossget());
  visit.Answer(Msg::Resendunionboss_Pb, answer);
  if ((notes.Number("guild/bossLife") -= damage) <= 0) FellGuildBoss(boss, visit);
}

}  // namespace

void RaiseBoss(int id, Visit& visit) {
  Notes& notes = visit.role.notes;
  std::erase_if(notes.numbers,
                [](const auto& note) { return note.first.starts_with(WoundNote("")); });
  notes.Number("guild/boss") = id;
  const int life = WholeLife(GuildBoss(visit).value(), visit);
  int& left = notes.Number("guild/bossLife") = life;
  const GuildState guild = *OwnGuild(visit);
  for (const GuildMate& mate : guild.lords) {
    left -= notes.Number(WoundNote(mate.lord->uid)) =
        int(int64_t(life) * kMembersSharePercent / 100 * mate.lord->score / guild.power);
  }
}

void WoundBossByMembers(const GuildState& guild, int days, Visit& visit) {
  const auto boss = GuildBoss(visit);
  if (!boss) return;
  Notes& notes = visit.role.notes;
  const int64_t life = WholeLife(*boss, visit);
  int& left = notes.Number("guild/bossLife");
  const int64_t most = std::max<int64_t>(left - life * kLeftPercent / 100, 0);
  const int64_t together = std::min(life * kDailySharePercent / 100 * days, most);
  for (const GuildMate& mate : guild.lords) {
    const int damage = int(together * mate.lord->score / guild.power);
    notes.Number(WoundNote(mate.lord->uid)) += damage;
    left -= damage;
  }
}

void AddGuildBosses(MemberHandlers& handlers) {
  handlers.On(Msg::ReqgetUnionBoss, TellGuildBoss);
  handlers.On(Msg::Reqcallboss, CallGuildBoss, kDeputy);
  handlers.On(Msg::Reqstartunionboss_Pb, StartGuildBoss);
  handlers.On(Msg::Reqendunionboss_Pb, EndGuildBoss);
  handlers.On(Msg::Requnionbossbuynumneedgold_Pb, [](Visit& visit) {
    Resbossbuynumneedgold_Pb answer;
    answer.set_gold(PriceOfAttempt(visit));
    visit.Answer(Msg::Resunionbossbuynumneedgold_Pb, answer);
  });
  handlers.On(Msg::Requnionbossrank_Pb, [](Visit& visit) {
    Resbossrank_Pb answer;
    for (const Bossrank& place : DamageRanking(visit)) *answer.add_bossrank() = place;
    visit.Answer(Msg::Resunionbossrank_Pb, answer);
  });
}

}  // namespace game::world
