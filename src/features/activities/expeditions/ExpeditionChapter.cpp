/*
 * Loads a chapter's stages and their states, and follows a battle from the stage dialog to its
 * result. A win asks for the states again and then reports through `won`.
 */
#include "features/activities/expeditions/ExpeditionChapter.h"

#include "features/activities/expeditions/PanelExpeditionary.h"
#include "net/WithId.h"

namespace game {

void ExpeditionChapter::Load(int chapterId) {
  mId = chapterId;
  mStageInfoList = StageInfoList::GetStageInfoByChapterId(chapterId);
  mStageList.Clear();
  AskForStates();
}

void ExpeditionChapter::AskForStates() {
  server.Ask(Msg::Reqchapterstage_Pb, WithId<Reqchapterstage_Pb>(mId),
             [this, asked = mId](const Reschapterstage_Pb& reply) {
               // An answer for a chapter that has since been replaced is dropped.
               if (asked != mId) return;
               mStageList = reply;
               changed();
             });
}

std::optional<int> ExpeditionChapter::StarsOf(const StageInfo& stage) const {
  std::optional<int> stars;
  for (const Stage& state : mStageList.stage()) {
    if (state.s_id() == stage.id) stars = state.num();
  }
  return stars;
}

void ExpeditionChapter::OpenStage(const StageInfo& stage, int attemptsLeft) {
  // The callback may be called after the screen is gone, so the reference is checked before `this`
  // is used.
  const PanelExpeditionary::Play play = [this, alive = Ref(&screen)](PlayerData battle) {
    if (alive) Play(std::move(battle));
  };
  Open<PanelExpeditionary>(&stage, StarsOf(stage).value_or(0), attemptsLeft, play);
}

void ExpeditionChapter::Play(PlayerData battle) {
  const auto onWin = [this, alive = Ref(&screen)](const BattleEnd&, bool again) {
    if (!alive) return;
    AskForStates();
    won(again);
  };
  const auto over = [this, onWin, stageId = battle.pveStageInfo->id](bool isWon) {
    BattleRun::ShowResult(isWon, stageId, onWin);
    // Optional, unlike `changed` and `won`, which are called unchecked: an empty std::function
    // throws.
    if (decided) decided(isWon, stageId);
  };
  fight.Start(std::move(battle), {.over = over});
}

}  // namespace game
