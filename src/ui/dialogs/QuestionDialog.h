#pragma once
#include "ui/PanelBase.h"

namespace game {

/// Base of the dialogs that ask something. Either answer closes it, unless what the answer does
/// asks the next question in the same dialog.
class QuestionDialog : public PanelBase {
 protected:
  /// What the two buttons do. Without either, a press beside the dialog closes it too.
  void SetAnswers(std::function<void()> ok, std::function<void()> cancel);
  void Ok() { Answer(okBack); }
  void Cancel() { Answer(cancelBack); }

 private:
  void Answer(const std::function<void()>& chosen);

  std::function<void()> okBack, cancelBack;
  int asked = 0;
};

}  // namespace game
