#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/rewards/model/SignModel.h"
#include "features/rewards/widgets/Claiming.h"
#include "features/rewards/widgets/SkillShow.h"
#include "features/shared/events/ClaimButton.h"
#include "ui/generals/GPreview.h"

namespace game {

/// One day of the calendar.
class ItemSign final : public Row {
 public:
  void SetData(const SignInfo& day);

  Part<Object> bgHL{this, "Face/bgHL"};
  Part<Object> supply{this, "Face/supply"};

 private:
  /// Today's cell wobbles until it is signed.
  void SetShaking(bool value);

  Call swing;
  Part<Object> face{this, "Face"};
  Part<Sprite> ground{this, "Face/bg"};
  Part<Label> title{this, "Face/labelTitle"};
  Part<Object> tick{this, "Face/tick"};
  Part<Object> vip{this, "Face/vip"};
  Part<Label> vipValue{this, "Face/vip/vipValue"};
  ItemStrip itemGrid{this, "Face/Item", {.scale = 0.8f, .pivot = Pivot::Center}};
};

/// The month's calendar with its chests, the VIP days, and the general of the month.
class SceneSign final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneSign, .skin = "Game/Sign/SceneSign", .music = "scene_02home_music"};

 private:
  enum Page { Calendar, VipDays };

  struct Chest : Row {
    Part<Sprite> icon{this, "icon_box"};
    Part<Object> glow{this, "effect"};
  };

  struct VipItemSign : ClaimRow {
    Part<Object> btnPay{this, "BtnPay"};
    Part<Object> paleButton{this, "Locked"};
  };

  void OnInitDone() override;
  bool AcceptsClick() override { return month.has_value(); }
  void TakeMonth(const Resserversign_Pb& reply);
  void ShowPage(int page);
  void SetGen(int generalId);
  void Receive(Items rewards);

  // --- The calendar
  void ShowWeeks();
  void FillDay(ItemSign& cell, const SignInfo& day);
  void ShowProgress();
  void SignToday();
  void TakeSigned(int day);
  void PressChest(int days, bool isHeld);
  void TakeChest(int days);

  // --- The VIP days
  void FillVipDay(VipItemSign& row, int day);
  void SetVipSignTip();
  void TakeVipDay(int day);

  UserModel& user = GetModel<UserModel>();
  std::optional<SignMonth> month;  // empty until the server has told it
  Call generalShows;
  Ref<GPreview> preview;

  Tabs tabs{this, "SceneSign.Pages", {"PanelMain/BtnNomal", "PanelMain/BtnVip"}};
  Part<Object> calendarDot{this, "PanelMain/BtnNomal/Dot"};
  Part<Object> vipDot{this, "PanelMain/BtnVip/Dot"};

  Part<Object> nomalPanel{this, "PanelNomal"};
  List<ItemSign> weeks{this, "PanelNomal/List/Items", {.perLine = 7}};
  Part<Label> signLabel{this, "PanelNomal/signlabel"};
  Part<Label> currMoth{this, "PanelNomal/currMoth"};
  Part<ProgressBar> progressBar{this, "PanelNomal/UIprocess"};
  Copies<Chest> chests{this, "PanelNomal/UIprocess/gridBox"};
  Part<Object> dayRewardPanel{this, "PanelNomal/RewardPanel"};
  Part<Label> rewardLabel{this, "PanelNomal/RewardPanel/label"};
  ItemStrip chestItems{this,
                       "PanelNomal/RewardPanel/grid",
                       {.scale = 0.8f, .perLine = 0, .showName = true, .pivot = Pivot::Center}};
  Part<Object> btnSign{this, "PanelNomal/BtnSign"};
  Part<Object> btnSignDone{this, "PanelNomal/BtnSignDone"};

  Part<Object> vipPanel{this, "PanelVip"};
  List<VipItemSign> vipDays{this, "PanelVip/List/Items"};

  Part<Object> gen{this, "PanelMain/gen"};
  Part<Label> mName{this, "PanelMain/Label"};
  Part<Sprite> mCamp{this, "PanelMain/Camp"};
  Part<Sprite> mProfessional{this, "PanelMain/Camp/Professional"};
  SkillShow skills{this, "PanelMain/Skills"};
};

}  // namespace game
