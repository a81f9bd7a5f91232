/*
 * Fills the three rebirth dialogs and wires their buttons: a text from the client config, a
 * question that calls back to its opener, and a result drawn from two arguments.
 */
#include "cards/growth/RebirthDialogs.h"

#include "app/text/UnitTexts.h"
#include "cards/model/growth/CardLevels.h"
#include "cards/widgets/CardModelInfo.h"

namespace game {
namespace {

constexpr TextId<2> kRebornName{3440};

}  // namespace

void PanelReBirthDesc::OnInitDone() {
  text->SetText(ClientConfig::GetString("RebirthDesc"));
  OnButton("BtnClose", [this] { Close(); });
}

void PanelTrueRebirth::OnInitDone() {
  OnButtons("Btn", [this](std::string_view button) {
    // The callback runs before Close, and any other button of the group just closes the dialog.
    if (button == "OK" && reBirthTrue) reBirthTrue();
    if (button == "OK" && !reBirthTrue) Debugger::LogError("未收听确认回调！");
    Close();
  });
}

void PanelReBirthSuccess::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelReBirthSuccess::OnSetArgs(const Args& args) {
  const auto* general = args.Value<const GeneralInfo*>(0);
  // Without a general the labels keep what the skin gave them.
  if (!general) return;
  const auto step = args.Value<general_card_rebirthInfo>(1);
  auto& card = cardInfo->GetOrAttach<CardModelInfo>();
  card.InitData(*general, step.e_qua);
  card.mName->SetText(Text(kRebornName, general->name, step.num));
  level->SetText(Text(kLevelIs, step.lv));
}

}  // namespace game
