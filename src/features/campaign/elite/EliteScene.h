/*
 * Plugs the elite and hell campaigns into ChapterScene, which owns the map, the chapters and the
 * battles. EliteScene supplies the names, rows and stage requests through its overrides, and the
 * EliteMode it is given decides which campaign it works on. The two final classes differ in that
 * mode and in their skin; the base class never asks which of them it is.
 */
#pragma once
#include "features/campaign/elite/EliteMode.h"
#include "features/campaign/map/ChapterScene.h"

namespace game {

/// A part of the elite or the hell campaign. Without arguments it lets the player choose one.
class EliteScene : public ChapterScene {
 protected:
  explicit EliteScene(const EliteMode& mode);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  std::string PartName(int partId) const override;
  std::vector<ChapterOutline> ChaptersOf(int partId) const override;
  std::vector<StageOutline> StagesOf(int chapterId) const override;
  void AskStages(int chapterId) override;
  bool IsPrompt(int stageId) const override;
  void OnPassed(int stageId) override;

  // Held by reference, so the mode must outlive the scene.
  const EliteMode& mode;
  Part<Object> btnOpenRank{this, "PanelUI/btnOpenRank"};
};

class ScenePveMainElites final : public EliteScene {
 public:
  static constexpr SceneSpec spec{.type = kEliteMode.scene,
                                  .skin = "Game/PveElites/ScenePveMainElites",
                                  .music = "scene_02home_music"};
  ScenePveMainElites() : EliteScene(kEliteMode) {}
};

class ScenePveMainHell final : public EliteScene {
 public:
  static constexpr SceneSpec spec{.type = kHellMode.scene,
                                  .skin = "Game/PveHell/ScenePveMainHell",
                                  .music = "scene_02home_music"};
  ScenePveMainHell() : EliteScene(kHellMode) {}
};

}  // namespace game
