#include "ui/dialogs/PanelAlert.h"

#include "ui/PanelMgr.h"

namespace game {

void PanelAlert::OnInitDone() {
  OnButton("BtnOK", [this] { Ok(); });
  OnButton("BtnCancel", [this] { Cancel(); });
}

void PanelAlert::OnSetArgs(const Args& args) {
  label->SetText(args.Text(0));
  labelOK->SetText(args.Text(1));
  const bool onlyOK = args.Bool(2);
  settings.endsWithScene = !onlyOK && !args.Bool(5);
  SetAnswers(args.Value<PanelMgr::OKCallBack>(3), args.Value<PanelMgr::CancelCallBack>(4));

  btnCancel->SetActive(!onlyOK);
  const Vector3 at = btnOK->Position();
  btnOK->SetPosition({onlyOK ? 0 : -btnCancel->Position().x, at.y, at.z});
}

}  // namespace game
