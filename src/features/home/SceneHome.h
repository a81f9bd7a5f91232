#pragma once
#include <deque>

#include "battle/BattleRun.h"
#include "features/home/hall/HomeEntries.h"
#include "features/home/hall/Homefield.h"
#include "ui/Toolkit.h"

namespace game {

/// The player's own hall, to which every feature returns. It shows the ways into those that exist
/// and are open to him.
class SceneHome final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneHome,
                                  .skin = "Game/Home/SceneHome",
                                  .music = "scene_02home_music",
                                  .cache = true,
                                  .zSpace = 500};

  /// Called after the player's progress; `unlockNew` says whether it has opened a feature.
  void Unlock(bool unlockNew);

  // --- The button of a channel's social network, and the sparkle that asks for a tap on it
  void SetFacebook(bool show);
  void SetFacebookEffect(bool show);

 private:
  struct Door {
    const HomeEntry* entry;
    Ref<Object> button, dot, light;  // the light of a lantern
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void OnShowDone() override;
  void OnSecondUpdate() override;

  void BindEntries();
  void BindLineUp();
  void BindNews();

  void UpdateBtnsShow();
  void UpdateDots();
  void UpdateBadges();
  void UpdateWillOpenBtn();
  void UpdateWillOpenLabel();
  void UpdateDrummerLabel();
  void ShowAddMenu(bool show);
  bool checkGrid1IsHint();

  std::vector<Door> doors;
  std::deque<GuideButton> guideButtons;
  const UnlockInfo* willOpenUnlockInfo = nullptr;
  bool areNoticesRead = false, isChatOpen = false;
  Ref<Homefield> field;
  Ref<Object> facebook, aniFb;
  BattleRun lineUpEditor{this};

  Part<Object> ui{this, "UI"}, purses{this, "UI/Top/Purses"}, lord{this, "UI/Top/GroupHead"},
      terrace{this, "Terrace"};
  Part<Object> formationDot{this, "UI/Bottom/ButtonGrid4/BtnFormation/Dot"};

  Part<Object> tranGrid1{this, "UI/Top/TranButtonGrid1"},
      closingArea{this, "UI/Top/TranButtonGrid1/Outside"};
  Part<Sprite> menuPlate{this, "UI/Top/TranButtonGrid1/Plate"};
  Part<Object> grid1{this, "UI/Top/TranButtonGrid1/ButtonGrid1"};
  Part<Object> addDot{this, "UI/Top/BtnMore/Dot"}, addIcon{this, "UI/Top/BtnMore/Icon"};
  GuideButton guideAdd{this, BtnId::SceneHome_Add, "UI/Top/BtnMore"};

  Part<Object> btnWillOpen{this, "UI/Left/BtnWillOpen"};
  Part<Sprite> willOpenIcon{this, "UI/Left/BtnWillOpen/Icon"},
      willOpenPlate{this, "UI/Left/BtnWillOpen/Plate"};
  Part<Label> willOpenName{this, "UI/Left/BtnWillOpen/Name"},
      willOpenCondition{this, "UI/Left/BtnWillOpen/Condition"};

  Part<Object> btnDoubleReward{this, "UI/Bottom/BtnCampaign/Double"},
      activeCardBadge{this, "UI/Bottom/ButtonGrid4/BtnLuckyCard/New"},
      discountBadge{this, "UI/Bottom/ButtonGrid4/BtnLuckyCard/Discount"};
  Part<Label> discount{this, "UI/Bottom/ButtonGrid4/BtnLuckyCard/Discount/Label"},
      warDays{this, "UI/Top/ButtonGrid2/BtnCountryWar/Days/Label"},
      labelDrummerTime{this, "UI/Top/ButtonGrid2/BtnDrummer/Time/Label"};
};

}  // namespace game
