/*
 * Drives three tabs: a reward for sharing, and two lists of tiers for likes and for invitations.
 * Opening the scene loads the tiers and asks the server for the state; its answer goes to
 * TakeState, which fills the tracks and redraws through ShowTab. The buttons hand over to the
 * channel's SDK, whose callbacks come back here. Shares and invitations are then reported to the
 * server and the state is asked for again, while a like is counted on the device.
 */
#include "features/activities/events/SceneFaceBookReward.h"

#include "app/start/PlayerPrefsHelper.h"
#include "login/model/SDKInterface.h"
#include "login/sdk/SDKListener.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Shops.pb.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kWeeklyShare{4286};
constexpr TextId kFirstShare{4287};
constexpr TextId<1> kLikesNeeded{4288};
constexpr TextId<1> kInvitationsNeeded{4289};
constexpr TextId kAboutLikes{4290};
constexpr TextId kAboutInvitations{4291};
constexpr TextId<1> kInvitationsSoFar{4292};
constexpr TextId<1> kLikesSoFar{4293};
constexpr TextId kSocialNotEarned{4294};
constexpr TextId kGoInvite{4295};
constexpr TextId kGoLike{4296};
constexpr TextId kSocialTitle{4298};
constexpr TextId kShared{4304};

// The addresses in the event's value
constexpr int kPageField = 0, kShareField = 1, kInvitationPictureField = 3, kInvitationField = 5;
constexpr const char* kLikesKey = "FBLikeNum";

// The number is a tier's threshold when a reward is claimed, and the friends invited when
// invitations are reported.
Reqfacebookreward_Pb SocialCount(int count) {
  Reqfacebookreward_Pb request;
  request.set_num(count);
  return request;
}

}  // namespace

void SceneFaceBookReward::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kSocialTitle));
  tabs.Button(InviteTab).SetActive(ClientConfig::GetInt("FBInvitation") == 1);
  On(tabs.selected, [this] { ShowTab(); });
  OnButton("BtnMain", [this] { Go(); });
  OnButton("BtnShare", [this] {
    if (activity) SDKInterface::GetInstance().OnFaceBookShare(activity.Value().Text(kShareField));
  });
  server.On(Msg::ResgetFacebookInfo, [this](const auto& state) { TakeState(state); });
  SDKListener& channel = SDKListener::GetInstance();
  On(channel.BackForLike, [this](const std::string& result) { BackForLike(result); });
  On(channel.BackForShare, [this] { reqSendToShare(); });
  On(channel.BackForInvite,
     [this](const std::string& friends) { reqSendToInvite(ToInt(friends)); });
}

void SceneFaceBookReward::OnSetArgs(const Args&) {
  std::ranges::copy(All<FaceBookLikeRewardInfo>(), std::back_inserter(likes.tiers));
  std::ranges::copy(All<FaceBookInviteRewardInfo>(), std::back_inserter(invitations.tiers));
  likes.count = std::max(PlayerPrefsHelper::GetInt(kLikesKey, true), 0);
  tabs.Select(ShareTab);
  server.Send(Msg::ReqgetFacebookInfo);
}

void SceneFaceBookReward::TakeState(const Resfacebookinfo_Pb& state) {
  const bool isFirstShare = state.is_first() == 1;
  shareText->SetText(Text(isFirstShare ? kFirstShare : kWeeklyShare));
  shareReward.Show(DBConfig::GetString(isFirstShare ? "facebook_first_share_reward"
                                                    : "facebook_week_share_reward"));
  likes.claimed = ParseInts(state.liked_info());
  // Likes are also counted on the device, so a lower figure from the server must not reduce them:
  // 3 here and 1 from the server stays 3. Invitations have no local count and take the server's
  // number as it is.
  likes.count = std::max(likes.count, state.liked_num());
  invitations.claimed = ParseInts(state.invite_info());
  invitations.count = state.invite_num();
  ShowTab();
}

void SceneFaceBookReward::ShowTab() {
  const bool isShare = tabs.Selected() == ShareTab, isLike = tabs.Selected() == LikeTab;
  // On the share tab this falls to the invitations, but the track is not read there: the texts are
  // blanked and the method returns before the list is filled.
  Track& track = isLike ? likes : invitations;
  sharePanel->SetActive(isShare);
  listPanel->SetActive(!isShare);
  btnDo->SetActive(!isShare);
  btnDoText->SetText(Text(isLike ? kGoLike : kGoInvite));
  about->SetText(isShare ? "" : Text(isLike ? kAboutLikes : kAboutInvitations));
  current->SetText(isShare ? "" : Text(isLike ? kLikesSoFar : kInvitationsSoFar, track.count));
  if (isShare) return;
  wrap.Show(track.tiers, [this, &track, isLike](ClaimRow& row, const SocialReward& tier) {
    const ClaimState state =
        ClaimStateOf(track.count >= tier.num, std::ranges::count(track.claimed, tier.num) > 0);
    row.Show(Text(isLike ? kLikesNeeded : kInvitationsNeeded, tier.num), tier.rewardList, state,
             [this, &track, threshold = tier.num] { Claim(track, threshold); });
    row.button.OnLocked([] { Warn(kSocialNotEarned); });
  });
}

// The track's address decides which request is sent. Only an answer of 1 counts as success; then
// the threshold joins the claimed ones before the refresh, so that the row is judged with it.
void SceneFaceBookReward::Claim(Track& track, int threshold) {
  const auto request = &track == &likes ? Msg::ReqdolikedReward : Msg::ReqdoInviteReward;
  server.Ask(request, SocialCount(threshold), [this, &track, threshold](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    track.claimed.push_back(threshold);
    // Searches from the end, so of two tiers with the same threshold the later one gives the
    // rewards. The threshold comes from a row made from these tiers, so there is a match to
    // dereference.
    const auto tier =
        std::ranges::find(track.tiers.rbegin(), track.tiers.rend(), threshold, &SocialReward::num);
    ShowRewards(tier->rewardList);
    wrap.Refresh();
  });
}

void SceneFaceBookReward::Go() {
  if (!activity) return;
  SDKInterface& channel = SDKInterface::GetInstance();
  const TextParts& addresses = activity.Value();
  // The main button is hidden on the share tab, so here a tab other than likes means invitations.
  if (tabs.Selected() == LikeTab) return channel.OnOpenFaceBook(addresses.Text(kPageField));
  channel.OnFaceBookInvite(addresses.Text(kInvitationField),
                           addresses.Text(kInvitationPictureField));
}

void SceneFaceBookReward::BackForLike(const std::string& result) {
  Debugger::Log("GotoLike Back Show:" + result);
  // Raises the count before storing it, so 2 likes are saved as 3 under the key that OnSetArgs
  // reads.
  PlayerPrefsHelper::SetInt(kLikesKey, ++likes.count, true);
  ShowTab();
}

void SceneFaceBookReward::reqSendToShare() {
  server.Ask(Msg::ReqdoShareReward, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    Done(kShared);
    // Asks again because TakeState is where the first or the weekly reward is picked.
    server.Send(Msg::ReqgetFacebookInfo);
  });
}

void SceneFaceBookReward::reqSendToInvite(int friends) {
  if (friends < 1) return;
  server.Ask(Msg::ReqdoFacebookInvite, SocialCount(friends),
             [this] { server.Send(Msg::ReqgetFacebookInfo); });
}

}  // namespace game
