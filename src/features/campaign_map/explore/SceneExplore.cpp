/*
 * Draws the slots of the landscape and turns a tap on one into buying it, viewing its task or
 * collecting the result. The scene subscribes to the model's events before it asks for the list;
 * each list is merged into `exploreItems`, from which ShowSlots redraws the slots and GeneralsAway
 * gathers the generals who are out. A slot keeps a copy of its record and a timer for its
 * progress. Slots are indexed from 0 on screen but numbered from 1 in records and requests.
 */
#include "features/campaign_map/explore/SceneExplore.h"

#include "app/sound/SoundMgr.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/PlaceTexts.h"
#include "features/campaign_map/explore/ExploreDialogs.h"
#include "features/campaign_map/explore/LogicExplore.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/dialogs/Questions.h"

namespace game {
namespace {

constexpr TextId kNotStarted{2051}, kTaskIsOver{2052}, kVipTooLow{2057}, kSlotOpened{2066};
constexpr TextId<1> kOpensAtVip{2050}, kAskOpenSlot{2056};

constexpr int kExploreHelp = 11;
constexpr const char* kSlotSounds[] = {"UI/Btn_opendoor", "UI/Btn_leavesvoice",
                                       "UI/Btn_marketvoice", "UI/Btn_cavevoice",
                                       "UI/Btn_eaglevoice"};
// Sounds are indexed by slot, so their number also caps the slots shown; another slot needs
// another sound.
constexpr int kSlots = int(std::size(kSlotSounds));

}  // namespace

// --- A slot

void ItemExplore::Show(const ExploreTaskPosInfo& row, std::optional<Exploreitem> record) {
  constexpr int kRefreshSeconds = 61;
  posInfo = row;
  param = std::move(record);
  info = param ? Find<ExploreTaskInfo>(param->id()) : std::nullopt;
  isOver = false;
  // The old timer has to stop before the early return below, or ShowProgress would run on a slot
  // whose `param` or `info` is now empty.
  endTimer.Cancel();

  background->SetPath("ImgExplore/" + row.bg_pic);
  background->SetAlpha(param ? 1 / 255.f : 1);  // it still takes clicks
  lockPanel->SetActive(!param);
  price->SetText(row.need_gold);
  vip->SetText(Text(kOpensAtVip, row.need_vip));
  mainPanel->SetActive(info.has_value());
  // The chest lies outside `mainPanel`, so hiding that panel does not hide it.
  chest->GetObject().SetActive(false);
  if (!info) return;

  name->SetText(info->title);
  icon->SetSpriteName(info->pic);
  ShowMarkers();
  ShowProgress();
  // The first refresh comes just after the remaining time drops below a whole minute: with 150
  // seconds left it waits 150 % 60 + 1 = 31 seconds, leaving 119. A task whose end has passed gets
  // no timer.
  if (const int64_t left = param->end_time() - ServerNow(); left >= 0)
    endTimer = Every(double(left % 60 + 1), kRefreshSeconds, [this] { ShowProgress(); });
}

void ItemExplore::ShowProgress() {
  constexpr int kRichestChest = 4;
  const bool isStarted = param->status() == ExploreStarted;
  if (!isStarted && param->status() != ExploreOffered) return;
  const ExploreProgress now(*info, *param, ServerNow().value);
  // Click reads this flag to choose between collecting and viewing.
  isOver = isStarted && now.isOver;
  doubleReward->SetActive(isStarted && param->is_double() == 1);
  progress->SetValue(isStarted ? float(now.percent) / 100 : 0);
  percent->SetText(Format("{0}%", isStarted ? now.percent : 0));
  time->SetText(!isStarted ? Text(kNotStarted)
                : isOver   ? Text(kTaskIsOver)
                           : ExploreTimeText(now.minutesLeft));
  chest->GetObject().SetActive(isStarted && now.chest > 0);
  // The name is built from a chest number of 1 to 4 and whether the task is over: chest 2 under
  // way gives "box_luckcat_20", chest 6 when over gives "box_luckcat_41". Chest 0 is raised to 1
  // but stays hidden by the line above.
  chest->SetSpriteName(
      Format("box_luckcat_{0}{1}", std::clamp(now.chest, 1, kRichestChest), int(isOver)));
}

void ItemExplore::ShowMarkers() {
  constexpr int kTrack = 132, kMargin = 3;
  std::vector<int> minutes = info->Milestones();
  // The last milestone gets no marker.
  if (!minutes.empty()) minutes.pop_back();
  parts.Show(minutes, [&](Marker& marker, int minute) {
    // Multiplying before dividing keeps the integer precision: minute 30 of 120 lands at 30 * 132
    // / 120 + 3 = 36. The lower bound of 1 avoids a division by zero.
    const int x = minute * kTrack / std::max(info->Minutes(), 1) + kMargin;
    marker.GetObject().SetPosition({x, 0, 0});
  });
}

void ItemExplore::Click(const std::vector<int>& inUse) {
  const bool opensTask = !isOver && param;
  Service<SoundMgr>().PlaySound(opensTask ? kSlotSounds[index] : "UI/Btn_click1");
  // A finished task is collected at once without opening the dialog, so the dialog below always
  // receives false for `isOver`.
  if (isOver) return GetLogic<LogicExplore>().OverExplore(index + 1);
  if (!param) return AskToOpen();
  Open<PanelExploreInfo>(isOver, inUse, *param);
}

void ItemExplore::AskToOpen() {
  const UserModel& user = GetModel<UserModel>();
  if (user.vipLv < posInfo.need_vip) return Warn(kVipTooLow);
  if (user.gold < posInfo.need_gold) return Warn(kTooLittleGold);
  ConfirmPay(*this, Text(kAskOpenSlot, posInfo.need_vip), posInfo.need_gold,
             [this] { GetLogic<LogicExplore>().DoOpenExplore(index + 1); });
}

// --- The scene

void SceneExplore::OnInitDone() {
  constexpr float kBackScale = 0.5f;
  if (const auto top = LogicCommon::CreateSceneTopTitle(*skin(), Text(kExploration), kExploreHelp))
    guideBack.Bind(top->BtnBack());
  On(view->moved, [this] {
    // The back picture moves at half the speed of the view, which gives depth: at -200 it stands
    // at -100. Positions above 0 are held at 0.
    backPicture->SetPosition({std::min(view->GetObject().Position().x, 0.f) * kBackScale, 0, 0});
  });

  ExploreModel& model = GetModel<ExploreModel>();
  On(model.updateExplore, [this](const Resupexplore_Pb& list) {
    // Records are replaced by slot; slots the list does not name keep theirs.
    for (const Exploreitem& record : list.exploreitem()) exploreItems[record.pos()] = record;
    ShowSlots();
  });
  On(model.overExplore, [this](int pos, const Ressuccess_Pb& reply) { ShowOutcome(pos, reply); });
  On(model.doOpenExplore, [] { Done(kSlotOpened); });
  explores.Show(0, [](ItemExplore&, int) {});
  GetLogic<LogicExplore>().RefreshExplore();
}

void SceneExplore::ShowSlots() {
  std::vector<ExploreTaskPosInfo> rows = All<ExploreTaskPosInfo>();
  if (int(rows.size()) > kSlots) rows.resize(kSlots);
  explores.Show(rows, [this](ItemExplore& slot, const ExploreTaskPosInfo& row) {
    const auto record = exploreItems.find(slot.index + 1);
    slot.Show(row, record == exploreItems.end() ? std::nullopt : std::optional(record->second));
    // The generals are gathered at the tap, not when the slot is drawn, so the dialog gets the
    // latest state.
    const auto click = [this, &slot] { slot.Click(GeneralsAway()); };
    slot.OnTap(slot.mainPanel, click);
    slot.OnTap(slot.background, click);
  });
  // The guide buttons bind to slot 0, which has to exist.
  if (rows.empty()) return;
  guideFirst.Bind(explores[0].mainPanel);
  guideFirstBg.Bind(explores[0].background->GetObject());
}

std::vector<int> SceneExplore::GeneralsAway() const {
  std::vector<int> records;
  for (const auto& [pos, slot] : exploreItems) {
    // Only the status counts, so generals of a finished but uncollected task are still away.
    if (slot.status() != ExploreStarted) continue;
    for (const Explorer& general : ExplorersOf(slot)) records.push_back(general.record);
  }
  return records;
}

void SceneExplore::ShowOutcome(int pos, const Ressuccess_Pb& outcome) {
  if (!exploreItems.contains(pos)) return;
  if (!PanelMgr::GetInstance().GetPanelExist(PanelName::PanelExploreReward)) {
    // The dialog gets the record as last listed, since it needs the explorers and the doubling; a
    // missing stage counts as 0.
    Open<PanelExploreReward>(exploreItems[pos], outcome.success() == 1,
                             outcome.has_stage() ? outcome.stage() : 0);
  }
  GetModel<UserModel>().UpdateExploreTime(pos, 0, false);
}

}  // namespace game
