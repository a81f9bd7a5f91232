// Attacks on the state war's cities. They are paid for when they end, so that a fight that cannot
// be reported costs nothing.
#include "net/messages/Battle.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Errands.h"

namespace game::world {
namespace {

constexpr const char *kFoughtLord = "state/fight/lord", *kFoughtCity = "state/fight/city";
constexpr Report kCityIsOurs{2902}, kCityIsFar{2903}, kCityIsRebuilt{2904}, kDefenderIsGone{2905},
    kCityIsGuarded{2906}, kBaseIsLost{2914};

/// What an attack brings. The kinds are numbered as in the player's log.
enum AttackKind { DefenderBeaten = 1, DefenderHeld = 2, WallsStormed = 3 };
struct Outcome {
  AttackKind kind;
  int damage, medals, feats, coins, morale;
};
constexpr Outcome kDefenderHeld{DefenderHeld, 20, 5, 10, 0, 40};
constexpr Outcome kWallsStormed{WallsStormed, 100, 10, 20, 1000, 5};

/// The stronger he was, the more it brings.
Outcome Beaten(const Lord& defender) {
  const int level = defender.level;
  return {DefenderBeaten, 100, 15 + level / 2, 25 + level / 2, 1000 + 50 * level, 10};
}
constexpr int kMedalsOfConquest = 80;

int Raised(int value, int percent) { return int(int64_t(value) * (100 + percent) / 100); }

void Strengthen(Side& side, int attackPercent, int lifePercent) {
  for (ProtocolBuf::Generalinfo_Pb& general : side.generals) {
    general.set_atk(Raised(general.atk(), attackPercent));
    general.set_red(Raised(general.red(), lifePercent));
    general.set_max_red(Raised(general.max_red(), lifePercent));
  }
}

/// Refuses, and returns false, unless he may attack this defender (null = an empty city) there now.
bool MayAttack(Visit& visit, int city, const Lord* defender) {
  const auto refuse = [&](Report why) { return visit.Refuse(why), false; };
  if (!AreNeighbours(visit, PlayersCity(visit), city)) return refuse(kCityIsFar);
  const PBCountry::Citys state = CityState(visit, city);
  if (state.country() == WarCountryOf(visit)) return refuse(kCityIsOurs);
  if (visit.Now() < state.can_atk_time()) return refuse(kCityIsRebuilt);
  const std::vector<const Lord*> guards = Garrison(visit, city);
  if (!defender && !guards.empty()) return refuse(kCityIsGuarded);
  if (defender && std::ranges::count(guards, defender) == 0) return refuse(kDefenderIsGone);
  return CanAffordAttack(visit);
}

void HandOver(PBCountry::Citys& city, int winner, Visit& visit) {
  const int id = city.city(), loser = city.country();
  city.set_country(winner);
  city.set_hp(CityRow(visit, id).value().Int("max_hp"));
  city.set_can_atk_time(visit.Now() + WarSetting(visit, "city_reset_time") * kMinute);
  std::string& log = visit.role.notes.Text(kWarLog);
  AddToLog(log, Format("2|{0}|{1}|{2}", id, loser, visit.Now()));
  AddToLog(log, Format("1|{0}|{1}|{2}", id, winner, visit.Now()));

  ChatServer& chat = visit.realm.warChat;
  const std::string change = Format("citychange|{0}|{1}|{2}", id, loser, winner);
  chat.Say("202|0|0|" + change);
  chat.LeaveOnChannel("0", "0", visit.role.uid, change);
}

void Conquer(Visit& visit, PBCountry::Citys& city) {
  HandOver(city, WarCountryOf(visit), visit);
  ++visit.role.today.Number(kCitiesTaken);
  visit.realm.warChat.Say(Format("202|0|0|tips|17|{0}|{1}", visit.Main().name(),
                                 CityRow(visit, city.city()).value().Text("name")));
}

/// With his morale gone he falls back to his capital.
void LoseMorale(Visit& visit, int morale) {
  int& lost = visit.role.today.Number(kMoraleLost) += morale;
  if (lost < WarSetting(visit, "reset_max_hp")) return;
  lost = 0;
  PlayersCity(visit) = CapitalOf(visit, WarCountryOf(visit));
}

void Settle(Visit& visit, int id, const Lord* defender, const Outcome& outcome) {
  if (!PayForAttack(visit)) return;
  Notes &notes = visit.role.notes, &today = visit.role.today;
  PBCountry::Citys city = CityState(visit, id);
  const int damage =
      std::min(Raised(outcome.damage, PercentOf(WarEffect::Siege, visit, id)), city.hp());
  const bool falls = damage == city.hp();
  Items spoils{{ItemType::Feats, 0, Raised(outcome.feats, PercentOf(WarEffect::Feats, visit, id))}};
  if (outcome.coins > 0) spoils.emplace_back(ItemType::Coin, 0, outcome.coins);
  visit.Give(spoils);

  if (outcome.kind == DefenderBeaten) {
    MarkBeaten(visit, *defender);
    ++today.Number(kDefendersBeaten);
    if (PostOf(visit, defender) != 0) ++today.Number(kOfficersBeaten);
  }
  today.Number(kWallsBroken) += damage;
  for (const char* medals : {kMedals, kDayMedals}) {
    notes.Number(medals) += outcome.medals + (falls ? kMedalsOfConquest : 0);
  }
  const Fighter foe(visit, defender);
  AddToLog(notes.Text(kOwnWarLog),
           Format("{0}||{1}|{2}|||{3}|{4}|{5}|{6}", outcome.kind, defender ? foe.name : "",
                  foe.zone, id, city.country(), damage, visit.Now()));
  LoseMorale(visit, outcome.morale);
  CountDeed(Deed::WarFight, visit);

  city.set_hp(city.hp() - damage);
  if (falls) Conquer(visit, city);
  KeepCity(visit, city);
  SayCity(visit, city);

  PBCountry::Resendwar_Pb result;
  WriteItems(spoils, *result.mutable_getitems_pb()->mutable_iteminfo());
  result.set_city_hp(damage);
  visit.Answer(WarMsg::Resendwar_Pb, result);
}

/// An attack on an empty city has no fight: its result follows the answer at once.
void StartAttack(const PBCountry::Reqgetdfdcorps_Pb& asked, Visit& visit) {
  const Lord* defender = visit.realm.cast.Find(asked.dfd_uid());
  if (!MayAttack(visit, asked.id(), defender)) return;
  visit.Answer(WarMsg::Resstartwar_Pb, BeginWarFight(visit, defender, asked.id()));
  if (!defender) Settle(visit, asked.id(), nullptr, kWallsStormed);
}

void EndAttack(const PBCountry::Reqendwar_Pb& report, Visit& visit) {
  const auto city = EndWarFight(visit, report.id());
  const Lord* defender = visit.realm.cast.Find(report.id());
  if (!city || !defender) return visit.Refuse();
  if (!AreNeighbours(visit, PlayersCity(visit), *city)) return visit.Refuse(kBaseIsLost);
  if (!MayAttack(visit, *city, defender)) return;
  Settle(visit, *city, defender, IsWon(report) ? Beaten(*defender) : kDefenderHeld);
}

}  // namespace

PBCountry::Resstartwar_Pb BeginWarFight(Visit& visit, const Lord* defender, int city) {
  using enum WarEffect;
  const auto percent = [&](WarEffect effect) { return PercentOf(effect, visit, city); };
  Side ours = SideOf(visit);
  Strengthen(ours, percent(OwnAttack) - percent(OwnAttackLoss), percent(OwnLife));
  std::optional<Side> theirs;
  if (defender) {
    Strengthen(theirs.emplace(SideOf(visit, *defender)), percent(FoeAttack), percent(FoeLife));
  }
  visit.role.notes.Text(kFoughtLord) = defender ? defender->uid : "";
  visit.role.notes.Number(kFoughtCity) = city;

  PBCountry::Resstartwar_Pb start;
  CopyForWarServer(Fight(ours, theirs), *start.mutable_warcorpsinfo_pb());
  start.set_id(defender ? defender->uid : "0");
  start.set_name(defender ? defender->name : "");
  start.set_city(city);
  return start;
}

std::optional<int> EndWarFight(Visit& visit, const std::string& defender) {
  const std::string fought = std::exchange(visit.role.notes.Text(kFoughtLord), "");
  if (fought.empty() || fought != defender) return {};
  return visit.role.notes.Number(kFoughtCity);
}

bool IsWon(const PBCountry::Reqendwar_Pb& report) { return ToInt(report.endwar_pb().star()) > 0; }

/// The lords win back one of the cities that he has taken: the more there are, the surer.
void LoseCityAtNight(Visit& visit) {
  std::vector<int> taken;
  int foreign = 0;
  for (const Row& row : visit.realm.rows.All("CountryDB/city_list")) {
    const int id = row.Int("id");
    if (row.Int("country") == WarCountryOf(visit)) continue;
    ++foreign;
    if (CityState(visit, id).country() == WarCountryOf(visit)) taken.push_back(id);
  }
  if (taken.empty() || visit.Chance(foreign) >= std::ssize(taken)) return;
  PBCountry::Citys city = CityState(visit, taken[size_t(visit.Chance(int(taken.size())))]);
  HandOver(city, CityRow(visit, city.city())->Int("country"), visit);
  KeepCity(visit, city);
  SayCity(visit, city);
}

void AddCityFights(Handlers& handlers) {
  handlers.On(WarMsg::Reqstartwar_Pb, StartAttack);
  handlers.On(WarMsg::Reqendwar_Pb, EndAttack);
}

}  // namespace game::world
