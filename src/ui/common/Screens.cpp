#include "ui/common/Screens.h"

#include "app/log/Report.h"
#include "app/session/Session.h"
#include "app/start/SessionEnd.h"
#include "ui/PanelMgr.h"
#include "ui/PanelPayAlertMsg.h"
#include "ui/SceneMgr.h"
#include "ui/common/LogicTips.h"
#include "ui/common/PanelAlert.h"
#include "ui/common/PanelBusyness.h"
#include "ui/common/PanelHelp.h"
#include "ui/common/PanelHelpDescription.h"
#include "ui/common/PanelLog.h"
#include "ui/common/PanelNetworkAnomaly.h"

namespace game {

void AddCommonScreens(Screens& screens) {
  screens.Add<PanelAlert, PanelBusyness, PanelHelp, PanelHelpDescription, PanelLog,
              PanelNetworkAnomaly, PanelPayAlertMsg>();
}

void BeginScreens() {
  Service<Report>().showLog = [](const std::string& text) { Open(PanelName::PanelLog, text); };
  SessionEnd& end = Service<SessionEnd>();
  end.Set(EndStep::Scenes, [] { SceneMgr::GetInstance().Reset(); });
  end.Set(EndStep::Panels, [] { PanelMgr::GetInstance().Reset(); });
  end.Set(EndStep::Layers, [] { LayerMgr::GetInstance().Reset(); });
}

void BeginTips() { GetLogic<LogicTips>(); }

}  // namespace game
