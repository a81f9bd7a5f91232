#pragma once
#include "net/LogicBase.h"

// TODO(equipment): wearing, enchanting, refining and resetting.
namespace game {

/// Keeps the player's equipment as the server tells it, and has pieces of it taken apart.
class LogicCardNEquip final : public LogicBase {
 public:
  LogicCardNEquip();

  Event<> onRefreshNewEquipFinish;  // a complete list has arrived
  void ReqNewEquip() { server.Send(Msg::ReqgetNewEquip); }
  /// Takes pieces apart, which are named by their records in the bag. What comes of it is shown.
  void ReqRelaseEq(const std::vector<int>& records);
};

}  // namespace game
