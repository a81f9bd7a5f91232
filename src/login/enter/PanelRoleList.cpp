#include "login/enter/PanelRoleList.h"

#include "player/LoginRequest.h"
#include "ui/common/WayOut.h"

namespace game {

void PanelRoleList::OnInitDone() {
  OnButton("BtnClose", [this] {
    Close();
    Service<WayOut>().logOut(false);
  });
}

void PanelRoleList::OnSetArgs(const Args& args) {
  persons = args.Get<const Resperson_Pb>(0);
  if (!persons) return;
  list.OnClick([this](RoleCell& cell) {
    server.Send(Msg::Reqlogin_Pb, LoginRequest(persons->person(cell.index).uid()));
    Close();
  });
  list.Show(&persons->person(), [](RoleCell& cell, const Person& role) {
    cell.GetObject().SetName(role.uid());
    cell.LabelName->SetText(role.name());
    cell.LabelLv->SetText(role.lv());
  });
}

}  // namespace game
