#pragma once
#include "net/LogicBase.h"

namespace game {

/// Keeps the player's goddesses in step with the server. `GoddessModel` tells of each answer.
class LogicGoddess final : public LogicBase {
 public:
  LogicGoddess();

  Event<> onGetGoddessFinish;
  void GetGoddessInfo();
  void GetGoddessDoactivate(int id);
  void GetGoddessDouplv(int id);
  void GetGoddessDoupstar(int id);
  void GetGoddessDosetwar(int id);  // 0 calls her back
  void GetGoddessdoUpSupLv(int id);
  void GetGoddessdoUpSupEnhanced(int id);
};

}  // namespace game
