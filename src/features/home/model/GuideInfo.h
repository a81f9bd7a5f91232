#pragma once
#include <string>
#include <vector>

#include "engine/text/Xml.h"

// The rows of the tutorial's script; docs/tutorial.md describes it.
namespace game {

inline constexpr int kNoGuideJump = -1, kNoGuideData = -1;

struct GuideEventInfo {
  std::string type;
  int data = kNoGuideData;
  int go = 0;
};

struct GuideActionInfo {
  std::string type;
  std::vector<std::string> args;
};

struct GuideCheckInfo {
  std::string type;
  std::vector<std::string> args;
  int trueGo = kNoGuideJump, falseGo = kNoGuideJump;
};

struct GuideStepInfo {
  int id = 0;
  std::vector<GuideEventInfo> events;
  std::vector<GuideActionInfo> actions;
  std::vector<GuideCheckInfo> checks;
};

/// A script that cannot be run.
struct GuideFault : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// One lesson: the steps that lead the player through a feature.
struct GuideInfo {
  /// Throws a `GuideFault` for a missing number, a guide without steps or a jump that leads
  /// nowhere.
  static GuideInfo Parse(const engine::Xml& element);

  int id = 0, lv = 0;
  int stage = 0;                           // has to be passed first; 0 = no condition
  std::vector<GuideEventInfo> initEvents;  // hold in every step
  std::vector<GuideStepInfo> stepList;

  const GuideStepInfo& firstStep() const { return stepList.front(); }
  const GuideStepInfo& lastStep() const { return stepList.back(); }
  /// Returns null if there is no such step.
  const GuideStepInfo* GetGuideStep(int step) const;
  /// Returns whether it waits for this button, or points at it, anywhere but in its first step.
  bool UsesButton(int btnId) const;
};

/// Returns the first event that matches, or null.
const GuideEventInfo* MatchGuideEvent(const std::vector<GuideEventInfo>& events,
                                      std::string_view type, int data);
bool HighlightsButton(const GuideActionInfo& action, int btnId);

}  // namespace game
