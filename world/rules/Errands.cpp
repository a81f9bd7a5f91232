#include "world/rules/Errands.h"

#include "engine/text/Format.h"
#include "world/rules/Calendar.h"
#include "world/rules/DeedCounts.h"

namespace game::world {
namespace {

/// The errands have a day of their own, which begins at a set hour.
void TurnErrandDay(Visit& visit) {
  const int day = DayOf(visit.Now() - visit.realm.rows.Setting("errand_refresh_hour") * kHour);
  Notes& notes = visit.role.notes;
  if (notes.Number("errands/day") == day) return;
  const auto isOfErrands = [](const auto& note) { return note.first.starts_with("errands/"); };
  std::erase_if(notes.numbers, isOfErrands);
  std::erase_if(notes.texts, isOfErrands);
  notes.Number("errands/day") = day;
}

}  // namespace

std::vector<Errand> Errand::All(Visit& visit) {
  TurnErrandDay(visit);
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
