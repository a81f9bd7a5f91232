// The state war's map: the way in, the cities and who stands in them, and marching.
#include "net/messages/Battle.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"

namespace game::world {
namespace {

constexpr const char* kCityTable = "CountryDB/city_list";
constexpr int kCapital = 1, kWalledCity = 2, kTown = 3;  // city_type
constexpr Report kWayIsCut{2901};

std::string BeatenNote(const Lord& lord) { return "state/beaten/" + lord.uid; }

/// A country's weakest lords guard its towns, the next its cities, all others its capital.
int StationOf(const Visit& visit, const Lord& lord) {
  auto weaker = std::ranges::count_if(visit.realm.cast.Lords(), [&](const Lord& other) {
    return other.country == lord.country && &other < &lord;
  });
  for (const auto& [type, guards] : {std::pair(kTown, 2), std::pair(kWalledCity, 4)}) {
    for (const Row& city : visit.realm.rows.All(kCityTable)) {
      if (city.Int("country") != lord.country || city.Int("city_type") != type) continue;
      if ((weaker -= guards) < 0) return city.Int("id");
    }
  }
  return CapitalOf(visit, lord.country);
}

/// The lot falls on the country that he serves at home, so that he meets his own people here.
void TellUser(const PBCountry::Reqgetusermain_Pb&, Visit& visit) {
  Notes& notes = visit.role.notes;
  const bool isNew = WarCountryOf(visit) == 0;
  if (isNew) notes.Number(kWarCountry) = std::clamp(visit.Main().country(), 1, kWarCountries);
  const int country = WarCountryOf(visit);

  const PBCountry::Resgetusermove_Pb moves = MovePoints(visit);
  PBCountry::Resgetusermain_Pb user;
  user.set_uid(visit.role.uid);
  user.set_action(ActionPoints(visit));
  user.set_move(moves.move());
  user.set_move_time(moves.move_time());
  user.set_hp(WarSetting(visit, "reset_max_hp") - visit.role.today.Number(kMoraleLost));
  user.set_city(PlayersCity(visit));
  user.set_medal(notes.Number(kMedals));
  user.set_post(PostOf(visit, nullptr));
  user.set_buy_action_num(PurchasesToday(visit, true));
  user.set_buy_move_num(PurchasesToday(visit, false));
  user.set_addcountry(Format("{0}|{1}", int(isNew), country));
  visit.Answer(WarMsg::Resgetusermain_Pb, user);

  for (const Lord& lord : visit.realm.cast.Lords()) {
    visit.realm.warChat.SetAnswer(lord.uid, lord.Says(lord.sentence));
  }
  const Lord* ruler = MedalRanking(visit, country).front().lord;
  if (!isNew || !ruler) return;
  visit.realm.warChat.LeaveOnChannel(Format("10{0}", country), ruler->uid, visit.role.uid,
                                     ruler->Says("又添一员大将！先取边上的小城，再图大郡。"));
}

void TellCities(Visit& visit) {
  PBCountry::Resgetcitylist_Pb list;
  for (const Row& city : visit.realm.rows.All(kCityTable)) {
    *list.add_citys() = CityState(visit, city.Int("id"));
  }
  visit.Answer(WarMsg::Resgetcitylist, list);
}

/// Whoever is listed can be attacked, so `can_atk` leaves nobody out.
void TellGarrison(const PBCountry::Reqgetcityuser_Pb& asked, Visit& visit) {
  constexpr int kPerPage = 4;
  std::vector<const Lord*> there = Garrison(visit, asked.id());
  if (PlayersCity(visit) == asked.id()) there.insert(there.begin(), nullptr);
  const int count = int(there.size()), pages = (count + kPerPage - 1) / kPerPage;
  const int page = std::clamp(asked.page(), 1, std::max(pages, 1));

  PBCountry::Resgetcityuser_Pb answer;
  answer.set_count_num(count);
  answer.set_count_page(pages);
  answer.set_page(page);
  answer.set_can_atk(asked.can_atk());
  for (int i = (page - 1) * kPerPage; i < std::min(page * kPerPage, count); ++i) {
    const Fighter fighter(visit, there[size_t(i)]);
    PBCountry::Users& user = *answer.add_users();
    fighter.Sign(user);
    user.set_mem(fighter.Members());
    user.set_rank(i + 1);
    user.set_score(fighter.side.power.score);
    user.set_post(PostOf(visit, there[size_t(i)]));
  }
  visit.Answer(WarMsg::Resgetcityuser_Pb, answer);
}

/// Refuses, and returns nothing, if the uid is neither a lord's nor the player's.
std::optional<Fighter> FindFighter(const std::string& uid, Visit& visit) {
  const Lord* lord = visit.realm.cast.Find(uid);
  if (lord || uid == visit.role.uid) return Fighter(visit, lord);
  visit.Refuse();
  return {};
}

void TellLineUp(const PBCountry::Reqgetdfdcorps_Pb& asked, Visit& visit) {
  const auto fighter = FindFighter(asked.dfd_uid(), visit);
  if (!fighter) return;
  const auto& goddess = fighter->side.goddess;
  PBCountry::Resgetdfdcorps_Pb answer;
  fighter->Sign(answer);
  answer.set_lv(fighter->level);
  answer.set_vip_lv(fighter->vipLevel);
  answer.set_head(fighter->head);
  answer.set_head_quality(fighter->quality);
  answer.set_m_title(0);
  answer.set_score(fighter->side.power.score);
  answer.set_mem(fighter->Members());
  answer.set_goddess(
      goddess ? Format("{0}:{1}:{2}", goddess->g_id(), goddess->lv(), goddess->star()) : "0:0:0");
  visit.Answer(WarMsg::Resgetdfdcorps_Pb, answer);
}

void TellProfile(const PBCountry::Reqonlyuid_Pb& asked, Visit& visit) {
  const auto fighter = FindFighter(asked.id(), visit);
  if (!fighter) return;
  PBCountry::Reschatuser_Pb answer;
  fighter->Sign(answer);
  answer.set_head(fighter->head);
  answer.set_head_quality(fighter->quality);
  visit.Answer(WarMsg::Resgetuserinfo, answer);
}

void March(const PBCountry::Reqmovetocity_Pb& asked, Visit& visit) {
  const std::vector<int> route = ParseInts(asked.move_ids());
  int& city = PlayersCity(visit);
  if (route.empty()) return visit.Refuse(kWayIsCut);
  for (const int next : route) {
    if (!AreNeighbours(visit, city, next) ||
        CityState(visit, next).country() != WarCountryOf(visit)) {
      return visit.Refuse(kWayIsCut);
    }
    city = next;
  }
  if (!PayMovePoints(visit, int(route.size()) * WarSetting(visit, "move_need"))) return;
  if (city == CapitalOf(visit, WarCountryOf(visit))) visit.role.today.Number(kMoraleLost) = 0;
  visit.Answer(WarMsg::Resmovetocity_Pb, WarSays(city));
}

}  // namespace

std::optional<Row> CityRow(const Visit& visit, int city) {
  return visit.realm.rows.Find(kCityTable, city);
}

/// The role keeps only the cities that differ from the table.
PBCountry::Citys CityState(const Visit& visit, int city) {
  const auto& kept = visit.role.war.Read(WarMsg::Reqgetcitylist).citys();
  const auto changed = std::ranges::find(kept, city, &PBCountry::Citys::city);
  if (changed != kept.end()) return *changed;
  const Row row = CityRow(visit, city).value();
  PBCountry::Citys state;
  state.set_city(city);
  state.set_country(row.Int("country"));
  state.set_hp(row.Int("max_hp"));
  state.set_can_atk_time(0);
  return state;
}

void KeepCity(Visit& visit, const PBCountry::Citys& state) {
  auto& kept = *visit.role.war.Change(WarMsg::Reqgetcitylist).mutable_citys();
  const auto known = std::ranges::find(kept, state.city(), &PBCountry::Citys::city);
  (known != kept.end() ? *known : *kept.Add()) = state;
}

void SayCity(Visit& visit, const PBCountry::Citys& state) {
  visit.realm.warChat.Say(
      Format("202|0|0|cityhp|{0}|{1}|{2}", state.city(), state.country(), state.hp()));
}

void GiveCitiesBack(Visit& visit) {
  const auto changed = visit.role.war.Read(WarMsg::Reqgetcitylist).citys();
  visit.role.war.Change(WarMsg::Reqgetcitylist).Clear();
  for (const PBCountry::Citys& city : changed) SayCity(visit, CityState(visit, city.city()));
}

bool AreNeighbours(const Visit& visit, int from, int to) {
  const auto row = CityRow(visit, from);
  return row && CityRow(visit, to) && std::ranges::count(ParseInts(row->Text("around")), to) > 0;
}

int CapitalOf(const Visit& visit, int country) {
  const auto capital =
      visit.realm.rows.FindWhere(kCityTable, {{"country", country}, {"city_type", kCapital}});
  return capital ? capital->Int("id") : 0;
}

int& PlayersCity(Visit& visit) {
  int& city = visit.role.notes.Number("state/city");
  if (!CityRow(visit, city) || CityState(visit, city).country() != WarCountryOf(visit)) {
    city = CapitalOf(visit, WarCountryOf(visit));
  }
  return city;
}

int CitiesHeldBy(const Visit& visit, int country) {
  return int(std::ranges::count_if(visit.realm.rows.All(kCityTable), [&](const Row& city) {
    return CityState(visit, city.Int("id")).country() == country;
  }));
}

std::vector<const Lord*> Garrison(const Visit& visit, int city) {
  std::vector<const Lord*> lords;
  if (!CityRow(visit, city)) return lords;
  const int owner = CityState(visit, city).country();
  for (const Lord& lord : visit.realm.cast.Lords()) {
    if (lord.country != owner || std::as_const(visit.role.today).Number(BeatenNote(lord))) continue;
    if (StationOf(visit, lord) == city) lords.push_back(&lord);
  }
  return lords;
}

void MarkBeaten(Visit& visit, const Lord& lord) { visit.role.today.Number(BeatenNote(lord)) = 1; }

void RepairCities(Visit& visit) {
  for (const Row& row : visit.realm.rows.All(kCityTable)) {
    PBCountry::Citys city = CityState(visit, row.Int("id"));
    if (city.hp() >= row.Int("max_hp")) continue;
    city.set_hp(std::min(city.hp() + row.Int("add_hp"), row.Int("max_hp")));
    KeepCity(visit, city);
  }
}

void AddWarMap(Handlers& handlers) {
  handlers.On(WarMsg::Reqisfirstadd, [](const PBCountry::Reqgetusermain_Pb&, Visit& visit) {
    visit.Answer(WarMsg::Resisfirstadd, WarSays(WarCountryOf(visit) == 0));
  });
  handlers.On(WarMsg::Reqgetusermain_Pb, TellUser);
  handlers.On(WarMsg::Reqgetcitylist, TellCities);
  handlers.On(WarMsg::Reqgetcityuser_Pb, TellGarrison);
  handlers.On(WarMsg::Reqgetdfdcorps_Pb, TellLineUp);
  handlers.On(WarMsg::Reqgetuserinfo, TellProfile);
  handlers.On(WarMsg::Reqmovetocity_Pb, March);
  // Both servers read the same line-up here, so there is nothing to copy.
  handlers.On(WarMsg::Requpusercorps,
              [](Visit& visit) { visit.Answer(WarMsg::Resupusercorps, WarSays(1)); });
}

}  // namespace game::world
