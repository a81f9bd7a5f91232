#include "features/home/LogicGoddess.h"

#include "app/Toolkit.h"
#include "features/home/model/GoddessModel.h"
#include "net/Requests.h"
#include "net/messages/Home.pb.h"

namespace game {

LogicGoddess::LogicGoddess() {
  GoddessModel& model = GetModel<GoddessModel>();
  server.On(Msg::Resgetgoddess_Pb, [this, &model](const Resgetgoddess_Pb& reply) {
    std::vector<OwnedGoddess> owned;
    for (const Goddesslist& one : reply.goddesslist()) {
      owned.push_back(
          {one.g_id(), one.lv(), one.star(), one.is_war() == 1, one.sup_lv(), one.sup_enhanced()});
    }
    model.UpdateGetGoddess(std::move(owned));
    onGetGoddessFinish.Raise();
  });

  const auto pass = [this](auto replyId, std::function<void(int id, bool isDone)> tell) {
    server.On(replyId, [tell](const Rescommon_Pb& reply, const Answer& answer) {
      tell(answer.Asked<Reqonlyidint_Pb>().id(), reply.is_ok() == 1);
    });
  };
  pass(Msg::Resdoactivate_Pb, [&model](int id, bool ok) { model.updateDoactivate.Raise(id, ok); });
  pass(Msg::Resdouplv_Pb, [&model](int id, bool ok) { model.updateDouplv.Raise(id, ok); });
  pass(Msg::Resdoupstar_Pb, [&model](int id, bool ok) { model.updateDoupstar.Raise(id, ok); });
  pass(Msg::Resdosetwar_Pb, [&model](int id, bool ok) { model.UpdateDosetwar(id, ok); });
  pass(Msg::resdoUpSupLv, [&model](int id, bool ok) { model.UpdateUpSubLv(id, ok); });
  pass(Msg::resdoUpSupEnhanced, [&model](int id, bool ok) { model.UpdateUpSubE(id, ok); });
}

void LogicGoddess::GetGoddessInfo() { server.Send(Msg::Reqgetgoddess_Pb); }
void LogicGoddess::GetGoddessDoactivate(int id) { server.Send(Msg::Reqdoactivate_Pb, OnlyId(id)); }
void LogicGoddess::GetGoddessDouplv(int id) { server.Send(Msg::Reqdouplv_Pb, OnlyId(id)); }
void LogicGoddess::GetGoddessDoupstar(int id) { server.Send(Msg::Reqdoupstar_Pb, OnlyId(id)); }
void LogicGoddess::GetGoddessDosetwar(int id) { server.Send(Msg::Reqdosetwar_Pb, OnlyId(id)); }
void LogicGoddess::GetGoddessdoUpSupLv(int id) { server.Send(Msg::reqdoUpSupLv, OnlyId(id)); }
void LogicGoddess::GetGoddessdoUpSupEnhanced(int id) {
  server.Send(Msg::reqdoUpSupEnhanced, OnlyId(id));
}

}  // namespace game
