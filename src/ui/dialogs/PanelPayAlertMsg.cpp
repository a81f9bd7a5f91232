#include "ui/dialogs/PanelPayAlertMsg.h"

#include "app/text/ButtonTexts.h"
#include "app/text/ListTexts.h"
#include "app/text/Localization.h"

namespace game {
namespace {

constexpr const char* currencyIcons[] = {"label_21_5", "label_21_6", "label_21_7"};
constexpr float kLineGap = 10, kIconLift = 8;

}  // namespace

void PanelPayAlertMsg::OnInitDone() {
  okLabel->SetText(Text(kOkText));
  cancelLabel->SetText(Text(kCancelText));
  OnButton("BtnEnter", [this] { Ok(); });
  OnButton("BtnCancle", [this] { Cancel(); });
}

void PanelPayAlertMsg::OnInitDelegate(std::function<void()> ok, std::function<void()> cancel,
                                      const std::string& text, int kind,
                                      const std::string& amount) {
  SetAnswers(std::move(ok), std::move(cancel));
  question->SetText(text);
  amountLabel->SetText(Text(kWillCost, amount));
  if (kind >= 0 && kind < int(std::size(currencyIcons)))
    payIcon->SetSpriteName(currencyIcons[kind]);

  // The amount stands below the question, the icon right behind it.
  const Vector3 asked = question->GetObject().Position();
  const Vector3 line{asked.x - 0.5f * float(payIcon->Width()),
                     asked.y - float(question->Height()) - kLineGap, asked.z};
  amountLabel->GetObject().SetPosition(line);
  const int behind = payIcon->Width() / 2 + amountLabel->Width() / 2;
  payIcon->GetObject().SetPosition({line.x + float(behind), line.y + kIconLift, line.z});
}

}  // namespace game
