/*
 * Fills the two verdicts of a battle. The base class handles the return button and the value with
 * its change; the victory adds the items won and moves its text to suit them.
 */
#include "features/state_war/city/WarResults.h"

namespace game {

void WarResult::OnInitSkinDone() {
  OnButton("BtnReturn", [this] {
    // The callback is emptied before it runs, so it is called once even if the button is pressed
    // again.
    if (const auto read = std::exchange(clickCallback, nullptr)) read();
    Close();
  });
}

void WarResult::ShowChange(Label& caption, Label& value, Label& change, bool isJingZhou) {
  constexpr TextId kJingZhouExploit{4278};
  if (isJingZhou) caption.SetText(Text(kJingZhouExploit));
  value.SetText(args().Int(0));
  // The change comes without a sign, and the place decides it: 300 reads "+300" in JingZhou and
  // "-300" for a city's walls.
  change.SetText(Format(isJingZhou ? "+{0}" : "-{0}", args().Int(1)));
}

void PanelStateWarWin::OnInitDone() {
  OnButton("BtnStatistics", [] { Open(PanelName::PanelStatistics); });
}

void PanelStateWarWin::OnSetArgs(const Args& args) {
  constexpr float kAboveRewards = 92, kAlone = 20;
  const Items items = args.Value<Items>(2);
  ShowChange(*caption, *value, *change, args.Bool(4));
  btnStatistics->SetActive(!args.Bool(3));
  heading->SetActive(!items.empty());
  rewards.Show(items);
  // The three labels keep their x and share one height: 92 above the rewards, or 20 if nothing was
  // won.
  for (Label* label : {&*caption, &*value, &*change}) {
    Object& line = label->GetObject();
    line.SetPosition({line.Position().x, items.empty() ? kAlone : kAboveRewards, 0});
  }
}

}  // namespace game
