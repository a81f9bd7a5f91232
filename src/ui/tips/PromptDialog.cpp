#include "ui/tips/PromptDialog.h"

#include "app/text/Localization.h"
#include "ui/common/LogicCommon.h"

namespace game {

void PromptDialog::OpenPrompt(Kind kind, const std::string& text) {
  ReserPrompt(text);
  const int height = label->Height();
  if (kind == Notice) {
    frame->SetHeight(height >= 120 ? height / 30 * 30 + 25 : 115);
  }
  if (kind == Letter) {
    const int lines = height / 28, half = (lines - 1) / 2;
    const int more = lines >= 7 ? half * 28 : 0;
    label->GetObject().SetPosition({-200, float(half * 24 + 20), 0});
    frame->SetHeight(250 + more);
    innerFrame->SetHeight(212 + more);
  }
}

void PromptDialog::ReserPrompt(const std::string& text) {
  label->SetText(text);
  GetObject().SetActive(true);
}

void PromptDialog::ReserPrompt(Vector3 at, const std::string& text) {
  GetObject().SetPosition(at);
  ReserPrompt(text);
}

void EmptyNote::Show(bool isEmpty, const std::string& text) {
  if (!isEmpty) {
    if (prompt) prompt->ClosePrompt();
  } else if (prompt) {
    prompt->ReserPrompt(text);
  } else {
    prompt = LogicCommon::OpenPromptDialog(*parent, PromptDialog::Plain, at, text);
  }
}

void EmptyNote::Show(bool isEmpty, TextId<> text) { Show(isEmpty, isEmpty ? Text(text) : ""); }

}  // namespace game
