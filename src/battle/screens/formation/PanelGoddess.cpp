/*
 * Lists the owned goddesses and sends the server the id of the one that is tapped. The rows and
 * the click handler work from one copy of the list, so an index means the same goddess in both.
 */
#include "battle/screens/formation/PanelGoddess.h"

#include "features/home/model/GoddessModel.h"
#include "net/Requests.h"

namespace game {

void PanelGoddess::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelGoddess::OnSetArgs(const Args& args) {
  const std::vector<OwnedGoddess> owned = GetModel<GoddessModel>().allGoddessList;
  wrap.OnClick([this, owned](GoddessRow& row) {
    const int id = owned[size_t(row.index)].g_id;
    // exchange stores the new id and yields the last, so tapping the same goddess again sends
    // nothing.
    if (std::exchange(sentId, id) != id) server.Send(Msg::Reqdosetwar_Pb, OnlyId(id));
    Close();
  });
  wrap.Show(owned, [](GoddessRow& row, const OwnedGoddess& goddess) {
    const auto info = Find<GoddessInfo>(goddess.g_id);
    row.GetObject().SetName(Format("Goddess{0}", goddess.g_id));
    row.goddess->GetObject().SetActive(info.has_value());
    if (info) row.goddess->Show(*info, goddess.star);
  });
}

}  // namespace game
