/*
 * Fills one row of the achievement list and animates its folding. InitData sets texts, progress,
 * rewards and button, and SetProgress works out the unfolded height on the way. Unfold only
 * changes the row itself; the scene moves the rows below it through onFolded, reading Height.
 */
#include "features/rewards/achievements/ItemAch.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/GeneralInfo.h"
#include "engine/motion/Tween.h"
#include "features/rewards/LogicAchievement.h"
#include "features/rewards/model/EventValues.h"
#include "player/model/Unlock.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

constexpr int kHeightWithRewards = 210, kSetLineHeight = 59, kSetCellsALine = 3;

}  // namespace

void SetAchievementIcon(Sprite& icon, const std::string& pic) {
  const TextParts parts(pic, ',');
  // The picture is written as "type,name", where the type is the number of a ResourceType. Text
  // without a comma gives fewer than two parts and hides the sprite.
  icon.GetObject().SetActive(parts.Count() > 1);
  if (parts.Count() > 1) ResourceMgr::SetUISprite(icon, ResourceType(parts.Int(0)), parts.Text(1));
}

void ItemAch::InitData(const AchievementInfo& info, std::function<void()> onFolded) {
  SetAchievementIcon(*icon, info.pic);
  title->SetText(info.name);
  content->SetText(info.desc);
  achAdd->SetText(info.add_value);
  const int finished = ToInt(info.finish_time);
  time->SetText(finished == 0 ? "" : LocalDate(finished, "yyyy/MM/dd"));
  SetProgress(info);
  rewards.Show(info.reward);
  SetBtn(info);

  // Rows are filled anew with other achievements, so the state of the last one must go. The
  // details are hidden directly as well, without waiting for the tween's end.
  Unfold(false, 0);
  tween->SetActive(false);
  OnTap(btnDownProgress, [this, onFolded = std::move(onFolded)] {
    Unfold(!tsActive, kFoldSeconds);
    onFolded();
  });
}

void ItemAch::SetProgress(const AchievementInfo& info) {
  const AchievementInfo::Progress counted = info.CountedProgress();
  progress->GetObject().SetActive(!info.IsSet() && !counted.words.empty());
  progress->SetValue(counted.share);
  progressLabel->SetText(counted.words);

  const std::vector<int> required = info.IsSet() ? ListedNumbers(info.value) : std::vector<int>();
  specPanel.Show(required, [&](SetCell& cell, int id) { FillSetCell(cell, info, id); });
  // Rounds up to whole lines of three cells: 4 required ids give (4 + 2) / 3 = 2 lines and a
  // height of 210 + 2 * 59 = 328. Without a set it stays at 210.
  const int lines = (int(required.size()) + kSetCellsALine - 1) / kSetCellsALine;
  unfoldedHeight = kHeightWithRewards + lines * kSetLineHeight;
}

void ItemAch::FillSetCell(SetCell& cell, const AchievementInfo& info, int id) {
  cell.tick->SetActive(std::ranges::count(ListedNumbers(info.completion_status), id) == 0);
  std::string name, pic;
  // The ids of a "have_general" set name generals, those of other sets name achievements. An
  // unknown id leaves both texts empty, which also hides the icon.
  if (info.type == "have_general") {
    if (const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(id)) {
      name = general->name;
      pic = Format("{0},{1}", int(ResourceType::IconGHead), general->pic);
    }
  } else if (const AchievementInfo* other = AchievementInfoList::GetAchievementInfoById(id)) {
    name = other->name;
    pic = other->pic;
  }
  cell.name->SetText(name);
  SetAchievementIcon(*cell.icon, pic);
}

void ItemAch::SetBtn(const AchievementInfo& info) {
  claim.Show(ClaimStateOf(info.status == AchievementInfo::Completed,
                          info.status == AchievementInfo::Claimed),
             [id = info.id] { GetLogic<LogicAchievement>().GetAchreward(id); });
  if (info.go_show.empty()) btnAttach->SetActive(false);
  claim.OnLocked([unlock = info.unlockId, link = info.go_show] {
    if (CheckUnlock(unlock, true)) GetLogic<LogicController>().ExecuteController(link);
  });
}

void ItemAch::Unfold(bool value, float seconds) {
  // Must be set before the tweens start, since Height() reads it.
  tsActive = value;
  if (value) tween->SetActive(true);
  arrow->SetEuler({0, 0, value ? 90.0f : -90.0f});
  Tween::Start(bg->GetObject(), TweenKind::Height, Vector3(float(Height())), {.seconds = seconds});
  // The details stay active while they shrink and are hidden at the end. The callback reads
  // tsActive, not value, so details that were unfolded again meanwhile stay visible.
  Tween::Grow(*tween, {1, value ? 1 : 0.01f, 1},
              {.seconds = seconds, .finished = [this] { tween->SetActive(tsActive); }});
}

}  // namespace game
