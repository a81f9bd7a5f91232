#include "features/rewards/games/PanelWishPool.h"

#include "app/text/UnitTexts.h"
#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr TextId kWishForFree{2186};
constexpr TextId kWishForGold{2187};
constexpr TextId<2> kUntilNextWish{2188};

}  // namespace

void PanelWishPool::OnInitDone() {
  OnButton("BtnWish", [this] { server.Send(Msg::Reqdogetcountgetitem_Pb); });
  On(PointerEvents::Of(*btnDescribe).press,
     [this](bool isHeld) { panelDescribe->SetActive(isHeld); });
  server.On(Msg::Resgetcountgetitem_Pb, [this](auto& state) { ShowPool(state); });
  server.On(Msg::Resdogetcountgetitem_Pb, [this](auto& state) { TakeWish(state); });
  AskEachDay([this] { OnSetArgs(args()); });
}

void PanelWishPool::OnSetArgs(const Args& args) {
  const ActivityView activity(args, ActivityId::WishPool);
  terms = WishTerms(activity.Value());
  time->SetText(activity.Period(Text(kRankingDate)));
  price->SetText(terms.price);
  server.Send(Msg::Reqgetcountgetitem_Pb);
}

void PanelWishPool::ShowPool(const Resaicountgetitem_Pb& state) {
  const bool isFree = state.free_num() >= 1;
  counter->SetActive(isFree);
  freeTimes->SetText(state.free_num());
  wishLabel->SetText(Text(isFree ? kWishForFree : kWishForGold));

  scaleNum = terms.ScaleAfter(state.reset_num());
  propList.Show(WishTerms::MAXNUM, [&](ItemWishpool& slot, int index) {
    const int position = index + 1;
    slot.SetWishPoolItem(terms.RewardAt(position, scaleNum), position < state.cur_pos(),
                         position == state.cur_pos());
  });

  const auto needed = terms.StillNeeded(state.get_num());
  content->SetText(
      needed ? Text(kUntilNextWish, *needed, LogicItem::GetItemName(terms.needItemData)) : "");
  SetRewardDot(hintWishPool, isFree);
}

/// A wish is paid at the multiplier that held before it, unless a new round has set that back.
void PanelWishPool::TakeWish(const Resaicountgetitem_Pb& state) {
  const float scale = std::min(scaleNum, terms.ScaleAfter(state.reset_num()));
  const Items won = terms.RewardAt(WishTerms::PassedBefore(state.cur_pos()), scale);
  if (state.cur_pos() == 1) {
    wellEffect->SetActive(false);
    wellEffect->SetActive(true);
    for (int i = 0; i < propList.Count(); ++i) propList[i].SetTweenThReset();
  }
  if (!won.empty()) ShowRewards(won);
  ShowPool(state);
}

void PanelWishPool::ItemWishpool::SetWishPoolItem(const Items& group, bool isPassed,
                                                  bool isCurrent) {
  select->SetActive(isCurrent && !group.empty());
  icon->GetObject().SetActive(!group.empty());
  num->SetText(group.empty() ? "" : Format("X{0}", group.front().num));
  if (group.empty()) return;

  LogicItem::SetItemSprite(*icon, group.front());
  if (!isPassed) {
    if (!isBobbing) SetTweenThReset();
    return;
  }
  if (icon->GetAtlas()) icon->SetAtlas(icon->GetAtlas()->With({Look::Grey}));
  Tween::Move(icon->GetObject(), {0, 0, 0});
  isBobbing = false;
}

void PanelWishPool::ItemWishpool::SetTweenThReset() {
  constexpr float kRise = 12;
  Tween::Move(icon->GetObject(), {0, kRise, 0},
              {.from = Vector3(0), .seconds = 1, .repeat = TweenRepeat::BackAndForth});
  isBobbing = true;
}

}  // namespace game
