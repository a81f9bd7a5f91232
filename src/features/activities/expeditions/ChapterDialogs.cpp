/*
 * Runs the dialogs that list a chapter's stages. The base class loads the chapter, fills a row for
 * each stage and leaves the rest to hooks. The daily kind checks the weekday and counts attempts;
 * the event kind checks the end time and shows points and rank. Starting a stage goes through the
 * shared ExpeditionChapter, whose callbacks report new stage states, wins and decided battles back
 * here.
 */
#include "features/activities/expeditions/ChapterDialogs.h"

#include "app/text/GMString.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "features/activities/expeditions/PanelExpeditionary.h"
#include "features/activities/model/Expeditions.h"
#include "features/campaign/model/VipRights.h"
#include "login/model/SDKInterface.h"
#include "net/WithId.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kDialogSunday{36};
constexpr TextId<2> kLevelAndPoints{2023};
constexpr TextId<1> kVipPointsBonus{2024}, kOwnRank{2031}, kAdvisedLevel{32006}, kOpensAfter{32013};
constexpr TextId kSingleRank{2032}, kBandOfRanks{2033}, kPointsUnit{2034}, kHasNoRank{32007};

}  // namespace

// The callbacks are set here, ahead of the Load in OnSetArgs that leads to them. The first states
// after new arguments build the list; later ones, such as those after a win, only refresh its
// rows.
void ChapterDialog::OnInitSkinDone() {
  chapter.won = [this](bool) { OnWin(); };
  chapter.changed = [this] {
    if (std::exchange(isListed, true)) return stages.Refresh();
    stages.Show(chapter.Stages(), [this](ItemActivityActi& item, const StageInfo* stage) {
      FillStage(item, *stage);
    });
  };
}

void ChapterDialog::OnSetArgs(const Args& args) {
  row = ChapterInfoList::GetChapterInfo(args.Int(0));
  if (!row) return CloseImmediate();
  // btnBack marks that the bar exists, so later arguments do not add a second one.
  if (!btnBack) {
    const auto bar =
        LogicCommon::CreateSceneTopTitle(*skin(), row->name, 0, BoxTopTitle::Titletype::paneltype);
    if (!bar) return CloseImmediate();
    bar->btnBackDelegate = [this] { BackActivity(); };
    btnBack = bar->BtnBack();
  }
  name->SetText(row->name);
  story->SetText(GMString(row->desc));
  ground->SetSpriteName(Format("ActivityGround_{0}", row->id));
  prize->SetSpriteName(Format("ActivityIcon_{0}", row->id));
  isListed = false;
  // Load sets the chapter's id, which Begin of an event's chapter puts in its request, so it must
  // come first.
  chapter.Load(row->id);
  Begin();
}

void ChapterDialog::FillStage(ItemActivityActi& item, const StageInfo& stage) {
  const std::optional<int> stars = chapter.StarsOf(stage);
  item.title->SetText(stage.name);
  item.difficulty->SetText(DifficultyOf(stage));
  item.level->SetText(LevelText(stage));
  // A stage with no state is closed, and its text names the stage before it. The first stage has
  // none before it, so it never waits; otherwise the lookup at index - 1 would leave the list.
  const bool waits = !stars && item.index > 0;
  item.unearned->SetActive(!waits);
  item.opening->SetText(waits ? Text(kOpensAfter, chapter.Stages()[size_t(item.index - 1)]->name)
                              : "");
  ShowStarStrip(*item.stars, stars.value_or(0));
  item.rewards.Show(stage.rewards);
  SetLook(item.btnStart, "btn_3", stars ? ButtonLook::Normal : ButtonLook::Disabled);
  item.OnTap(item.btnStart, [this, &stage] { StartStage(stage); });
  if (item.index != 0) return;
  firstStart = item.btnStart;
  OnStagesShown();
}

// --- Daily chapters

void PanelCommonActi::OnInitDone() {
  server.On(Msg::Rescycelchapter_Pb, [this](const Rescycelchapter_Pb& reply) {
    for (const Cycelchapter& state : reply.cycelchapter()) {
      if (state.c_id() == chapter.Id()) attemptsLeft = state.num();
    }
    ShowAttempts();
  });
  // Before a chapter is set, row is null and Begin would dereference it.
  On(GetLogic<LogicUser>().onNewDay, [this] { row ? Begin() : void(); });
  chapter.decided = [](bool won, int stageId) {
    SDKInterface& sdk = SDKInterface::GetInstance();
    won ? sdk.OnCrusadeCompelete(stageId) : sdk.OnCrusadeFailed(stageId);
  };
}

void PanelCommonActi::Begin() {
  const OpeningDays days(row->open_day);
  isOpen = days.HoldsToday();
  time->SetText(days.Wording(kDialogSunday));
  guideBack.Bind(btnBack);
  // Empties the count until the answer comes, so an old number is neither drawn nor spent.
  attemptsLeft.reset();
  server.Send(Msg::Reqcycelchapter_Pb);
}

std::string PanelCommonActi::LevelText(const StageInfo& stage) const {
  return Text(kAdvisedLevel, stage.needLv);
}

void PanelCommonActi::ShowAttempts() {
  if (!attemptsLeft) return;
  constexpr int kMostMarkers = 12;
  const int extra = GetModel<ActivityModel>().AddEveryDayCpTimes();
  // With 1 from the VIP rights, 2 extra and 3 of the chapter, the total is 6 markers; a total of
  // 15 is drawn as 12.
  const int total = OwnVipRights().day_senior_num + extra + row->war_num;
  markers.Show(std::min(total, kMostMarkers), [&](Marker& marker, int index) {
    marker.drum->SetSpriteName(
        Format("label_92_{0}", int(MarkOfAttempt(index, *attemptsLeft, extra))));
  });
}

void PanelCommonActi::StartStage(const StageInfo& stage) {
  if (!isOpen) return Warn(OpeningDays(row->open_day).Wording(kDialogSunday));
  // An empty optional compares below any number, so this also stops a start before the server has
  // told the count, and it makes the dereference below valid.
  if (attemptsLeft < 1) return Warn(kNoExpeditionLeft);
  chapter.OpenStage(stage, *attemptsLeft);
}

void PanelCommonActi::OnWin() {
  // Counts the win at once and then asks the server, whose answer replaces the local number. An
  // empty count stays empty, as it does not compare above 0.
  if (attemptsLeft > 0) {
    --*attemptsLeft;
    GetModel<UserModel>().expeditionNum -= 1;
  }
  ShowAttempts();
  server.Send(Msg::Reqcycelchapter_Pb);
}

void PanelCommonActi::BackActivity() {
  server.Send(Msg::Reqcycelchapter_Pb);
  Close();
}

// --- Chapters of an event

void PanelSpecialActi::OnInitDone() {
  const auto whileRunning = [this](const char* button, std::function<void()> run) {
    OnButton(button, [this, run] {
      if (IsRunning()) run();
    });
  };
  whileRunning("BtnRank", [this] { Open(PanelName::PanelActivityTop, chapter.Id(), 0); });
  whileRunning("BtnOldRank", [this] { Open(PanelName::PanelActivityTop, chapter.Id(), 1); });
  whileRunning("BtnJiFen", [this] {
    Open(PanelName::PanelActivityJiFenReward, chapter.Id(), mRankInfo.use_num(), mRankInfo.num());
  });
  whileRunning("BtnTop", [this] {
    Open(PanelName::PanelActivityRankReward, chapter.Id(), mRankInfo.rank());
  });
  server.On(Msg::Resgetscore_Pb, [this](const Resgetscore_Pb& reply, const Answer& answer) {
    // Drops an answer asked for an earlier chapter, which would otherwise put its points under
    // this one.
    if (answer.Asked<Reqgetscore_Pb>().id() != chapter.Id()) return;
    mRankInfo = reply;
    ShowPoints();
  });
  // A sweep does not lead to OnWin, so the points are asked for again here.
  server.On(Msg::Rescommonraid_Pb, [this](const Rescommonraid_Pb&) { AskForPoints(); });
}

void PanelSpecialActi::Begin() {
  activity = args().Value<ActivityRecord>(1);
  if (activity) {
    time->SetText(LocalDate(activity->start_time(), Text(kEventDate)) + "-" +
                  LocalDate(activity->end_time(), Text(kEventDate)));
  }
  AskForPoints();
}

void PanelSpecialActi::AskForPoints() {
  server.Send(Msg::Reqgetscore_Pb, WithId<Reqgetscore_Pb>(chapter.Id()));
}

std::string PanelSpecialActi::LevelText(const StageInfo& stage) const {
  const int bonus = OwnVipRights().senior_get_score;
  return Text(kLevelAndPoints, stage.needLv, PointsOfStage(stage.rewards, bonus)) +
         (bonus > 0 ? Text(kVipPointsBonus, bonus) : "");
}

void PanelSpecialActi::ShowPoints() {
  rewardBlock->SetActive(true);
  points->SetText(mRankInfo.num());
  rank->SetText(mRankInfo.rank() > 0 ? Text(kOwnRank, mRankInfo.rank()) : Text(kHasNoRank));

  const auto bands = ScoreRankRewardInfoList::GetRewardInfoByChapterId(chapter.Id());
  if (const ScoreRankRewardInfo* band = RewardOfRank(bands, mRankInfo.rank())) {
    // A band from 3 to 3 is titled as a single rank, one from 4 to 10 as a range.
    rankTitle->SetText(Text(band->start == band->end ? kSingleRank : kBandOfRanks) + band->Band());
    rankRewards.Show(band->rewardList);
  }
  const auto steps = ScoreRewardInfoList::GetRewardInfoByChapterId(chapter.Id());
  if (const ScoreRewardInfo* step = NextPointsReward(steps, mRankInfo.num())) {
    pointsTitle->SetText(std::to_string(step->num) + Text(kPointsUnit));
    pointsRewards.Show(step->rewardList);
  }
  pointsDot->SetActive(ClaimThreshold(steps, mRankInfo.use_num(), mRankInfo.num()) > 0);
}

bool PanelSpecialActi::IsRunning() const {
  // The end time itself still counts as running. Without a record the event counts as over.
  if (activity && ServerNow() <= activity->end_time()) return true;
  Warn(kEventHasEnded);
  return false;
}

void PanelSpecialActi::StartStage(const StageInfo& stage) {
  // kUncounted tells the stage dialog that there are no attempts to count down.
  if (IsRunning()) chapter.OpenStage(stage, PanelExpeditionary::kUncounted);
}

}  // namespace game
