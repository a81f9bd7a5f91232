/*
 * Shows what resetting one stage costs and how many resets are left, then sends the reset when
 * confirmed. `OnSetArgs` stores `s_id` before it asks for both figures, and replies about another
 * stage are ignored.
 */
#include "features/campaign/biography/PanelBiographiesReset.h"

#include "features/campaign/Requests.h"
#include "features/campaign/model/VipRights.h"
#include "net/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"

namespace game {

void PanelBiographiesReset::OnInitDone() {
  OnButton("BtnOK", [this] { ResetStage(); });
  OnButton("BtnCancel", [this] { Close(); });
  OnButton("BtnClose", [this] { Close(); });
  // This reply carries the price in its `is_ok`.
  server.On(Msg::Resresetstageneed, [this](auto& reply, const Answer& answer) {
    if (answer.Asked<Reqonlyidint_Pb>().id() == s_id) costNum->SetText(reply.is_ok());
  });
  server.On(Msg::Resstageinfo_Pb, [this](auto& reply) {
    if (reply.s_id() == s_id) buyTimes->SetText(ResetsLeft(reply.reset_num()));
  });
}

void PanelBiographiesReset::OnSetArgs(const Args& args) {
  s_id = args.Int(0);
  server.Send(Msg::Reqresetstageneed, OnlyId(s_id));
  server.Send(Msg::Reqstageinfo_Pb, WithId<Reqstageinfo_Pb>(s_id));
}

void PanelBiographiesReset::ResetStage() {
  // Closes without waiting for the answer; `ItemBioStage` hears that reply and fetches the stage's
  // state again.
  server.Send(Msg::Reqdoresetstage, OnlyId(s_id));
  Close();
}

}  // namespace game
