#include "features/country_war/model/WarWeek.h"

namespace game {

int WarWeek::StageAt(WeekTime now) {
  std::optional<country_war_statusInfo> latest;
  for (const auto& stage : All<country_war_statusInfo>()) {
    if (stage.start <= now && (!latest || stage.start >= latest->start)) latest = stage;
  }
  return latest ? latest->id : kNoStage;
}

bool WarWeek::checkIsStatusCountry(int stage, int country) {
  const auto theater = Find<country_war_theaterInfo>(TheaterOf(stage));
  return theater && theater->Has(country);
}

std::optional<StageTurn> StageTurn::After(int stage) {
  const auto current = Find<country_war_statusInfo>(stage);
  if (!current) return {};
  const auto next = Find<country_war_statusInfo>(stage + 1);
  return StageTurn{current->end, next ? next->start : current->end};
}

}  // namespace game
