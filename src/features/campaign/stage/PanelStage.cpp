/*
 * Ties the stage dialog to the normal campaign's table, in two forms. PanelStage takes its record
 * from the map's scene. PanelStage2 has just an id: it shows the stage at once, asks the server
 * for the record, and fills in stars and attempts when the answer comes. It also runs its battle
 * itself and keeps the record up to date after a win.
 */
#include "features/campaign/stage/PanelStage.h"

#include "cards/model/CardLibraryModel.h"
#include "engine/base/WhileAlive.h"
#include "features/campaign/LogicStageTalk.h"
#include "features/campaign/model/PveModel.h"
#include "net/messages/Campaign.pb.h"

namespace game {

std::optional<StageOutline> PanelStage::FindStage(int id) const {
  const StageInfo* row = id > 0 ? StageInfoList::GetStageInfo(id) : nullptr;
  return row ? std::optional<StageOutline>(*row) : std::nullopt;
}

bool PanelStage::IsFirstClear() const {
  return !GetModel<PveModel>().CheckStagePassed(stageInfo->id);
}

PlayerData PanelStage::DescribeBattle() const {
  const StageInfo* row = StageInfoList::GetStageInfo(stageInfo->id);
  PlayerData battle(PlayerType::PveNormal, row->sceneId);
  battle.pveStageInfo = row;
  // While the record is unknown, the battle is described as if the stage had all its stars.
  battle.pveStar = stage ? stage->num : kStarsOfAStage;
  LogicStageTalk::TellIn(battle);
  return battle;
}

// --- Opened by a link

void PanelStage2::OnInitDone() {
  mark->SetActive(true);
  server.OnAny(Msg::Resstageinfo_Pb, [this](const Resstageinfo_Pb* reply, const Answer& answer) {
    // The dialog may show another stage by the time an answer arrives, so the id that was asked
    // for must match.
    if (!stageInfo || answer.Asked<Reqstageinfo_Pb>().id() != stageInfo->id) return;
    stage = reply ? std::make_shared<StageRecord>(
                        StageRecord{stageInfo->id, reply->num(), reply->war_num()})
                  : nullptr;
    UpdateStar();
    UpdateFightTimes();
  });
}

void PanelStage2::OnSetArgs(const Args& args) {
  // Drops the last stage's record, so its stars and attempts do not show for this one. Sweeps stay
  // shut until the answer brings a new record.
  stage = nullptr;
  SetValue(args.Int(0));
  if (!stageInfo) return;
  // The index is the last two digits of the id: 1007 gives 07.
  labelIndex->SetText(Format("{0:00}", stageInfo->id % 100));
  labelIndex->GetObject().SetActive(!stageInfo->isBoss);
  bossNo->SetActive(!stageInfo->isBoss);
  boss->SetActive(stageInfo->isBoss);
  UpdateStar();
  server.Send(Msg::Reqstageinfo_Pb, WithId<Reqstageinfo_Pb>(stageInfo->id));
}

void PanelStage2::OnHideFront() {
  GetModel<CardLibraryModel>().RefleshUI.Raise(CardNews::StageLeft, 0);
}

void PanelStage2::StartFight() {
  const auto onWin = WhileAlive(this, [this](const BattleEnd& end, bool) { OnWin(StarsOf(end)); });
  // The id is copied because the callback runs after this method has returned.
  fight.Start(DescribeBattle(), {.over = [id = stageInfo->id, onWin](bool win) {
                BattleRun::ShowResult(win, id, onWin);
              }});
}

void PanelStage2::OnWin(int star) {
  if (stage) {
    // A worse win does not lower the stars, but it still uses up an attempt.
    stage->num = std::max(stage->num, star);
    ++stage->war_num;
  }
  SetValue(stageInfo->id);
  UpdateStar();
}

void PanelStage2::UpdateStar() {
  for (int i = 0; i < stars.Count(); ++i) stars[i]->SetActive(stage && i < stage->num);
}

}  // namespace game
