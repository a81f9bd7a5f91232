/*
 * Builds the hub's cells from three sources: open daily chapters, running expedition events and
 * the modes in `kHubModes`. A refresh copies the activity list and asks the server for hints and
 * attempts; the reply with the daily chapters then builds the cells, and later replies refresh
 * their badges. `HubCell` carries what a cell needs both for drawing and for entering. A cell with
 * a chapter opens a panel, one without it goes through its mode's own `enter`. The scroll position
 * outlives the scene in `HubPlaces`.
 */
#include "features/activities/hub/SceneActivity.h"

#include "app/text/GMString.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/PlaceTexts.h"
#include "app/text/UnitTexts.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/Expeditions.h"
#include "features/shared/events/HubPlaces.h"
#include "features/star_mansion/LogicPlayerLot.h"
#include "features/state_war/LogicStateWars.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kHubTitle{2005}, kHubSunday{31}, kTimeUnknown{2019};
constexpr TextId kStateWarName{32010}, kBossName{2008}, kStarBossName{4444}, kCampWarName{32011};
constexpr TextId kExploreDesc{32001}, kBossDesc{32002}, kTreasureDesc{32003}, kTowerDesc{32004},
    kStarBossDesc{32005}, kCampWarDesc{32012};

void EnterWhenUnlocked(UnlockId unlock, SceneType scene) {
  if (CheckUnlock(unlock, true)) SwitchTo(scene);
}

void EnterStateWar() {
  if (CheckUnlock(UnlockId::CountryWar, true)) GetLogic<LogicStateWars>().SceneTostatewar();
}

// The tower opens by the player's level alone, read from the configuration, and not through
// `CheckUnlock` as the other modes do.
void EnterTower() {
  const int level = DBConfig::GetInt("unlock_tower_need_lv");
  if (GetModel<UserModel>().lv >= level) return void(SwitchTo(SceneType::SceneMilitaryTactics));
  Warn(Format("{0} [ff0000]Lv{1}[-]", Text(kOpensWhen), level));
}

void EnterStarBoss() {
  if (!CheckUnlock(UnlockId::StarLot, true)) return;
  LogicPlayerLot::GetInstance().Play(PlayerLotData(PlayerLotData::kStarField), [] {
    // By the time this is called another scene may be in front, so the current one is looked up
    // afresh and refreshed only if it is the hub.
    const Ref<SceneBase> scene = SceneMgr::GetInstance().Current();
    if (auto* hub = dynamic_cast<SceneActivity*>(scene.Get())) hub->RefreshCells();
  });
}

/// A mode of another feature.
struct HubMode {
  ActivityId id;
  TextId<> name, desc;
  int (*waiting)(const UserModel&);  // what its badge counts
  void (*enter)();
  std::string_view openDays = {};  // as `OpeningDays` takes them
};

// The order here is the order of the modes in the hub, after the chapters. A new mode needs a row
// here, with an id that is either always on or sent by the server as an event.
const HubMode kHubModes[] = {
    {ActivityId::CountryWar, kStateWarName, kStateWarName, [](const UserModel&) { return 0; },
     EnterStateWar},
    {ActivityId::CampWar, kCampWarName, kCampWarDesc, [](const UserModel&) { return 0; },
     [] { EnterWhenUnlocked(UnlockId::CampWar, SceneType::SceneCampWarInfo); }, "1|3|5"},
    {ActivityId::Explore, kExploration, kExploreDesc,
     [](const UserModel& user) -> int { return user.overExploreTask; },
     [] { EnterWhenUnlocked(UnlockId::Explore, SceneType::SceneExplore); }},
    {ActivityId::Boss, kBossName, kBossDesc,
     [](const UserModel& user) -> int { return user.bossNum; },
     [] { EnterWhenUnlocked(UnlockId::Boss, SceneType::SceneBossBattle); }},
    {ActivityId::KingRiches, kTreasureHunt, kTreasureDesc,
     [](const UserModel& user) -> int { return user.treasureNum; },
     [] { EnterWhenUnlocked(UnlockId::KingRiches, SceneType::SceneKingRiches); }},
    {ActivityId::MilitaryTactics, kTower, kTowerDesc,
     [](const UserModel& user) -> int { return user.mtResetNum; }, EnterTower},
    {ActivityId::LotStarBattle, kStarBossName, kStarBossDesc,
     [](const UserModel& user) -> int { return user.lotFastNum; }, EnterStarBoss},
};

// The result of the search is used unchecked. This holds because `Cells` makes cells without a
// chapter only from rows of `kHubModes`; call it for no other cell.
const HubMode& ModeOf(const HubCell& cell) {
  return *std::ranges::find(kHubModes, cell.Kind(), &HubMode::id);
}

// The times stay 0, and a start time of 0 is what marks a cell as untimed in `Enter` and
// `ShowChapter`.
ActivityRecord RecordOfKind(ActivityId id) {
  auto record = std::make_shared<Activity>();
  record->set_a_id(int(id));
  return record;
}

std::string PeriodOf(const Activity& record, TextId<> pattern) {
  return LocalDate(record.start_time(), Text(pattern)) + "-" +
         LocalDate(record.end_time(), Text(pattern));
}

// The id is compared as text: 10012 passes, 10021 does not.
bool IsDailyChapter(const HubCell& cell) {
  return cell.Kind() == ActivityId::DailyExpedition &&
         std::to_string(cell.chapter->id).starts_with("1001");
}

void Enter(const HubCell& cell) {
  // The cell may have been drawn before its event ended, so the end is checked again at the tap.
  // Untimed cells have no end to check.
  if (cell.activity->start_time() != 0 && ServerNow() > cell.activity->end_time())
    return Warn(kEventHasEnded);
  if (!cell.chapter) return ModeOf(cell).enter();
  const bool isEvent = cell.Kind() == ActivityId::Expedition;
  // A daily chapter whose id does not begin with 1001 stops here without a message. For the others
  // the unlock check, called with `true`, comes before the panel opens.
  if (!(isEvent || IsDailyChapter(cell)) || !IsExpeditionUnlocked(cell.chapter->id, true)) return;
  Open(isEvent ? PanelName::PanelSpecialActi : PanelName::PanelCommonActi, cell.chapter->id,
       cell.activity);
}

}  // namespace

void ItemActivity::SetActivityItem(const HubCell& cell) {
  const int id = cell.chapter ? cell.chapter->id : cell.activity->a_id();
  const bool isStateWar = cell.Kind() == ActivityId::CountryWar;
  GetObject().SetName(Format("Activity_{0}", id));
  // The state war's event has an id of its own in the records, but its pictures are filed under
  // 103.
  const int picture = isStateWar ? 103 : id;
  ground->SetSpriteName(Format("ActivityGround_{0}", picture));
  icon->SetSpriteName(Format("ActivityIcon_{0}", picture));
  btnEffect->SetActive(isStateWar);
  cell.chapter ? ShowChapter(cell) : ShowMode(cell);
  // The cell is captured by copy, since the vector made by `Cells` is gone when the player taps;
  // the copy also shares ownership of the record.
  OnTap(btnEnter, [cell] { Enter(cell); });
}

void ItemActivity::ShowChapter(const HubCell& cell) {
  const bool isTimed = cell.activity->start_time() != 0;
  name->SetText(cell.chapter->name);
  desc->SetText(GMString(cell.chapter->desc));
  if (cell.Kind() == ActivityId::DailyExpedition) {
    time->SetText(OpeningDays(cell.chapter->open_day).Wording(kHubSunday));
  } else {
    time->SetText(isTimed ? PeriodOf(*cell.activity, kEventDate) : Text(kTimeUnknown));
  }
  // An event shows the marker without a number as long as its chapter is unlocked. A daily chapter
  // shows its attempts and no marker: 3 left gives a badge with "3", 0 left gives no badge.
  ShowBadge((isTimed || cell.times != 0) && IsExpeditionUnlocked(cell.chapter->id),
            isTimed ? std::nullopt : std::optional(cell.times), isTimed);
}

void ItemActivity::ShowMode(const HubCell& cell) {
  const HubMode& mode = ModeOf(cell);
  const bool isStateWar = mode.id == ActivityId::CountryWar;
  name->SetText(Text(mode.name));
  // The state war takes its text and period from the server's record; the other modes have fixed
  // texts and opening days from the table.
  desc->SetText(isStateWar ? GMString(cell.activity->content()) : Text(mode.desc));
  time->SetText(isStateWar ? PeriodOf(*cell.activity, kRoundDate)
                           : OpeningDays(mode.openDays).Wording(kHubSunday));
  // Read from the user model at each drawing, so a refresh after a changed count is enough to
  // update the badge.
  const int waiting = mode.waiting(GetModel<UserModel>());
  ShowBadge(waiting > 0, mode.id == ActivityId::Explore ? std::nullopt : std::optional(waiting));
}

void ItemActivity::ShowBadge(bool isShown, std::optional<int> count, bool hasMarker) {
  badge->SetActive(isShown);
  marker->SetActive(hasMarker);
  number->SetText(count ? std::to_string(*count) : "");
}

void SceneActivity::OnInitDone() {
  if (const auto boxTop = LogicCommon::CreateSceneTopTitle(*skin(), Text(kHubTitle)))
    guideBack.Bind(boxTop->BtnBack());
  // `LogicActivity` has heard these before, and has put the attempts into the models.
  server.On(Msg::Rescycelchapter_Pb, [this](const Rescycelchapter_Pb&) {
    // The first cell may no longer be a daily chapter, so the guide is unbound before the cells
    // are filled; `FillCell` binds it again if it fits.
    guideBtnActivityFirst.Bind(nullptr);
    // The first time the list takes the position remembered from an earlier visit; after that it
    // keeps the position it has now. The exchange also notes that cells exist, which `OnHideFront`
    // relies on.
    const float place =
        std::exchange(isShown, true) ? mItems.Place() : GetModel<HubPlaces>().Of(type()).scrolled;
    mItems.Show(
        Cells(), [this](ItemActivity& item, const HubCell& cell) { FillCell(item, cell); }, place);
    // Asked once the cells are there, because the handler of the reply refreshes them to show the
    // tower's new count.
    server.Send(Msg::Reqgetresetnum_Pb);
  });
  server.On(Msg::Resgetresetnum_Pb, [this](const Resgetresetnum_Pb& reply) {
    GetModel<UserModel>().mtResetNum = reply.reset_num();
    mItems.Refresh();
  });
  server.On(Msg::Resgetwarhints_Pb, [this](const Resgetwarhints_Pb&) { mItems.Refresh(); });
  On(GetLogic<LogicUser>().onNewDay, [this] { AskForAttempts(); });
  // `OnSetArgs` ignores its arguments, so it serves here to copy the new activity list and ask
  // again; the cells follow with the reply.
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { OnSetArgs({}); });
}

void SceneActivity::OnSetArgs(const Args&) {
  mActivityList = GetModel<ActivityModel>().activityList;
  AskForAttempts();
}

void SceneActivity::AskForAttempts() {
  server.Send(Msg::Reqgetwarhints_Pb);
  server.Send(Msg::Reqcycelchapter_Pb);
}

void SceneActivity::OnHideFront() {
  // Before the first cells have come the list has no position worth keeping, and storing it would
  // wipe out the remembered one.
  if (isShown) GetModel<HubPlaces>().Of(type()).scrolled = mItems.Place();
}

std::vector<HubCell> SceneActivity::Cells() const {
  std::vector<HubCell> cells;
  for (const ChapterInfo* chapter :
       ChapterInfoList::GetChapterInfoByType(PveType::EveryDayCampaigns)) {
    // The outer loop runs over the table, so the cells follow the table's order and not the
    // server's; chapters missing from the table are left out.
    for (const auto& state : GetModel<ActivityModel>().dailyExpeditions) {
      if (state.c_id == chapter->id && state.is_open)
        cells.push_back({RecordOfKind(ActivityId::DailyExpedition), chapter, state.num});
    }
  }
  for (const ChapterInfo* chapter : ChapterInfoList::GetChapterInfoByType(PveType::RankCampaigns)) {
    for (const ActivityRecord& record : mActivityList) {
      // An event's record names its chapter at the start of its value, so the id is compared as
      // text with that start. The cell keeps the server's record, whose times give the period and
      // the end.
      const bool namesIt = record->value().starts_with(std::to_string(chapter->id));
      if (namesIt && record->a_id() == int(ActivityId::Expedition))
        cells.push_back({record, chapter});
    }
  }
  for (const HubMode& mode : kHubModes) {
    // Lasting modes have no record from the server, so they get a bare one. The others appear only
    // while their event runs, both its first and its last second included.
    if (IsAlwaysOn(mode.id)) {
      cells.push_back({RecordOfKind(mode.id)});
      continue;
    }
    const auto event = std::ranges::find(mActivityList, int(mode.id), &Activity::a_id);
    if (event == mActivityList.end()) continue;
    if ((*event)->start_time() <= ServerNow() && ServerNow() <= (*event)->end_time())
      cells.push_back({*event});
  }
  return cells;
}

void SceneActivity::FillCell(ItemActivity& item, const HubCell& cell) {
  item.SetActivityItem(cell);
  // Bound only if the very first cell is such a chapter; in any other case the guide stays unbound
  // from the handler above.
  if (item.index == 0 && IsDailyChapter(cell)) guideBtnActivityFirst.Bind(item.btnEnter);
  if (cell.Kind() == ActivityId::Boss) guideBtnActivityBoss.Bind(item.btnEnter);
  if (cell.Kind() == ActivityId::Explore) guideBtnActivityExplore.Bind(item.btnEnter);
  if (cell.Kind() == ActivityId::LotStarBattle) guideBtnActivityLotStarBattle.Bind(item.btnEnter);
}

}  // namespace game
