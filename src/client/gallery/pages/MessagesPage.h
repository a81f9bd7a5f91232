#pragma once
#include "ui/tips/PromptDialog.h"

namespace game {

/// A button for each way in which the client speaks to the player: toasts, notices, questions, help
/// and what he sees when a server is slow or gone.
class MessagesPage final : public engine::Component {
 protected:
  void Created() override;

 private:
  void Button(const char* name, std::function<void()> run);
  void AskTwice();
  void ShowNote();
  void Wait();

  Ref<PromptDialog> note;
  int noteKind = 0;
};

}  // namespace game
