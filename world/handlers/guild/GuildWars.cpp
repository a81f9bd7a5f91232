// The guild war. Each day of battle is a season: signing up begins it, the third attack ends it.
// Left alone, the player's guild narrowly loses; two won attacks turn the day.
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr Report kNoWarToday{2629}, kNoDefenceLeft{2630}, kOpenedOneChest{2631};

constexpr int kWarAttacks = 3, kWarDefences = 3, kEnemysLead = 15, kLeastWorth = 10;
constexpr int kFirstChestLevel = 2, kChestsOfLevel = 100;  // a chest's id is level * 100 + place
enum WarResult { Undecided, Won, Lost };

/// Today's battle, as far as it has come.
struct WarDay {
  explicit WarDay(Visit& visit)
      : own(*OwnGuild(visit)),
        enemy(FindGuild(visit.role.today.Number("member/war/enemy"), visit).value()),
        result(visit.role.today.Number("member/war/result")) {
    for (const GuildMate& mate : own.lords) membersScore += PointsOf(*mate.lord);
    score = membersScore + visit.role.today.Number("member/war/points");
  }

  static int WorthOf(const Lord& lord) { return kLeastWorth + lord.level / 20; }
  static int PointsOf(const Lord& lord) { return lord.level / 10 * 6; }
  int EnemyScore() const { return membersScore + kEnemysLead; }

  GuildState own, enemy;
  int result, membersScore = 0, score = 0;
};

bool IsSignedUp(const Visit& visit) {
  const Notes& today = visit.role.today;
  return today.Number("member/war/guild") == visit.Main().union_id() &&
         today.Number("member/war/enemy") != 0;
}

int WarAttacksLeft(const Visit& visit) {
  return kWarAttacks - std::as_const(visit.role.today).Number("member/war/attacks");
}
int SeasonsFought(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("member/seasons");
}
int Division(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("guild/promotions") + 1;
}
int ChestLevel(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("guild/chestLevel");
}
std::string OpenedChestNote(int level) { return Format("guild/chest/{0}", level); }

bool HasChestToOpen(const Visit& visit) {
  for (int level = kFirstChestLevel; level <= ChestLevel(visit); ++level) {
    if (std::as_const(visit.role.notes).Number(OpenedChestNote(level)) == 0) return true;
  }
  return false;
}

/// Returns the guilds by their place in the division. Only a won day brings the player's to the
/// top.
std::vector<GuildState> WarStandings(const Visit& visit) {
  auto guilds = AllGuilds(visit);
  const auto own = std::ranges::find(guilds, true, &GuildState::isOwn);
  const GuildState moved = *own;
  guilds.erase(own);
  const int rank = std::as_const(visit.role.notes).Number("guild/warRank");
  guilds.insert(rank > 0 ? guilds.begin() + (rank - 1) : guilds.end(), moved);
  return guilds;
}

int SeasonPointsOf(int rank) { return std::max(8 - rank, 1) * 3; }

bool IsInBand(const Row& division, const char* band, int rank) {
  const TextParts ends(division.Text(band), ':');
  return ends.Int(0) <= rank && rank <= ends.Int(1);
}

void WriteWarLog(bool isDefence, const std::string& other, bool attackerWon, int points,
                 Visit& visit) {
  std::string& log = visit.role.notes.Text(isDefence ? "guild/defences" : "guild/attacks");
  auto entries = SplitText(log);
  entries.resize(std::min<size_t>(entries.size(), 29));
  log = Format("{0}:{1}:{2}:{3}", other, int(attackerWon), points, visit.Now());
  for (const std::string& entry : entries) Append(log, entry);
}

void ConcludeWar(Visit& visit) {
  Notes& notes = visit.role.notes;
  const WarDay day(visit);
  const bool won = day.score > day.EnemyScore();
  const int rank = won ? 1 : day.score > day.membersScore ? 4 : 6, level = Division(visit);
  visit.role.today.Number("member/war/result") = won ? Won : Lost;
  notes.Number("guild/warRank") = rank;
  notes.Text(Format("member/season/{0}", SeasonsFought(visit))) =
      Format("{0}:{1}", day.own.id, rank);

  const Row division = visit.realm.rows.Find("ClientDB/uw_lv", level).value();
  const bool rises =
      IsInBand(division, "up_rank", rank) && visit.realm.rows.Find("ClientDB/uw_lv", level + 1);
  notes.Number("guild/promotions") += int(rises) - int(IsInBand(division, "down_rank", rank));
  std::erase_if(notes.numbers,
                [](const auto& note) { return note.first.starts_with("guild/chest/"); });
  notes.Number("guild/chestLevel") = std::max(Division(visit), kFirstChestLevel);
  for (const Row& band : visit.realm.rows.All("DB/uw_rank_reward")) {
    if (band.Int("lv") != level || rank < band.Int("min_rank") || rank > band.Int("max_rank"))
      continue;
    SendMail(visit, "军团战奖励", Format("军团在{0}中名列第{1}。", division.Text("name"), rank),
             band.ItemsIn("reward"));
  }
}

/// Ends the attack that is under way, and with the last one the day.
void EndWarAttack(bool won, Visit& visit) {
  const Lord* defender =
      visit.realm.cast.Find(std::exchange(visit.role.today.Text("member/war/defender"), ""));
  if (!defender) return;
  const int points = won ? WarDay::WorthOf(*defender) : 0;
  visit.role.today.Number("member/war/points") += points;
  WriteWarLog(false, defender->name, won, points, visit);
  if (WarAttacksLeft(visit) == 0) ConcludeWar(visit);
}

/// A null lord is the player.
void WriteFighter(const Lord* lord, Visit& visit, Uwmeminfo& member) {
  const Side side = lord ? SideOf(visit, *lord) : SideOf(visit);
  std::string cards;
  for (const Generalinfo_Pb& general : side.generals) {
    const Gbagitem* card = lord ? nullptr : visit.Card(general.id());
    Append(cards, Format("{0}:{1}:{2}:{3}", general.c_id(), card ? card->star() : 0, general.lv(),
                         int(general.id() == side.leader)));
  }
  member.set_uid(lord ? lord->uid : visit.role.uid);
  member.set_name(lord ? lord->name : visit.Main().name());
  member.set_corps_mem(cards);
  member.set_corps_score(side.power.score);
  member.set_score(lord ? WarDay::WorthOf(*lord) : kLeastWorth + visit.Level() / 20);
  member.set_can_atk_num(lord ? 0 : WarAttacksLeft(visit));
  member.set_can_dfd_num(kWarDefences -
                         visit.role.today.Number("member/war/attacked/" + member.uid()));
}

void TellWarDay(bool ofEnemy, Visit& visit) {
  const WarDay day(visit);
  Resuwmeminfo_Pb answer;
  Uwatkinfo& pairing = *answer.mutable_uwatkinfo();
  pairing.set_lv(Division(visit));
  pairing.set_day(DateText(visit.Now()).substr(0, 10));
  pairing.set_result(day.result);
  pairing.set_union_id(day.own.id);
  pairing.set_name(day.own.name);
  pairing.set_country(day.own.country);
  pairing.set_count_score(day.own.power);
  pairing.set_score(day.score);
  pairing.set_o_union(day.enemy.id);
  pairing.set_o_name(day.enemy.name);
  pairing.set_o_country(day.enemy.country);
  pairing.set_o_count_score(day.enemy.power);
  pairing.set_o_score(day.EnemyScore());
  for (int rank = 1; const GuildState& guild : WarStandings(visit)) {
    if (guild.isOwn) pairing.set_all_score(SeasonPointsOf(rank));
    if (guild.id == day.enemy.id) pairing.set_o_all_score(SeasonPointsOf(rank));
    ++rank;
  }

  int unshared = day.EnemyScore(), fighters = int(day.enemy.lords.size());
  for (const GuildMate& mate : (ofEnemy ? day.enemy : day.own).lords) {
    Uwmeminfo& member = *answer.add_uwmeminfo();
    WriteFighter(mate.lord, visit, member);
    member.set_add_score(ofEnemy ? (unshared + fighters - 1) / fighters
                                 : WarDay::PointsOf(*mate.lord));
    unshared -= member.add_score(), --fighters;
  }
  if (!ofEnemy) {
    Uwmeminfo& player = *answer.add_uwmeminfo();
    WriteFighter(nullptr, visit, player);
    player.set_add_score(day.score - day.membersScore);
  }
  visit.Answer(Msg::ResUwarShowmeminfo, answer);
}

void TellWarState(Visit& visit) {
  enum PlayType { SignUp = 1, Fighting = 3, NotTakingPart };
  if (IsSignedUp(visit)) EndWarAttack(false, visit);  // one that was never reported
  Resuwentryinfo_Pb entry;
  entry.set_box_hints(HasChestToOpen(visit));
  visit.Answer(Msg::ResUwarEntryinfo, entry);

  const bool mayEnter = visit.role.today.Number("member/war/enemy") == 0;
  if (const int rank = visit.role.notes.Number("guild/warRank"); mayEnter && rank > 0) {
    Resuwwaitnext_Pb waiting;
    waiting.set_lv(Division(visit));
    waiting.set_rank(rank);
    waiting.set_season(SeasonsFought(visit) + 1);
    return visit.Answer(Msg::ResUwarWaitnext, waiting);
  }
  Resuwplay_Pb play;
  play.set_season(SeasonsFought(visit) + mayEnter);
  play.set_type(mayEnter ? SignUp : IsSignedUp(visit) ? Fighting : NotTakingPart);
  play.set_can_atk_num(WarAttacksLeft(visit));
  visit.Answer(Msg::ResUwarPlay, play);
  if (IsSignedUp(visit)) TellWarDay(true, visit);
}

void SignUpForWar(Visit& visit) {
  Notes& today = visit.role.today;
  if (today.Number("member/war/enemy") != 0) return visit.Refuse(NoAttemptsLeft);
  auto rivals = AllGuilds(visit);
  std::erase_if(rivals, [](const GuildState& guild) { return guild.isOwn; });
  const GuildState& enemy =
      rivals[size_t(visit.role.notes.Number("member/seasons")++) % rivals.size()];
  today.Number("member/war/guild") = visit.Main().union_id();
  today.Number("member/war/enemy") = enemy.id;
  // Their strongest has tried the player's line-up.
  const Lord& attacker = *enemy.lords.front().lord;
  today.Number("member/war/attacked/" + visit.role.uid) = 1;
  WriteWarLog(true, attacker.name, attacker.score > SideOf(visit).power.score, 0, visit);
  WriteLog(Logged::SignedUp, SignedByPlayer(visit), visit);
  visit.Answer(Msg::ResUwarSignup, Granted());
}

void StartWarAttack(const Reqstartsports_Pb& asked, Visit& visit) {
  if (!IsSignedUp(visit)) return visit.Refuse(kNoWarToday);
  EndWarAttack(false, visit);
  const WarDay day(visit);
  const GuildMate* defender = day.enemy.Mate(asked.id());
  const Side side = SideOf(visit, std::span(asked.atk_id().data(), size_t(asked.atk_id_size())));
  if (!defender || side.generals.empty()) return visit.Refuse();
  if (++visit.role.today.Number("member/war/attacks") > kWarAttacks)
    return visit.Refuse(NoAttemptsLeft);
  if (++visit.role.today.Number("member/war/attacked/" + asked.id()) > kWarDefences)
    return visit.Refuse(kNoDefenceLeft);
  visit.role.today.Text("member/war/defender") = asked.id();
  Resstartsports_Pb answer;
  answer.set_id(asked.id());
  answer.set_name(defender->lord->name);
  *answer.mutable_warcorpsinfo_pb() = Fight(side, SideOf(visit, *defender->lord));
  visit.Answer(Msg::ResUwarStartwar, answer);
}

void ReportWarAttack(const Reqendsports_Pb& asked, Visit& visit) {
  if (!IsSignedUp(visit) || asked.id().empty() ||
      asked.id() != visit.role.today.Text("member/war/defender"))
    return visit.Refuse();
  const bool won = engine::ToInt(asked.endwar_pb().star()) > 0;
  const Items reward =
      won ? ParseItems(visit.realm.rows.SettingText("union_war_win_reward")) : Items();
  Earn(reward, visit);
  EndWarAttack(won, visit);
  Getitems_Pb answer;
  WriteItems(reward, *answer.mutable_iteminfo());
  visit.Answer(Msg::ResUwarEndwar, answer);
}

// --- Chests: one for each place in the guild, at each level up to its division

Items ChestContents(int id, const Visit& visit) {
  const Items all =
      ParseItems(visit.realm.rows.SettingText(Format("union_war_chest_{0}", id / kChestsOfLevel)));
  return {all.at(size_t(id + SeasonsFought(visit)) % all.size())};
}

/// Every second member has opened a chest.
std::vector<Uwbox> WarChests(int level, const Visit& visit) {
  if (level < kFirstChestLevel || level > ChestLevel(visit)) return {};
  const GuildState guild = *OwnGuild(visit);
  std::vector<Uwbox> chests(
      size_t(visit.realm.rows.Find("DB/union_lv", guild.level, "lv").value().Int("max_num")));
  for (size_t place = 0; place < chests.size(); ++place) {
    Uwbox& chest = chests[place];
    chest.set_id(level * kChestsOfLevel + int(place));
    chest.set_lv(level);
    const bool isHis = chest.id() == std::as_const(visit.role.notes).Number(OpenedChestNote(level));
    const Lord* opener =
        place % 2 == 1 && place < guild.lords.size() ? guild.lords[place].lord : nullptr;
    chest.set_use_uid(isHis ? visit.role.uid : opener ? opener->uid : "0");
    chest.set_use_name(isHis ? visit.Main().name() : opener ? opener->name : "0");
    const ItemData item = ChestContents(chest.id(), visit).front();
    chest.set_value(isHis || opener ? Format("{0}:{1}:{2}", int(item.type), item.id, item.num)
                                    : "0");
  }
  return chests;
}

void TellWarChests(const Reqonlyidint_Pb& asked, Visit& visit) {
  Resuwbox_Pb answer;
  for (const Uwbox& chest : WarChests(asked.id() == 0 ? ChestLevel(visit) : asked.id(), visit))
    *answer.add_uwbox() = chest;
  answer.set_max_lv(ChestLevel(visit));
  for (int level = kFirstChestLevel; level <= ChestLevel(visit); ++level) {
    if (visit.role.notes.Number(OpenedChestNote(level)))
      Append(*answer.mutable_use_lv(), std::to_string(level));
  }
  visit.Answer(Msg::ResUwarGetboxlist, answer);
}

void OpenWarChest(const Reqonlyidint_Pb& asked, Visit& visit) {
  const int level = asked.id() / kChestsOfLevel;
  const auto chests = WarChests(level, visit);
  const Uwbox* chest = RecordWith(chests, asked.id(), &Uwbox::id);
  if (!chest || chest->use_uid() != "0") return visit.Refuse();
  if (std::exchange(visit.role.notes.Number(OpenedChestNote(level)), asked.id()))
    return visit.Refuse(kOpenedOneChest);
  const Items contents = ChestContents(asked.id(), visit);
  Earn(contents, visit);
  Resdodecompose_Pb answer;
  WriteItems(contents, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::ResUwarOpenbox, answer);
}

// --- Rankings and logs

void WriteStandings(const Visit& visit, auto& records) {
  for (const GuildState& guild : WarStandings(visit)) {
    auto& record = *records.Add();
    record.set_union_id(guild.id);
    record.set_name(guild.name);
    record.set_count_score(guild.power);
    record.set_rank(records.size());
    record.set_score(SeasonPointsOf(records.size()));
    if constexpr (requires { record.country(); }) record.set_country(guild.country);
  }
}

void TellWarLog(const Reqonlyidint_Pb& asked, Visit& visit) {
  const bool isDefence = asked.id() == 2;
  Resuwatklog_Pb answer;
  for (const TextParts& entry :
       TextParts::Entries(visit.role.notes.Text(isDefence ? "guild/defences" : "guild/attacks"))) {
    Uwatklog& fight = *answer.add_uwatklog();
    fight.set_atk_name(isDefence ? entry.Text(0) : visit.Main().name());
    fight.set_dfd_name(isDefence ? visit.Main().name() : entry.Text(0));
    fight.set_result(entry.Int(1));
    fight.set_score(entry.Int(2));
    fight.set_time(DateText(entry.Int(3)));
  }
  visit.Answer(Msg::ResUwarGetatklog, answer);
}

/// A season that has not been decided has no record.
void TellSeason(const Reqonlyidint_Pb& asked, Visit& visit) {
  const TextParts season(
      std::as_const(visit.role.notes).Text(Format("member/season/{0}", asked.id())), ':');
  auto guilds = AllGuilds(visit);
  const auto his = std::ranges::find(guilds, season.Int(0), &GuildState::id);
  if (his != guilds.end())
    season.Int(1) == 1 ? void(std::rotate(guilds.begin(), his, his + 1)) : void(guilds.erase(his));
  guilds.resize(season.Int(1) > 0 ? 3 : 0);
  Resuwranklog_Pb answer;
  for (const GuildState& guild : guilds) {
    const GuildMate* leader = RecordWith(guild.lords, int(kLeader), &GuildMate::post);
    Uwranklog& place = *answer.add_uwranklog();
    place.set_union_name(guild.name);
    place.set_sname(visit.role.zone.substr(visit.role.zone.starts_with('s')));
    place.set_owner_name(leader ? leader->lord->name : visit.Main().name());
    place.set_count_score(guild.power);
  }
  visit.Answer(Msg::ResUwarGetranklog, answer);
}

}  // namespace

bool WarWantsHim(const Visit& visit) {
  const bool mayEnter = std::as_const(visit.role.today).Number("member/war/enemy") == 0;
  return mayEnter || (IsSignedUp(visit) && WarAttacksLeft(visit) > 0) || HasChestToOpen(visit);
}

void AddGuildWars(MemberHandlers& handlers) {
  handlers.On(Msg::ReqUwarEntryinfo, TellWarState);
  handlers.On(Msg::ReqUwarSignup, SignUpForWar);
  handlers.On(Msg::ReqUwarStartwar, StartWarAttack);
  handlers.On(Msg::ReqUwarEndwar, ReportWarAttack);
  handlers.On(Msg::ReqUwarGetunionmeminfo, [](const Requwgetmeminfo_Pb& asked, Visit& visit) {
    IsSignedUp(visit) ? TellWarDay(asked.id() != visit.Main().union_id(), visit)
                      : visit.Refuse(kNoWarToday);
  });
  handlers.On(Msg::ReqUwarGetboxlist, TellWarChests);
  handlers.On(Msg::ReqUwarOpenbox, OpenWarChest);
  handlers.On(Msg::ReqUwarGetatklog, TellWarLog);
  handlers.On(Msg::ReqUwarGetranklog, TellSeason);
  handlers.On(Msg::ReqUwarGetteamrank, [](Visit& visit) {
    Resuwteamrank_Pb answer;
    answer.set_lv(Division(visit));
    WriteStandings(visit, *answer.mutable_uwteamrank());
    visit.Answer(Msg::ResUwarGetteamrank, answer);
  });
  handlers.On(Msg::ReqUwarGetmaxlvrank, [](Visit& visit) {
    Resuwmaxlvrank_Pb answer;
    answer.set_cur_lv(Division(visit));
    WriteStandings(visit, *answer.mutable_uwmaxlvrank());
    visit.Answer(Msg::ResUwarGetmaxlvrank, answer);
  });
}

}  // namespace game::world
