#include "ui/dialogs/QuestionDialog.h"

#include "engine/base/Log.h"

namespace game {

void QuestionDialog::SetAnswers(std::function<void()> ok, std::function<void()> cancel) {
  settings.isCloseWhenClick = !ok && !cancel;
  okBack = std::move(ok);
  cancelBack = std::move(cancel);
  ++asked;
}

void QuestionDialog::Answer(const std::function<void()>& chosen) {
  if (State() == STATE::Closeing || State() == STATE::Closed) return;
  const Ref<QuestionDialog> self = *this;
  const int question = asked;
  const auto run = chosen;
  if (run) Guarded(run, [] { return "the answer to a question"; });
  if (self && asked == question) Close();
}

}  // namespace game
