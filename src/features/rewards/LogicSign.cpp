/*
 * Passes the server's sign-in answers to the events of SignModel; the three answers about a day
 * are raised with their request, so that listeners know which day was meant.
 */
#include "features/rewards/LogicSign.h"

namespace game {

LogicSign::LogicSign() {
  SignModel& model = GetModel<SignModel>();
  server.Relay(Msg::Resserversign_Pb, model.UpdateUserSignInfo);
  server.Relay(Msg::Ressign_Pb, model.ReqSigning);

  const auto relayWithDay = [this](auto replyId, auto& event) {
    server.On(replyId, [&event](const Rescommon_Pb& reply, const Answer& answer) {
      event.Raise(answer.Asked<Reqonlyday_Pb>(), reply);
    });
  };
  relayWithDay(Msg::Resonlyday_Pb, model.ReqOnlyDay);
  relayWithDay(Msg::Resusecountday_Pb, model.ResUseCountDay);
  relayWithDay(Msg::Resvipsign_Pb, model.ReqVipSigning);
}

}  // namespace game
