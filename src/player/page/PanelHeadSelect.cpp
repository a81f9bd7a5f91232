/*
 * Asks the server for the player's heads on opening, lists them by quality and sends the clicked
 * one back as a request. The account changes only when the server agrees: SetHead then writes the
 * new key and frame into UserModel, whose listeners redraw the portrait, and closes the panel.
 */
#include "player/page/PanelHeadSelect.h"

#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kHeadChanged{3610};
// These numbers go to the server and come back with the asked request.
enum HeadType { General = 1, Special = 2 };

}  // namespace

void PanelHeadSelect::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.On(Msg::Resuserallhead_Pb, [this](auto& reply) { ShowHeads(reply); });
  server.On(Msg::Ressetuserhead_Pb, [this](auto& reply, const Answer& answer) {
    // Id and type are taken from the request that this reply answers, so a later click cannot mix
    // them up.
    const auto& asked = answer.Asked<Reqsetuserhead_Pb>();
    if (reply.is_ok() == 1) SetHead(asked.id(), asked.type());
  });
  heads.OnClick([this](CommonHead& head) {
    Reqsetuserhead_Pb chosen;
    chosen.set_id(head.id());
    chosen.set_type(head.isSpecial() ? Special : General);
    server.Send(Msg::Reqsetuserhead_Pb, chosen);
  });
}

void PanelHeadSelect::OnSetArgs(const Args&) { server.Send(Msg::Requserallhead_Pb); }

void PanelHeadSelect::ShowHeads(const Resuserallhead_Pb& reply) {
  HeadList.clear();
  for (const Ghead& head : reply.ghead()) {
    // Quality 0 counts as 1, the lowest frame.
    HeadList.push_back({head.id(), head.quality() == 0 ? 1 : head.quality()});
  }
  for (const int id : reply.shead()) HeadList.push_back({id, HeadInfo::kSpecialFrame});
  // SetHead relies on this order: its search stops at the first card of a general, which is then
  // the best.
  std::ranges::stable_sort(HeadList, std::greater(), &HeadInfo::quality);
  heads.Show(HeadList, [](CommonHead& cell, const HeadInfo& head) {
    cell.InitData(head.id, head.quality, head.quality == HeadInfo::kSpecialFrame);
  });
}

void PanelHeadSelect::SetHead(int id, int type) {
  UserModel& user = GetModel<UserModel>();
  Done(kHeadChanged);
  if (type == General) {
    user.headString = Format("g_{0}", id);
    // Of several cards of a general, the best one gives the frame.
    const auto best = std::ranges::find(HeadList, id, &HeadInfo::id);
    if (best != HeadList.end()) user.headQuality = best->quality;
  } else {
    user.headString = Format("s_{0}", id);
    user.headQuality = 0;
  }
  Close();
}

}  // namespace game
