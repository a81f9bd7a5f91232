#pragma once
#include "features/campaign/map/StageView.h"
#include "features/campaign/widgets/PaintedPlace.h"

namespace game {

/// The map of one chapter in any tier: its land, the open stages with the path between them, and
/// the star box.
class PanelPveBg final : public Row {
 public:
  std::function<void(bool isLeft)> moveCallBack;  // a swipe; true asks for the chapter before
  std::function<void(int index)> onClickStage;

  /// Shows the land, still without stages.
  void SetChapterInfo(const ChapterOutline& chapter);
  /// The first stages are open, one for each record.
  void UpdateStages(const std::vector<StageOutline>& stageInfos, const StageRecords& stageDatas,
                    const std::function<bool(int stageId)>& isPrompt);
  void UpdateReward(const ChapterOutline& chapter, const ChapterRecord& record);

  Ref<Object> BtnReward() { return btnReward->GetObject(); }
  /// Returns null if there is no such marker.
  Ref<Object> Marker(int index);

 private:
  void Created() override;
  void UpdatePoints(const std::vector<StageOutline>& stageInfos, size_t open);
  void FollowSwipes(Object& surface);

  std::optional<float> swiped;  // since the press; empty once it has turned the page

  PaintedPlace land{this, "PanelBG/bg_01"};
  Part<Object> surface{this, "PanelBG/bg_01"};
  Part<Label> chapterName{this, "PanelBG/ChapterName"};
  Copies<Row> points{this, "PanelPoint"};
  Copies<StageView> stageViews{this, "PanelStage"};
  Part<Object> starReward{this, "StarReward"}, baohe{this, "StarReward/baohe"};
  Part<Sprite> btnReward{this, "StarReward/BtnReward"};
  Part<Label> starLbl{this, "StarReward/LblStar"};
};

}  // namespace game
