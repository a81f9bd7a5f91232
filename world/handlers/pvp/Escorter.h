#pragma once
#include "world/handlers/pvp/PvpHandlers.h"

namespace game::world {

inline constexpr const char* kCarriages = "DB/carry_carriage";
inline constexpr const char* kRobbedLog = "escort/robbed";
inline constexpr int kLevelForEscort = 18, kLoadOfQuality = 100;

/// What talents do: the column "eft_id" of "carry_talent_eft". All count in percent.
enum class Talent { Pay = 1, Experience, Loot, ShortRest, Guard, Speed };

/// The player as one who sends carriages and robs those of others.
class Escorter {
 public:
  explicit Escorter(Visit& visit) : visit(visit) {}

  int Level() const { return levelsGained + 1; }
  bool IsOut() const { return arrival > 0; }
  /// Returns the lord who has robbed the carriage that is out, or null.
  const Lord* Robber() const {
    return IsOut() && visit.Now() >= robbedAt ? visit.realm.cast.Find(robber) : nullptr;
  }
  const Lord* Helper() const { return visit.realm.cast.Find(helper); }
  Row Carriage() const { return visit.realm.rows.Find(kCarriages, carriage).value(); }
  int Load() const { return kLoadOfQuality * Carriage().Int("qua"); }
  /// The percent that each robber takes.
  int Share() const { return visit.realm.rows.Setting("carry_intercept_deduction_num"); }

  int& TalentLevel(int id) const {
    return visit.role.notes.Number(engine::Format("escort/talent/{0}", id));
  }
  int& Points(int type) const {
    return visit.role.notes.Number(engine::Format("escort/points/{0}", type));
  }
  int Percent(Talent effect) const {
    int sum = 0;
    for (const Row& talent : visit.realm.rows.All("DB/carry_talent_eft")) {
      if (Talent(talent.Int("eft_id")) == effect)
        sum += TalentLevel(talent.Int("id")) * talent.Int("add_value");
    }
    return sum;
  }

  Visit& visit;
  Notes& notes = visit.role.notes;
  int& levelsGained = notes.Number("escort/levels");
  int& experience = notes.Number("escort/experience");  // within the level
  int& delivered = notes.Number("escort/delivered");    // today's goods, for the ranking
  int& bonusEnd = notes.Number("escort/bonusEnd");
  int& restEnd = notes.Number("escort/restEnd");  // of the rest after a robbery

  // The carriage that is out, or drawn for the next run; 0 = no carriage.
  int& carriage = notes.Number("escort/carriage");
  std::string& task = notes.Text("escort/task");
  int& arrival = notes.Number("escort/arrival");
  std::string& helper = notes.Text("escort/helper");
  std::string& robber = notes.Text("escort/robber");  // who will get through its guards
  int& robbedAt = notes.Number("escort/robbedAt");
};

/// Returns the items with each count cut to so many percent.
inline Items PercentOf(Items items, int percent) {
  for (ItemData& item : items) item.num = int(int64_t(item.num) * percent / 100);
  std::erase_if(items, [](const ItemData& item) { return item.num == 0; });
  return items;
}

}  // namespace game::world
