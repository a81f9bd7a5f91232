/*
 * Registers the shared dialogs by their types so that they can be opened by name, and sets up the
 * session's services that open some of them by themselves.
 */
#include "ui/common/CommonScreens.h"

#include "app/log/Report.h"
#include "app/session/Session.h"
#include "ui/PanelMgr.h"
#include "ui/common/PanelHelp.h"
#include "ui/common/PanelHelpDescription.h"
#include "ui/dialogs/PanelAlert.h"
#include "ui/dialogs/PanelBusyness.h"
#include "ui/dialogs/PanelLog.h"
#include "ui/dialogs/PanelNetworkAnomaly.h"
#include "ui/dialogs/PanelPayAlertMsg.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/PanelItemSkip.h"
#include "ui/tips/LogicTips.h"
#include "ui/tips/SaveWatch.h"

namespace game {

void AddCommonScreens(Screens& screens) {
  screens.Add<PanelAlert, PanelBusyness, PanelCommonReward, PanelHelp, PanelHelpDescription,
              PanelItemSkip, PanelLog, PanelNetworkAnomaly, PanelPayAlertMsg>();
}

void BeginTips() {
  Service<Report>().showLog = [](const std::string& text) { Open(PanelName::PanelLog, text); };
  // The results of these two calls go unused: they are made for their effect, so neither is
  // superfluous.
  GetLogic<LogicTips>();
  Service<SaveWatch>();
}

}  // namespace game
