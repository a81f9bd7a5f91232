#pragma once
#include "features/campaign_map/model/Exploration.h"
#include "net/LogicBase.h"
#include "net/messages/Common.pb.h"

namespace game {

/// Asks for the slots of the exploration, buys them and ends their tasks.
class LogicExplore final : public LogicBase {
 public:
  LogicExplore() {
    ExploreModel& models = GetModel<ExploreModel>();
    server.Relay(Msg::Resupexplore_Pb, models.updateExplore);
    server.On(Msg::Resoverexplore_Pb, [&models](const Ressuccess_Pb& reply, const Answer& answer) {
      models.overExplore.Raise(answer.Asked<Reqoverexplore_Pb>().pos(), reply);
    });
    server.On(Msg::Resdoopenexplore_Pb, [&models](const Rescommon_Pb& reply) {
      if (reply.is_ok() == 1) models.doOpenExplore.Raise();
    });
  }

  void RefreshExplore() { server.Send(Msg::Requpexplore_Pb); }
  /// Collects a task that is over, or stops it early.
  void OverExplore(int pos) { server.Send(Msg::Reqoverexplore_Pb, Slot(pos)); }
  void DoOpenExplore(int pos) { server.Send(Msg::Reqdoopenexplore_Pb, Slot(pos)); }

 private:
  static Reqoverexplore_Pb Slot(int pos) {
    Reqoverexplore_Pb request;
    request.set_pos(pos);
    return request;
  }
};

}  // namespace game
