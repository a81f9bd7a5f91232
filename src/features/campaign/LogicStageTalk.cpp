/*
 * Opens the view that tells a stage's story, over a background of its own or over the scene's.
 * Both public openers go through `OpenTalk` and differ only in the look they pass.
 */
#include "features/campaign/LogicStageTalk.h"

#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "features/campaign/story/StageTalkView.h"
#include "ui/common/HoldTouches.h"

namespace game {
namespace {

Ref<StageTalkView> OpenTalk(int id, int sort, StageTalkView::Look look,
                            LogicStageTalk::Ending end) {
  StageTalkInfos lines =
      StageTalkInfoList::SortStageTalkInfos(StageTalkInfoList::GetTalk(id), sort);
  // Without lines no view is made, but `end` still runs, so a caller that waits for it can go on.
  if (lines.empty()) {
    Debugger::LogError(Format("{0}剧情{1}没有数据！", id, sort));
    if (end) end();
    return {};
  }
  SoundMgr& sound = Service<SoundMgr>();
  // With no music playing the record is cleared, so that an older entry does not come back
  // afterwards.
  sound.CurrMusic() ? sound.AddRecMusic(sound.CurrMusicName()) : sound.ClearRecMusic();
  StageTalkView& view = Object::Make("UIStageTalk").Attach<StageTalkView>();
  view.Init();
  LayerMgr::GetInstance().AddChild(view.GetObject(), LayerType::Guide);
  HoldTouches();
  view.ShowStageTalk(std::move(lines), look, std::move(end));
  return view;
}

}  // namespace

Ref<StageTalkView> LogicStageTalk::AddStageTalk(int stageId, int stageSort, Ending end) {
  return OpenTalk(stageId, stageSort, {}, std::move(end));
}

Ref<StageTalkView> LogicStageTalk::AddStageTalkBattle(int stageId, int stageSort, bool showMask,
                                                      Ending end) {
  return OpenTalk(stageId, stageSort, {.noBG = true, .isMask = showMask}, std::move(end));
}

void LogicStageTalk::TellIn(PlayerData& battle) {
  battle.storyteller = [](int stageId, PlayerData::Story when, Ending done) {
    // The enum's number is used as `stageSort`, so its values must stay 1 and 2.
    AddStageTalk(stageId, int(when), std::move(done));
  };
}

}  // namespace game
