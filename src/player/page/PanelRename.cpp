/*
 * Shows the terms of a rename according to the reason in argument 0, and sends the entered name to
 * the server. It handles no reply itself; the player's page closes it when UserModel raises
 * rechangeName.
 */
#include "player/page/PanelRename.h"

#include "net/messages/Login.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kNoName{3609};
constexpr TextId<1> kPrice{4247};
constexpr TextId<1> kFreeLeft{4248};
constexpr TextId kFreeThisOnce{4249};
constexpr TextId kNoneFree{4250};

}  // namespace

void PanelRename::OnInitDone() {
  OnButton("BtnSwitch", [this] { Submit(); });
  OnButton("BtnClose", [this] { Close(); });
}

void PanelRename::OnShowDone() {
  const int type = args().Int(0);
  if (type == ByChoice) {
    const int freeLeft = GetModel<UserModel>().can_reName;
    labelTtile->SetActive(false);
    labelDesc->SetText(Text(kPrice, DBConfig::GetString("change_name_need_gold")));
    // Only a count above 0 is shown as free renames.
    labelDesc2->SetText(freeLeft > 0 ? Text(kFreeLeft, freeLeft) : Text(kNoneFree));
  } else if (type == SameAsAnother) {
    // This rename costs nothing, so the line with the price is hidden.
    labelDesc->GetObject().SetActive(false);
    labelDesc2->SetText(Text(kFreeThisOnce));
  }
}

/// What a name may be is for the server to judge.
void PanelRename::Submit() {
  if (input->Value().empty()) return Warn(kNoName);
  Reqcheckname_Pb asked;
  asked.set_name(input->Value());
  server.Send(Msg::Req_rename_Pb, asked);
}

}  // namespace game
