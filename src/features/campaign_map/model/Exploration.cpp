/*
 * Works out the chance, the rewards and the timing of exploration tasks from their table rows and
 * the server's slot records. ExplorersOf turns a slot's text into generals, whom ChanceOf weighs
 * against the task; PickExplorers borrows the list of wanted professions from ChanceOf to propose
 * cards. ExploreProgress combines the milestones of a task with the times of its slot. Nothing
 * here holds state, so callers pass in the current time and the cards.
 */
#include "features/campaign_map/model/Exploration.h"

#include "app/Toolkit.h"
#include "app/text/UnitTexts.h"
#include "cards/model/QualityInfo.h"

namespace game {

// --- A task's row

std::vector<int> ExploreTaskInfo::Milestones() const {
  std::vector<int> minutes;
  for (const TextParts& milestone : TextParts::Entries(need_time))
    minutes.push_back(milestone.Int(2));
  return minutes;
}

int ExploreTaskInfo::Minutes() const {
  const std::vector<int> minutes = Milestones();
  return minutes.empty() ? 0 : minutes.back();
}

int ExploreTaskInfo::StageAt(double elapsedMinutes) const {
  // The comparison is strict: with milestones at 60 and 120 minutes, minute 60 is still stage 0
  // and minute 61 is stage 1.
  return int(std::ranges::count_if(Milestones(), [&](int at) { return elapsedMinutes > at; }));
}

Items ExploreTaskInfo::StageReward(int stage, bool isDoubled) const {
  Items items;
  for (const TextParts& entry : TextParts::Entries(lose_reward, '|', ':', 4)) {
    if (entry.Int(0) == stage)
      items.emplace_back(entry.Int(1), entry.Int(2), entry.Int(3) * (isDoubled ? 2 : 1));
  }
  return items;
}

Items ExploreTaskInfo::ExtraReward(bool isDoubled) const {
  Items items = ParseItems(success_reward);
  for (ItemData& item : items) item.num *= isDoubled ? 2 : 1;
  return items;
}

// --- The generals

std::vector<Explorer> ExplorersOf(const ProtocolBuf::Exploreitem& slot) {
  std::vector<Explorer> generals;
  for (const TextParts& entry : TextParts::Entries(slot.card_info(), '|', ':', 3))
    generals.push_back({entry.Int(0), entry.Int(1), entry.Int(2)});
  return generals;
}

ExploreChance ChanceOf(const ExploreTaskInfo& task, const std::vector<Explorer>& generals) {
  ExploreChance chance;
  for (const TextParts& wanted : TextParts::Entries(task.profession_rand, '|', ':', 2))
    chance.professions.push_back({wanted.Int(0), wanted.Int(1)});
  int sum = task.success_rand;
  for (const Explorer& one : generals | std::views::take(kMostExplorers)) {
    // The level bonus comes before the card lookup, so a general whose card cannot be made still
    // earns it, but no bonus for quality or profession.
    if (one.level >= task.need_lv) sum += task.card_lv_rand;
    const CardRecord card = CardModel::Make({.cardid = one.cardId});
    if (!card) continue;
    if (const auto* quality = QualityInfoList::GetQualityInfoById(card->cardInfo->quality))
      sum += quality->exploreRand;
    const auto wanted = std::ranges::find_if(chance.professions, [&](const WantedProfession& it) {
      // A wish that is already ticked is passed over. Two generals of one profession therefore
      // need two such wishes to earn the bonus twice, and one general fills at most one wish.
      return !it.isTick && it.profession == card->generalInfo->profession;
    });
    if (wanted == chance.professions.end()) continue;
    wanted->isTick = true;
    sum += wanted->FixedAddSuccess;
  }
  // Every general counts towards the required number, even those beyond kMostExplorers who add no
  // bonus. For example, a base of 40 with bonuses of 5, 20 and 45 sums to 110 and is cut to 100.
  if (int(generals.size()) >= task.need_card_num) chance.success = std::min(sum, 100);
  return chance;
}

std::vector<int> PickExplorers(const ExploreTaskInfo& task, CardRecords owned,
                               const std::vector<int>& away) {
  std::erase_if(owned, [&](const CardRecord& card) {
    return card->IsMaterial() || std::ranges::count(away, card->id) > 0;
  });
  // Rebirth outweighs quality, and quality outweighs level. The search below relies on this
  // falling order: its first hit is the best card of a profession, and the front is the best card
  // left.
  std::ranges::stable_sort(owned, std::greater(), [](const CardRecord& card) {
    return std::tuple(card->cardInfo->rebirth, card->cardInfo->quality, card->lv.Get());
  });
  std::vector<int> picked;
  for (const WantedProfession& wanted : ChanceOf(task, {}).professions) {
    if (owned.empty()) break;
    auto best = std::ranges::find_if(owned, [&](const CardRecord& card) {
      return card->generalInfo->profession == wanted.profession;
    });
    if (best == owned.end()) best = owned.begin();
    picked.push_back((*best)->id);
    // The list is this function's own copy, so a picked card can be removed to keep it from
    // filling a second wish.
    owned.erase(best);
  }
  return picked;
}

// --- Time

ExploreProgress::ExploreProgress(const ExploreTaskInfo& task, const ProtocolBuf::Exploreitem& slot,
                                 int64_t now)
    : isOver(slot.end_time() <= now) {
  const std::vector<int> milestones = task.Milestones();
  if (isOver) {
    stage = chest = int(milestones.size());
    percent = 100;
    return;
  }
  // The client's clock is up to a second behind the server's.
  now = std::max<int64_t>(now, slot.begin_time());
  minutesLeft = double(slot.end_time() - now) / 60;
  const double elapsed = double(now - slot.begin_time()) / 60;
  stage = task.StageAt(elapsed);
  // At exactly minute 120 of milestones 60 and 120, stage is still 1 but chest is 0; a second
  // later both are 2.
  chest = std::ranges::count(milestones, elapsed) > 0 ? 0 : stage;
  // A task without milestones lasts 0 minutes, and the lower bound of 1 avoids dividing by it.
  // After 30 of 120 minutes the result is 25.
  percent = int(std::nearbyint(std::min(elapsed * 100 / std::max(task.Minutes(), 1), 100.0)));
}

std::string ExploreTimeText(double minutes) {
  constexpr TextId kHours{38};
  constexpr int kHour = 60, kDay = 24 * kHour;
  const auto count = [](double number, TextId<> unit) {
    return Format("{0}{1}", ToInt32(number), Text(unit));
  };
  if (minutes >= kDay) {
    // From a day upwards minutes are dropped: 1500 minutes leave 60 after the full day, which
    // gives "1天1小时".
    const double hours = std::floor(std::fmod(minutes, kDay) / kHour);
    return count(minutes / kDay, kDays) + (hours > 0 ? count(hours, kHours) : "");
  }
  const double rest = std::ceil(std::fmod(minutes, kHour));
  if (minutes < kHour) return count(rest, kMinutes);
  return count(minutes / kHour, kHours) + (rest > 0 ? count(rest, kMinutes) : "");
}

}  // namespace game
