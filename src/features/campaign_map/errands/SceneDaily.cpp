/*
 * Shows the daily errands with their progress, and a bar of chests earned by liveness points. The
 * screen redraws from `DaliyListModel` whenever that raises an event, and sends its requests
 * through `LogicDaily`. Claiming everything is a chain: one claim is sent, its answer raises
 * `errandClaimed`, and that starts the next until none is left or one fails. `isonekey` marks the
 * chain as running and blocks single claims meanwhile.
 */
#include "features/campaign_map/errands/SceneDaily.h"

#include "features/campaign_map/errands/LogicDaily.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kErrandsTitle{3563}, kAllClaimed{3564}, kNoErrandLeft{3565}, kChestIsEmpty{3660};
constexpr TextId<1> kLivenessGained{3658}, kChestNeeds{3661};

constexpr double kPauseBetweenClaims = 0.2;

// A whole of 0 counts as complete, which also avoids dividing by zero. The result is not capped: 3
// of 4 gives 0.75, 5 of 4 gives 1.25.
float ShareOf(int part, int whole) { return whole > 0 ? float(part) / float(whole) : 1; }

}  // namespace

void SceneDaily::OnInitDone() {
  if (const auto top = LogicCommon::CreateSceneTopTitle(*skin(), Text(kErrandsTitle)))
    guideBack.Bind(top->BtnBack());
  OnButton("BtnGet", [this] { ClaimAll(); });

  DaliyListModel& model = GetModel<DaliyListModel>();
  On(model.addDaily, [this] { ShowErrands(); });
  On(model.removeDaily, [this] { ShowErrands(); });
  // A claim changes the points, so they are asked for again; during a chain this is also what sets
  // off the next claim.
  On(model.errandClaimed, [this](int) {
    GetLogic<LogicDaily>().GetLivenessData();
    if (isonekey) ClaimNext();
  });
  On(model.chestOpened, [](const Items& rewards) {
    GetLogic<LogicDaily>().GetLivenessData();
    ShowRewards(rewards);
  });
  On(model.livenessTold, [this](const Liveness& told) {
    liveness = told;
    ShowChests();
  });
  // Without this a refused claim would leave the chain marked as running and the button disabled.
  On(GetLogic<LogicDaily>().onClaimFailed, [this] { EndClaimAll(); });
  // The errands' new day empties the bar too.
  On(GetLogic<LogicDaily>().onGetDailyDataFinish, [] { GetLogic<LogicDaily>().GetLivenessData(); });
  // A new level may bring the chests of another group.
  On(GetModel<UserModel>().lv, [this] { ShowChests(); });

  // Draws what the models hold already. The points are asked for in `OnShowDone`, and
  // `livenessTold` redraws the chests when they arrive.
  ShowErrands();
  ShowChests();
}

void SceneDaily::OnShowDone() { GetLogic<LogicDaily>().GetLivenessData(); }

// --- The errands

void SceneDaily::ShowErrands() {
  const std::vector<DailyModel> errands = GetModel<DaliyListModel>().GetAllDailyModel();
  const int finished = int(std::ranges::count_if(errands, &DailyModel::IsFinished));
  // Shows the errands still unfinished against the configured limit: 7 errands with 2 finished put
  // 5 in front of the slash.
  labelLeave->SetText(
      Format("{0}/{1}", int(errands.size()) - finished, DBConfig::GetInt("errand_top")));
  btnGet->SetActive(finished > 0);
  allDone.Show(errands.empty(), kNoErrandLeft);
  dailyList.Show(errands, [this](ItemDaily& row, const DailyModel& one) { FillErrand(row, one); });
}

void SceneDaily::FillErrand(ItemDaily& row, const DailyModel& errand) {
  const ErrandInfo& info = errand.errandInfo;
  // Caps progress at the goal, so 12 of 10 reads "10/10" and the bar stays within its length.
  const int done = std::min(errand.curNumber, errand.allNumber);
  row.ground->SetSpriteName(errand.IsFinished() ? "row-ready" : "row");
  row.icon->SetSpriteName(info.icon);
  row.icon->MakeNativeSize();
  row.title->SetText(info.name);
  row.liveness->SetText(Text(kLivenessGained, info.liveness));
  row.progress->SetText(Format("{0}/{1}", done, errand.allNumber));
  row.bar->SetValue(ShareOf(done, errand.allNumber));
  row.rewards.Show(info.reward);
  row.claim->SetActive(errand.IsFinished());
  // The link button appears for an unfinished errand whose `go_show` is more than blanks.
  row.go->SetActive(!errand.IsFinished() && !Trimmed(info.go_show).empty());
  row.OnTap(row.claim, [this, id = errand.id] {
    // Ignored while a chain runs, since the chain may be claiming this same errand.
    if (!isonekey) GetLogic<LogicDaily>().GetDaliyAttach(id);
  });
  row.OnTap(row.go, [id = errand.id] { GetLogic<LogicDaily>().GoToDaliy(id); });
}

void SceneDaily::ClaimAll() {
  isonekey = true;
  SetLook(btnGet, "btn_1", ButtonLook::Disabled);
  ClaimNext();
}

// Called once by `ClaimAll` and again after each claim that succeeds during the chain. It
// schedules at most one claim per call, so a claim is answered before the next is sent.
void SceneDaily::ClaimNext() {
  if (GetModel<DaliyListModel>().NewTask() == 0) {
    EndClaimAll();
    return Done(kAllClaimed);
  }
  nextClaim = After(kPauseBetweenClaims, [this] {
    // Read after the pause, because the list may have changed since the claim was scheduled.
    const std::vector<int> allFinishTask = GetModel<DaliyListModel>().GetFinishTask();
    if (allFinishTask.empty()) return EndClaimAll();
    GetLogic<LogicDaily>().GetDaliyAttach(allFinishTask.front());
  });
}

// Also runs when a single claim fails outside a chain; it then just puts the button back to its
// normal look. Cancelling stops a claim that is still waiting out its pause.
void SceneDaily::EndClaimAll() {
  isonekey = false;
  nextClaim.Cancel();
  SetLook(btnGet, "btn_1");
}

// --- The chests

void SceneDaily::ShowChests() {
  // Must be set before the list is shown, as `FillChest` reads the last row to place each chest.
  chestRows = LivenessInfoList::GetInfoByLv(GetModel<UserModel>().lv);
  labelActive->SetText(liveness.points);
  // The last row's need is the full length of the bar, which relies on the rows being in rising
  // order.
  bar->SetValue(chestRows.empty() ? 0 : ShareOf(liveness.points, chestRows.back().need_liveness));
  itemList.Show(chestRows,
                [this](Chest& chest, const LivenessInfo& row) { FillChest(chest, row); });
}

void SceneDaily::FillChest(Chest& chest, const LivenessInfo& row) {
  constexpr float kBarWidth = 510, kBarLeft = -254;
  constexpr int kRichestStyle = 4;
  const int threshold = row.need_liveness;
  const Liveness::ChestState state = liveness.StateOf(threshold);
  // Places the chest by its share of the last threshold: 50 of 100 gives 0.5 * 510 - 254 = 1, and
  // 100 of 100 gives 256.
  const float x = ShareOf(threshold, chestRows.back().need_liveness) * kBarWidth + kBarLeft;
  chest.GetObject().SetName(std::to_string(threshold));
  chest.GetObject().SetPosition({x, 0, 0});
  chest.threshold->SetText(threshold);
  // The style grows with the position and stops at 4, so the sixth chest looks like the fourth.
  // The state's numeric value ends the sprite name, so renumbering `ChestState` would pick other
  // sprites.
  chest.box->SetSpriteName(
      Format("box_luckcat_{0}{1}", std::min(chest.index + 1, kRichestStyle), int(state)));
  chest.effect->SetActive(state == Liveness::Ready);
  chest.OnTap(chest.box, [state, threshold] {
    if (state == Liveness::Opened) Warn(kChestIsEmpty);
    if (state == Liveness::Ready) GetLogic<LogicDaily>().GetLivenessReward(threshold);
  });
  // Keeps its own copy of the row, since `chestRows` is replaced on the next redraw. Press and
  // release both hide the tip first; a press on a shut chest then brings it up again.
  PointerEvents::Of(chest.box->GetObject()).onPress = [this, state, row, x](bool isDown) {
    pressTip->GetObject().SetActive(false);
    if (isDown && state == Liveness::Shut) ShowChestTip(row, x);
  };
}

void SceneDaily::ShowChestTip(const LivenessInfo& row, float x) {
  constexpr int kCellWidth = 120, kMargins = 40, kFewestCells = 3;
  const Items rewards = ParseItems(row.rewards);
  Object& tip = pressTip->GetObject();
  tip.SetActive(true);
  tip.SetPosition({std::min(x + 5, 350.f), tip.Position().y, 0});
  tipLabel->SetText(Text(kChestNeeds, row.need_liveness));
  // Wide enough for at least three cells: one reward gives 3 * 120 + 40 = 400, five give 640.
  pressTip->SetWidth(std::max(int(rewards.size()), kFewestCells) * kCellWidth + kMargins);
  tipRewards.Show(rewards, [](ItemReward& cell, const ItemData& item) { cell.InitData(item); });
}

}  // namespace game
