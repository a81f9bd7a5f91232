#pragma once
#include "battle/model/line_ups/CorpsType.h"
#include "net/LogicBase.h"

namespace game {

/// Keeps the line-ups that the server holds in step with it.
class LogicCorps final : public LogicBase {
 public:
  LogicCorps();

  Event<> onRefreshCorpsPveFinish;  // the campaign's line-up exists from now on

  void RefreshCorpsPve();
  void ReqSetLeader(int cardIndex, CorpsType type);
  void ReqSetEliteLeader(int cardIndex);

 private:
  void TakeLineUp(const Resusercorps_Pb* reply);
};

}  // namespace game
