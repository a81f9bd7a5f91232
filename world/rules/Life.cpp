#include "world/rules/Life.h"

#include <nlohmann/json.hpp>

#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Dates.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/rules/Calendar.h"
#include "world/rules/Lists.h"
#include "world/rules/Rounds.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr const char* kLastDay = "world/day";
constexpr int kVeteranDays = 4;  // for which his zone has been open

/// The generals whom a newcomer of each country begins with. The first is the country's lord.
constexpr int kFirstGenerals[][2] = {{49, 52}, {41, 42}, {16, 18}};
constexpr int kVeteranLineUp[] = {41, 42, 43, 44, 45};

/// The first of the generals leads.
void GiveLineUp(std::span<const int> generals, Visit& visit) {
  auto& members = visit.role.game.Change(Msg::Resupcorpsmem_Pb);
  for (const int general : generals) {
    Gbagitem card;
    card.set_id(visit.GiveCard(CardId(general, QualityFor(visit.Level())), visit.Level()));
    card.set_corps(std::to_string(kCampaignLineUp));
    visit.ChangeCard(card);
    Corpsmem& member = *members.add_corpsmem();
    member.set_c_id(kCampaignLineUp);
    member.set_uid(visit.role.uid);
    member.set_card_id(card.id());
    member.set_is_order(general == generals.front());
  }
}

/// Beside his line-up he has all other generals, each at the highest level of some quality.
void GiveAllGenerals(Visit& visit) {
  GiveLineUp(kVeteranLineUp, visit);
  int count = 0;
  for (const int general : Generals(visit.realm.rows)) {
    if (std::ranges::count(kVeteranLineUp, general)) continue;
    const int quality = kFirstRebornQuality - count++ % (kFirstRebornQuality - kLowestQuality + 1);
    visit.GiveCard(CardId(general, quality), std::min(HighestLevel(quality), visit.Level()));
  }
}

/// Each feature lists what a start owns in `starts/NAME/gifts/FEATURE.txt`.
void GiveGifts(Visit& visit) {
  const std::string folder = visit.realm.files + "/starts/" + visit.role.start + "/gifts";
  for (const std::string& file : engine::Files::List(folder, ".txt")) {
    for (const ListLine& line : ReadList(file)) visit.Give(ParseItems(line.Word(0)));
  }
}

void TurnDay(Visit& visit) {
  const int day = DayOf(visit.Now());
  int& last = visit.role.notes.Number(kLastDay);
  if (day <= last) return;
  visit.daysPassed = day - std::exchange(last, day);
  visit.lastDay = std::exchange(visit.role.today, {});
  visit.ChangeMain().set_login_day(visit.Main().login_day() + 1);
  for (const auto& step : visit.realm.hooks.days) step(visit);
  ForgetOldRounds(visit);
  visit.daysPassed = 0;
  visit.lastDay = {};
}

/// What grows up to a limit at each full interval of the clock. Returns how much has grown since
/// `last`, and moves that to the latest step.
int Grown(int has, int limit, int interval, int step, int now, int& last) {
  if (interval <= 0) return 0;
  const int64_t steps = last == 0 ? 0 : now / interval - last / interval;
  last = now / interval * interval;
  return int(std::clamp<int64_t>(steps * step, 0, std::max(limit - has, 0)));
}

/// A role follows the device's clock, also back by up to a day. If the clock is further behind him,
/// it is wrong now or was wrong before: he keeps his date, and his days go on from there. Those on
/// which he stays away are left out, so that the clock catches up with him.
void KeepGoing(Visit& visit) {
  constexpr int kShortBreak = 6 * kHour;  // after which his days stay as they are
  Notes& notes = visit.role.notes;
  int& kept = notes.Number(kDaysKept);
  // Older saves hold skipped seconds and kept weeks as one number.
  const int both = std::max(std::exchange(notes.Number("world/secondsAhead"), 0), 0);
  notes.Number(kSecondsAhead) += both % kWeek;
  kept += both / kWeek * 7;

  const int before = std::exchange(kept, 0);
  const int onDevice = visit.Now(), seen = visit.Main().action_time();  // or a little later
  const int64_t away = int64_t(before) * kDay + onDevice - seen;
  const bool wasPutBack = away < -kHour;
  if (before != 0 && !wasPutBack && away < kShortBreak) {
    kept = before;
    return;
  }
  if (onDevice < seen - kDay) {
    const int today = DayOf(onDevice), day = DayOf(seen);
    kept = std::clamp(today + before, day, day + 1) - today;
  }
  if (!wasPutBack && kept == before) return;
  ComeBack(visit);  // from here on he is seen at his new time
  int& last = notes.Number(kLastDay);
  last = std::min(last, DayOf(visit.Now()));  // a day that began too early will begin again
  SendToLogin("设备时间已改", visit);
}

}  // namespace

std::string StartOf(const std::string& zone, const Realm& realm) {
  const auto facts = engine::Files::Read(realm.files + "/platform.json");
  const auto zones = nlohmann::json::parse(facts.value_or("{}")).at("zones");
  for (const auto& one : zones) {
    if (one.at("sname") == zone) return one.value("start", "");
  }
  return "";
}

bool IsReadyMade(const std::string& start, Realm& realm) {
  return !Kept(realm.game, start).Read(Msg::Requsermain_Pb).name().empty();
}

Role& BeginRole(Realm& realm, const Accounts::Session& owner, const std::string& name,
                int country) {
  Role& role = realm.roles.Create(owner.account, owner.zone, StartOf(owner.zone, realm));
  Visit visit(realm, role);
  Resusermain_Pb& main = visit.ChangeMain();
  if (main.name().empty()) {
    main.set_name(name);
    main.set_country(country);
  }
  const auto& firstGenerals = kFirstGenerals[std::clamp(main.country(), 1, 3) - 1];
  main.set_head("g_" + std::to_string(firstGenerals[0]));
  main.set_register_time(visit.Now() - (role.IsVeteran() ? kVeteranDays * kDay : 0));
  main.set_open_server_day(
      engine::WallTime::At(main.register_time(), kServerZone).Text("yyyy-MM-dd"));
  role.notes.Number(kLastDay) = DayOf(visit.Now());
  if (role.IsNewcomer()) GiveLineUp(firstGenerals, visit);
  if (role.IsVeteran()) GiveAllGenerals(visit);
  GiveGifts(visit);
  for (const auto& step : realm.hooks.starts) step(visit);
  RetellCards(visit);
  role.news.clear();
  realm.roles.Save(role);
  return role;
}

void SendToLogin(const std::string& why, Visit& visit) {
  Resreport_Pb report;
  report.set_reportmsg(std::to_string(LoginExpired));
  report.add_args(why);
  report.set_serial(0);
  visit.Tell(Msg::Resreport_Pb, report);
}

void ComeBack(Visit& visit) {
  Rows& rows = visit.realm.rows;
  const Resusermain_Pb& main = visit.Main();
  const auto level = rows.Find("DB/user_lv", main.lv(), "lv");
  int staminaTime = main.action_time(), pointTime = main.skill_point_time();
  const int stamina = Grown(main.action(), level ? level->Int("max_action") : 0,
                            rows.Setting("add_action_interval"),
                            rows.Setting("action_interval_add_num"), visit.Now(), staminaTime);
  const int points =
      Grown(main.skill_point(),
            rows.Setting("skill_point_upper_limit") + VipRight("skill_point_max_value", visit),
            rows.Setting("add_skill_point_interval"), rows.Setting("skill_point_interval_add_num"),
            visit.Now(), pointTime);
  if (staminaTime == main.action_time() && pointTime == main.skill_point_time()) return;
  visit.ChangeMain().set_action_time(staminaTime);
  visit.ChangeMain().set_skill_point_time(pointTime);
  visit.Give({{ItemType::Action, 0, stamina}, {ItemType::SkillPoint, 0, points}});
}

void CatchUp(Visit& visit) {
  KeepGoing(visit);
  TurnDay(visit);
  ComeBack(visit);
}

void Beat(Realm& realm) {
  const std::unique_lock held(realm.lock, std::try_to_lock);
  const int now = realm.clock.Seconds();
  if (!held || realm.hooks.beats.empty()) return;
  const int before = std::exchange(realm.lastBeat, now);
  if (before == now) return;
  const bool hasJumped = now < before || now > before + kMinute;  // the device's clock was set
  for (Role* role : realm.roles.All()) {
    if (!role->isPresent) continue;
    if (hasJumped) Visiting(realm, *role, KeepGoing);
    for (const auto& beat : realm.hooks.beats) Visiting(realm, *role, beat);
  }
}

void Visiting(Realm& realm, Role& role, const Hooks::Step& change) {
  Visit visit(realm, role);
  const auto run = [&] {
    change(visit);
    if (role.HasChanged()) RetellCards(visit);
  };
  if (!engine::Guarded(run, [&] { return "the local world, with player " + role.uid; }))
    role.Undo();
  realm.roles.Save(role);
}

}  // namespace game::world
