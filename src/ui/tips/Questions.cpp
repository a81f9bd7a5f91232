#include "ui/tips/Questions.h"

#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr int kGold = 1;

std::function<void()> WhileAlive(Owner& asker, std::function<void()> run) {
  if (!run) return {};
  return [asker = Ref<Owner>(asker), run = std::move(run)] {
    if (asker) run();
  };
}

}  // namespace

void Confirm(Owner& asker, const std::string& question, std::function<void()> ok,
             std::function<void()> cancel) {
  PanelMgr::GetInstance().Alert(question, WhileAlive(asker, std::move(ok)),
                                WhileAlive(asker, std::move(cancel)));
}

void ConfirmPay(Owner& asker, const std::string& question, int gold, std::function<void()> ok) {
  PanelMgr::GetInstance().ShowPayWarmSelf(question, WhileAlive(asker, std::move(ok)), {}, kGold,
                                          std::to_string(gold));
}

}  // namespace game
