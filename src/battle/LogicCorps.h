#pragma once
#include "battle/model/line_ups/CorpsModel.h"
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
  /// Call it before a stage that admits few has a line-up cut, which the server then keeps. The
  /// line-up as it is now comes back when the fights are over.
  void KeepWhileCut(const CorpsModel& lineUp);

 private:
  void TakeLineUp(const Resusercorps_Pb* reply);
  void BringBackUncut();

  CorpsType cutType{};
  std::vector<int> uncut;  // its cards, the leader first; empty while nothing is cut
  Listeners fightsOver{this};
};

}  // namespace game
