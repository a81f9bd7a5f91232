/*
 * Supplies the normal campaign to ChapterScene: its messages, its panels and the rows of its
 * parts, chapters and stages. AskStages sends the request, and the handler set in OnInitDone turns
 * the reply into records for TakeStages. The scene also shows the double reward notice, which
 * follows the activities.
 */
#include "features/campaign/map/ScenePveMain.h"

#include "app/text/UnitTexts.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/ActivityModel.h"
#include "features/campaign/model/PveModel.h"
#include "features/campaign/model/StageRules.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Shops.pb.h"

namespace game {

ScenePveMain::ScenePveMain()
    : ChapterScene({.part = Msg::Reqpartchapter_Pb,
                    .box = Msg::Reqchapterreward_Pb,
                    .stagePanel = PanelName::PanelStage,
                    .boxPanel = PanelName::PanelStarReward}) {
  // Turns on what the base class keeps for this tier, such as moving on to a new part.
  isNormal = true;
}

void ScenePveMain::OnInitDone() {
  server.On(Msg::Reschapterstage_Pb, [this](auto& reply, const Answer& answer) {
    StageRecords records;
    for (const Stage& told : reply.stage()) {
      records.push_back(
          std::make_shared<StageRecord>(StageRecord{told.s_id(), told.num(), told.war_num()}));
    }
    // The chapter comes from the request, so TakeStages can tell a late answer.
    TakeStages(answer.Asked<Reqchapterstage_Pb>().id(), records);
  });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { ShowDoubleReward(); });
  ShowDoubleReward();
}

void ScenePveMain::OnSetArgs(const Args& args) {
  // A scene opened for a certain place stays there after a win. Without a place it starts at the
  // last part in the model, and wins lead onward.
  autoNextChapter = !GoWhereAsked(args);
  if (!autoNextChapter) return;
  const auto parts = GetModel<PveModel>().GetPartModelListByType(PveType::Normal);
  if (!parts.empty()) ReqGoPartById(parts.back()->id);
}

void ScenePveMain::ShowDoubleReward() {
  // The first call comes before any refresh, so the notice is right from the start and is then
  // updated with the activities.
  panelDouble->SetActive(IsRewardDoubled());
  if (const auto event = GetModel<ActivityModel>().GetActivityByTypeOne(ActivityId::doubleReward)) {
    doubleTime->SetText(LocalDate(event->end_time(), Text(kBonusDate)) + "  " + Text(kEnds));
  }
}

std::string ScenePveMain::PartName(int partId) const {
  const auto part = PartInfoList::GetPartInfo(partId);
  // An unknown part gives an empty title.
  return part ? part->name : "";
}

std::vector<ChapterOutline> ScenePveMain::ChaptersOf(int partId) const {
  std::vector<ChapterOutline> chapters;
  for (const auto* row : ChapterInfoList::GetChapterInfoByPartId(partId))
    chapters.emplace_back(*row);
  return chapters;
}

std::vector<StageOutline> ScenePveMain::StagesOf(int chapterId) const {
  std::vector<StageOutline> stages;
  for (const auto* row : StageInfoList::GetStageInfoByChapterId(chapterId))
    stages.emplace_back(*row);
  return stages;
}

void ScenePveMain::AskStages(int chapterId) {
  server.Send(Msg::Reqchapterstage_Pb, WithId<Reqchapterstage_Pb>(chapterId));
}

bool ScenePveMain::IsPrompt(int stageId) const {
  // Marks a stage until it has been passed.
  return !GetModel<PveModel>().CheckStagePassed(stageId);
}

}  // namespace game
