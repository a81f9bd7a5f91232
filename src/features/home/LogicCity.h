#pragma once
#include "app/text/ItemData.h"
#include "net/LogicBase.h"

namespace game {

/// Keeps the player's city in step with the server, and raises rewards by its bonuses.
class LogicCity final : public LogicBase {
 public:
  LogicCity();

  Event<> OnRefreshCityFinish;
  /// Finishes at once while the city is locked.
  void RefreshCity();
  void Reqgetusercityinfo() { server.Send(Msg::Reqgetusercityinfo); }
  void ReqGetBuyCityExpNeed() { server.Send(Msg::ReqgetBuyCityExpNeed); }
  void ReqbuyCityExp() { server.Send(Msg::ReqbuyCityExp); }

  static ItemData AffectItemData(const ItemData& item);
  static void AffectItemDatas(Items& items);
};

}  // namespace game
