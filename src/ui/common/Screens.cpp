#include "ui/common/Screens.h"

#include "app/log/Report.h"
#include "app/session/Session.h"
#include "ui/PanelMgr.h"
#include "ui/PanelPayAlertMsg.h"
#include "ui/common/LogicTips.h"
#include "ui/common/PanelAlert.h"
#include "ui/common/PanelBusyness.h"
#include "ui/common/PanelCommonReward.h"
#include "ui/common/PanelHelp.h"
#include "ui/common/PanelHelpDescription.h"
#include "ui/common/PanelItemSkip.h"
#include "ui/common/PanelLog.h"
#include "ui/common/PanelNetworkAnomaly.h"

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
