#include "ui/dialogs/PanelBusyness.h"

namespace game {

void PanelBusyness::OnShowDone() {
  const float delay = args().Float(0);
  ShowPicture(delay <= 0);
  appearing.Cancel();
  if (delay > 0) appearing = After(delay, [this] { ShowPicture(true); });
}

void PanelBusyness::ShowPicture(bool value) {
  busyBg->SetActive(value);
  busyIcon->SetActive(value);
}

}  // namespace game
