#pragma once
#include "net/LogicBase.h"

namespace game {

/// Keeps the bag as the server tells it.
class LogicWarehouse final : public LogicBase {
 public:
  LogicWarehouse();

  Event<> onRefreshPropWarehouseFinish;  // a complete bag has arrived
  void RefreshPropWarehouse() { server.Send(Msg::Requpstorageitem_Pb); }
};

}  // namespace game
