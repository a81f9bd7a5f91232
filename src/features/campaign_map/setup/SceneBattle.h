/*
 * Declares the scene where a campaign is chosen and the dialog where its difficulty is. The scene
 * hands the tapped campaign's row to the dialog as an argument, so the dialog needs no access to
 * the scene. Both take their parts from a skin by path, so the paths here have to match the
 * objects in it.
 */
#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/campaign_map/model/BattleModel.h"
#include "features/shared/events/IncomeBanner.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The campaigns to choose from, and how much of today's limited rewards has been won.
class SceneBattle final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBattle,
                                  .skin = "Game/Battle/BattleSelect/SceneBattle",
                                  .music = "scene_battle"};

 private:
  struct BattleChapterItem : Row {
    Part<PictureWidget> bg{this, "Bg"};
    // Marks the one campaign whose run is under way.
    Part<Object> warIcon{this, "Waring"};
    Part<Label> name{this, "Name"}, desc{this, "Desc"};
    ItemStrip rewardGrid{this, "Reward", {.scale = 0.8f, .perLine = 5, .showNum = false}};
    GuideButton guideFirst{this, BtnId::SceneBattleSelect_First, "Bg"};
  };
  struct BattleTodayRwItem : Row {
    Part<Sprite> bg{this, "Bg"}, icon{this, "Icon"};
    Part<Label> number{this, "NumLbl"};
  };

  void OnInitDone() override;
  void FillChapter(BattleChapterItem& cell, const BattleInfo& campaign);
  void ShowTodaysRewards();
  void SetDoubleReward();

  // Holds only the kinds reported by the run data or already shown; a missing kind counts as 0.
  std::map<int, int> getNum;  // won today, by kind
  List<BattleChapterItem> chapterView{this, "ChapterView/Items"};
  Copies<BattleTodayRwItem> rwList{this, "Panel/ItemsReward"};
  IncomeBanner PanelDouble{this, "PanelDouble"};
  // Has no path, since its button belongs to the title bar that is created in `OnInitDone` and
  // bound there.
  GuideButton guideBack{this, BtnId::SceneBattleSelect_Back};
};

/// The difficulties of a campaign. Argument 0: its `BattleInfo`.
class PanelDifficulty final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDifficulty,
                                   .skin = "Game/Battle/BattleSelect/PanelSelectDifficulty",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Choose(int campaign, int difficulty, int level);

  // The skin numbers these from 1 to 4, like the difficulties, while the index starts at 0:
  // difficulty 3 uses index 2 in all three, which is `Item3`.
  Parts<Object> options{this, "Items/Item{0}", 1, 4}, locks{this, "Items/Item{0}/Lock", 1, 4};
  Parts<Label> levels{this, "Items/Item{0}/Label", 1, 4};
  GuideButton guideFirst{this, BtnId::PanelBattleDiffcute_First, "Items/Item1"};
};

inline constexpr TextId kCampaignMapTitle{4154};
inline constexpr int kCampaignMapHelp = 8;

}  // namespace game
