#include "features/home/LogicGoddess.h"

#include "app/Toolkit.h"
#include "features/home/model/GoddessModel.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"

// TODO(home): winning and raising a goddess.
namespace game {

LogicGoddess::LogicGoddess() {
  server.On(Msg::Resgetgoddess_Pb, [this](const Resgetgoddess_Pb& reply) {
    std::vector<OwnedGoddess>& owned = GetModel<GoddessModel>().allGoddessList;
    owned.clear();
    for (const Goddesslist& one : reply.goddesslist()) {
      owned.push_back(
          {one.g_id(), one.lv(), one.star(), one.is_war() == 1, one.sup_lv(), one.sup_enhanced()});
    }
    onGetGoddessFinish.Raise();
  });
  server.On(Msg::Resdosetwar_Pb, [](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    GetModel<GoddessModel>().UpdateDosetwar(answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void LogicGoddess::GetGoddessInfo() { server.Send(Msg::Reqgetgoddess_Pb); }

}  // namespace game
