#pragma once
#include "engine/objects/Component.h"
#include "features/home/tutorial/GuideActions.h"

namespace game {

/// Runs one guide: enters a step, keeps what that shows, and takes it away when the step is left.
class GuideExecuter final : public Component {
 public:
  GuideInfo guideInfo;

  /// An id beyond that of the last step finishes the guide.
  void Go(int stepId);
  void Notice(const std::string& type, int data);
  /// A highlight that waits for this button appears, or goes with it.
  void RegisteBtn(BtnId id);
  void UnregisteBtn(BtnId id);
  void End();

 private:
  struct KeptAction {
    const GuideActionInfo* info;
    std::unique_ptr<GuideAction> action;
  };

  void Frame() override;
  void Enter(const GuideStepInfo& step);
  void ExecuteAction(const GuideActionInfo& info, int ofVisit);
  void Leave();

  const GuideStepInfo* crtStep = nullptr;
  int visit = 0;  // counts the steps left, so that a step knows when it has been
  int nestedJumps = 0;
  bool actionsExeDone = false, destroyed = false;
  std::vector<KeptAction> guideActions;
};

}  // namespace game
