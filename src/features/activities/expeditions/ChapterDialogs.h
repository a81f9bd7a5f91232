/*
 * Declares a base dialog and its two kinds. The base owns the chapter, the list of stages and the
 * order of the steps; a kind supplies its own start rules, level text and reaction to a win, and
 * can hook the back button and the filling of the first row. `row` is the chapter's table entry,
 * found before Begin runs and before the stages are loaded.
 */
#pragma once
#include "features/activities/expeditions/ExpeditionChapter.h"
#include "features/activities/model/ActivityModel.h"
#include "features/campaign/model/ChapterInfo.h"
#include "net/messages/Shops.pb.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The stages of one chapter of an expedition, over the hub. Arguments: the chapter's id, the
/// `ActivityRecord` of its cell.
class ChapterDialog : public PanelBase {
 protected:
  // The kinds differ only in name and skin here; being constexpr, the function can build their
  // static specs at compile time.
  static constexpr DialogSpec Spec(PanelName name, const char* skin) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = BlackAlpha,
            .isCloseWhenClick = false,
            .endsWithScene = true};
  }

  void OnInitSkinDone() override;
  void OnSetArgs(const Args& args) override;

  // Called at the end of OnSetArgs, once the chapter is found and its load has begun, so it must
  // reset what belongs to the last one.
  virtual void Begin() = 0;
  virtual std::string LevelText(const StageInfo& stage) const = 0;
  virtual void StartStage(const StageInfo& stage) = 0;
  virtual void OnWin() = 0;
  virtual void BackActivity() { Close(); }

  const ChapterInfo* row = nullptr;
  ExpeditionChapter chapter{this, server};
  Part<Label> time{this, "Page/Banner/Time/Label"};
  // firstStart is the start button of the first row, set each time that row is filled; btnBack
  // also marks that the title bar exists.
  Ref<Object> firstStart, btnBack;

 private:
  struct ItemActivityActi : Row {
    Part<Label> title{this, "TitleLabel"}, level{this, "LvLabel"}, difficulty{this, "DiffLabel"};
    Part<Sprite> stars{this, "Start"};
    Part<Object> unearned{this, "Unearned"};
    Part<Label> opening{this, "Opening"};  // in their place, while it is closed
    ItemStrip rewards{this, "Rewards", {.scale = 0.8f, .perLine = 0}};
    Part<Object> btnStart{this, "BtnStart"};
  };

  void FillStage(ItemActivityActi& item, const StageInfo& stage);
  // Runs when the first row is filled, right after firstStart is set, not when the whole list is
  // done.
  virtual void OnStagesShown() {}

  // False from new arguments until the first states arrive; it decides between building the list
  // and refreshing it.
  bool isListed = false;
  Part<Label> name{this, "Page/Banner/Title"}, story{this, "Page/Banner/Content"};
  Part<Sprite> ground{this, "Page/Banner"}, prize{this, "Page/Banner/Prize"};
  List<ItemActivityActi> stages{this, "Page/List/Items", {.wrapContent = false}};
};

/// A daily chapter: open on some weekdays, for a few attempts.
class PanelCommonActi final : public ChapterDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelCommonActi, "Game/Activity/PanelCommonActi");

 private:
  struct Marker : Row {
    Part<Sprite> drum{this, ""};
  };

  void OnInitDone() override;
  void Begin() override;
  std::string LevelText(const StageInfo& stage) const override;
  void StartStage(const StageInfo& stage) override;
  void OnWin() override;
  void BackActivity() override;
  void OnStagesShown() override { guideSelect.Bind(firstStart); }
  void ShowAttempts();

  // Worked out in Begin for the current day, and again when a new day starts.
  bool isOpen = false;
  std::optional<int> attemptsLeft;  // empty until the server has told it
  Copies<Marker> markers{this, "Page/Banner/Times"};
  GuideButton guideSelect{this, BtnId::PanelActivity_Select};
  GuideButton guideBack{this, BtnId::PanelActivity_ActivityBack};
};

/// A chapter of an event: its stages earn points, which are rewarded and ranked.
class PanelSpecialActi final : public ChapterDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelSpecialActi, "Game/Activity/PanelSpecialActi");

 private:
  void OnInitDone() override;
  void Begin() override;
  std::string LevelText(const StageInfo& stage) const override;
  void StartStage(const StageInfo& stage) override;
  void OnWin() override { AskForPoints(); }
  void AskForPoints();
  void ShowPoints();
  /// Returns false, and says so, when the event is over.
  bool IsRunning() const;

  ActivityRecord activity;
  // The last answer taken for this chapter; the buttons pass its numbers on to the dialogs they
  // open.
  Resgetscore_Pb mRankInfo;

  Part<Object> rewardBlock{this, "Side/Rewards"}, pointsDot{this, "Side/Rewards/Ji/BtnJiFen/Dot"};
  Part<Label> points{this, "Page/Banner/JiLabel"}, rank{this, "Page/Banner/TopLabel"};
  Part<Label> rankTitle{this, "Side/Rewards/Top/TitleLabel"};
  Part<Label> pointsTitle{this, "Side/Rewards/Ji/TitleLabel"};
  static constexpr ItemGridOptions kBeside{.scale = 0.8f, .perLine = 0, .pivot = Pivot::Center};
  ItemStrip rankRewards{this, "Side/Rewards/Top/List", kBeside};
  ItemStrip pointsRewards{this, "Side/Rewards/Ji/List", kBeside};
};

}  // namespace game
