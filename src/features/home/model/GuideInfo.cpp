/*
 * Turns the XML of a lesson into a `GuideInfo` and answers questions about its steps, events and
 * buttons. `Parse` reads the numbers, the initial events and the steps, and checks the jumps last,
 * because a jump may lead forward to a step that has not been read yet. A fault is thrown as
 * `GuideFault`, so no half-read guide gets out. The lookups return pointers into the guide's own
 * vectors, which hold only while the guide lives and its lists stay unchanged.
 */
#include "features/home/model/GuideInfo.h"

#include "app/Toolkit.h"

namespace game {
namespace {

// The fallback stands in for an empty text only: a text that is no number throws even where a
// fallback is given. Without a fallback the attribute is required.
int GuideNumber(const Xml& element, const char* name, std::optional<int> fallback = {}) {
  const std::string text = element.Get(name);
  const std::optional<int> number = text.empty() ? fallback : ParseInt(text);
  if (!number) throw GuideFault(Format("line {0}: \"{1}\" is no number", element.Line(), name));
  return *number;
}

/// Empty arguments keep their place.
std::vector<std::string> GuideArgs(const Xml& element) {
  const std::string text = element.Get("args");
  // An empty text gives no arguments at all; any other starts with one, and each '|' opens the
  // next. So "a||b" gives "a", "" and "b".
  std::vector<std::string> args(text.empty() ? 0 : 1);
  for (const char letter : text) {
    letter == '|' ? args.push_back("") : args.back().push_back(letter);
  }
  return args;
}

std::vector<GuideEventInfo> GuideEvents(const Xml& parent) {
  std::vector<GuideEventInfo> events;
  for (const Xml& event : parent.Children("event")) {
    events.push_back(
        {event.Get("type"), GuideNumber(event, "data", kNoGuideData), GuideNumber(event, "go")});
  }
  return events;
}

GuideStepInfo ParseGuideStep(const Xml& element) {
  GuideStepInfo step{.id = GuideNumber(element, "id"), .events = GuideEvents(element)};
  for (const Xml& action : element.Children("action")) {
    step.actions.push_back({action.Get("type"), GuideArgs(action)});
  }
  for (const Xml& check : element.Children("check")) {
    // Either jump of a check may be left out, whereas an event has to name its `go`.
    step.checks.push_back({check.Get("type"), GuideArgs(check),
                           GuideNumber(check, "trueGo", kNoGuideJump),
                           GuideNumber(check, "falseGo", kNoGuideJump)});
  }
  return step;
}

void CheckGuideJumps(const GuideInfo& guide) {
  const auto check = [&](int target) {
    // A target above the id of the last step passes without being looked up. If the last step is
    // 5, a jump to 6 is accepted, but a jump to 4 throws when no step has that id.
    if (target != kNoGuideJump && target <= guide.lastStep().id && !guide.GetGuideStep(target)) {
      throw GuideFault(Format("there is no step {0}", target));
    }
  };
  for (const GuideEventInfo& event : guide.initEvents) check(event.go);
  for (const GuideStepInfo& step : guide.stepList) {
    for (const GuideEventInfo& event : step.events) check(event.go);
    for (const GuideCheckInfo& one : step.checks) {
      check(one.trueGo);
      check(one.falseGo);
    }
  }
}

}  // namespace

GuideInfo GuideInfo::Parse(const Xml& element) {
  GuideInfo guide{.id = GuideNumber(element, "id"),
                  .lv = GuideNumber(element, "lv"),
                  .stage = GuideNumber(element, "stage", 0)};
  if (const auto init = element.Child("init")) guide.initEvents = GuideEvents(*init);
  for (const Xml& step : element.Children("step")) guide.stepList.push_back(ParseGuideStep(step));
  // Has to come before the check of the jumps, which calls `lastStep()` and so needs a step to be
  // there.
  if (guide.stepList.empty()) throw GuideFault("it has no steps");
  CheckGuideJumps(guide);
  return guide;
}

const GuideStepInfo* GuideInfo::GetGuideStep(int step) const {
  const auto found = std::ranges::find(stepList, step, &GuideStepInfo::id);
  return found == stepList.end() ? nullptr : &*found;
}

bool GuideInfo::UsesButton(int btnId) const {
  const auto uses = [btnId](const GuideStepInfo& step) {
    return MatchGuideEvent(step.events, "ClickBtn", btnId) ||
           std::ranges::any_of(step.actions,
                               [=](auto& one) { return HighlightsButton(one, btnId); });
  };
  // Starting at `begin() + 1` needs at least one step, which `Parse` guarantees. The initial
  // events count although the first step does not, since they hold in every step.
  return MatchGuideEvent(initEvents, "ClickBtn", btnId) ||
         std::any_of(stepList.begin() + 1, stepList.end(), uses);
}

const GuideEventInfo* MatchGuideEvent(const std::vector<GuideEventInfo>& events,
                                      std::string_view type, int data) {
  const auto found = std::ranges::find_if(events, [&](const GuideEventInfo& event) {
    // An event whose data was left out carries `kNoGuideData`, so it matches only when the caller
    // passes that value, not for any data.
    return event.type == type && event.data == data;
  });
  return found == events.end() ? nullptr : &*found;
}

bool HighlightsButton(const GuideActionInfo& action, int btnId) {
  // The button is compared as text: an argument "07" does not match button 7. Arguments after the
  // first are ignored.
  return (action.type == "HighLightBtn" || action.type == "HighLightBtnLock") &&
         !action.args.empty() && action.args[0] == std::to_string(btnId);
}

}  // namespace game
