#include "world/rules/Errands.h"

#include "app/text/Summed.h"
#include "engine/text/Format.h"
#include "world/rules/Calendar.h"
#include "world/rules/DeedCounts.h"
#include "world/rules/Mail.h"
#include "world/rules/Unlocks.h"

namespace game::world {

/// Finished errands count for the chests as if he had claimed them. Below the level of the errands
/// he has missed nothing.
Items Errand::Missed(Visit& visit) {
  constexpr int kErrandsUnlock = 3;
  if (!HasUnlocked(kErrandsUnlock, visit)) return {};
  Items missed;
  int liveness = 0;
  for (const Errand& errand : Noted(visit)) {
    if (!errand.IsFinished()) continue;
    liveness += errand.row.Int("liveness");
    if (!errand.IsClaimed()) missed = Summed(missed, errand.row.ItemsIn("reward"));
  }
  return Summed(missed, LivenessChests(liveness, visit).TakeMissed(visit));
}

void Errand::TurnDay(Visit& visit) {
  const int day = DayOf(visit.Now() - visit.realm.rows.Setting("errand_refresh_hour") * kHour);
  Notes& notes = visit.role.notes;
  if (notes.Number("errands/day") == day) return;
  MailMissed("每日差事", Missed(visit), visit);
  const auto isOfErrands = [](const auto& note) { return note.first.starts_with("errands/"); };
  std::erase_if(notes.numbers, isOfErrands);
  std::erase_if(notes.texts, isOfErrands);
  notes.Number("errands/day") = day;
}

Ladder LivenessChests(int liveness, const Visit& visit) {
  std::vector<Row> chests;
  for (const Row& chest : visit.realm.rows.All("DB/liveness_reward_list")) {
    const int level = chest.Int("level");
    if (level > visit.Level()) continue;
    if (!chests.empty() && chests.back().Int("level") < level) chests.clear();
    if (chests.empty() || chests.back().Int("level") == level) chests.push_back(chest);
  }
  return Ladder::OfRows(chests, "need_liveness", liveness, "errands/chests");
}

std::vector<Errand> Errand::All(Visit& visit) {
  TurnDay(visit);
  return Noted(visit);
}

std::vector<Errand> Errand::Noted(Visit& visit) {
  std::vector<Errand> all;
  for (const Row& row : visit.realm.rows.All("DB/errand")) all.push_back({row, visit.role.notes});
  return all;
}

int& Errand::Note(const char* what) const {
  return notes.Number(engine::Format("errands/{0}/{1}", row.Int("id"), what));
}

void Errand::Advance(int times) {
  Note("count") += std::clamp(times, 0, row.Int("condition_value") - Note("count"));
}

ProtocolBuf::Erranditem Errand::Record() const {
  ProtocolBuf::Erranditem record;
  record.set_e_id(row.Int("id"));
  record.set_status(IsFinished());
  record.set_completion_status(
      engine::Format("{0}:{1}", Note("count"), row.Int("condition_value")));
  return record;
}

void CountDeed(Deed deed, Visit& visit, int times) {
  TallyDeed(int(deed), times, visit);
  ProtocolBuf::Resuperranditem_Pb news;
  news.set_is_new(0);
  for (Errand& errand : Errand::All(visit)) {
    if (errand.row.Int("type") != int(deed) || errand.IsFinished()) continue;
    errand.Advance(times);
    *news.add_erranditem() = errand.Record();
  }
  if (!news.erranditem().empty()) visit.Tell(Msg::Resuperranditem_Pb, news);
}

}  // namespace game::world
