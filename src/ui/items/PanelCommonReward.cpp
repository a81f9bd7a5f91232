#include "ui/items/PanelCommonReward.h"

#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "app/text/Summed.h"
#include "ui/PanelMgr.h"
#include "ui/items/Rewards.h"
#include "ui/items/RewardsInARow.h"

namespace game {

Ref<PanelCommonReward> ShowRewards(Items items) {
  const Ref<PanelBase> panel = Open(PanelName::PanelCommonReward, std::move(items));
  return panel ? panel->Get<PanelCommonReward>() : Ref<PanelCommonReward>();
}

void ShowRewardsInARow(Items items) {
  Open(PanelName::PanelCommonReward, std::move(items), 0.f, std::string(), true);
}

void PanelCommonReward::OnInitDone() {
  OnButtons("Btn", [this](std::string_view button) {
    if (button.starts_with("True")) return Confirm();
    Close();
  });
}

void PanelCommonReward::OnSetArgs(const Args& args) {
  ++shows;
  closing.Cancel();
  const bool isQuestion = onClickTrueDelegate || onClickFalseDelegate;
  const Items unread = args.Bool(3) && !isQuestion ? std::move(items) : Items();
  // What stood here unanswered ends unconfirmed, so that no click on the new items confirms it.
  onClickTrueDelegate = nullptr;
  const auto unconfirmed = std::exchange(onClickFalseDelegate, nullptr);
  items = args.Holds<Items>(0) ? args.Value<Items>(0) : Items();
  if (!unread.empty()) items = Summed(unread, items);
  if (!args.Holds<Items>(0))
    Debugger::LogError(args.Has(0) ? "必须输入ItemData类型List" : "未传入奖励数据");
  timeSpan = args.Float(1);
  const std::string text = args.Text(2);

  few.all->SetActive(HasRoom());
  many.all->SetActive(!HasRoom());
  scrolling->SetActive(!HasRoom());
  scrollBar->SetActive(!HasRoom());
  // They come when it has opened. Until then nothing is left of those before.
  row.Show(Items(), [](ItemReward&, const ItemData&) {});
  lines.Show(Items(), [](ItemReward&, const ItemData&) {});

  TitleSet("you_get");
  TipSet("");
  SetTwoButton(false);
  if (!text.empty()) Shown().btnTrue->SetActive(false);
  Shown().text->SetText(text);
  if (unconfirmed) unconfirmed();
}

void PanelCommonReward::OnShowDone() {
  const auto fill = [](ItemReward& cell, const ItemData& item) {
    cell.GetObject().SetName(std::to_string(item.id));
    cell.InitData(item);
  };
  if (HasRoom()) {
    row.Show(items, fill);
  } else {
    lines.Show(items, fill);
  }
  Service<SoundMgr>().PlaySound("UI/Btn_coin");
  if (!items.empty() && timeSpan > 0.1f) closing = After(timeSpan, [this] { Close(); });
  guideOK.Bind(*Shown().btnTrue);
}

void PanelCommonReward::TitleSet(const std::string& sprite) {
  Shown().title->SetSpriteName(sprite);
}

void PanelCommonReward::TipSet(const std::string& text) {
  Shown().tip->GetObject().SetActive(!text.empty());
  Shown().tip->SetText(text);
}

void PanelCommonReward::SetTwoButton(bool value) {
  Shown().btnTrue->SetActive(!value);
  Shown().groupBtn->SetActive(value);
}

void PanelCommonReward::Confirm() {
  if (!onClickTrueDelegate) return Close();
  // What he confirms may show the next rewards in this dialog, which then stays open.
  onClickFalseDelegate = nullptr;
  const int shown = shows;
  const Ref<PanelCommonReward> self = this;
  Guarded(std::exchange(onClickTrueDelegate, nullptr), [] { return "a confirmed reward"; });
  if (self && shows == shown) Close();
}

void PanelCommonReward::Close() {
  const auto unconfirmed = std::exchange(onClickFalseDelegate, nullptr);
  PanelBase::Close();
  if (unconfirmed) unconfirmed();
}

void PanelCommonReward::OnHideFront() {
  closing.Cancel();
  items.clear();  // they have been read
  onClickTrueDelegate = onClickFalseDelegate = nullptr;
}

}  // namespace game
