/*
 * Gives the end of a session one action for each step: tips, scenes, panels, layers, then the
 * servers. What ends the session thus needs to know only the steps. The lambdas look up their
 * singletons when a step runs, not while it is registered.
 */
#include "client/SessionSteps.h"

#include "app/start/SessionEnd.h"
#include "net/GameServer.h"
#include "net/StateWarServer.h"
#include "net/chat/ChatServer.h"
#include "net/chat/StateWarChatServer.h"
#include "ui/LayerMgr.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/tips/PressTipBase.h"

namespace game {

void AddSessionSteps() {
  SessionEnd& end = Service<SessionEnd>();
  end.Set(EndStep::PressTips, &PressTipBase::ClearAllPressTip);
  end.Set(EndStep::Scenes, [] { SceneMgr::GetInstance().Reset(); });
  end.Set(EndStep::Panels, [] { PanelMgr::GetInstance().Reset(); });
  end.Set(EndStep::Layers, [] { LayerMgr::GetInstance().Reset(); });
  end.Set(EndStep::GameServer, [] { GameServer::GetInstance().Destroy(); });
  // This server only drops its requests; the other three are destroyed.
  end.Set(EndStep::StateWarServer, [] { StateWarServer::GetInstance().AbandonRequests(); });
  end.Set(EndStep::ChatClient, [] { ChatServer::GetInstance().Destroy(); });
  end.Set(EndStep::StateWarChatClient, [] { StateWarChatServer::GetInstance().Destroy(); });
}

}  // namespace game
