/*
 * Runs a guide as a small state machine. Go leaves the current step and enters another, whose
 * checks may redirect at once and whose actions are then performed; events passed to Notice move
 * it on. An action or check can itself cause a jump, so Go may run inside Go. The visit counter,
 * raised on each leave, tells an interrupted step that it is no longer the current one.
 */
#include "features/home/tutorial/GuideExecuter.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "features/campaign/model/PveModel.h"
#include "features/home/LogicGuide.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

bool GuideCheckHolds(const GuideCheckInfo& check) {
  const GuideArguments args{check.args};
  if (check.type == "InPlayer") return bool(LogicPlayer::player());
  if (check.type == "InScene") return int(CurrentScene()) == args.Int(0);
  if (check.type == "StagePassed") return GetModel<PveModel>().CheckStagePassed(args.Int(0));
  if (check.type == "StageUnlocked") return GetModel<PveModel>().CheckStageUnlocked(args.Int(0));
  // An unknown type is logged and counts as not holding, so the step follows falseGo and raises no
  // fault.
  Log::Error(Format("GuideCheckInfo配置错误，不支持type={0}", check.type));
  return false;
}

}  // namespace

void GuideExecuter::Go(int stepId) {
  constexpr int kMostNestedJumps = 50;
  // A jump to the step already running is ignored, so its views are not rebuilt.
  if (destroyed || (crtStep && crtStep->id == stepId)) return;
  Leave();
  if (stepId > guideInfo.lastStep().id) return GetLogic<LogicGuide>().ExecuteDone();
  // Counts only jumps made inside other jumps and falls back to 0 when the outermost returns, so a
  // long guide moved on by taps never nears the limit. Two steps whose checks send to each other
  // reach 51 and throw.
  ++nestedJumps;
  try {
    const GuideStepInfo* step = guideInfo.GetGuideStep(stepId);
    if (!step) throw GuideFault("there is no such step");
    if (nestedJumps > kMostNestedJumps) throw GuideFault("the steps jump in a circle");
    Enter(*step);
  } catch (const GuideFault& fault) {
    GetLogic<LogicGuide>().GiveUp(
        Format("guide {0}, step {1}: {2}", guideInfo.id, stepId, fault.what()));
  }
  --nestedJumps;
}

void GuideExecuter::Enter(const GuideStepInfo& step) {
  crtStep = &step;
  for (const GuideCheckInfo& check : step.checks) {
    // The first check that names a target decides; later checks and the step's actions are then
    // skipped.
    const int target = GuideCheckHolds(check) ? check.trueGo : check.falseGo;
    if (target != kNoGuideJump) return Go(target);
  }
  const int thisVisit = visit;
  for (const GuideActionInfo& action : step.actions) ExecuteAction(action, thisVisit);
  // After a jump the flag belongs to the new step, so the old one must not set it.
  if (visit == thisVisit) actionsExeDone = true;
}

/// A step that has jumped still runs its other actions, but keeps none of them.
void GuideExecuter::ExecuteAction(const GuideActionInfo& info, int ofVisit) {
  std::unique_ptr<GuideAction> action = GuideAction::Execute(info);
  if (!action) return;
  if (ofVisit != visit) return action->RevertExe();
  // Keeps the address of the step's own action record, so the guide's steps must stay in place
  // while it runs.
  guideActions.push_back({&info, std::move(action)});
}

void GuideExecuter::Leave() {
  ++visit;
  crtStep = nullptr;
  actionsExeDone = false;
  // The list is emptied before anything is reverted, so a call that comes back in meanwhile finds
  // no half-reverted actions.
  for (const KeptAction& kept : std::exchange(guideActions, {})) kept.action->RevertExe();
}

void GuideExecuter::End() {
  // Set before leaving, so that a Go triggered while views are taken away does nothing.
  destroyed = true;
  Leave();
  GetObject().Destroy();
}

void GuideExecuter::Notice(const std::string& type, int data) {
  if (const auto* event = crtStep ? MatchGuideEvent(crtStep->events, type, data) : nullptr) {
    Go(event->go);
  }
  // The guide's own events are matched after the step's, even if the step has just moved on.
  if (const auto* event = MatchGuideEvent(guideInfo.initEvents, type, data)) Go(event->go);
}

void GuideExecuter::RegisteBtn(BtnId id) {
  // Until the step's actions have run, running them looks the button up itself; acting here as
  // well could mark it twice. The flag also guarantees that crtStep is set, as Leave clears both
  // together.
  if (!actionsExeDone) return;
  const auto waiting = std::ranges::find_if(
      crtStep->actions, [id](const auto& action) { return HighlightsButton(action, int(id)); });
  if (waiting != crtStep->actions.end()) ExecuteAction(*waiting, visit);
}

void GuideExecuter::UnregisteBtn(BtnId id) {
  const auto shown = std::ranges::find_if(
      guideActions, [id](const KeptAction& kept) { return HighlightsButton(*kept.info, int(id)); });
  if (shown == guideActions.end()) return;
  // Taken out of the list before reverting, so the list is consistent if reverting calls back. The
  // step keeps the record, and RegisteBtn can show the highlight again.
  const std::unique_ptr<GuideAction> action = std::move(shown->action);
  guideActions.erase(shown);
  action->RevertExe();
}

void GuideExecuter::Frame() {
  for (const KeptAction& kept : guideActions) kept.action->Update();
}

}  // namespace game
