#include "features/rewards/games/SceneLuckyCat.h"

#include <numeric>

#include "app/sound/SoundMgr.h"
#include "engine/motion/Tween.h"
#include "features/activities/model/ActivityModel.h"
#include "features/home/LogicCity.h"
#include "features/rewards/model/EventValues.h"
#include "features/shared/events/ClaimButton.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"
#include "ui/tips/ToastLane.h"

namespace game {
namespace {

constexpr TextId kLuckyCatTitle{3595};
constexpr TextId kTimesWord{3596};
constexpr TextId<1> kBoxOpensAt{3597};
constexpr TextId kPurchasesSoFar{3598};
constexpr TextId<2> kTenOffer{3599};
constexpr TextId kCostsNothing{3600};
constexpr TextId<1> kCostsGold{3601};
constexpr TextId<2> kSingleOffer{3603};
constexpr TextId<1> kCoinsWon{3604};

constexpr float kBoxTrackLength = 768;
constexpr int kBoxLooks = 4;
constexpr float kTipShowTime = 0.2f, kTipDelay = 0.2f, kTipHideTime = 1, kTipRise = 75;

}  // namespace

void SceneLuckyCat::OnInitDone() {
  if (const auto topBar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kLuckyCatTitle))) {
    guideBack.Bind(topBar->BtnBack());
  }
  topTip->SetText(ClientConfig::GetString("FortuneCat_des"));
  for (const TextParts& chance : TextParts::Entries(DBConfig::GetString("buy_coin_more_rand"))) {
    maxMore = std::max(maxMore, chance.Int(0));
  }
  std::ranges::stable_sort(boxRows, {}, &buy_coin_rewardInfo::num);
  if (!boxRows.empty()) maxReward = std::max(boxRows.back().num, 1);
  ShowBoxes();

  OnButton("BtnGet", [this] {
    if (tap.IsSecond()) return;
    if (select_ten ? ten : one) server.Send(Msg::Reqdobuycoin, OnlyId(select_ten ? 1 : 0));
  });
  OnTap(btnTen, [this] { SelectTen(!select_ten); });
  On(GetLogic<LogicUser>().onNewDay, [this] { AskForOffers(); });
  server.On(Msg::Resgetbuycoininfo_Pb, [this](auto& reply) { TakeState(reply); });
  server.On(Msg::Resgetserialbuycoin, [this](const Resgetserialbuycoin_Pb& reply) {
    ten = Offer{reply.get_coin(), reply.need_gold()};
    ShowOffer();
  });
  server.On(Msg::Resdobuycoin, [this](auto& reply) { ShowEffect(reply); });
}

// --- The offer

/// Nothing is sold until the new prices are there.
void SceneLuckyCat::AskForOffers() {
  one.reset();
  ten.reset();
  server.Send(Msg::Reqgetbuycoininfo_Pb);
  if (select_ten) server.Send(Msg::Reqgetserialbuycoin);
}

void SceneLuckyCat::TakeState(const Resgetbuycoininfo_Pb& reply) {
  one = Offer{reply.get_coin(), reply.need_gold()};
  getNum = reply.num();
  rewards = ListedNumbers(reply.reward());
  downTip->SetText(Text(kPurchasesSoFar) + std::to_string(getNum));
  ShowOffer();
  ShowBoxes();
}

void SceneLuckyCat::SelectTen(bool value) {
  select_ten = value;
  tenMark->SetActive(value);
  if (value ? ten : one) return ShowOffer();
  value ? server.Send(Msg::Reqgetserialbuycoin) : server.Send(Msg::Reqgetbuycoininfo_Pb);
}

void SceneLuckyCat::ShowOffer() {
  const std::optional<Offer>& offer = select_ten ? ten : one;
  if (!offer) return;
  centerTip->SetText(Text(select_ten ? kTenOffer : kSingleOffer,
                          offer->gold != 0 ? Text(kCostsGold, offer->gold) : Text(kCostsNothing),
                          Format("{0:0,0}", int64_t(offer->coins) * maxMore)));
}

// --- The boxes

bool SceneLuckyCat::IsClaimed(const buy_coin_rewardInfo& row) const {
  return std::ranges::count(rewards, row.num) > 0;
}

void SceneLuckyCat::ShowBoxes() {
  bar->SetValue(float(getNum) / float(maxReward));
  itemList.Show(boxRows, [this](Box& box, const buy_coin_rewardInfo& row) { FillBox(box, row); });
  if (!one) return;
  const bool hasBox = std::ranges::any_of(
      boxRows, [this](const auto& row) { return getNum >= row.num && !IsClaimed(row); });
  SetRewardDot(hintLuckCat, one->gold == 0 || hasBox);
}

void SceneLuckyCat::FillBox(Box& box, const buy_coin_rewardInfo& row) {
  const ClaimState state = ClaimStateOf(getNum >= row.num, IsClaimed(row));
  box.GetObject().SetName(Format("Box{0}", row.num));
  box.GetObject().SetPosition({kBoxTrackLength * (float(row.num) / float(maxReward) - 0.5f), 0, 0});
  box.threshold->SetText(std::to_string(row.num) + Text(kTimesWord));
  box.effect->SetActive(state == ClaimState::Claimable);
  box.icon->SetSpriteName(
      Format("box_luckcat_{0}{1}", std::min(box.index + 1, kBoxLooks), int(state)));

  PointerEvents& touches = PointerEvents::Of(box.icon->GetObject());
  touches.onClick = [=, this] {
    if (state == ClaimState::Claimable) ClickBox(row);
  };
  touches.onPress = [=, this, &box](bool isHeld) {
    pressPanel->SetActive(isHeld && state == ClaimState::Locked);
    if (pressPanel->IsActive()) PressBox(box, row);
  };
}

void SceneLuckyCat::PressBox(const Box& box, const buy_coin_rewardInfo& row) {
  constexpr float kRightmost = 350;
  Vector3 place = pressPanel->Position();
  place.x = std::min(box.GetObject().Position().x + 5, kRightmost);
  pressPanel->SetPosition(place);
  pressLabel->SetText(Text(kBoxOpensAt, row.num));
  pressItems.Show(row.reward);
}

void SceneLuckyCat::ClickBox(const buy_coin_rewardInfo& row) {
  server.Ask(Msg::Reqgetbuycoinreward, OnlyId(row.num), [this, row](const Rescommon_Pb& reply) {
    if (!IsNoRefusal(reply)) return;
    Items items = row.reward;
    LogicCity::AffectItemDatas(items);
    GetModel<ActivityModel>().AffectItemDatas_19(ActivityAddBuffDef::buy_coin, items);
    ShowRewards(items);
    rewards.push_back(row.num);
    ShowBoxes();
  });
}

// --- What a purchase has won

void SceneLuckyCat::ShowEffect(const Resdobuycoin_Pb& reply) {
  const auto& drawn = reply.buy_info();
  std::vector<int> raised;  // each multiplier above 1 once, in the order drawn
  for (const int multiplier : drawn) {
    if (multiplier < 2 || std::ranges::count(raised, multiplier) > 0) continue;
    const int count = int(std::ranges::count(drawn, multiplier));
    After(double(raised.size()) * kTipShowTime / 2,
          [=, this] { ShowMultiplier(multiplier, count); });
    raised.push_back(multiplier);
  }
  effectOne.Play(*this);
  if (!raised.empty()) effectMore.Play(*this);

  const int64_t sum = std::accumulate(drawn.begin(), drawn.end(), int64_t(0));
  ShowTotal(reply.get_coin() * (sum == 0 ? 1 : sum));
  AskForOffers();
}

void SceneLuckyCat::Flourish::Play(Owner& scene) {
  effect->SetActive(false);
  effect->SetActive(true);
  Service<SoundMgr>().PlaySound(sound);
  hide = scene.After(seconds, [this] { effect->SetActive(false); });
}

void SceneLuckyCat::ShowMultiplier(int multiplier, int count) {
  Object& tip = moreTip->Copy();
  tip.SetActive(true);
  tip.Find("left")->Get<Label>()->SetText(multiplier);
  tip.Find("right")->Get<Label>()->SetText(count == 1 ? "" : Format("×{0}", count));
  Tween::Grow(tip, Vector3(1), {.from = Vector3(0), .seconds = kTipShowTime});
  Tween::Move(tip, {0, kTipRise, 0},
              {.from = Vector3(0),
               .seconds = kTipHideTime,
               .delay = kTipShowTime + kTipDelay,
               .finished = [&tip] { tip.Destroy(); }});
}

void SceneLuckyCat::ShowTotal(int64_t coins) {
  constexpr float kStand = 1.8f;
  effectLabel->SetActive(true);
  Label& words = *effectLabel->FirstBelow<Label>();
  words.SetText(Text(kCoinsWon, coins));
  effectLabel->FirstBelow<Sprite>()->SetWidth(words.Width() + 100);
  Tween::Move(*effectLabel, Vector3(0), {.from = Vector3(0, -60, 0), .seconds = 0.3f});
  FoldToast(*effectLabel, kStand);
}

}  // namespace game
