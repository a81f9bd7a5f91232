#pragma once
#include "battle/BattleRun.h"
#include "features/campaign/model/StageInfo.h"
#include "net/messages/Campaign.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// The chapter that a screen shows: its stages and how the player stands in them. It opens their
/// dialog, and follows the battles that are started there.
class ExpeditionChapter {
 public:
  ExpeditionChapter(SpriteBase* screen, ServerLink& server)
      : screen(*screen), server(server), fight(screen) {}

  /// The server has told the states of the stages.
  std::function<void()> changed;
  std::function<void(bool again)> won;
  /// A battle is decided, and its result is on the screen.
  std::function<void(bool won, int stageId)> decided;

  void Load(int chapterId);
  void AskForStates();
  void OpenStage(const StageInfo& stage, int attemptsLeft);

  int Id() const { return mId; }
  const std::vector<const StageInfo*>& Stages() const { return mStageInfoList; }
  /// Returns nothing for a stage that is not open.
  std::optional<int> StarsOf(const StageInfo& stage) const;

 private:
  void Play(PlayerData battle);

  SpriteBase& screen;
  ServerLink& server;
  BattleRun fight;
  int mId = 0;
  std::vector<const StageInfo*> mStageInfoList;
  Reschapterstage_Pb mStageList;
};

}  // namespace game
