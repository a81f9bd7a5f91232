/*
 * Adapts the chapter scene to the elite and hell campaigns by supplying the messages, panels,
 * tables and the prompt. AskStages sends the request for a chapter, and the handler turns the
 * reply into stage records for TakeStages. The current part and the stage to prompt live in
 * PveElitesModel rather than in this class.
 */
#include "features/campaign/elite/EliteScene.h"

#include "features/campaign/LogicPveElites.h"
#include "net/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"

namespace game {

EliteScene::EliteScene(const EliteMode& mode)
    : ChapterScene({.part = Msg::reqgetpartchapter,
                    .box = Msg::reqgetchapterreward,
                    .stagePanel = mode.stage,
                    .boxPanel = mode.boxes}),
      mode(mode) {
  autoNextChapter = true;
}

void EliteScene::OnInitDone() {
  OnTap(btnOpenRank, [this] { Open(mode.ranking); });
  server.On(Msg::resgetchapterstage, [this](auto& reply, const Answer& answer) {
    StageRecords records;
    for (const Elitestage& told : reply.elitestage()) {
      // Only the id and num are filled from the reply; the rest of the record keeps its defaults.
      records.push_back(std::make_shared<StageRecord>(StageRecord{told.s_id(), told.num()}));
    }
    // The chapter's id is taken from the request that was answered.
    TakeStages(answer.Asked<Reqchapterstage_Pb>().id(), records);
  });
}

void EliteScene::OnSetArgs(const Args& args) {
  const std::optional<int> part = GoWhereAsked(args);
  if (!part) return void(Open(mode.selection));
  // If the part is already the current one, nothing is asked for; any other must first be fetched
  // and chosen.
  if (*part == GetModel<PveElitesModel>().nowpid) return;
  // A link comes here past the selection, and so without the part's progress and line-up.
  server.Ask(Msg::reqgetpart, OnlyId(mode.number), [this, id = *part](auto& reply) {
    // The reply is stored before the part is chosen, and the map is updated last, so that it
    // follows the new choice.
    GetLogic<LogicPveElites>().SetElitepart(reply);
    GetLogic<LogicPveElites>().ChoosePart(id);
    UpdateMap();
  });
}

std::string EliteScene::PartName(int partId) const {
  const auto part = game::Find<ElitePartInfo>(partId);
  return part ? part->name : "";
}

std::vector<ChapterOutline> EliteScene::ChaptersOf(int partId) const {
  const auto rows = Where(&EliteChapterInfo::part, partId);
  return {rows.begin(), rows.end()};
}

std::vector<StageOutline> EliteScene::StagesOf(int chapterId) const {
  const auto rows = Where(&EliteStageInfo::chapter, chapterId);
  return {rows.begin(), rows.end()};
}

void EliteScene::AskStages(int chapterId) {
  server.Send(Msg::reqgetchapterstage, WithId<Reqchapterstage_Pb>(chapterId));
}

bool EliteScene::IsPrompt(int stageId) const {
  return stageId == GetModel<PveElitesModel>().laststage;
}

/// A replay moves the prompt back, too.
void EliteScene::OnPassed(int stageId) {
  // IsPrompt compares with laststage, so this moves the prompt to the stage after the one passed.
  GetModel<PveElitesModel>().laststage = EliteStageAfter(stageId);
}

}  // namespace game
