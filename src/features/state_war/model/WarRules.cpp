#include "features/state_war/model/WarRules.h"

#include "app/Toolkit.h"
#include "app/tables/CountryDef.h"
#include "app/time/TimeMgr.h"
#include "app/tools/OrderBy.h"
#include "features/activities/model/ActivityModel.h"
#include "features/pvp/model/ServerSuffix.h"
#include "features/social/model/ChatData.h"
#include "features/state_war/model/CityInfo.h"
#include "net/messages/Shops.pb.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

constexpr TextId<> kWarSides[] = {TextId{3091}, TextId{3092}, TextId{3093}, TextId{3094}};
constexpr TextId kActionPoints{3643}, kMovePoints{3644};
constexpr TextId<2> kLogCityTaken{14181}, kLogCityLost{14182};
constexpr TextId<4> kLogDefenderBeaten{14183}, kLogDefenderHeld{14184};
constexpr TextId<3> kLogEmptyCity{14185};
constexpr TextId<2> kLogIWon{4268};
constexpr TextId<1> kLogILost{4269}, kLogIHeld{4270}, kLogIFell{4271};
constexpr TextId<3> kLogHeWon{4272}, kLogHeLost{4273}, kLogHeHeld{4274}, kLogHeFell{4275};

int ProgressIn(const PBCountry::Resgeterrandinfo_Pb& progress, std::string_view condition) {
  const std::pair<std::string_view, int> counts[] = {
      {"day_medal", progress.day_medal()},
      {"kill_num", progress.kill_num()},
      {"use_action", progress.use_action()},
      {"atk_city_hp", progress.atk_city_hp()},
      {"beat_office_num", progress.beat_office_num()}};
  for (const auto& [name, count] : counts) {
    if (name == condition) return count;
  }
  return 0;
}

std::string LoggedCity(int id) {
  const CityInfo* city = Find<CityInfo>(id);
  return city ? city->name : "";
}

}  // namespace

std::string WarCountryName(int country) {
  return country >= 1 && country <= std::ssize(kWarSides) ? Text(kWarSides[country - 1]) : "";
}

std::string PostName(int post) {
  const auto row = Find<OfferInfo>(post);
  return row ? row->name : "";
}

std::string CityEffectsText(std::string_view war_eft) {
  std::string list;
  for (const TextParts& entry : TextParts::Entries(war_eft)) {
    const auto effect = Find<swEffect>(entry.Int(0));
    if (!effect) continue;
    list +=
        (list.empty() ? "" : ",") + effect->name + effect->Sign() + entry.Text(1) + effect->Unit();
  }
  return list;
}

std::string MinutesText(int seconds) {
  const auto padded = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  return padded(seconds / 60) + ":" + padded(seconds % 60);
}

bool IsWarSeasonOver() {
  const auto season = GetModel<ActivityModel>().GetActivityByTypeOne(ActivityId::CountryWar);
  const auto end = season ? ParseLong(season->value()) : std::nullopt;
  return end && ServerNow() > *end;
}

PBCountry::Reqgetcityuser_Pb CityPage(int city, int page, bool canAttack) {
  PBCountry::Reqgetcityuser_Pb asked;
  asked.set_id(city);
  asked.set_page(page);
  asked.set_can_atk(canAttack ? 1 : 0);
  return asked;
}

PBCountry::Reqgetdfdcorps_Pb DefenderOf(int city, const std::string& uid) {
  PBCountry::Reqgetdfdcorps_Pb asked;
  asked.set_id(city);
  asked.set_dfd_uid(uid);
  return asked;
}

std::string NameOfPoints(WarPoints kind) {
  return Text(kind == WarPoints::Action ? kActionPoints : kMovePoints);
}

int WarPointsPrice(WarPoints kind, std::string_view formula, int had, int count) {
  const TextParts terms(formula, ',');
  int price = 0;
  for (int i = 1; i <= count; ++i) {
    const int n = had + i;
    if (kind != WarPoints::Action) {
      price += terms.Int(0) * n;
    } else {
      price += n < terms.Int(0) ? terms.Int(1) * n : terms.Int(2) * (n - terms.Int(3));
    }
  }
  return price;
}

std::vector<StateWarsTaskData> ListWarErrands() {
  std::vector<StateWarsTaskData> errands;
  for (const StateWarsTaskInfo& row : All<StateWarsTaskInfo>()) errands.push_back({.info = row});
  return errands;
}

void AdvanceWarErrands(std::vector<StateWarsTaskData>& errands,
                       const PBCountry::Resgeterrandinfo_Pb& progress) {
  using Errand = StateWarsTaskData;
  const std::vector<int> claimed = ParseInts(progress.over_errand_id());
  for (Errand& errand : errands) {
    errand.complete = ProgressIn(progress, errand.info.condition);
    if (std::ranges::count(claimed, errand.info.id) > 0) errand.butType = Errand::overReward;
    if (errand.butType != Errand::overReward && errand.complete >= errand.info.condition_value) {
      errand.butType = Errand::doReward;
    }
  }
  std::ranges::stable_sort(
      errands, OrderBy(Desc(&Errand::butType), Asc([](const Errand& one) { return one.info.id; })));
}

WarDayReward::WarDayReward(int base, int percent)
    : base(base), bonus(float(percent) / 100 * float(base)), total(ToInt32(float(base) + bonus)) {}

std::optional<StateWarsRewardData> RankRewardOf(StateWarsRewardData::Type type, int rank) {
  for (const StateWarsRewardData& band : Where(&StateWarsRewardData::type, type)) {
    if (band.starRank <= rank && rank <= band.endRank) return band;
  }
  return {};
}

WarLogLine WarLogLine::OfWar(std::string_view line) {
  const TextParts fields(line, '|');
  const int kind = fields.Int(0);
  const std::string time = LocalDate(fields.Int(3));
  if (kind != 1 && kind != 2) return {"", time};
  const std::string city = LoggedCity(fields.Int(1));
  const std::string country = CountryDef::GetCountryNameById(fields.Int(2));
  return {kind == 1 ? Text(kLogCityTaken, country, city) : Text(kLogCityLost, city, country), time};
}

WarLogLine WarLogLine::OfPlayer(std::string_view line) {
  const TextParts fields(line, '|');
  const int kind = fields.Int(0);
  const std::string time = LocalDate(fields.Int(9));
  if (kind < 1 || kind > 3) return {"", time};
  const std::string city = LoggedCity(fields.Int(6)), hp = PlainName(fields.Text(8));
  const std::string country = CountryDef::GetCountryNameById(fields.Int(7));
  if (kind == 3) return {Text(kLogEmptyCity, country, city, hp), time};
  const std::string player =
      PlainName(fields.Text(2)) + GetServerSuffix(fields.Text(4), fields.Text(3));
  return {Text(kind == 1 ? kLogDefenderBeaten : kLogDefenderHeld, country, city, player, hp), time};
}

WarLogLine WarLogLine::OfJingZhou(std::string_view line, bool isOwnLog) {
  const TextParts fields(line, '|');
  const bool attacks = fields.Text(0) == "1", wins = fields.Text(1) == "1";
  const auto word = [&](int field) { return PlainName(fields.Text(field)); };
  const std::string time = LocalDate(fields.Int(fields.Count() - 1));
  if (isOwnLog && attacks && wins) return {Text(kLogIWon, word(2), word(3)), time};
  if (isOwnLog) return {Text(attacks ? kLogILost : wins ? kLogIHeld : kLogIFell, word(2)), time};
  if (attacks) return {Text(wins ? kLogHeWon : kLogHeLost, word(4), word(2), word(3)), time};
  return {Text(wins ? kLogHeHeld : kLogHeFell, word(2), word(3), word(4)), time};
}

}  // namespace game
