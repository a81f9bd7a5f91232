#include "features/country_war/model/WarResults.h"

#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

using HistoryLines = std::array<HistoryLine, 3>;

/// Deals out three places of which exactly two are equal.
HistoryLines PlaceShared(int first, int second) {
  if (first == 1 && second == 1) return {{{0, 1}, {1, 1}, {2, 3}}};
  if (first == 1 && second == 2) return {{{0, 1}, {1, 2}, {2, 2}}};
  if (first == 1) return {{{0, 1}, {2, 1}, {1, 3}}};
  if (first == 2 && second == 1) return {{{1, 1}, {0, 2}, {2, 2}}};
  if (first == 2 && second == 2) return {{{2, 1}, {0, 2}, {1, 2}}};
  if (first == 2) return {{{{}, 1}, {0, 2}, {{}, 3}}};
  if (first == 3) return {{{1, 1}, {2, 1}, {0, 3}}};
  return {{{{}, 1}, {{}, 2}, {{}, 3}}};
}

}  // namespace

bool IsGrantedInWar(const Rescommon_Pb& reply) { return reply.is_ok() != 0; }

std::array<HistoryLine, 3> PlaceInHistory(const std::vector<int>& places) {
  if (places.size() >= 3) {
    const int a = places[0], b = places[1], c = places[2];
    if (a == b && b == c) return {{{0, 1}, {1, 1}, {2, 1}}};
    if (a == b || b == c || a == c) return PlaceShared(a, b);
  }
  HistoryLines lines{{{{}, 1}, {{}, 2}, {{}, 3}}};
  for (size_t entry = 0; entry < std::min(places.size(), lines.size()); ++entry) {
    const int place = places[entry];
    if (place < 1 || place > 3) continue;
    size_t line = size_t(place - 1);
    if (lines[line].entry && line + 1 < lines.size()) ++line;
    lines[line] = {int(entry), place};
  }
  return lines;
}

std::string SealOfVerdict(int verdict) {
  const bool isFought = verdict >= WarWon && verdict <= WarLost;
  return engine::Format("ImgCountryWar/1{0}", isFought ? verdict : int(WarVoid));
}

bool TheaterTotals::Add(int country, int points) {
  const bool isLeft = leftId == 0 || leftId == country;
  (isLeft ? leftId : rightId) = country;
  (isLeft ? leftTotal : rightTotal) += points;
  return isLeft;
}

std::optional<WarVerdict> TheaterTotals::VerdictFor(int country) const {
  if (country == 0 || (country != leftId && country != rightId)) return {};
  const int64_t lead = country == leftId ? leftTotal - rightTotal : rightTotal - leftTotal;
  return lead > 0 ? WarWon : lead == 0 ? WarDrawn : WarLost;
}

LaneFightReport::LaneFightReport(int round, const std::vector<CardStatus>& defenders)
    : meminfo(engine::Format("{0}|", round)) {
  int64_t life = 0, fullLife = 0;
  for (const CardStatus& defender : defenders) {
    if (defender.hp < 1) continue;
    if (life > 0) meminfo += '-';
    meminfo += engine::Format("{0}:{1}", defender.id, defender.LifeParts());
    life += defender.hp;
    fullLife += defender.hpMax;
  }
  if (fullLife == 0) return;
  const int percent = engine::ToInt32(double(life) * 100.0 / double(fullLife));
  redinfo = std::max(percent, 1);  // 0 would report the living as fallen
}

}  // namespace game
