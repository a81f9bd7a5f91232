/*
 * Pays out the daily items of eggs and ages the eggs at each new day. The saved egg list is shared
 * by hatching, claiming and ageing, and whatever changes it must call UpdateHen afterwards, or the
 * main record would show an outdated hen. An egg's table row lists its rewards day by day, and
 * now_day picks the current one.
 */
#include "app/text/TextParts.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/home/Home.h"

// Eggs pay once a day. A day that he misses is not lost: an egg only ages once it was claimed.
namespace game::world {
namespace {

using namespace ProtocolBuf;

// The hen's day_reward reuses these values: 1 if at least one egg waits, 2 if all are claimed, and
// 0 without eggs.
constexpr int kEggWaits = 1, kEggClaimed = 2;

auto& EggsOf(Visit& visit) {
  return *visit.role.game.Change(Msg::Reqgetuseregginfo).mutable_getegginfo();
}

std::vector<std::string> DaysOfEgg(const Getegginfo& egg, const Visit& visit) {
  const auto row = visit.realm.rows.Item(ItemType::Prop, egg.p_id());
  return SplitText(row ? row->Text("effect") : "", '|');
}

/// The main record tells the home scene whether the hen is there, and whether she has laid.
void UpdateHen(Visit& visit) {
  const auto& eggs = visit.role.game.Read(Msg::Reqgetuseregginfo).getegginfo();
  const bool hasLaid = std::ranges::count(eggs, kEggWaits, &Getegginfo::status) > 0;
  visit.ChangeMain().set_day_reward(eggs.empty() ? 0 : hasLaid ? kEggWaits : kEggClaimed);
}

void ClaimEggs(const Reqonlyidint_Pb& asked, Visit& visit) {
  Items rewards;
  for (Getegginfo& egg : EggsOf(visit)) {
    // An id of 0 claims every waiting egg. The status test keeps an egg from paying twice in a
    // day.
    if (egg.status() != kEggWaits || (asked.id() != 0 && asked.id() != egg.id())) continue;
    egg.set_status(kEggClaimed);
    // Days count from 1, so day 3 reads index 2; at() throws beyond the last day. Within a day '*'
    // stands where ParseItems expects '|', since '|' already parts the days.
    std::string today = DaysOfEgg(egg, visit).at(size_t(egg.now_day() - 1));
    std::ranges::replace(today, '*', '|');
    std::ranges::copy(ParseItems(today), std::back_inserter(rewards));
  }
  if (rewards.empty()) return visit.Refuse(HadAlready);
  visit.Give(rewards);
  UpdateHen(visit);
  Resdodecompose_Pb answer;
  WriteItems(rewards, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::Resgetusereggreward, answer);
}

void AgeEggs(Visit& visit) {
  auto& eggs = EggsOf(visit);
  for (Getegginfo& egg : eggs) {
    // Must look at the old status before the next line resets it. An egg claimed on day 2 moves to
    // day 3, an unclaimed one stays at 2.
    if (egg.status() == kEggClaimed) egg.set_now_day(egg.now_day() + 1);
    egg.set_status(kEggWaits);
  }
  const auto isEmpty = [&](const Getegginfo& egg) {
    return egg.now_day() > int(DaysOfEgg(egg, visit).size());
  };
  // An egg with three days goes when it reaches day 4, which keeps the index in ClaimEggs valid.
  eggs.erase(std::remove_if(eggs.begin(), eggs.end(), isEmpty), eggs.end());
  UpdateHen(visit);
}

}  // namespace

void HatchEggs(int prop, int count, Visit& visit) {
  auto& eggs = EggsOf(visit);
  for (int i = 0; i < count; ++i) {
    // Removal keeps the order, so the last egg has the highest id: after 2 and 5 comes 6.
    const int id = eggs.empty() ? 1 : eggs.rbegin()->id() + 1;
    Getegginfo& egg = *eggs.Add();
    egg.set_id(id);
    egg.set_now_day(1);
    egg.set_p_id(prop);
    egg.set_status(kEggWaits);
  }
  UpdateHen(visit);
}

void AddEggs(Handlers& handlers) {
  handlers.On(Msg::Reqgetusereggreward, ClaimEggs);
  handlers.OnStart(UpdateHen);
  handlers.OnNewDay(AgeEggs);
}

}  // namespace game::world
