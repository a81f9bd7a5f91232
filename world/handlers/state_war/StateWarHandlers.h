#pragma once
#include "app/text/TextParts.h"
#include "net/messages/StateWar.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Cast.h"

namespace game::world {

using engine::Format;
using engine::ToInt;

void AddWarMap(Handlers& handlers);
void AddCityFights(Handlers& handlers);
void AddWarSupplies(Handlers& handlers);
void AddWarCamp(Handlers& handlers);
void AddJingZhou(Handlers& handlers);
void AddExploitShop(Handlers& handlers);
void AddFeatRaffle(Handlers& handlers);
void CloseWarDay(Visit& visit);
void RepairCities(Visit& visit);
void LoseCityAtNight(Visit& visit);

inline constexpr int kWarCountries = 3, kDaysOfSeason = 7;

// Notes that several handlers share.
inline constexpr const char* kWarCountry = "state/country";  // 0 until it is drawn
inline constexpr const char* kMoraleLost = "state/moraleLost";
inline constexpr const char* kMedals = "state/medals";
inline constexpr const char* kDayMedals = "state/dayMedals";  // read once more when the day ends
inline constexpr const char* kWarLog = "state/warLog";
inline constexpr const char* kOwnWarLog = "state/ownLog";
// The rest counts for today only.
inline constexpr const char* kDefendersBeaten = "state/kills";
inline constexpr const char* kOfficersBeaten = "state/officers";
inline constexpr const char* kActionUsed = "state/actionUsed";
inline constexpr const char* kWallsBroken = "state/walls";
inline constexpr const char* kCitiesTaken = "state/citiesTaken";

std::string WarSettingText(const Visit& visit, std::string_view name);
int WarSetting(const Visit& visit, std::string_view name);
int WarCountryOf(const Visit& visit);
PBCountry::Rescommon_Pb WarSays(int is_ok);

/// Refuses, and returns false, if he has too few.
bool PayFeats(Visit& visit, int price);

/// Adds a line to a log in a note. The oldest lines go.
void AddToLog(std::string& log, const std::string& line);
/// Returns its lines, the newest first.
std::vector<std::string> LinesOfLog(const std::string& log);

// --- Cities (WarMap.cpp)

/// Returns nothing if the table has no such city.
std::optional<Row> CityRow(const Visit& visit, int city);
/// The city has to be in the table.
PBCountry::Citys CityState(const Visit& visit, int city);
void KeepCity(Visit& visit, const PBCountry::Citys& state);
/// Tells an open map. If the owner is new, it asks for all cities again.
void SayCity(Visit& visit, const PBCountry::Citys& state);
/// Gives each country its cities back, as a season begins.
void GiveCitiesBack(Visit& visit);
bool AreNeighbours(const Visit& visit, int from, int to);
int CapitalOf(const Visit& visit, int country);
/// Returns the city where he stands. If it has been lost, he has fallen back to his capital.
int& PlayersCity(Visit& visit);
int CitiesHeldBy(const Visit& visit, int country);
/// The lords who stand in a city and have not been beaten today.
std::vector<const Lord*> Garrison(const Visit& visit, int city);
void MarkBeaten(Visit& visit, const Lord& lord);

// --- Points and stratagems (Supplies.cpp)

int ActionPoints(const Visit& visit);
/// Returns his move points, and when the next one is due.
PBCountry::Resgetusermove_Pb MovePoints(Visit& visit);
// These refuse, and return false, if he has too few.
bool CanAffordAttack(Visit& visit);
bool PayForAttack(Visit& visit);
bool PayMovePoints(Visit& visit, int points);
int PurchasesToday(const Visit& visit, bool ofAction);

/// The rows of the table "effect".
enum class WarEffect { OwnAttack = 1, OwnLife, Siege, Feats, FoeLife, OwnAttackLoss, FoeAttack };
/// Returns the percent that his post, his stratagems and a city (0 = without one) give together.
int PercentOf(WarEffect effect, const Visit& visit, int city);

// --- People (Standing.cpp)

/// A lord, or the player, as the war's lists show him.
struct Fighter {
  Fighter(const Visit& visit, const Lord* lord);  // null is the player

  /// Returns "card:level:leader|...".
  std::string Members() const;
  /// Fills the fields that tell who he is and from which zone.
  void Sign(auto& record) const {
    record.set_uid(side.uid);
    record.set_name(name);
    record.set_sname(zone);
    record.set_pname("");
    record.set_from("");
  }

  std::string name, head, zone;
  int quality, level, vipLevel, country;
  Side side;
};

/// What a lord wins on each day of the season.
int MedalsADay(const Lord& lord);
/// Returns the ranking by medals of one country, or with 0 of all.
std::vector<Ranked> MedalRanking(const Visit& visit, int country);
/// Returns the post that his rank in his country gives, or 0. Null is the player.
int PostOf(const Visit& visit, const Lord* lord);
int PostOfRank(const Visit& visit, int rank);

// --- Fights (CityFights.cpp)

/// Returns the reply that begins a fight, with the effects of post, stratagems and city.
PBCountry::Resstartwar_Pb BeginWarFight(Visit& visit, const Lord* defender, int city);
/// Returns the city of the fight that was begun against this defender, and forgets that fight.
std::optional<int> EndWarFight(Visit& visit, const std::string& defender);
bool IsWon(const PBCountry::Reqendwar_Pb& report);

}  // namespace game::world
