// The guild war. Signing up begins a season of one day. It ends with the player's last attack, or
// at 22:00 with those that he has made. Left alone, his guild narrowly loses; one to three won
// attacks turn the day.
#include "app/text/Summed.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr Report kNoWarToday{2629}, kNoDefenceLeft{2630}, kOpenedOneChest{2631};

constexpr int kWarAttacks = 3, kWarDefences = 3, kLeastWorth = 10, kWarEnds = 22 * kHour;
constexpr int kLeastLead = 5, kMostLead = 29;  // of the enemy, before the player attacks
constexpr int kFirstChestLevel = 2, kChestsOfLevel = 100;  // a chest's id is level * 100 + place
constexpr const char* kWarEnemy = "guild/war/enemy";
constexpr const char* kWarDefender = "guild/war/defender";  // while he is being attacked
constexpr const char* kWarStandings = "guild/standings";    // "guild:power|...", the best first
constexpr const char* kRankedDivision = "guild/rankedDivision";
enum WarResult { Undecided, Won, Lost, Drawn };

std::string SeasonNote(int season) { return Format("member/standings/{0}", season); }

/// The latest war, as far as it has come. Who takes part, and what the lords bring in, is settled
/// at the sign-up.
class War {
 public:
  explicit War(const Visit& visit) : War(std::as_const(visit.role.notes)) {}

  static int WorthOf(const Lord& lord) { return kLeastWorth + lord.level / 20; }

  bool IsOn(int today) const { return enemy != 0 && day == today; }
  bool IsUndecided() const { return enemy != 0 && result == Undecided; }
  int AttacksLeft() const { return result == Undecided ? kWarAttacks - attacks : 0; }
  int Score() const { return SumOf(own) + points; }
  int EnemyScore() const { return SumOf(theirs); }

  const int enemy, day, result, attacks, points;  // the last are the player's
  const std::vector<TextParts> own, theirs;       // "uid:points" of each lord

 private:
  explicit War(const Notes& notes)
      : enemy(notes.Number(kWarEnemy)),
        day(notes.Number("guild/war/day")),
        result(notes.Number("guild/war/result")),
        attacks(notes.Number("guild/war/attacks")),
        points(notes.Number("guild/war/points")),
        own(TextParts::Entries(notes.Text("guild/war/own"))),
        theirs(TextParts::Entries(notes.Text("guild/war/theirs"))) {}

  static int SumOf(const std::vector<TextParts>& lords) {
    int sum = 0;
    for (const TextParts& lord : lords) sum += lord.Int(1);
    return sum;
  }
};

bool IsAtWar(const Visit& visit) { return War(visit).IsOn(DayOf(visit.Now())); }
bool IsWarHour(const Visit& visit) {
  return visit.Now() < StartOfDay(DayOf(visit.Now())) + kWarEnds;
}
bool MaySignUp(const Visit& visit) {
  return IsWarHour(visit) && std::as_const(visit.role.today).Number("member/war") == 0;
}

int SeasonsFought(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("member/seasons");
}
int Division(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("guild/promotions") + 1;
}
/// Returns the division that the last rank was won in. His guild may have risen or fallen by it.
int RankedDivision(const Visit& visit) {
  const int division = std::as_const(visit.role.notes).Number(kRankedDivision);
  return division != 0 ? division : Division(visit);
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

Items ChestContents(int id, const Visit& visit) {
  const Items all =
      ParseItems(visit.realm.rows.SettingText(Format("union_war_chest_{0}", id / kChestsOfLevel)));
  return {all.at(size_t(id + SeasonsFought(visit)) % all.size())};
}

/// Of each level at which he has opened none, the first chest. No other member opens that.
Items UnopenedChests(const Visit& visit) {
  Items contents;
  for (int level = kFirstChestLevel; level <= ChestLevel(visit); ++level) {
    if (std::as_const(visit.role.notes).Number(OpenedChestNote(level)) == 0)
      contents = Summed(contents, ChestContents(level * kChestsOfLevel, visit));
  }
  return contents;
}

// --- Standings

/// Returns the guilds by their place in the division, as they stood when the last war was settled.
std::vector<GuildState> WarStandings(const std::string& settled, const Visit& visit) {
  std::vector<GuildState> guilds;
  for (const TextParts& place : TextParts::Entries(settled)) {
    auto guild = FindGuild(place.Int(0), visit);
    if (!guild) continue;  // the player had founded it, and has left it
    guild->power = place.Int(1);
    guilds.push_back(*guild);
  }
  return guilds;
}

std::vector<GuildState> WarStandings(const Visit& visit) {
  auto settled = WarStandings(std::as_const(visit.role.notes).Text(kWarStandings), visit);
  if (!settled.empty()) return settled;
  auto guilds = AllGuilds(visit);
  std::ranges::stable_partition(guilds, [](const GuildState& guild) { return !guild.isOwn; });
  return guilds;
}

/// Only a won day brings the player's guild to the top.
void SettleStandings(int rank, Visit& visit) {
  auto guilds = AllGuilds(visit);
  const auto own = std::ranges::find(guilds, true, &GuildState::isOwn);
  const GuildState moved = *own;
  guilds.erase(own);
  guilds.insert(guilds.begin() + (rank - 1), moved);
  std::string& standings = visit.role.notes.Text(kWarStandings) = "";
  for (const GuildState& guild : guilds)
    Append(standings, Format("{0}:{1}", guild.id, guild.power));
  visit.role.notes.Text(SeasonNote(SeasonsFought(visit))) = standings;
}

int SeasonPointsOf(int rank) { return std::max(8 - rank, 1) * 3; }

// --- The end of an attack, and of a war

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

void SettleWar(const War& war, Visit& visit) {
  Notes& notes = visit.role.notes;
  const int lead = war.Score() - war.EnemyScore(), level = Division(visit);
  const int rank = lead > 0 ? 1 : lead == 0 ? 2 : war.points > 0 ? 4 : 6;
  notes.Number("guild/war/result") = lead > 0 ? Won : lead == 0 ? Drawn : Lost;
  notes.Number("guild/warRank") = rank;
  notes.Number(kRankedDivision) = level;
  SettleStandings(rank, visit);

  const Row division = visit.realm.rows.Find("ClientDB/uw_lv", level).value();
  const bool rises =
      IsInBand(division, "up_rank", rank) && visit.realm.rows.Find("ClientDB/uw_lv", level + 1);
  notes.Number("guild/promotions") += int(rises) - int(IsInBand(division, "down_rank", rank));
  MailMissed("军团战宝箱", UnopenedChests(visit), visit);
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

/// An attack that is under way is waited for, also over midnight.
void SettleWarIfOver(Visit& visit) {
  const War war(visit);
  if (!war.IsUndecided() || !std::as_const(visit.role.notes).Text(kWarDefender).empty()) return;
  if (war.AttacksLeft() == 0 || !war.IsOn(DayOf(visit.Now())) || !IsWarHour(visit))
    SettleWar(war, visit);
}

void EndWarAttack(bool won, Visit& visit) {
  const Lord* defender =
      visit.realm.cast.Find(std::exchange(visit.role.notes.Text(kWarDefender), ""));
  if (!defender) return;
  const int points = won ? War::WorthOf(*defender) : 0;
  visit.role.notes.Number("guild/war/points") += points;
  WriteWarLog(false, defender->name, won, points, visit);
  SettleWarIfOver(visit);
}

/// An attack that was never reported is lost. Only a login, or a new beginning, proves that: the
/// war page lives on under the fight, and asks for the state.
void CatchUpWithWar(Visit& visit) {
  EndWarAttack(false, visit);
  SettleWarIfOver(visit);
}

// --- The day

std::string AttackedNote(const std::string& uid) { return "guild/war/attacked/" + uid; }

/// A null lord is the player.
void WriteFighter(const War& war, const Lord* lord, Visit& visit, Uwmeminfo& member) {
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
  member.set_score(lord ? War::WorthOf(*lord) : kLeastWorth + visit.Level() / 20);
  member.set_can_atk_num(lord ? 0 : war.AttacksLeft());
  const int attacked = visit.role.notes.Number(AttackedNote(member.uid()));
  member.set_can_dfd_num(war.result == Undecided ? kWarDefences - attacked : 0);
}

void TellWarDay(bool ofEnemy, Visit& visit) {
  const War war(visit);
  const GuildState own = *OwnGuild(visit), enemy = FindGuild(war.enemy, visit).value();
  Resuwmeminfo_Pb answer;
  Uwatkinfo& pairing = *answer.mutable_uwatkinfo();
  pairing.set_lv(war.result == Undecided ? Division(visit) : RankedDivision(visit));
  pairing.set_day(DateText(visit.Now()).substr(0, 10));
  pairing.set_result(war.result);
  pairing.set_union_id(own.id);
  pairing.set_name(own.name);
  pairing.set_country(own.country);
  pairing.set_count_score(own.power);
  pairing.set_score(war.Score());
  pairing.set_o_union(enemy.id);
  pairing.set_o_name(enemy.name);
  pairing.set_o_country(enemy.country);
  pairing.set_o_count_score(enemy.power);
  pairing.set_o_score(war.EnemyScore());
  for (int rank = 1; const GuildState& guild : WarStandings(visit)) {
    if (guild.isOwn) pairing.set_all_score(SeasonPointsOf(rank));
    if (guild.id == enemy.id) pairing.set_o_all_score(SeasonPointsOf(rank));
    ++rank;
  }
  for (const TextParts& fighter : ofEnemy ? war.theirs : war.own) {
    const Lord* lord = visit.realm.cast.Find(fighter.Text(0));
    if (!lord) continue;
    Uwmeminfo& member = *answer.add_uwmeminfo();
    WriteFighter(war, lord, visit, member);
    member.set_add_score(fighter.Int(1));
  }
  if (!ofEnemy) {
    Uwmeminfo& player = *answer.add_uwmeminfo();
    WriteFighter(war, nullptr, visit, player);
    player.set_add_score(war.points);
  }
  visit.Answer(Msg::ResUwarShowmeminfo, answer);
}

/// Signing up closes with the day's wars. Then all wait for the next day.
void TellWarState(Visit& visit) {
  enum PlayType { SignUp = 1, Fighting = 3, NotTakingPart };
  SettleWarIfOver(visit);
  Resuwentryinfo_Pb entry;
  entry.set_box_hints(HasChestToOpen(visit));
  visit.Answer(Msg::ResUwarEntryinfo, entry);

  const int rank = visit.role.notes.Number("guild/warRank");
  const bool isAtWar = IsAtWar(visit), maySignUp = MaySignUp(visit);
  if (!isAtWar && (maySignUp ? rank > 0 : !IsWarHour(visit))) {
    Resuwwaitnext_Pb waiting;
    waiting.set_in_uw(!maySignUp);
    waiting.set_no_in(rank == 0);
    waiting.set_lv(RankedDivision(visit));
    waiting.set_rank(rank);
    waiting.set_season(SeasonsFought(visit) + 1);
    return visit.Answer(Msg::ResUwarWaitnext, waiting);
  }
  Resuwplay_Pb play;
  play.set_season(SeasonsFought(visit) + maySignUp);
  play.set_type(maySignUp ? SignUp : isAtWar ? Fighting : NotTakingPart);
  play.set_can_atk_num(War(visit).AttacksLeft());
  visit.Answer(Msg::ResUwarPlay, play);
  if (isAtWar) TellWarDay(true, visit);
}

/// Returns "uid:points|..." of lords who have brought in a sum between them.
std::string SharedOut(int sum, const std::vector<GuildMate>& lords, Visit& visit) {
  constexpr int kSpread = 4;
  std::string shares;
  for (int left = int(lords.size()); const GuildMate& mate : lords) {
    const int share = sum / left + visit.Chance(2 * kSpread + 1) - kSpread;
    const int taken = left-- == 1 ? sum : std::clamp(share, 0, sum);
    sum -= taken;
    Append(shares, Format("{0}:{1}", mate.lord->uid, taken));
  }
  return shares;
}

void SignUpForWar(Visit& visit) {
  CatchUpWithWar(visit);
  if (!IsWarHour(visit)) return visit.Refuse(kNoWarToday);
  if (!visit.role.today.Once("member/war")) return visit.Refuse(NoAttemptsLeft);
  auto rivals = AllGuilds(visit);
  std::erase_if(rivals, [](const GuildState& guild) { return guild.isOwn; });
  Notes& notes = visit.role.notes;
  const GuildState& enemy = rivals[size_t(notes.Number("member/seasons")++) % rivals.size()];
  const GuildState own = *OwnGuild(visit);
  const auto isOfLastWar = [](const auto& note) { return note.first.starts_with("guild/war/"); };
  std::erase_if(notes.numbers, isOfLastWar);
  std::erase_if(notes.texts, isOfLastWar);
  notes.Number(kWarEnemy) = enemy.id;
  notes.Number("guild/war/day") = DayOf(visit.Now());
  WithdrawEnemysApplications(visit);
  int score = 0;
  for (const GuildMate& mate : own.lords) score += mate.lord->level * (3 + visit.Chance(4)) / 10;
  notes.Text("guild/war/own") = SharedOut(score, own.lords, visit);
  score += kLeastLead + visit.Chance(kMostLead - kLeastLead + 1);
  notes.Text("guild/war/theirs") = SharedOut(score, enemy.lords, visit);
  // Their strongest has tried the player's line-up.
  const Lord& attacker = *enemy.lords.front().lord;
  notes.Number(AttackedNote(visit.role.uid)) = 1;
  WriteWarLog(true, attacker.name, attacker.score > SideOf(visit).power.score, 0, visit);
  WriteLog(Logged::SignedUp, SignedByPlayer(visit), visit);
  visit.Answer(Msg::ResUwarSignup, Granted());
}

void StartWarAttack(const Reqstartsports_Pb& asked, Visit& visit) {
  CatchUpWithWar(visit);
  const War war(visit);
  if (!IsAtWar(visit) || !war.IsUndecided()) return visit.Refuse(kNoWarToday);
  const auto isAsked = [&](const TextParts& fighter) { return fighter.Text(0) == asked.id(); };
  const Lord* defender =
      std::ranges::any_of(war.theirs, isAsked) ? visit.realm.cast.Find(asked.id()) : nullptr;
  const Side side = SideOf(visit, std::span(asked.atk_id().data(), size_t(asked.atk_id_size())));
  if (!defender || side.generals.empty()) return visit.Refuse();
  Notes& notes = visit.role.notes;
  if (++notes.Number(AttackedNote(asked.id())) > kWarDefences) return visit.Refuse(kNoDefenceLeft);
  ++notes.Number("guild/war/attacks");
  notes.Text(kWarDefender) = asked.id();
  Resstartsports_Pb answer;
  answer.set_id(asked.id());
  answer.set_name(defender->name);
  *answer.mutable_warcorpsinfo_pb() = Fight(side, SideOf(visit, *defender));
  visit.Answer(Msg::ResUwarStartwar, answer);
}

void ReportWarAttack(const Reqendsports_Pb& asked, Visit& visit) {
  if (asked.id().empty() || asked.id() != visit.role.notes.Text(kWarDefender))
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

/// The first three of a season. One that has not been decided has no record.
void TellSeason(const Reqonlyidint_Pb& asked, Visit& visit) {
  constexpr size_t kPlaces = 3;
  Resuwranklog_Pb answer;
  for (const GuildState& guild :
       WarStandings(std::as_const(visit.role.notes).Text(SeasonNote(asked.id())), visit) |
           std::views::take(kPlaces)) {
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
  return MaySignUp(visit) || (IsAtWar(visit) && War(visit).AttacksLeft() > 0) ||
         HasChestToOpen(visit);
}

bool IsWarEnemy(const Lord& lord, const Visit& visit) {
  return lord.guild == std::as_const(visit.role.notes).Number(kWarEnemy);
}

void AddGuildWars(MemberHandlers& handlers) {
  handlers.all.OnLogin(CatchUpWithWar);
  handlers.all.OnBeat(SettleWarIfOver);
  handlers.On(Msg::ReqUwarEntryinfo, TellWarState);
  handlers.On(Msg::ReqUwarSignup, SignUpForWar);
  handlers.On(Msg::ReqUwarStartwar, StartWarAttack);
  handlers.On(Msg::ReqUwarEndwar, ReportWarAttack);
  handlers.On(Msg::ReqUwarGetunionmeminfo, [](const Requwgetmeminfo_Pb& asked, Visit& visit) {
    IsAtWar(visit) ? TellWarDay(asked.id() != visit.Main().union_id(), visit)
                   : visit.Refuse(kNoWarToday);
  });
  handlers.On(Msg::ReqUwarGetboxlist, TellWarChests);
  handlers.On(Msg::ReqUwarOpenbox, OpenWarChest);
  handlers.On(Msg::ReqUwarGetatklog, TellWarLog);
  handlers.On(Msg::ReqUwarGetranklog, TellSeason);
  handlers.On(Msg::ReqUwarGetteamrank, [](Visit& visit) {
    Resuwteamrank_Pb answer;
    answer.set_lv(RankedDivision(visit));
    WriteStandings(visit, *answer.mutable_uwteamrank());
    visit.Answer(Msg::ResUwarGetteamrank, answer);
  });
  handlers.On(Msg::ReqUwarGetmaxlvrank, [](Visit& visit) {
    Resuwmaxlvrank_Pb answer;
    answer.set_cur_lv(RankedDivision(visit));
    WriteStandings(visit, *answer.mutable_uwmaxlvrank());
    visit.Answer(Msg::ResUwarGetmaxlvrank, answer);
  });
}

}  // namespace game::world
