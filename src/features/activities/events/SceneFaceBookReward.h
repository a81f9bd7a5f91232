/*
 * Declares the scene's state: two tracks of the same shape, for likes and invitations, and one
 * list that shows whichever of them the selected tab picks. The share tab has a panel of its own
 * in place of the list.
 */
#pragma once
#include "features/activities/model/EventTables.h"
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"

namespace game {

/// Rewards for sharing the game, liking its page and inviting friends on the social network.
class SceneFaceBookReward final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneFaceBookReward,
                                  .skin = "Game/Activity/SceneFaceBookReward",
                                  .music = "scene_02home_music"};

 private:
  // Tab positions, in the order of the button paths given to `tabs`; a change to one must be made
  // in the other.
  enum Tab { ShareTab, LikeTab, InviteTab };
  /// Likes or invitations.
  struct Track {
    std::vector<SocialReward> tiers;
    int count = 0;
    // Thresholds of the claimed tiers, not their positions: claiming the tier for 10 adds 10.
    std::vector<int> claimed;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeState(const Resfacebookinfo_Pb& state);
  void ShowTab();
  void Claim(Track& track, int threshold);
  void Go();

  // What the channel's service reports
  void BackForLike(const std::string& result);
  void reqSendToShare();
  void reqSendToInvite(int friends);

  ActivityView activity{ActivityId::FBInfo};
  // The callbacks of the rows keep references to these, so they must live as long as the list
  // does.
  Track likes, invitations;

  Tabs tabs{this, "SceneFaceBookReward.tabs", {"LeftTab/btn1", "LeftTab/btn2", "LeftTab/btn3"}};
  Part<Object> sharePanel{this, "Page/RightPanel"};
  Part<Label> shareText{this, "Page/RightPanel/label"};
  ItemStrip shareReward{this,
                        "Page/RightPanel/shareReward",
                        {.perLine = 3, .showName = true, .pivot = Pivot::Center}};
  Part<Object> btnDo{this, "Page/Banner/BtnMain"};
  Part<Label> btnDoText{this, "Page/Banner/BtnMain/Label"};
  Part<Label> about{this, "Page/Banner/Content"};
  Part<Label> current{this, "Page/Banner/current"};
  Part<Object> listPanel{this, "Page/List"};
  List<ClaimRow> wrap{this, "Page/List/Items"};
};

}  // namespace game
