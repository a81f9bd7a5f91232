/*
 * Drives the map of one campaign part. ReqGoPartById asks for its chapters, TakeChapters stores
 * them and picks one, ReqGoChapterByIndex asks for the stages of that one, and TakeStages fills
 * the map. Answers come later, so those for parts and chapters are compared with what is wanted by
 * then. Two map objects take turns, and shownMap decides which one curPveBg() returns. A won
 * battle comes back through OnPlayerOver to OnWin, which updates the records in memory, redraws
 * the map and may lead on to another chapter or part.
 */
#include "features/campaign/map/ChapterScene.h"

#include "app/log/Debugger.h"
#include "engine/base/WhileAlive.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "features/campaign/model/PveModel.h"
#include "features/campaign/model/StageRules.h"
#include "features/campaign/stage/StageDialog.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "net/messages/Campaign.pb.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/RewardsInARow.h"

namespace game {
namespace {

constexpr int kCampaignHelp = 9;

/// Returns the place of the first entry with this id, or -1.
int IndexOfId(const auto& entries, auto idOf, int id) {
  // The projection idOf is a pointer to a data member. It works on plain entries and on shared
  // pointers alike, because std::invoke dereferences the latter.
  const auto found = std::ranges::find(entries, id, idOf);
  return found == entries.end() ? -1 : int(found - entries.begin());
}

/// Returns one record for each row that has any, in the order of the rows.
template <class Record>
auto RecordsOfRows(const auto& rows, const std::vector<std::shared_ptr<Record>>& records,
                   int Record::*idOf) {
  // Rows 101, 102, 103 with records for 102 and 101 give the records 101, 102. A row without a
  // record is skipped, so entry k matches row k only while the open rows are the first ones.
  std::vector<std::shared_ptr<Record>> known;
  for (const auto& row : rows) {
    const int index = IndexOfId(records, idOf, row.id);
    if (index >= 0) known.push_back(records[size_t(index)]);
  }
  return known;
}

}  // namespace

void ChapterScene::OnInitSkinDone() {
  OnTap(btnSelectChapter,
        [this] { Open(isNormal ? PanelName::PanelSelectPart : PanelName::PanelSelectPartElites); });
  OnTap(btnOpenPve, [] { Open(PanelName::PanelSelectPart); });
  OnTap(btnOpenElitesPve, [] { Open(PanelName::PanelSelectPartElites); });
  OnTap(btnOpenHellPve, [] { Open(PanelName::PanelSelectPartHell); });
  OnButton("BtnReward", [this] { ClickBtnReward(); });
  // Buttons count from 1 and chapters from 0, so BtnC3 leads to index 2.
  OnButtons("BtnC", [this](std::string_view number) { ShowNextStage(ToInt(number) - 1); });
  server.On(ReplyTo(tier.part), [this](auto& reply, const Answer& answer) {
    // The part is read from the request. If the player asks for part 2 and then for part 3, the
    // answer for part 2 is dropped, whichever arrives last.
    const int part = answer.Asked<Reqpartchapter_Pb>().id();
    if (part == wantedPartId) TakeChapters(part, reply);
  });
  server.On(ReplyTo(tier.box), [this](auto& reply, const Answer& answer) {
    TakeBox(answer.Asked<Reqchapterreward_Pb>(), reply);
  });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    // Resets just the loaded records; a chapter opened later brings its own counts.
    for (const auto& stage : stageDatas) stage->war_num = 0;
  });
  boxTopTitle = LogicCommon::CreateSceneTopTitle(*panelUI, "", kCampaignHelp);
  boxTopTitle->btnBackDelegate = [] { SwitchTo(SceneType::SceneHome); };
  // No chapter has been loaded yet, so this hides the chapter buttons.
  UpdateChapterButtons();
}

void ChapterScene::OnShowDone() { guideBack.Bind(boxTopTitle->BtnBack()); }

// --- Parts

std::optional<int> ChapterScene::GoWhereAsked(const Args& args) {
  if (args.Count() < 2) return {};
  const auto type = PveOpenType(args.Int(0));
  const int id = args.Int(1);
  // Requests run from part to chapter to stage, so a stage id is traced back to its chapter and
  // part first. For a part both positions stay -1, and the last open chapter is shown.
  positionStage = type == PveOpenType::Stage ? id : -1;
  positionChapter = type == PveOpenType::Stage     ? PveModel::GetChapterIdByStageId(id)
                    : type == PveOpenType::Chapter ? id
                                                   : -1;
  const int part = positionChapter == -1 ? id : PveModel::GetPartIdByChapterId(positionChapter);
  ReqGoPartById(part);
  return part;
}

void ChapterScene::ReqGoPartById(int partId) {
  // Set even if nothing is sent: returning to the shown part while another is on its way makes
  // that other answer out of date.
  wantedPartId = partId;
  if (partId != crtPartId) server.Send(tier.part, WithId<Reqpartchapter_Pb>(partId));
}

void ChapterScene::TakeChapters(int partId, const Respartchapter_Pb& reply) {
  crtPartId = partId;
  // The old index belongs to the list of the former part. Left in place, it could make
  // ReqGoChapterByIndex take a chapter of the new part for the one already shown.
  crtChapterIndex = -1;
  chapterInfos = ChaptersOf(partId);
  std::ranges::sort(chapterInfos, {}, &ChapterOutline::id);
  ChapterRecords records;
  for (const Chapter& told : reply.chapter()) {
    records.push_back(
        std::make_shared<ChapterRecord>(ChapterRecord{told.c_id(), told.num(), told.use_num()}));
  }
  chapterDatas = RecordsOfRows(chapterInfos, records, &ChapterRecord::c_id);
  boxTopTitle->SetTitle(PartName(partId));
  UpdateChapterButtons();

  // Taken out so that it serves once. Without a target, four open chapters give index 3; with no
  // open chapter the index is -1 and the call does nothing.
  const int target = std::exchange(positionChapter, -1);
  if (target == -1) return ReqGoChapterByIndex(int(chapterDatas.size()) - 1);
  const int index = IndexOfId(chapterDatas, &ChapterRecord::c_id, target);
  if (index >= 0) return ReqGoChapterByIndex(index);
  // The stage lies in the chapter that is closed, so it must not be opened later in some other
  // chapter.
  positionStage = -1;
  FollowMap();  // a swipe still leads to the first chapter
  Debugger::LogError(Format("定位到指定章时,章节未解锁。章ID={0}", target));
}

// --- Chapters

void ChapterScene::ReqGoChapterByIndex(int chapterIndex) {
  if (chapterIndex == crtChapterIndex || chapterIndex < 0) return;
  if (chapterIndex >= int(chapterInfos.size())) return;
  crtChapterIndex = chapterIndex;
  // Emptied before the request, so nothing of the former chapter is drawn or opened while the
  // answer is on its way.
  stageInfos.clear();
  stageDatas.clear();
  FollowMap();
  curPveBg().SetChapterInfo(CrtChapter());
  UpdateChapterButtons();
  AskStages(CrtChapter().id);
}

void ChapterScene::TakeStages(int chapterId, const StageRecords& records) {
  // The player may have moved on to another chapter before this answer came.
  if (!HasChapter() || chapterId != CrtChapter().id) return;
  stageInfos = StagesOf(chapterId);
  std::ranges::sort(stageInfos, {}, &StageOutline::id);
  stageDatas = RecordsOfRows(stageInfos, records, &StageRecord::s_id);
  UpdateMap();
  OpenTargetStage();
}

void ChapterScene::MoveStage(bool isLeft) { ShowNextStage(crtChapterIndex + (isLeft ? -1 : 1)); }

void ChapterScene::ShowNextStage(int targetChapterIndex) {
  constexpr float kMapWidth = 1136, kSlideSeconds = 0.5f;
  if (targetChapterIndex == crtChapterIndex || targetChapterIndex < 0) return;
  // Bounded by the records, not by the rows, so neither a swipe nor a button reaches a closed
  // chapter.
  if (targetChapterIndex >= int(chapterDatas.size())) return;
  // Another slide may still be running. Both maps must be at rest before they change roles.
  EndSlide();
  positionStage = -1;  // the player has gone elsewhere
  curPveBg().moveCallBack = nullptr;
  curPveBg().onClickStage = nullptr;
  guideReward.Bind({});
  guideLatest.Bind({});

  // For a later chapter x is 1136: the arriving map waits there, and the canvas that carries both
  // maps moves to -1136, which brings it to the middle. For an earlier chapter both signs are
  // reversed.
  const float x = targetChapterIndex < crtChapterIndex ? -kMapWidth : kMapWidth;
  // From here on curPveBg() is the arriving map, so ReqGoChapterByIndex paints and connects that
  // one.
  shownMap = 1 - shownMap;
  maps[shownMap]->SetPosition({x, 0, 0});
  maps[shownMap]->SetActive(true);
  ReqGoChapterByIndex(targetChapterIndex);
  Tween::Move(
      *moveCanvas, {-x, 0, 0},
      {.seconds = kSlideSeconds, .curve = Ease::QuadInOut, .finished = [this] { EndSlide(); }});
}

void ChapterScene::EndSlide() {
  // After a full slide the map at 1136 and the canvas at -1136 add up to 0. Setting both to 0
  // together leaves the picture where it is and readies the canvas for the next slide.
  maps[1 - shownMap]->SetActive(false);
  maps[shownMap]->SetPosition(Vector3(0));
  moveCanvas->SetPosition(Vector3(0));
}

void ChapterScene::UpdateChapterButtons() {
  const int open = int(chapterDatas.size());
  for (int k = 0; k < chapterButtons.Count(); ++k) {
    Object& button = chapterButtons[k]->GetObject();
    button.SetActive(k < open);
    chapterButtons[k]->SetSpriteName(k == crtChapterIndex ? "label_55-1" : "label_55");
    button.Find("On")->SetActive(k == crtChapterIndex);
    button.Find("Off")->SetActive(k != crtChapterIndex);
  }
  LayOutAgain(*chapterButtons[0]->GetObject().Parent());
}

// Gives an empty record rather than null for an unknown chapter. That record is in no list, so
// changes to it are lost.
std::shared_ptr<ChapterRecord> ChapterScene::GetChapterBy(int c_id) const {
  const int index = IndexOfId(chapterDatas, &ChapterRecord::c_id, c_id);
  if (index >= 0) return chapterDatas[size_t(index)];
  Debugger::LogError(Format("Get Chapter Data is null, c_id = {0}", c_id));
  return std::make_shared<ChapterRecord>();
}

// --- The map

void ChapterScene::FollowMap() {
  curPveBg().moveCallBack = [this](bool isLeft) { MoveStage(isLeft); };
  curPveBg().onClickStage = [this](int index) { OpenStage(index); };
}

void ChapterScene::UpdateMap() {
  // Without rows the chapter's stages have not been taken yet, and SetChapterInfo has already
  // cleared the map.
  if (stageInfos.empty()) return;
  PanelPveBg& map = curPveBg();
  map.UpdateStages(stageInfos, stageDatas, [this](int stageId) { return IsPrompt(stageId); });
  UpdateReward();
  if (!isNormal || stageDatas.empty()) return;
  // The tutorial points at the last open stage while it has no stars. With three records that is
  // marker 2.
  guideLatest.Bind(stageDatas.back()->num == 0 ? map.Marker(int(stageDatas.size()) - 1) : nullptr);
}

void ChapterScene::UpdateReward() {
  if (!HasChapter()) return;
  const auto record = GetChapterBy(CrtChapter().id);
  const BoxCount boxes(CrtChapter().rewards, *record);
  PanelPveBg& map = curPveBg();
  map.UpdateReward(CrtChapter(), *record);
  // The tutorial points at no box that has been emptied.
  guideReward.Bind(boxes.HasWaiting() || boxes.claimed == 0 ? map.BtnReward() : Ref<Object>());
}

void ChapterScene::OpenTargetStage() {
  // Cleared on reading, so a later answer does not open the same stage again.
  const int target = std::exchange(positionStage, -1);
  if (target == -1) return;
  const int index = IndexOfId(stageDatas, &StageRecord::s_id, target);
  if (index < 0) return Debugger::LogError(Format("定位到指定关卡时,关卡未解锁。节ID={0}", target));
  Debugger::Log(Format("定位到关卡,id={0},index={1}", target, index));
  OpenStage(index);
}

void ChapterScene::OpenStage(int index) {
  const auto record = stageDatas.at(size_t(index));
  const StageDialog::Play play = WhileAlive(
      this, [this, record](PlayerData battle) { Play(std::move(battle), record->s_id); });
  Open(tier.stagePanel, record, play);
}

// --- Star boxes

void ChapterScene::ClickBtnReward() {
  if (!HasChapter()) {
    return Debugger::LogWarning(
        Format("starReward data error! crtChapterIndex = {0}", crtChapterIndex));
  }
  Open(tier.boxPanel, CrtChapter().rewards, GetChapterBy(CrtChapter().id));
}

void ChapterScene::TakeBox(const Reqchapterreward_Pb& asked, const Reschapterreward_Pb& reply) {
  // The number of boxes taken comes from the request. The chapter may have left the screen by now;
  // its record is then skipped, but the rewards are still shown.
  const int index = IndexOfId(chapterDatas, &ChapterRecord::c_id, asked.id());
  if (index >= 0) chapterDatas[size_t(index)]->use_num = asked.num();
  UpdateReward();
  ShowRewardsInARow(ToItems(reply.critem()));
}

// --- Battles

void ChapterScene::Play(PlayerData battle, int stageId) {
  fight.Start(std::move(battle), {.over = [=, this](bool win) { OnPlayerOver(win, stageId); }});
}

void ChapterScene::OnPlayerOver(bool win, int stageId) {
  BattleRun::ShowResult(win, stageId, WhileAlive(this, [this](const BattleEnd& end, bool again) {
                          OnWin(end, StarsOf(end), again);
                        }));
  SDKInterface& channel = SDKInterface::GetInstance();
  if (!win) channel.OnMainStageFailed(stageId);
  // Only the normal campaign reports a win to the channel, while a loss is reported in every tier.
  if (win && isNormal) channel.OnMainStageComplete(stageId);
}

void ChapterScene::OnWin(const BattleEnd& end, int star, bool onceAgain) {
  if (!end.resendwar_Pb) return Debugger::LogAddKey("Server", "Resendwar_Pb is Null !");
  const Resendwar_Pb& reply = *end.resendwar_Pb;
  const int stageId = end.reqendwar_Pb->id();
  OnPassed(stageId);
  // Comes before UpdateMap, so the stages that this win opens are drawn as open at once.
  OpenWhatFollows(reply);
  const int row = IndexOfId(stageInfos, &StageOutline::id, stageId);
  if (const int index = IndexOfId(stageDatas, &StageRecord::s_id, stageId); index >= 0) {
    StageRecord& record = *stageDatas[size_t(index)];
    // Only an improvement counts. A stage with 2 stars won with 3 gains 1, which also goes to the
    // chapter's total; won with 1 it gains 0 and keeps its 2.
    const int gained = std::max(star - record.num, 0);
    record.num += gained;
    ++record.war_num;
    if (HasChapter() && !stageInfos[size_t(row)].isOnce)
      GetChapterBy(CrtChapter().id)->num += gained;
  }
  UpdateChapterButtons();
  UpdateMap();

  if (!autoNextChapter || onceAgain) return;
  // A new part comes first, as its answer replaces the whole chapter list. Otherwise the chapter
  // just added is the last record.
  if (isNormal && !reply.part().empty()) return ReqGoPartById(reply.part(0));
  if (!reply.chapter().empty()) ReqGoChapterByIndex(int(chapterDatas.size()) - 1);
}

/// Opens only what belongs to the part or the chapter on the screen, and is not open yet.
void ChapterScene::OpenWhatFollows(const Resendwar_Pb& reply) {
  for (const int id : reply.chapter()) {
    if (IndexOfId(chapterInfos, &ChapterOutline::id, id) < 0) continue;
    if (IndexOfId(chapterDatas, &ChapterRecord::c_id, id) >= 0) continue;
    // A new record starts without stars. Appending keeps records and rows in step as long as rows
    // open in order.
    chapterDatas.push_back(std::make_shared<ChapterRecord>(ChapterRecord{.c_id = id}));
  }
  for (const int id : reply.stage()) {
    if (IndexOfId(stageInfos, &StageOutline::id, id) < 0) continue;
    if (IndexOfId(stageDatas, &StageRecord::s_id, id) >= 0) continue;
    stageDatas.push_back(std::make_shared<StageRecord>(StageRecord{.s_id = id}));
  }
}

}  // namespace game
