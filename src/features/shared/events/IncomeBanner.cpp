/*
 * Shows the rate and end date of an income bonus, or hides the banner.
 */
#include "features/shared/events/IncomeBanner.h"

#include "app/text/UnitTexts.h"
#include "features/activities/model/ActivityModel.h"
#include "net/messages/Shops.pb.h"

namespace game {
namespace {

constexpr TextId<1> kBonusRate{4010};

}  // namespace

void IncomeBanner::Show(std::string_view income) {
  ActivityRecord event;
  const float more = GetModel<ActivityModel>().GetAddValue_19(income, &event);
  banner->SetActive(more > 0 && event);
  if (!banner->IsActive()) return;
  // A bonus of 0.25 reads 1.3: 12.5 is rounded to 13 and divided by ten.
  rate->SetText(Text(kBonusRate, NumberText(std::round((more + 1) * 10) / 10)));
  end->SetText(LocalDate(event->end_time(), Text(kBonusDate)) + "  " + Text(kEnds));
}

}  // namespace game
