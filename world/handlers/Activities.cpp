#include "app/text/ReplaceAll.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Rounds.h"

// The list of events. The shops and each event have their files in activities/.
namespace game::world {
namespace {

Resactivity_Pb ActivityList(const Visit& visit) {
  const Round round = RoundOf(visit);
  Resactivity_Pb list;
  list.set_closest_time(round.end);
  for (const Row& row : RunningActivities(visit)) {
    Activity& event = *list.add_activity();
    event.set_a_id(row.Int("a_id"));
    event.set_name(row.Text("name"));
    event.set_content(row.Text("content"));
    if (!row.Text("pic").empty()) event.set_pic(visit.realm.picturesUrl + row.Text("pic"));
    event.set_value(ReplaceAll(row.Text("value"), "{pages}", visit.realm.pagesUrl));
    event.set_start_time(round.start);
    event.set_end_time(round.end + row.Int("extra_days") * kDay - 1);  // of its last day
  }
  return list;
}

/// Tells of the events that a new level has brought.
void TellNewActivities(const ItemData& gained, Visit& visit) {
  if (gained.type != ItemType::Exp && gained.type != ItemType::Lv) return;
  const Resactivity_Pb list = ActivityList(visit);
  int& told = visit.role.notes.Number("activities/told");
  if (std::exchange(told, list.activity_size()) != list.activity_size())
    visit.Tell(Msg::Resactivity_Pb, list);
}

}  // namespace

void AddActivities(Handlers& handlers) {
  handlers.On(Msg::Reqactivity_Pb, [](Visit& visit) {
    const Resactivity_Pb list = ActivityList(visit);
    visit.role.notes.Number("activities/told") = list.activity_size();
    visit.Answer(Msg::Resactivity_Pb, list);
  });
  handlers.OnGain(TellNewActivities);
  AddExpeditions(handlers);
  AddShops(handlers);
  AddDrummer(handlers);
  AddWelcomeBack(handlers);
  AddDiceAndFlashSale(handlers);
  AddPaidEvents(handlers);
  AddSocialRewards(handlers);
}

}  // namespace game::world
