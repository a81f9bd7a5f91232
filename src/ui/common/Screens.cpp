#include "ui/common/Screens.h"

#include "app/log/Report.h"
#include "app/session/Session.h"
#include "ui/PanelMgr.h"
#include "ui/PanelPayAlertMsg.h"
#include "ui/common/PanelHelp.h"
#include "ui/common/PanelHelpDescription.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/PanelItemSkip.h"
#include "ui/tips/LogicTips.h"
#include "ui/tips/PanelAlert.h"
#include "ui/tips/PanelBusyness.h"
#include "ui/tips/PanelLog.h"
#include "ui/tips/PanelNetworkAnomaly.h"

namespace game {

void AddCommonScreens(Screens& screens) {
  screens.Add<PanelAlert, PanelBusyness, PanelCommonReward, PanelHelp, PanelHelpDescription,
              PanelItemSkip, PanelLog, PanelNetworkAnomaly, PanelPayAlertMsg>();
}

void BeginTips() {
  Service<Report>().showLog = [](const std::string& text) { Open(PanelName::PanelLog, text); };
  GetLogic<LogicTips>();
}

}  // namespace game
