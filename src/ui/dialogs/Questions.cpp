#include "ui/dialogs/Questions.h"

#include "engine/base/WhileAlive.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr int kGold = 1;

/// No answer stays no answer.
std::function<void()> AnswerOf(Owner& asker, std::function<void()> run) {
  if (!run) return {};
  return WhileAlive(&asker, std::move(run));
}

}  // namespace

void Confirm(Owner& asker, const std::string& question, std::function<void()> ok,
             std::function<void()> cancel) {
  PanelMgr::GetInstance().Alert(question, AnswerOf(asker, std::move(ok)),
                                AnswerOf(asker, std::move(cancel)));
}

void ConfirmPay(Owner& asker, const std::string& question, int gold, std::function<void()> ok) {
  PanelMgr::GetInstance().ShowPayWarmSelf(question, AnswerOf(asker, std::move(ok)), {}, kGold,
                                          std::to_string(gold));
}

}  // namespace game
