// Who is who in the state war: medals, ranks and posts.
#include "net/messages/Battle.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"

namespace game::world {

std::string WarSettingText(const Visit& visit, std::string_view name) {
  for (const Row& setting : visit.realm.rows.All("CountryDB/config")) {
    if (setting.Text("name") == name) return setting.Text("value");
  }
  return "";
}

int WarSetting(const Visit& visit, std::string_view name) {
  return ToInt(WarSettingText(visit, name));
}

int WarCountryOf(const Visit& visit) { return std::as_const(visit.role.notes).Number(kWarCountry); }

PBCountry::Rescommon_Pb WarSays(int is_ok) {
  PBCountry::Rescommon_Pb reply;
  reply.set_is_ok(is_ok);
  return reply;
}

std::vector<std::string> LinesOfLog(const std::string& log) { return SplitText(log, '^'); }

void AddToLog(std::string& log, const std::string& line) {
  constexpr size_t kMostLines = 30;
  std::vector<std::string> older = LinesOfLog(log);
  older.resize(std::min(older.size(), kMostLines - 1));
  log = line;
  for (const std::string& one : older) log += "^" + one;
}

Fighter::Fighter(const Visit& visit, const Lord* lord)
    : name(lord ? lord->name : visit.Main().name()),
      head(lord ? lord->Head() : visit.Main().head()),
      zone(visit.role.zone),
      quality(lord ? lord->quality : visit.Main().head_quality()),
      level(lord ? lord->level : visit.Level()),
      vipLevel(lord ? lord->vipLevel : visit.Main().vip_lv()),
      country(lord ? lord->country : WarCountryOf(visit)),
      side(lord ? SideOf(visit, *lord) : SideOf(visit)) {
  std::erase_if(zone, [](char letter) { return letter < '0' || letter > '9'; });
}

std::string Fighter::Members() const {
  std::string members;
  for (const ProtocolBuf::Generalinfo_Pb& general : side.generals) {
    members += Format("{0}{1}:{2}:{3}", members.empty() ? "" : "|", general.c_id(), general.lv(),
                      int(general.id() == side.leader));
  }
  return members;
}

int MedalsADay(const Lord& lord) { return lord.level * lord.level / 16; }

std::vector<Ranked> MedalRanking(const Visit& visit, int country) {
  const int day = visit.DaysOpen() % kDaysOfSeason + 1;
  std::vector<Ranked> ranking = visit.realm.cast.Ranking(
      [=](const Lord& lord) { return MedalsADay(lord) * day; }, visit.role.notes.Number(kMedals));
  std::erase_if(ranking, [&](const Ranked& one) {
    return country != 0 && (one.lord ? one.lord->country : WarCountryOf(visit)) != country;
  });
  for (int rank = 0; Ranked & one : ranking) one.rank = ++rank;
  return ranking;
}

/// A post's `need_rank` is the lowest rank that holds it.
int PostOfRank(const Visit& visit, int rank) {
  for (const Row& post : visit.realm.rows.All("CountryDB/country_offer")) {
    if (rank <= post.Int("need_rank")) return post.Int("id");
  }
  return 0;
}

int PostOf(const Visit& visit, const Lord* lord) {
  const int country = lord ? lord->country : WarCountryOf(visit);
  if (country == 0) return 0;
  const std::vector<Ranked> ranking = MedalRanking(visit, country);
  return PostOfRank(visit, std::ranges::find(ranking, lord, &Ranked::lord)->rank);
}

}  // namespace game::world
