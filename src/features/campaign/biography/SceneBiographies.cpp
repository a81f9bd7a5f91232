/*
 * Shows a general's card, the stages of his biography chapter and the star box, and starts battles
 * from there. OnSetArgs resolves the general and the chapter, fills boxes and stageList, and then
 * sends two requests; UpdateChapterInfo takes the answer about stars, UpdateStageInfo the one
 * about open stages. The callback given to the battle's result repeats both requests, while
 * sweeps, resets and a new day repeat only the one for stages.
 */
#include "features/campaign/biography/SceneBiographies.h"

#include "cards/model/CardLibraryModel.h"
#include "cards/widgets/CardModelInfo.h"
#include "engine/base/WhileAlive.h"
#include "features/campaign/stage/StageDialog.h"
#include "net/ToItems.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/RewardsInARow.h"

namespace game {
namespace {

constexpr TextId kBiography{3163};

}  // namespace

void SceneBiographies::OnInitDone() {
  topBar = LogicCommon::CreateSceneTopTitle(*top, Text(kBiography));
  guideBack.Bind(topBar->BtnBack());
  OnButton("BtnReward", [this] { Open(PanelName::PanelBiographyReward, boxes, chapterData); });
  server.OnAny(Msg::Reschapterinfo_Pb, [this](auto* reply, const Answer& answer) {
    // The chapter is read from the request, so an answer about another chapter is dropped. A null
    // reply still gets through to UpdateChapterInfo, which handles it.
    if (answer.Asked<Reqchapterinfo_Pb>().id() == bioChapterId) UpdateChapterInfo(reply);
  });
  server.OnAny(Msg::Reschapterstage_Pb, [this](auto* reply, const Answer& answer) {
    if (answer.Asked<Reqchapterstage_Pb>().id() == bioChapterId) UpdateStageInfo(reply);
  });
  server.OnAny(Msg::Reschapterreward_Pb, [this](auto* reply) {
    if (reply) ShowRewardsInARow(ToItems(reply->critem()));
    ReqChapterInfo();
  });
  server.On(Msg::Rescommonraid_Pb, [this] { ReqStageInfo(); });
  server.On(Msg::Resdoresetstage, [this] { ReqStageInfo(); });
  On(GetLogic<LogicUser>().onNewDay, [this] { ReqStageInfo(); });
}

void SceneBiographies::OnSetArgs(const Args& args) {
  const bool isCardId = args.Int(1) == 1;
  // Null for an unknown card or general; the card is then hidden and nothing is requested.
  const GeneralInfo* gInfo = isCardId ? ShowCard(args.Int(0)) : ShowGeneral(args.Int(0));
  cardInfo->SetActive(gInfo != nullptr);
  if (!gInfo) return;
  topBar->SetTitle(gInfo->name + Text(kBiography));
  bioChapterId = gInfo->chapter;
  const ChapterInfo* chapterInfo =
      bioChapterId ? ChapterInfoList::GetChapterInfo(bioChapterId) : nullptr;
  star->SetActive(chapterInfo != nullptr);
  unwritten->SetActive(!chapterInfo);
  if (!chapterInfo) return;
  boxes = chapterInfo->rewards;
  // Must be filled before the two requests below, since both return at once while it is empty.
  stageList = StageInfoList::GetStageInfoByChapterId(bioChapterId);
  ReqChapterInfo();
  ReqStageInfo();
}

const GeneralInfo* SceneBiographies::ShowCard(int record) {
  const CardRecord card = GetModel<CardLibraryModel>().GetCard(record);
  const CardInfo* row = card ? CardInfoList::GetCardInfoById(card->cardid) : nullptr;
  if (!row) return nullptr;
  cardInfo->GetOrAttach<CardModelInfo>().InitData(row->id);
  return GeneralInfoList::GetGeneralInfoById(row->g_id);
}

const GeneralInfo* SceneBiographies::ShowGeneral(int generalId) {
  constexpr int kQualityOfStranger = 15;
  const CardRecords cards = GetModel<CardLibraryModel>().GetCardByGid(generalId);
  // The owned card with the highest lv stands for the general; among equals max_element takes the
  // first. With levels 5, 12 and 12 the second card is shown.
  const auto best = std::ranges::max_element(cards, {}, [](auto& card) { return int(card->lv); });
  if (best != cards.end()) return ShowCard((*best)->id);
  const GeneralInfo* general = generalId ? GeneralInfoList::GetGeneralInfoById(generalId) : nullptr;
  if (general) cardInfo->GetOrAttach<CardModelInfo>().InitData(*general, kQualityOfStranger);
  return general;
}

void SceneBiographies::ReqChapterInfo() {
  if (stageList.empty()) return;
  server.Send(Msg::Reqchapterinfo_Pb, WithId<Reqchapterinfo_Pb>(bioChapterId));
}

void SceneBiographies::ReqStageInfo() {
  if (stageList.empty()) return;
  server.Send(Msg::Reqchapterstage_Pb, WithId<Reqchapterstage_Pb>(bioChapterId));
}

void SceneBiographies::UpdateChapterInfo(const Reschapterinfo_Pb* reply) {
  // Written into the existing object rather than replacing it, because the reward dialog was given
  // the same pointer. On a null reply the stored record stays, while the label shows an empty one.
  if (reply) *chapterData = {bioChapterId, reply->num(), reply->use_num()};
  const ChapterRecord shown = reply ? *chapterData : ChapterRecord();
  const BoxCount count(boxes, shown);
  starNum->SetText(Format("{0}/{1}", shown.num, kStarsOfAStage * int(stageList.size())));
  btnReward->GetObject().SetActive(!boxes.empty());
  // A waiting box takes precedence over having all stars.
  btnReward->SetSpriteName(count.HasWaiting()  ? "box_luckcat_31"
                           : count.hasAllStars ? "box_luckcat_32"
                                               : "box_luckcat_30");
  boxEffect->SetActive(count.HasWaiting());
}

void SceneBiographies::UpdateStageInfo(const Reschapterstage_Pb* reply) {
  if (reply) {
    openStages.clear();
    for (const Stage& stage : reply->stage()) openStages.insert(stage.s_id());
  }
  // The first call binds the list, even after a null reply. Later calls only refresh, and the row
  // callback reads openStages anew.
  if (std::exchange(isListBound, true)) return wrap.Refresh();
  wrap.Show(&stageList, [this](ItemBioStage& row, const StageInfo* stage) {
    row.SetItemData(*stage, openStages.contains(stage->id));
    row.OnTap(row.btnFight, [=, this] { OpenStage(*stage); });
    row.OnTap(row.btnBuy, [=] { Open(PanelName::PanelBiographiesReset, stage->id); });
  });
}

void SceneBiographies::OpenStage(const StageInfo& stage) {
  // The dialog may call this later, so WhileAlive ties it to the scene's lifetime.
  const StageDialog::Play play =
      WhileAlive(this, [this](PlayerData battle) { Play(std::move(battle)); });
  Open(PanelName::PanelBiographyStage, &stage, play);
}

void SceneBiographies::Play(PlayerData battle) {
  // Read here because battle is moved from in the Start call below.
  const int stageId = battle.pveStageInfo->id;
  const auto onWin = WhileAlive(this, [this](const BattleEnd&, bool) {
    ReqChapterInfo();
    ReqStageInfo();
  });
  fight.Start(std::move(battle),
              {.over = [=](bool win) { BattleRun::ShowResult(win, stageId, onWin); }});
}

}  // namespace game
