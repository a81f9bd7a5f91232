// The list of the daily errands, their rewards, and the chests that liveness opens.
#include "world/handlers/campaign_map/CampaignMapHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

// Sends the whole list, marked by is_new 1; ClaimErrand sends a single change with 0. Claimed
// errands go out as ids to delete.
void ListErrands(Visit& visit) {
  Resuperranditem_Pb answer;
  answer.set_is_new(1);
  for (Errand& errand : Errand::All(visit)) {
    // Asking for the list is what advances the login errand here, ahead of the checks so that its
    // record shows the progress.
    if (errand.row.Int("type") == int(Deed::Login)) errand.Advance(1);
    if (errand.IsClaimed()) {
      answer.add_del(errand.row.Int("id"));
    } else {
      *answer.add_erranditem() = errand.Record();
    }
  }
  visit.Answer(Msg::Resuperranditem_Pb, answer);
}

// Errands and liveness chests share this message, which is sent under different ids.
Resovererrand_Pb ErrandReward(const Items& items) {
  Resovererrand_Pb answer;
  WriteItems(items, *answer.mutable_ereward());
  return answer;
}

void ClaimErrand(const Reqovererrand_Pb& asked, Visit& visit) {
  for (Errand& errand : Errand::All(visit)) {
    if (errand.row.Int("id") != asked.id()) continue;
    if (errand.IsClaimed()) return visit.Refuse(HadAlready);
    if (!errand.IsFinished()) return visit.Refuse(NotEarnedYet);
    // Marked before the reward is given, so a repeated request meets the check for claimed
    // errands.
    errand.MarkClaimed();
    // "Claim all" picks the next errand when the reward comes, so this one must be gone by then.
    Resuperranditem_Pb gone;
    gone.set_is_new(0);
    gone.add_del(asked.id());
    visit.Tell(Msg::Resuperranditem_Pb, gone);
    // Has to stay ahead of the answer, so that the removal reaches the client first.
    visit.SendNews();
    visit.Answer(Msg::Resovererrand_Pb, ErrandReward(errand.row.ItemsIn("reward")));
    return visit.Give(errand.row.ItemsIn("reward"));
  }
  // Reached only when no errand has the requested id.
  visit.Refuse();
}

// The sum is worked out on each call and not stored: two claimed errands worth 10 and 15 give 25,
// while a finished but unclaimed one adds nothing.
int LivenessOf(Visit& visit) {
  int liveness = 0;
  for (const Errand& errand : Errand::All(visit)) {
    if (errand.IsClaimed()) liveness += errand.row.Int("liveness");
  }
  return liveness;
}

void TellLiveness(Visit& visit) {
  Resuserlive_Pb answer;
  answer.set_getlive(LivenessOf(visit));
  answer.set_getreward(LivenessChests(answer.getlive(), visit).Claimed(visit));
  visit.Answer(Msg::Resgetuserlive, answer);
}

void OpenLivenessChest(const Reqonlyidint_Pb& asked, Visit& visit) {
  // Liveness is computed afresh here, so the request decides only which chest is meant. Chests are
  // named by their id as text.
  const Items reward =
      LivenessChests(LivenessOf(visit), visit).Take(std::to_string(asked.id()), visit);
  visit.Give(reward);
  visit.Answer(Msg::Resdolivereward, ErrandReward(reward));
}

}  // namespace

void AddErrands(Handlers& handlers) {
  // The turn of the day is looked for at login and on each beat, so it is also noticed for a
  // player who stays online.
  handlers.OnLogin(Errand::TurnDay);
  handlers.OnBeat(Errand::TurnDay);
  handlers.On(Msg::Reqgeterrand, ListErrands);
  handlers.On(Msg::Reqovererrand_Pb, ClaimErrand);
  handlers.On(Msg::Reqgetuserlive, TellLiveness);
  handlers.On(Msg::Reqdolivereward, OpenLivenessChest);
}

}  // namespace game::world
