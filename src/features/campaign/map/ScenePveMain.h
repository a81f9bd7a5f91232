/*
 * Puts the normal campaign behind ChapterScene: the overrides supply its parts, chapters and
 * stages, and a panel with a time label is added for the double reward.
 */
#pragma once
#include "features/campaign/map/ChapterScene.h"

namespace game {

/// The normal campaign. Without arguments it shows the newest chapter, and follows the player on.
class ScenePveMain final : public ChapterScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::ScenePveMain,
                                  .skin = "Game/Pve/ScenePveMain",
                                  .music = "scene_02home_music"};
  ScenePveMain();

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowDoubleReward();

  // The outlines returned by these overrides look the same for each tier, so the base class needs
  // no knowledge of the tables behind them.
  std::string PartName(int partId) const override;
  std::vector<ChapterOutline> ChaptersOf(int partId) const override;
  std::vector<StageOutline> StagesOf(int chapterId) const override;
  void AskStages(int chapterId) override;
  bool IsPrompt(int stageId) const override;

  Part<Object> panelDouble{this, "PanelUI/PanelDouble"};
  Part<Label> doubleTime{this, "PanelUI/PanelDouble/time"};
};

}  // namespace game
