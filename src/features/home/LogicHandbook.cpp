#include "features/home/LogicHandbook.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "features/home/model/HandbookModel.h"
#include "net/messages/Home.pb.h"

namespace game {

LogicHandbook::LogicHandbook() {
  server.OnAny(Msg::Resgeneralhandbook_Pb, [this](const Resgeneralhandbook_Pb* reply) {
    if (!reply) return Debugger::Log("服务错误");
    std::vector<HandbookModel::HandbookData> records;
    for (const Ghandbook& one : reply->ghandbook()) {
      records.push_back(
          {one.g_id(), one.g_b_id(), one.add_priority_value(), one.add_priority_num()});
    }
    GetModel<HandbookModel>().UpdateList(records);
    onRefreshFinish.Raise();
  });
}

void LogicHandbook::Refresh() { server.Send(Msg::Reqgeneralhandbook_Pb); }

}  // namespace game
