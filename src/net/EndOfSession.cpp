#include "net/EndOfSession.h"

#include "app/start/SessionEnd.h"
#include "net/GameServer.h"
#include "net/chat/ChatServer.h"
#include "net/chat/StateWarChatServer.h"

namespace game {

void EndServersWithSession() {
  SessionEnd& end = Service<SessionEnd>();
  end.Set(EndStep::GameServer, [] { GameServer::GetInstance().Destroy(); });
  end.Set(EndStep::ChatClient, [] { ChatServer::GetInstance().Destroy(); });
  end.Set(EndStep::StateWarChatClient, [] { StateWarChatServer::GetInstance().Destroy(); });
}

}  // namespace game
