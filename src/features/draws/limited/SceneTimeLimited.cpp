/*
 * Runs the limited draw scene from two sources: the listed activity, which gives the prizes,
 * chests, rank rewards and closing time, and the server's status, which gives the points, rank,
 * claimed chests and free draw. ShowListedEvent parses the first and then requests the second,
 * because the status is shown against the event's chests and least points. A granted draw opens
 * its reveal and requests the status again, so points and ranking come from the server and are not
 * added up here.
 */
#include "features/draws/limited/SceneTimeLimited.h"

#include "app/text/UnitTexts.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/activities/LogicActivity.h"
#include "features/draws/limited/LimitedDialogs.h"
#include "features/draws/limited/LimitedReveals.h"
#include "net/Requests.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<2> kMonthAndDay{4423};
constexpr TextId kDrawsAreOver{4424};
constexpr TextId<1> kRankTakesPoints{4427};
constexpr TextId<1> kRankBand{4428};
constexpr TextId kLimitedTitle{4429};

constexpr int kSecondsADay = 86400;
constexpr size_t kPlacesShown = 5;  // chests, leaders and bands of ranks alike

std::string GetTimeStr(UnixSeconds moment) {
  return Text(kMonthAndDay, LocalDate(moment, "MM"), LocalDate(moment, "dd"));
}

}  // namespace

void SceneTimeLimited::OnInitDone() {
  if (const auto bar = LogicCommon::CreateSceneTopTitle(*groupBg, Text(kLimitedTitle))) {
    guideBack.Bind(bar->BtnBack());
  }
  oneCardGold = DBConfig::GetInt("activity_draw_gold");
  tenCardGold = DBConfig::GetInt("activity_draw_serial_gold");
  oneCost->SetText(oneCardGold);
  tenCost->SetText(tenCardGold);

  OnButton("BtnPayOneTime", [this] {
    // A free draw passes no price, so SendLimitedDraw skips the gold check and marks the request
    // as free.
    SendLimitedDraw(server, false, is_free ? std::nullopt : std::optional(oneCardGold));
  });
  OnButton("BtnPayTenTime", [this] { SendLimitedDraw(server, true, tenCardGold); });
  OnButton("BtnMoreDown", [this] { MoveDropItems(true); });
  OnButton("BtnMoreUp", [this] { MoveDropItems(false); });
  OnButton("BtnRanking", [this] {
    Open(PanelName::PanelTimeLimitedRankingList, userRanking, currentIntegral,
         event.rankingMinReward);
  });
  OnButton("BtnRankRewards", [this] {
    Open(PanelName::PanelTimeLimitedRankingListReward, event.rankRewards, event.rankingMinReward);
  });
  OnButton("BtnIllustration",
           [this] { Open(PanelName::PanelDescriptionTime, activity->content()); });

  server.On(Msg::Resgetdraw_Pb, [this](const Resgetdraw_Pb& status) { TakeStatus(status); });
  server.On(Msg::Resdodraw_Pb, [this](const Resovererrand_Pb& reply, const Answer& answer) {
    // Whether it was one draw or ten is read from the request that is being answered; an answer to
    // another type of request is ignored.
    const auto* draw = dynamic_cast<const Reqdodraw_Pb*>(answer.request.get());
    if (draw) TakeDraw(ToItems(reply.ereward()), draw->is_serial() == 1);
  });
}

void SceneTimeLimited::OnSetArgs(const Args&) {
  ShowListedEvent();
  clock = Every(0, 1, [this] { ShowTimeLeft(); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { ShowListedEvent(); });
  On(GetLogic<LogicUser>().onNewDay, [this] { SendMainPanel(); });
}

/// The list changes when a round ends.
void SceneTimeLimited::ShowListedEvent() {
  const ActivityRecord listed =
      GetModel<ActivityModel>().GetActivityByTypeOne(ActivityId::TimeLimited);
  activity = listed ? listed : std::make_shared<Activity>();  // a missing event is one that is over
  ShowEvent(*activity);
  if (listed) SendMainPanel();
}

// --- What the event says of itself

void SceneTimeLimited::ShowEvent(const Activity& told) {
  event = TimeLimitedEvent::Parse(told.value());
  // Chests past the fifth are dropped from the event itself, so that the stages and FillUpTo work
  // on the same list.
  if (event.chests.size() > kPlacesShown) event.chests.resize(kPlacesShown);
  // The end is widened to 64 bits before the subtraction. An event that ends at 1000000 closes its
  // draws at 913600.
  endTime = int64_t(told.end_time()) - kSecondsADay;
  if (endTime < ServerNow()) {
    SetLook(btnOne, "btn_3", ButtonLook::Disabled);
    SetLook(btnTen, "btn_7", ButtonLook::Disabled);
  }
  if (!event.picture.empty()) picture.Show(event.picture);
  // The empty activity used for a missing event has no end time, so the period is left as it was.
  if (told.has_end_time()) {
    period->SetText(Format("{0}-{1}", GetTimeStr(told.start_time()), GetTimeStr(endTime)));
  }
  dropItems.Show(event.prizes);
  leastPoints->SetText(Text(kRankTakesPoints, event.rankingMinReward));
  bands.Show(event.rankRewards | std::views::take(kPlacesShown),
             [](RankBand& row, const RankRewardInfo& band) {
               row.title->SetText(Text(kRankBand, band.rank()));
               row.rewards.Show(band.rewards);
             });
}

void SceneTimeLimited::ShowTimeLeft() {
  const int64_t left = endTime - ServerNow();
  // 93784 seconds left give 1 day, 2 hours, 3 minutes and 4 seconds. Minutes can be taken from the
  // whole value because a day is a whole number of hours.
  timeLeft->SetText(left < 0 ? Text(kDrawsAreOver)
                             : Text(kDaysToSeconds, left / kSecondsADay, left % kSecondsADay / 3600,
                                    left % 3600 / 60, left % 60));
}

void SceneTimeLimited::MoveDropItems(bool isDown) {
  Object& view = dropView->GetObject();
  // While the spring runs, the view is between two places and would give a wrong starting
  // position.
  if (PanelSpring::IsRunning(view)) return;
  const Vector3 from = view.Position();
  // Jumping to the target first makes the scroll view work out the goal; the view is then moved
  // back by the difference and springs there from where it was.
  dropView->ScrollTo({0, isDown ? 1 : 0});
  const Vector3 goal = view.Position();
  dropView->MoveBy(Vector2(from - goal));
  PanelSpring::Begin(view, goal);
  btnUp->SetActive(isDown);
  btnDown->SetActive(!isDown);
}

// --- Where the player stands

void SceneTimeLimited::SendMainPanel() { server.Send(Msg::Reqgetdraw_Pb, LimitedRankingPage(10)); }

void SceneTimeLimited::TakeStatus(const Resgetdraw_Pb& status) {
  // Points, rank and claimed chests are stored before the updates below, which read them from the
  // scene.
  currentIntegral = status.value();
  userRanking = status.rank();
  const std::vector<int> claimed = ParseInts(status.get_reward());
  chestStates = {claimed.begin(), claimed.end()};  // another round begins without any
  UpdateGroupRankingList(status);
  UpdateGroupMain();
  SetFree(status.have_free() == 1);
}

void SceneTimeLimited::UpdateGroupRankingList(const Resgetdraw_Pb& status) {
  ownRank->SetText(LimitedRankText(userRanking, currentIntegral, event.rankingMinReward));
  ownPoints->SetText(currentIntegral);
  std::vector<Rankitem> rankingList(status.rankitem().begin(), status.rankitem().end());
  // Sorting and dropping players below the least points both come before the cut to five places,
  // so a dropped player leaves no empty row.
  std::ranges::stable_sort(rankingList, {}, &Rankitem::rank);
  std::erase_if(rankingList,
                [&](const Rankitem& item) { return item.value() < event.rankingMinReward; });
  leaders.Show(rankingList | std::views::take(kPlacesShown), [](Leader& row, const Rankitem& item) {
    // The number is the row's place, not the rank sent: if the second of three players is dropped,
    // the third is shown as "2.".
    row.number->SetText(Format("{0}.", row.index + 1));
    row.name->SetText(item.name());
    row.points->SetText(item.value());
  });
}

void SceneTimeLimited::UpdateGroupMain() {
  stages.Show(event.chests,
              [this](ChestStage& stage, const auto& chest) { FillChest(stage, chest); });
}

void SceneTimeLimited::FillChest(ChestStage& stage, const TimeLimitedEvent::Chest& chest) {
  const bool isReached = currentIntegral >= chest.points;
  // A claimed mark counts only together with enough points, so a chest that is out of reach is
  // always drawn as closed to the player.
  const bool isClaimed = isReached && chestStates.contains(chest.points);
  stage.GetObject().SetName(Format("Stage{0}", stage.index + 1));
  stage.points->SetText(chest.points);
  stage.fill->SetFillAmount(event.FillUpTo(size_t(stage.index), currentIntegral));
  stage.glow->SetActive(isReached && !isClaimed);
  const char* state = isClaimed ? "_o" : isReached ? "" : "_d";
  // Integer division pairs the pictures: stages 0 to 4 use chests 0, 1, 1, 2 and 2. A reached but
  // unclaimed chest has no suffix.
  stage.chest->SetSpriteName(Format("label_chest_{0}{1}", (stage.index + 1) / 2, state));
  stage.chest->Get<TapBox>()->SetEnabled(!isClaimed);

  PointerEvents& pointer = PointerEvents::Of(stage.chest->GetObject());
  // The handlers keep the chest and isReached as they are now, so FillChest must run again
  // whenever points change. The stage is held by reference and must outlive them.
  pointer.onPress = [this, &stage, chest, isReached](bool isDown) {
    pressTip->SetActive(isDown && !isReached);
    if (pressTip->IsActive()) SetPressTips(stage, chest);
  };
  pointer.onClick = [this, points = chest.points, isReached] {
    // A chest out of reach only shows its contents while pressed; a click on it asks for nothing.
    if (!isReached) return;
    server.Ask(Msg::Reqdodrawtargetreward_Pb, OnlyId(points),
               [this](const Resovererrand_Pb& reply, const Answer& answer) {
                 ShowRewards(ToItems(reply.ereward()));
                 // A chest is identified by its points, which were the id in the request, so the
                 // claim can be recorded without waiting for a new status.
                 chestStates.insert(answer.Asked<Reqonlyidint_Pb>().id());
                 UpdateGroupMain();
               });
  };
}

void SceneTimeLimited::SetPressTips(ChestStage& stage, const TimeLimitedEvent::Chest& chest) {
  // The tip is shared by the stages, so it is moved to the pressed chest each time.
  pressTip->SetWorldPosition(stage.chest->GetObject().ToWorld({0, 121, 0}));
  pressTipTitle->SetText(Text(kTakesPoints, chest.points));
  pressTipItems.Show(chest.rewards);
}

void SceneTimeLimited::SetFree(bool isFree) {
  is_free = isFree;
  freeMark->SetActive(isFree);
  oneCost->GetObject().SetActive(!isFree);
}

void SceneTimeLimited::TakeDraw(const Items& rewards, bool isTen) {
  if (isTen) {
    // The reveal gets the full price of another draw even if this one was free, since the free
    // draw is then used up.
    OpenReveal(PanelName::PanelTimeLimitedCardTen, rewards, tenCardGold);
  } else if (!rewards.empty()) {
    OpenReveal(PanelName::PanelTimeLimitedCard, rewards.front(), oneCardGold);
  }
  // The free mark goes at once, so that the next tap is priced even before the new status arrives.
  SetFree(false);
  SendMainPanel();
}

}  // namespace game
