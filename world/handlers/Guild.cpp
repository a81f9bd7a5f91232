// Guilds, with their boss, auction, dungeon, studies and war.
#include "engine/text/Utf8.h"
#include "world/handlers/guild/GuildHandlers.h"

namespace game::world {
namespace {

constexpr int kFirstGuildAction = 100;
constexpr int kVeteransGuild = 2, kVeteransMemberExp = 1800;

void AddGuildExp(int exp, Visit& visit) {
  int& level = visit.role.notes.Number("guild/level");
  int& has = visit.role.notes.Number("guild/exp") += exp;
  while (const auto next = visit.realm.rows.Find("DB/union_lv", level + 1, "lv")) {
    if (has < next->Int("need_exp")) break;
    has -= next->Int("need_exp");
    WriteLog(Logged::Levelled, std::to_string(++level), visit);
  }
}

void AddGuildAction(int points, Visit& visit) {
  const auto level = visit.realm.rows.Find("DB/union_lv", GuildLevel(visit), "lv");
  int& action = visit.role.notes.Number("guild/action");
  action = std::min(action + points, level.value().Int("max_action"));
}

/// Adds what belongs to the guild. Returns false for all else.
bool EarnForGuild(const ItemData& item, Visit& visit) {
  if (item.type == ItemType::UnionExp) {
    AddGuildExp(item.num, visit);
  } else if (item.type == ItemType::UnionAction) {
    AddGuildAction(item.num, visit);
  } else if (item.type == ItemType::UnionTech) {
    visit.role.notes.Number("guild/tech") += item.num;
  } else {
    return false;
  }
  return true;
}

/// The lords donate by turns, and fight the boss, on each day that has passed.
void PassGuildDays(const GuildState& guild, Visit& visit) {
  constexpr int kDonationsADay = 3, kMostDays = 14;
  const int today = DayOf(visit.Now()), first = today - std::min(visit.daysPassed, kMostDays);
  const std::string price = visit.realm.rows.SettingText("union_coin_donate_need") + "铜钱";
  const Items gain = ParseItems(visit.realm.rows.SettingText("union_coin_donate_reward"));
  for (int donation = first * kDonationsADay; donation < today * kDonationsADay; ++donation) {
    const Lord& lord = *guild.lords[size_t(donation) % guild.lords.size()].lord;
    WriteLog(Logged::Donated, lord.name + "|" + price, visit,
             visit.Now() - StartOfDay(donation / kDonationsADay) - 12 * kHour);
    for (const ItemData& item : gain) {
      EarnForGuild(item, visit);
      if (item.type == ItemType::UnionShare) AddGuildExp(item.num, visit);
    }
  }
  WoundBossByMembers(guild, today - first, visit);
  ResearchByLeader(visit);
}

void BeginGuildDay(Visit& visit) {
  const auto guild = OwnGuild(visit);
  if (!guild) return;
  if (!guild->lords.empty()) PassGuildDays(*guild, visit);
  if (OwnPost(visit) >= kDeputy) LeaveApplication(*guild, visit);
  if (guild->lords.empty()) return;
  OpenMembersStage(*guild, visit);
  PayMembersSalaries(*guild, visit);
  // These two are the player's own, so changing guilds does not bring them again.
  if (!visit.role.today.Once("member/day")) return;
  WaterByMembers(*guild, visit);
  SendMembersGift(*guild, visit);
  PutUpLots(ParseItems(visit.realm.rows.SettingText("union_daily_lots")), visit);
}

void LightGuildDot(Visit& visit) {
  const bool hasNews =
      HasGuild(visit) && (HasSalary(visit) || TreeWantsCare(visit) || GiftsToGrab(visit) > 0);
  visit.ChangeMain().set_union_hints(hasNews);
}

void LeadVeteransGuild(Visit& visit) {
  GuildState guild = FindGuild(kVeteransGuild, visit).value();
  for (GuildMate& mate : guild.lords) mate.post = mate.post == kLeader ? kDeputy : kMember;
  SettleInGuild(guild, kLeader, kByApproval, visit);
  visit.role.notes.Number("guild/memberExp") = kVeteransMemberExp;
}

}  // namespace

void SettleInGuild(const GuildState& guild, int post, const std::string& condition, Visit& visit) {
  Kept& kept = visit.role.game;
  kept.Change(Msg::Reqpage_Pb).Clear();
  kept.Change(Msg::Requnionapply_Pb).Clear();
  kept.Change(Msg::Requnionstage_Pb).Clear();
  kept.Change(Msg::Requnionsendsalarieslog_Pb).Clear();
  EnterGuild(guild, post, visit);
  Notes& notes = visit.role.notes;
  notes.Number("guild/action") = kFirstGuildAction;
  notes.Number("guild/since") = visit.Now();
  notes.Text("guild/condition") = condition;
  BeginResearch(guild, visit);
  if (guild.lords.empty()) {
    WriteLog(Logged::Founded, visit.Main().name() + "|" + guild.name, visit);
  } else {
    notes.Number("guild/exp") = guild.level * guild.level * 200;
    const std::string& founder = guild.lords.front().lord->name;
    int ago = 3 * kDay;
    WriteLog(Logged::Founded, founder + "|" + guild.name, visit, ago);
    for (const GuildMate& mate : std::span(guild.lords).subspan(1))
      WriteLog(Logged::Joined, mate.lord->name, visit, ago -= 6 * kHour);
    WriteLog(Logged::CalledBoss, founder + "|1", visit, kHour);
    RaiseBoss(1, visit);
  }
  BeginGuildDay(visit);
}

void WriteLog(Logged kind, const std::string& content, Visit& visit, int secondsAgo) {
  auto& log = *visit.role.game.Change(Msg::Reqpage_Pb).mutable_unionlog();
  Unionlog& entry = AddNewest(log);
  entry.set_type(int(kind));
  entry.set_content(content);
  entry.set_action_time(DateText(visit.Now() - secondsAgo));
  // What the members did meanwhile takes its place among his own deeds.
  const auto isNewer = [&](const Unionlog* other) {
    return other->action_time() > entry.action_time();
  };
  const auto first = log.pointer_begin(), own = first + 1;
  std::rotate(first, own, std::find_if_not(own, log.pointer_end(), isNewer));
}

std::string SignedByPlayer(const Visit& visit) {
  return Format("{0}|{1}", visit.Main().name(), OwnPost(visit));
}

void SayToGuild(const std::string& line, Visit& visit) {
  visit.realm.chat.Say(Format("202|20{0}|0|{1}", visit.Main().union_id(), line));
}

void Earn(const Items& reward, Visit& visit) {
  for (const ItemData& item : reward) {
    if (!EarnForGuild(item, visit)) visit.Give(item);
    if (item.type != ItemType::UnionShare) continue;
    visit.role.notes.Number("guild/memberExp") += item.num;
    visit.role.today.Number("member/exp") += item.num;
    AddGuildExp(item.num, visit);
  }
}

int MemberLevel(int experience, const Visit& visit) {
  int level = 1;
  for (const Row& row : visit.realm.rows.All("DB/union_mem_lv")) {
    if (experience >= row.Int("need_exp")) level = std::max(level, row.Int("lv"));
  }
  return level;
}

int OwnMemberLevel(const Visit& visit) {
  return MemberLevel(std::as_const(visit.role.notes).Number("guild/memberExp"), visit);
}

bool ArePlainWords(const std::string& words, size_t most) {
  const auto isForbidden = [](char byte) {
    return uint8_t(byte) < ' ' || std::strchr("|^[]", byte);
  };
  return words.find_first_not_of(' ') != std::string::npos &&
         engine::CharacterCount(words) <= most && std::ranges::none_of(words, isForbidden);
}

void AddGuild(Handlers& handlers) {
  MemberHandlers members(handlers);
  for (const auto add :
       {AddGuildMembership, AddGuildBosses, AddGuildAuctions, AddGuildStages, AddGuildRiches,
        AddGuildTechs, AddGuildTrees, AddGuildGifts, AddGuildWars}) {
    add(members);
  }
  handlers.OnNewDay(BeginGuildDay);
  handlers.OnStart([](Visit& visit) {
    if (visit.role.IsVeteran()) LeadVeteransGuild(visit);
  });
  handlers.OnLogin(LightGuildDot);
  handlers.OnNewDay(LightGuildDot);
}

}  // namespace game::world
