#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/widgets/Claiming.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Sells coins for gold, at a multiplier that the server draws. Purchases also open boxes.
class SceneLuckyCat final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneLuckyCat,
                                  .skin = "Game/Reward/SceneLuckyCat",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  struct Offer {
    int coins = 0, gold = 0;
  };

  struct Box : Row {
    Part<Sprite> icon{this, "icon_box"};
    Part<Object> effect{this, "effect"};
    Part<Label> threshold{this, "num"};
  };

  /// An effect that plays from its start, with its sound, and is hidden after a while.
  struct Flourish {
    void Play(Owner& scene);

    Part<Object> effect;
    const char* sound;
    double seconds;
    Call hide = {};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override { AskForOffers(); }
  void AskForOffers();
  void TakeState(const Resgetbuycoininfo_Pb& reply);
  void SelectTen(bool value);
  void ShowOffer();

  void ShowBoxes();
  bool IsClaimed(const buy_coin_rewardInfo& row) const;
  void FillBox(Box& box, const buy_coin_rewardInfo& row);
  void PressBox(const Box& box, const buy_coin_rewardInfo& row);
  void ClickBox(const buy_coin_rewardInfo& row);

  void ShowEffect(const Resdobuycoin_Pb& reply);
  void ShowMultiplier(int multiplier, int count);
  void ShowTotal(int64_t coins);

  std::optional<Offer> one, ten;
  bool select_ten = false;
  DoubleTap tap;
  int getNum = 0;            // purchases so far
  std::vector<int> rewards;  // the claimed boxes
  std::vector<buy_coin_rewardInfo> boxRows = All<buy_coin_rewardInfo>();
  int maxReward = 1, maxMore = 1;  // the largest threshold, and multiplier

  Part<Label> topTip{this, "top_tip"};
  Part<Label> centerTip{this, "Offer/center_tip"};
  Part<Label> downTip{this, "down_tip"};
  Part<Object> btnTen{this, "Offer/ten/button"};
  Part<Object> tenMark{this, "Offer/ten/button/Mark"};
  Part<ProgressBar> bar{this, "processbar"};
  Copies<Box> itemList{this, "processbar/GroupBox"};
  Part<Object> pressPanel{this, "press_tip"};
  Part<Label> pressLabel{this, "press_tip/label"};
  ItemStrip pressItems{this,
                       "press_tip/grid",
                       {.scale = 0.8f, .perLine = 0, .showName = true, .pivot = Pivot::Center}};
  Part<Object> moreTip{this, "tipGrid/show_tip"};
  Part<Object> effectLabel{this, "Result/click_tip"};
  Flourish effectOne{{this, "Scence_Fortune Cat"}, "UI/Btn_coin", 1.89};
  Flourish effectMore{{this, "Scence_Fortune Cat_Glod"}, "UI/Click_ActiveSkill2_1", 2.7};
  GuideButton guideBack{this, BtnId::SceneLuckyCat_Back};
  GuideButton guideBuy{this, BtnId::SceneLuckyCat_Buy, "Offer/BtnGet"};
};

}  // namespace game
