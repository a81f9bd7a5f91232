/*
 * Declares the scene's state and the widgets that show it. The event and its closing time are
 * replaced whenever the activity list is refreshed, while points, rank, claimed chests and the
 * free flag are replaced by each status from the server. Rows for chests, leaders and rank bands
 * are filled from these by index, so a change of state shows only after the matching update method
 * has run again.
 */
#pragma once
#include "features/activities/model/ActivityModel.h"
#include "features/draws/model/TimeLimitedEvent.h"
#include "ui/Toolkit.h"
#include "ui/common/WebPicture.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The limited draw: a pool of its own whose draws earn points, which open chests and are ranked.
class SceneTimeLimited final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneTimeLimited,
                                  .skin = "Game/TimeLimited/SceneTimeLimited",
                                  .music = "scene_02home_music"};

 private:
  struct ChestStage : Row {
    Part<Label> points{this, "Label"};
    Part<Sprite> fill{this, "Slider"};
    Part<Sprite> chest{this, "Chest"};
    Part<Object> glow{this, "effect"};
  };
  struct Leader : Row {
    Part<Label> number{this, "Label_OrederNumber"};
    Part<Label> name{this, "Label_UserName"};
    Part<Label> points{this, "Label_Integral"};
  };
  struct RankBand : Row {
    Part<Label> title{this, "Label_Title"};
    ItemStrip rewards{
        this,
        "Grid",
        {.scale = 0.45f, .perLine = 0, .showNum = false, .showTips = false, .pivot = Pivot::Right}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowListedEvent();
  void ShowEvent(const Activity& activity);
  void ShowTimeLeft();
  void MoveDropItems(bool isDown);

  // Its answer arrives later through TakeStatus; nothing on the scene changes at the time of the
  // call.
  void SendMainPanel();
  void TakeStatus(const Resgetdraw_Pb& status);
  void UpdateGroupRankingList(const Resgetdraw_Pb& status);
  void UpdateGroupMain();
  // Depends on currentIntegral, chestStates and event, and replaces the chest's press and click
  // handlers as well as its look.
  void FillChest(ChestStage& stage, const TimeLimitedEvent::Chest& chest);
  void SetPressTips(ChestStage& stage, const TimeLimitedEvent::Chest& chest);
  void SetFree(bool isFree);
  void TakeDraw(const Items& rewards, bool isTen);

  // ShowListedEvent sets this before anything reads its content, using an empty activity if none
  // is listed, so it is not null afterwards.
  ActivityRecord activity;
  // Parsed from the activity's value, with its chests already cut to the places shown.
  TimeLimitedEvent event;
  UnixSeconds endTime;  // of the draws, a day before the event's end
  int oneCardGold = 0, tenCardGold = 0;
  // Decides whether a single draw is sent without a price; change it through SetFree, which keeps
  // the button's mark and price in step.
  bool is_free = false;
  int currentIntegral = 0, userRanking = 0;
  // With chests at 100 and 300 points, {100} means that the first is claimed. A claim adds to the
  // set and a status replaces it.
  std::set<int> chestStates;  // the points of the claimed chests

  Part<Object> groupBg{this, "GroupBg"};
  Part<Object> btnOne{this, "GroupUI/BtnPayOneTime"};
  Part<Object> btnTen{this, "GroupUI/BtnPayTenTime"};
  Part<Label> oneCost{this, "GroupUI/BtnPayOneTime/gold"};
  Part<Label> tenCost{this, "GroupUI/BtnPayTenTime/gold"};
  Part<Object> freeMark{this, "GroupUI/BtnPayOneTime/free"};
  WebPicture picture{this, "GroupMainUI/Texture"};
  Part<Label> period{this, "GroupInfomation/Time/Label_Content"};
  Part<Label> timeLeft{this, "GroupInfomation/RemainingTime/Label_Content"};
  Part<ScrollView> dropView{this, "GroupInfomation/DropItems"};
  ItemStrip dropItems{
      this, "GroupInfomation/DropItems/Grid", {.perLine = 3, .pivot = Pivot::TopLeft}};
  // MoveDropItems leaves one of this pair active: the one that leads back to the other end.
  Part<Object> btnDown{this, "GroupInfomation/BtnMoreDown"};
  Part<Object> btnUp{this, "GroupInfomation/BtnMoreUp"};
  Copies<ChestStage> stages{this, "GroupMain/Progress/Bar"};
  Part<Object> pressTip{this, "GroupMain/press_tip"};
  Part<Label> pressTipTitle{this, "GroupMain/press_tip/label"};
  ItemStrip pressTipItems{
      this, "GroupMain/press_tip/list", {.perLine = 0, .showName = true, .pivot = Pivot::Center}};
  Part<Label> ownRank{this, "GroupRankingList/Player/Ranking/Label_Value"};
  Part<Label> ownPoints{this, "GroupRankingList/Player/Integral/Label_Value"};
  Part<Label> leastPoints{this, "GroupRankingList/Other/Label_reward"};
  Copies<Leader> leaders{this, "GroupRankingList/Other/Rows"};
  Copies<RankBand> bands{this, "GroupReward/Rows"};
  Call clock;
  GuideButton guideBack{this, BtnId::SceneHome_TimeLimited};
};

}  // namespace game
