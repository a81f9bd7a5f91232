/*
 * Runs the achievement scene: requests go out through LogicAchievement, and answers come back as
 * events of AchievementModel. Choose switches between the overview and a sub-type, empties the
 * list and asks the server; ShowOverview or TakeList fills the right side once the answer arrives.
 * A successful claim is applied locally by TakeReward, without asking for the list again. The
 * numbers in rewardNums drive both the dots on the tabs and the button that claims everything, so
 * a change to them has to be followed by ShowDots.
 */
#include "features/rewards/achievements/SceneAchievement.h"

#include "engine/motion/Tween.h"
#include "features/home/LogicCity.h"
#include "features/rewards/LogicAchievement.h"
#include "features/rewards/widgets/Sight.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kNoAchievements{2001};
constexpr TextId kAchievementsTitle{33006};

constexpr int kGuidedGroup = 103, kGuidedSubType = 10301;
constexpr float kAchTabHeight = 60, kAchRowGap = 4;
constexpr float kTabFoldSeconds = 0.2f;

// Reads "101:3|102:5" as {101: 3, 102: 5}. If a type comes twice, the later number wins.
std::map<int, int> NumbersByType(std::string_view text) {
  std::map<int, int> numbers;
  for (const TextParts& entry : TextParts::Entries(text, '|', ':', 2)) {
    numbers[entry.Int(0)] = entry.Int(1);
  }
  return numbers;
}

void ShowPoints(ProgressBar& bar, Label& words, int reached, int all) {
  words.SetText(Format("{0}/{1}", reached, all));
  // A total of zero shows an empty bar instead of dividing by zero.
  bar.SetValue(all > 0 ? float(reached) / float(all) : 0);
}

}  // namespace

void SceneAchievement::OnInitDone() {
  if (const auto topBar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kAchievementsTitle))) {
    guideBack.Bind(topBar->BtnBack());
  }
  OnTap(btnOverview, [this] { Choose(kOverview); });
  OnTap(btnAchAtt, [] { Open<PanelAchievementAtt>(); });
  OnButton("BtnOnce", [] { GetLogic<LogicAchievement>().GetAllAchReward(); });
  // Stays disabled until an overview has arrived and ShowDots finds something to claim.
  SetLook(btnOnce, "btn_1", ButtonLook::Disabled);

  AchievementModel& model = GetModel<AchievementModel>();
  On(model.UpdateAch, [this](int subType, const auto& told) { TakeList(subType, told); });
  On(model.UpdateAchPanedect, [this](const auto& overview) { ShowOverview(overview); });
  On(model.UpdateReward, [this](const Reqonlyidint_Pb& asked, const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) TakeReward(asked.id());
  });
  ShowTabs(0);
}

// --- The tabs

/// Each tab keeps its object. Those of a folded group wait, hidden, behind their group's tab.
void SceneAchievement::ShowTabs(float seconds) {
  std::vector<AchievementTypeInfo> types;
  for (const AchievementGroup& group : groups) {
    types.push_back(group.root);
    types.insert(types.end(), group.subTypes.begin(), group.subTypes.end());
  }
  // Starts one tab too high, because y is lowered before a tab is placed. With the first group
  // open and two sub-types in it, the tabs land at 0, -60 and -120, and the next group at -180. A
  // hidden tab takes the y of the last visible one, from where it slides out later.
  float y = kAchTabHeight;
  achBtnTotal.Show(types, [&](AchBtn& tab, const AchievementTypeInfo& type) {
    FillTab(tab, type);
    const bool isShown = type.pid == 0 || type.pid == openGroup;
    tab.GetObject().SetActive(isShown);
    if (!isShown) return tab.GetObject().SetPosition({0, y, 0});
    y -= kAchTabHeight;
    Tween::Move(tab.GetObject(), {0, y, 0}, {.seconds = seconds});
  });
}

void SceneAchievement::FillTab(AchBtn& tab, const AchievementTypeInfo& type) {
  const bool isGroup = type.pid == 0;
  tab.GetObject().SetName(std::to_string(type.id));
  tab.group->SetActive(isGroup);
  tab.groupName->SetText(type.name);
  tab.sub->GetObject().SetActive(!isGroup);
  tab.sub->SetSpriteName(type.id == chosen ? "btn_65_n" : "btn_64_n");
  tab.subName->SetText(type.name);
  tab.subName->SetOwnColors(true);
  tab.subName->SetColor(type.id == chosen ? Color(0.486f, 0.122f, 0.11f, 1)
                                          : Color(0.941f, 0.765f, 0.416f, 1));
  tab.hint->SetActive(rewardNums[type.id] != 0);
  SetTap(tab, [this, isGroup, id = type.id] { isGroup ? ClickGroup(id) : Choose(id); });
  if (type.id == kGuidedGroup) guideGroup.Bind(tab.GetObject());
  if (type.id == kGuidedSubType) guideSubType.Bind(tab.GetObject());
}

void SceneAchievement::ClickGroup(int id) {
  // A tap on the open group closes it. Zero then matches no group, so the delayed check below
  // scrolls nothing.
  openGroup = openGroup == id ? 0 : id;
  ShowTabs(kTabFoldSeconds);
  sightCheck = After(kTabFoldSeconds, [this] {
    for (size_t above = 0; above < groups.size(); ++above) {
      if (groups[above].root.id != openGroup) continue;
      // Only one group is open at a time, so each group above takes up one tab. For the second
      // group with three sub-types, last is 1 + 3 = 4: the last tab lies at -240, and the point
      // brought into sight is half a tab lower, at -270.
      const float last = float(above + groups[above].subTypes.size());
      SpringIntoSight(*tabColumn, -kAchTabHeight * (last + 0.5f));
    }
  });
}

void SceneAchievement::Choose(int subType) {
  chosen = subType;
  ShowTabs(kTabFoldSeconds);
  overviewPanel->SetActive(chosen == kOverview);
  listView->GetObject().SetActive(chosen != kOverview);
  nothing.Show(false, kNoAchievements);
  // Clears the rows of the previous choice at once, so that they don't stand under the new tab
  // until the answer comes.
  rows.Show(0, [](ItemAch&, int) {});

  LogicAchievement& logic = GetLogic<LogicAchievement>();
  chosen == kOverview ? logic.GetAchievementPandect() : logic.GetAchievement(chosen);
}

void SceneAchievement::ShowDots() {
  ShowTabs(kTabFoldSeconds);
  const auto waits = [this](const AchievementTypeInfo& type) { return rewardNums[type.id] != 0; };
  const bool isClear = std::ranges::none_of(groups, [&](const AchievementGroup& group) {
    return waits(group.root) || std::ranges::any_of(group.subTypes, waits);
  });
  // The counter that LogicAchievement raises on completion news is reset only here in this scene,
  // once neither a group nor a sub-type has a reward waiting.
  if (isClear) GetModel<UserModel>().have_achi_reward = 0;
  SetLook(btnOnce, "btn_1", !isClear && isTakeOnce ? ButtonLook::Normal : ButtonLook::Disabled);
}

// --- The overview

void SceneAchievement::ShowOverview(const Resgetachipandect_Pb& overview) {
  curCount = overview.a_value();
  points.Show(curCount);
  ShowPoints(*totalBar, *totalLabel, overview.max_a_value(),
             AchievementTypeInfoList::GetAchIevementPandectMax());
  heads.Show(&groups, [values = NumbersByType(overview.type_value())](
                          ItemHeadAch& cell, const AchievementGroup& group) {
    const AchievementTypeInfo& root = group.root;
    cell.emblem->SetSpriteName(Format("group_{0}", root.id));
    cell.title->SetText(root.name);
    // A group that the server didn't mention counts as zero points.
    ShowPoints(*cell.progress, *cell.value, values.contains(root.id) ? values.at(root.id) : 0,
               root.count_value);
  });
  rewardNums = NumbersByType(overview.reward_num());
  isTakeOnce = overview.is_open() == 1;
  ShowDots();
}

// --- The list

void SceneAchievement::TakeList(int subType, const std::vector<Achievement>& told) {
  if (subType != chosen) return;  // the player has gone on meanwhile
  std::vector<AchievementInfo> known = AchievementInfoList::GetAchievementList(subType);
  // Keeps only rows whose own a_two_type is the chosen sub-type, whatever else the lookup
  // returned.
  std::erase_if(known, [subType](const auto& row) { return row.a_two_type != subType; });
  achievementInfo = AchievementsToShow(known, told);
  UpdateItem();
}

// Follows a claim that the server has accepted. Points, items, the row's status and the reward
// counts are all brought up to date from the table's row; an unknown id changes nothing.
void SceneAchievement::TakeReward(int id) {
  const AchievementInfo* claimed = AchievementInfoList::GetAchievementInfoById(id);
  if (!claimed) return;

  curCount += claimed->add_value;
  points.Show(curCount);
  Items reward = claimed->reward;
  CreditPlayer(reward, {ItemType::Exp});
  LogicCity::AffectItemDatas(reward);
  ShowRewards(reward);

  for (AchievementInfo& row : achievementInfo) {
    if (row.id == id) row.status = AchievementInfo::Claimed;
  }
  SortAchievements(achievementInfo);
  // The player may have chosen another tab before the answer came; then the list on screen isn't
  // redrawn.
  if (claimed->a_two_type == chosen) UpdateItem();

  for (const int type : {claimed->a_one_type, claimed->a_two_type}) {
    // A claim counts for the group and the sub-type alike. If group 103 had 3 rewards and sub-type
    // 10301 had 1, they go to 2 and 0, and only the sub-type's dot goes out. The check keeps the
    // counts from falling below zero.
    if (rewardNums[type] > 0) --rewardNums[type];
  }
  ShowDots();
}

void SceneAchievement::UpdateItem() {
  nothing.Show(achievementInfo.empty(), kNoAchievements);
  rows.Show(achievementInfo, [this](ItemAch& row, const AchievementInfo& info) {
    row.GetObject().SetName(std::to_string(info.id));
    row.InitData(info, [this, index = row.index] { FollowFold(index); });
  });
  // InitData has just folded the rows, so they stack at 0, -122, -244 and so on: 118 for the row
  // and 4 for the gap. The view is measured only after they are in place.
  StackRows(0);
  listView->Remeasure();
  listView->ResetPosition();
}

void SceneAchievement::StackRows(float seconds) {
  float y = 0;
  for (int i = 0; i < rows.Count(); ++i) {
    // Without a duration the row is placed directly, so its position is final before UpdateItem
    // measures the list.
    if (seconds == 0) rows[i].GetObject().SetPosition({0, y, 0});
    Tween::Move(rows[i].GetObject(), {0, y, 0}, {.seconds = seconds});
    y -= float(rows[i].Height()) + kAchRowGap;
  }
}

void SceneAchievement::FollowFold(int index) {
  StackRows(ItemAch::kFoldSeconds);
  // Waits slightly longer than the fold takes, so that heights and positions have come to rest
  // before they are measured.
  sightCheck = After(ItemAch::kFoldSeconds + 0.05, [this, index] {
    listView->Remeasure();
    // The list may have been replaced by a shorter one, or emptied by Choose, during the wait.
    if (index >= rows.Count()) return;
    ItemAch& row = rows[index];
    Object& view = listView->GetObject();
    if (!row.IsUnfolded()) {
      // Folding can leave the view scrolled past the end of the shorter list, so it springs back
      // by the distance the view reports. After unfolding, the row's lower edge is brought into
      // sight instead: a row at -122 with a height of 269 ends at -391.
      PanelSpring::Begin(view, view.Position() + Vector3(listView->WayBack(), 0));
    } else {
      SpringIntoSight(*rowColumn, row.GetObject().Position().y - float(row.Height()));
    }
  });
}

}  // namespace game
