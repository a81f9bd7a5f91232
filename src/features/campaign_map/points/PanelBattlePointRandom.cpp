/*
 * Lets the player, or the robot in his place, draw a card at a random point and shows what the
 * point turned out to be. Choose remembers the card and calls UseRange; the outcome comes back
 * through updateCurPoint and starts Reveal, which plays the turning of the card. Finish then
 * closes the dialog and hands the drawn kind to randomPointBack. The steps share chosen, pointType
 * and battleEvent.
 */
#include "features/campaign_map/points/PanelBattlePointRandom.h"

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "features/campaign_map/run/LogicBattleRobot.h"

namespace game {
namespace {

/// Returns the event of a point, or the usual one of its kind if the server has not named any.
int EventOf(const PointData& point) {
  using enum PointKind;
  static const std::map<PointKind, int> events{{Battle, 1}, {Supply, 2}, {Chest, 3},
                                               {Exit, 4},   {Help, 5},   {Revive, 6}};
  // An event named by the server takes precedence over the usual one of the kind.
  if (point.range != 0) return point.range;
  if (events.contains(point.pointType)) return events.at(point.pointType);
  Log::Error("服务器数据错误");
  return 0;
}

}  // namespace

void PanelBattlePointRandom::OnInitDone() {
  for (int card = 0; card < cards.Count(); ++card)
    OnButton(Format("Btn{0}", card + 1), [this, card] { Choose(card); });
  OnButton("BtnTrue", [this] { Finish(); });
  BattleModel& model = GetModel<BattleModel>();
  if (model.CurPoint && model.CurPoint->pointType == PointKind::Random)
    battleEvent = Find<BattleeventInfo>(model.CurPoint->range);
  On(model.updateCurPoint, [this](const PointData& point, bool isRandom) {
    // An empty pointType means that nothing has been revealed yet, so a later update cannot start
    // the animation again.
    if (isRandom && !pointType) Reveal(point);
  });
}

void PanelBattlePointRandom::OnShowDone() {
  // The remainder turns the random number into a valid card index.
  if (LogicBattleRobot::GetInstance().IsRobotOpen()) Choose(Random().Int(1, 100) % cards.Count());
}

bool PanelBattlePointRandom::AcceptsClick() {
  LogicBattleRobot::GetInstance().RobotStop(true);
  return true;
}

void PanelBattlePointRandom::Choose(int card) {
  // Reveal reads this once the outcome arrives, so it has to be set before the request.
  chosen = card;
  GetLogic<LogicBattle>().UseRange();
}

void PanelBattlePointRandom::Reveal(const PointData& outcome) {
  pointType = outcome.pointType;
  if (!battleEvent) battleEvent = Find<BattleeventInfo>(EventOf(outcome));
  Start([this]() -> Routine {
    const Vector3 edgeOn{0, 90, 0};
    Object& card = *cards[chosen];
    const Vector3 place = card.WorldPosition();
    card.PutUnder(*tempTran);
    // A new parent changes what the local position means; restoring the world position keeps the
    // card from jumping.
    card.SetWorldPosition(place);
    card.Get<TapBox>()->SetEnabled(false);
    before->SetActive(false);
    float turning = 2;
    // A card away from the centre slides there in 0.2 seconds and then turns in 0.3; one already
    // there makes a slow turn of 2 seconds instead.
    if (glm::length(Vector2(card.Position())) > 0.01f) {
      Tween::Move(card, cardback->Position(), {.seconds = 0.2f});
      co_await RealSeconds(0.2);
      turning = 0.3f;
    }
    Tween::Turn(card, edgeOn, {.from = Vector3(0), .seconds = turning});
    co_await RealSeconds(turning);

    // At 90 degrees the card is seen edge on, so the swap for the other side goes unnoticed.
    card.SetActive(false);
    cardback->SetActive(true);
    Tween::Turn(*cardback, Vector3(0), {.from = edgeOn, .seconds = 0.5f});
    co_await RealSeconds(0.5);
    OpenDataShow();
    Tween::FadeTo(*effectWhite, 0, {.seconds = 0.55f});
    co_await RealSeconds(0.55);

    btnTrue->SetActive(true);
    Tween::Grow(*btnTrue, Vector3(1),
                {.from = Vector3(0), .seconds = 0.5f, .curve = int(Ease::BounceIn)});
    co_await RealSeconds(0.5);
    // The robot is asked again after the animation; if it is off by now, the dialog waits for the
    // button.
    if (LogicBattleRobot::GetInstance().IsRobotOpen()) Finish();
  });
}

void PanelBattlePointRandom::OpenDataShow() {
  if (!battleEvent) return;
  picture->SetPath("ImgBattle/event_" + battleEvent->pic);
  title->SetText(battleEvent->name);
  desc->SetText(battleEvent->desc);
}

void PanelBattlePointRandom::Finish() {
  // It closes at once, since a fight that follows would hide the dialog in the midst of its
  // closing.
  const auto goOn = std::exchange(randomPointBack, nullptr);
  // The kind and the callback are held in locals, so nothing of the panel is read after it closes.
  // Taking the callback out of its field also keeps a second call from running it again.
  const std::optional<PointKind> drawn = pointType;
  CloseImmediate();
  if (goOn && drawn) goOn(*drawn);
}

}  // namespace game
