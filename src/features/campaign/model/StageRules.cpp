/*
 * Holds the calculations behind stage screens: planning sweeps and adding up what they bring,
 * counting star boxes, placing markers and dots on the map, and working out colours, names and
 * costs. The functions keep no state of their own. Most work from their arguments alone, while the
 * name and the doubled reward depend on the current models.
 */
#include "features/campaign/model/StageRules.h"

#include "app/Toolkit.h"
#include "app/text/ReplaceAll.h"
#include "app/text/Summed.h"
#include "cards/model/QualityInfo.h"
#include "features/activities/model/ActivityModel.h"
#include "net/ToItems.h"
#include "net/messages/Campaign.pb.h"
#include "player/model/UserModel.h"

namespace game {

SweepPlan PlanSweep(bool isTen, int stamina, int cost, int tickets, int attemptsLeft) {
  constexpr int kLeastForTen = 12;  // whatever the stage costs
  const int affordable = cost > 0 ? stamina / cost : 0;
  // Stamina is checked before tickets, so a player who is short of both is offered stamina first.
  if (affordable < 1 || (isTen && stamina < kLeastForTen)) return {SweepPlan::OfferStamina, 1};
  const int count = std::min({affordable, isTen ? kMostSweeps : 1, attemptsLeft});
  // For 3 planned sweeps and 1 ticket, the plan offers the 2 that are missing.
  if (tickets < count) return {SweepPlan::OfferTickets, count - tickets};
  return {SweepPlan::Send, count};
}

std::vector<Items> SweepsOf(const Rescommonraid_Pb& reply) {
  std::vector<Items> sweeps;
  for (const Raidlist& sweep : reply.raidlist()) sweeps.push_back(ToItems(sweep.raiditem()));
  return sweeps;
}

Items SumOfSweeps(const std::vector<Items>& sweeps) {
  Items sums;
  for (const Items& sweep : sweeps) sums = Summed(sums, sweep);
  return sums;
}

BoxCount::BoxCount(const std::vector<ChapterReward>& boxes, const ChapterRecord& record) {
  for (const ChapterReward& box : boxes) {
    // The last box sets the maximum, so boxes must be in rising order. With boxes at 10, 20 and
    // 30, 20 stars and 10 claimed, reachable is 2, claimed is 1 and hasAllStars is false.
    mostStars = box.star;
    if (box.star > record.num) continue;
    ++reachable;
    if (box.star <= record.use_num) ++claimed;
  }
  hasAllStars = record.num >= mostStars;
}

std::optional<Vector2> MapPosition(std::string_view text) {
  const TextParts position(text, ',');
  // Text without two whole numbers gives no position, and StageView::Show then leaves the marker
  // where it is.
  if (!position.IsInt(0) || !position.IsInt(1)) return {};
  return Vector2(position.Int(0), position.Int(1));
}

std::vector<Vector2> PathDots(Vector2 from, Vector2 to) {
  constexpr int kGap = 20, kMostDots = 100;
  // A distance of 110 gives 5 dots, 22 apart, the last one on the target. Below 20 the count is 0
  // and the loop, with its division, never runs.
  const int count = std::min(ToInt32(std::trunc(glm::distance(from, to))) / kGap, kMostDots);
  std::vector<Vector2> dots;
  for (int i = 1; i <= count; ++i) dots.push_back(from + (to - from) * float(i) / float(count));
  return dots;
}

std::string FoeLevelColor(int lvDistance) {
  constexpr int kWhite = 1, kPurple = 4, kGold = 6;
  if (lvDistance == 1) return "ffff00";
  // Distances of 0 and less give white, 2 gives purple, and 3 or more gives gold.
  return QualityInfoList::GetColorStrByColorId(lvDistance < 1    ? kWhite
                                               : lvDistance == 2 ? kPurple
                                                                 : kGold);
}

std::string WithPlayerName(const std::string& text) {
  constexpr TextId kNameMark{4006};
  const std::string mark = Text(kNameMark);
  // An empty mark would be found in any text, so it is ruled out first; "$name" is replaced
  // instead.
  const bool hasMark = !mark.empty() && text.find(mark) != text.npos;
  return ReplaceAll(text, hasMark ? mark : "$name", GetModel<UserModel>().name);
}

int DiscountedStamina(int cost, int percentOff) {
  if (percentOff < 1) return cost;
  // The fraction is cut off the price that remains: 25 percent off 10 is 7.5, so 7 is charged.
  return ToInt32(std::trunc(float(cost) - float(cost) * float(percentOff) * 0.01f));
}

bool IsRewardDoubled() {
  return GetModel<ActivityModel>().DoubleReward() &&
         GetModel<UserModel>().lv >= DBConfig::GetInt("pve_double_reward_need_lv");
}

}  // namespace game
