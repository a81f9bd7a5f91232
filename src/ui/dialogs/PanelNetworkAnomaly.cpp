#include "ui/dialogs/PanelNetworkAnomaly.h"

#include "app/log/Report.h"
#include "app/text/Localization.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

constexpr TextId kFailureText{1282};

}  // namespace

void PanelNetworkAnomaly::OnInitDone() {
  OnButton("BtnLogin", [] { Service<WayOut>().logOut(true); });
  OnButton("BtnRetreat", [this] {
    Close();
    retreat.go();
  });
}

void PanelNetworkAnomaly::OnSetArgs(const Args& args) {
  retreat = args.Value<Retreat>(1);
  if (!retreat.go) isSessionLost = true;
  anomaly->SetActive(true);
  anomalyLabel->SetText(isSessionLost ? Text(kFailureText) : retreat.words);
  btnLogin->SetActive(isSessionLost);
  btnRetreat->SetActive(!isSessionLost);
  Service<Report>().CustomLog(args.Text(0));
  if (isSessionLost) Service<WayOut>().closeChatReconnect();
}

}  // namespace game
