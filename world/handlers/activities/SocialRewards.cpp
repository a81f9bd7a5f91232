/*
 * Pays rewards for sharing, likes and invitations, keeping all progress in the player's notes
 * under "network/". Shares are paid once a round, while likes and invitations climb a Ladder built
 * from table rows, a count reached and a note of the tiers claimed. TellSocialState reads the same
 * notes back to the client.
 */
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/Rounds.h"

// The social network is out of reach, so the world believes what the client reports of it.
namespace game::world {
namespace {

void TellSocialState(Visit& visit) {
  Notes& notes = visit.role.notes;
  Resfacebookinfo_Pb state;
  // This is the note that RewardShare marks, so it stays 0 until the first share of all.
  state.set_is_first(notes.Number("network/shared") == 0);
  state.set_liked_num(notes.Number("network/likes"));
  state.set_liked_info(notes.Text("network/likesClaimed"));
  state.set_invite_num(notes.Number("network/invited"));
  state.set_invite_info(notes.Text("network/invitedClaimed"));
  visit.Answer(Msg::ResgetFacebookInfo, state);
}

void RewardShare(Visit& visit) {
  // Two notes are marked in turn: the round's decides whether anything is paid, the lasting one
  // which reward it is. The lasting one must come second, so that a refused share leaves it alone.
  if (!visit.role.notes.Once(RoundOf(visit).Note("network/shared")))
    return visit.Refuse(HadAlready);
  const bool isFirst = visit.role.notes.Once("network/shared");
  visit.Give(ParseItems(visit.realm.rows.SettingText(isFirst ? "facebook_first_share_reward"
                                                             : "facebook_week_share_reward")));
  visit.Answer(Msg::ResdoShareReward, Granted());
}

void ClaimLikes(const Reqfacebookreward_Pb& asked, Visit& visit) {
  const auto& tiers = visit.realm.rows.All("DB/facebook_liked_rewards");
  // The number asked for serves both as the count reached and as the tier to claim.
  Ladder::OfRows(tiers, "liked_num", asked.num(), "network/likesClaimed").Claim(asked.num(), visit);
}

void ClaimInvitations(const Reqfacebookreward_Pb& asked, Visit& visit) {
  const auto& tiers = visit.realm.rows.All("DB/facebook_invite_rewards");
  const int invited = visit.role.notes.Number("network/invited");
  Ladder::OfRows(tiers, "invite_num", invited, "network/invitedClaimed").Claim(asked.num(), visit);
}

}  // namespace

void AddSocialRewards(Handlers& handlers) {
  handlers.On(Msg::ReqgetFacebookInfo, TellSocialState);
  handlers.On(Msg::ReqdoShareReward, RewardShare);
  handlers.On(Msg::ReqdolikedReward, ClaimLikes);
  handlers.On(Msg::ReqdoInviteReward, ClaimInvitations);
  handlers.On(Msg::ReqdoFacebookInvite, [](const Reqfacebookreward_Pb& asked, Visit& visit) {
    // One message adds from 0 to 50: a report of 80 counts as 50, and a negative one cannot lower
    // the total.
    visit.role.notes.Number("network/invited") += std::clamp(asked.num(), 0, 50);
    visit.Answer(Msg::ResdoFacebookInvite, Granted());
  });
  handlers.OnStart([](Visit& visit) {
    if (!visit.role.IsVeteran()) return;
    visit.role.notes.Number("network/likes") = 3;
    visit.role.notes.Number("network/invited") = 2;
  });
}

}  // namespace game::world
