#pragma once
#include "engine/widgets/ProgressBar.h"
#include "ui/Toolkit.h"

namespace game {

/// Fills the progress bar on its object by a tenth each frame. In a skin:
/// `<ProcessBarTween tips="@Tip" addEffect="@Glow"/>`; both may be left out.
class ProcessBarTween final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  void Play(float val);
  /// Shows `tipVal`, if it is above 0, as a rising percentage. With nothing to add, `PlayBack` is
  /// called at once.
  void PlayAdd(float addVal, float tipVal);

  std::function<void()> PlayBack;  // called when a run ends

 private:
  void Created() override;
  void Frame() override;
  void ShowTip(float back);
  void Finish();

  Ref<ProgressBar> bar;
  Ref<Label> tips;
  Ref<Object> addEffect;
  float distanceValue = 0;
  bool isRunning = false;
};

}  // namespace game
