#include "features/rewards/hubs/RewardHub.h"

#include "app/time/TimeMgr.h"
#include "app/tools/OrderBy.h"
#include "features/activities/model/ActivityModel.h"
#include "features/rewards/widgets/Sight.h"
#include "features/shared/events/HubPlaces.h"
#include "net/messages/Shops.pb.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

constexpr TextId kEventIsGone{2218};

constexpr float kEntryHeight = 78;

ActivityRecord EventOfEntry(const RewardInfo& row) {
  return GetModel<ActivityModel>().GetActivityByTypeOne(ActivityId(row.activityid));
}

bool EventOfEntryRuns(const RewardInfo& row) {
  const ActivityRecord event = EventOfEntry(row);
  return event && event->start_time() <= ServerNow() && ServerNow() <= event->end_time();
}

/// Its link reads "2:page" or "2:page,argument".
PanelName PageOf(const RewardInfo& row) {
  return PanelName(TextParts(TextParts(row.go_show, ':').Text(1), ',').Int(0));
}

}  // namespace

void RewardHub::Build(TextId<> title, std::vector<const RewardInfo*> table) {
  if (const auto topBar = LogicCommon::CreateSceneTopTitle(*skin(), Text(title))) {
    guideBack.Bind(topBar->BtnBack());
  }
  rows = std::move(table);
  for (const RewardInfo* row : rows) {
    const bool isFixed = row->activityid == RewardInfo::kFixedFeature;
    if (isFixed ? IsFixedOpen(*row) : EventOfEntryRuns(*row)) AddEntry(row->id);
  }
  On(GetModel<UserHintModel>().onHint, [this](Hint hint, bool) {
    if (std::ranges::count(dots, hint, &EntryDot::hint) > 0) DrawEntries();
  });
  DrawEntries();
}

void RewardHub::AddEntry(int id) {
  const auto row = std::ranges::find(rows, id, &RewardInfo::id);
  if (row != rows.end() && std::ranges::count(itemActivitys, *row) == 0) {
    itemActivitys.push_back(*row);
  }
}

void RewardHub::SetDots(std::vector<EntryDot> told, const std::vector<int>& newEntries) {
  dots = std::move(told);
  for (const EntryDot& dot : dots) {
    const bool isNew = dot.showsNewMark && std::ranges::count(newEntries, dot.entry) > 0;
    SetRewardDot(dot.hint, dot.isLit || isNew);
  }
}

bool RewardHub::HasDot(const RewardInfo* row) const {
  const auto dot = std::ranges::find(dots, row->id, &EntryDot::entry);
  return dot != dots.end() && GetModel<UserHintModel>()[dot->hint];
}

void RewardHub::CompleteCycle() {
  HubPlaces::Place& left = GetModel<HubPlaces>().Of(type());
  const auto placeBefore = [&](const RewardInfo* row) {
    return std::ranges::find(left.order, row->id) - left.order.begin();  // new ones come last
  };
  const auto hasDot = [this](const RewardInfo* row) { return HasDot(row); };
  sortItems = itemActivitys;
  std::ranges::stable_sort(sortItems,
                           OrderBy(Asc(placeBefore), Desc(hasDot), Asc(&RewardInfo::sort)));
  std::vector<int> order;
  for (const RewardInfo* row : sortItems) order.push_back(row->id);
  left.order = std::move(order);
  DrawEntries();

  auto chosen =
      std::ranges::find(sortItems, rewardId == 0 ? left.chosen : rewardId, &RewardInfo::id);
  if (chosen == sortItems.end() && rewardId == 0) chosen = sortItems.begin();
  if (chosen == sortItems.end()) return;
  SpringIntoSight(*itemGroup, -kEntryHeight * (float(chosen - sortItems.begin()) + 0.6f));

  // With slow servers he may have opened a dialog meanwhile, which stays in front.
  Layer& layer = LayerMgr::GetInstance().GetLayer(LayerType::Panel);
  const auto dialogs = layer.GetObject().Children();
  Select(**chosen);
  for (const Ref<Object>& dialog : dialogs) {
    if (dialog && dialog->Name() != NameOf(page)) layer.TopChild(*dialog);
  }
}

Ref<Object> RewardHub::EntryObject(int id) { return itemGroup->Find(Format("Entry{0}", id)); }

void RewardHub::DrawEntries() {
  items.Show(sortItems, [this](ItemRewardEntry& entry, const RewardInfo* row) {
    entry.GetObject().SetName(Format("Entry{0}", row->id));
    entry.title->SetText(row->name);
    entry.selectedTitle->SetText(row->name);
    entry.letter->SetText(row->icon);
    entry.btnSelect->SetActive(row->id == selectedId);
    entry.btnNoSelect->SetActive(row->id != selectedId);
    entry.tip->SetActive(HasDot(row));
    SetTap(entry, [this, row] { Select(*row); });
  });
}

void RewardHub::Select(const RewardInfo& row) {
  PanelMgr::GetInstance().ClosePanelImmediate(page);
  page = PageOf(row);
  RemoveNewMark(row.id);
  selectedId = GetModel<HubPlaces>().Of(type()).chosen = row.id;
  DrawEntries();

  if (row.activityid >= 1 && !EventOfEntry(row)) return Warn(kEventIsGone);
  if (page != PanelName::none) GetLogic<LogicController>().ExecuteController(row.go_show);
}

}  // namespace game
