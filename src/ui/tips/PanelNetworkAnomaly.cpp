/*
 * Shows a fixed text for a lost connection, while the actual reason goes only to the report log,
 * and has its buttons log out.
 */
#include "ui/tips/PanelNetworkAnomaly.h"

#include "app/log/Report.h"
#include "app/text/Localization.h"
#include "ui/common/WayOut.h"

namespace game {
namespace {

constexpr TextId kFailureText{1282};

}  // namespace

void PanelNetworkAnomaly::OnInitDone() {
  OnButtons("Btn", [](std::string_view) { Service<WayOut>().logOut(true); });
}

void PanelNetworkAnomaly::OnSetArgs(const Args& args) {
  anomaly->SetActive(true);
  anomalyLabel->SetText(Text(kFailureText));
  Service<Report>().CustomLog(args.Text(0));
  Service<WayOut>().closeChatReconnect();
}

}  // namespace game
