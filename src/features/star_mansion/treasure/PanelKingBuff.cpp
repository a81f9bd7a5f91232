/*
 * Lists the buffs on sale and buys one for supplies. Buy checks the supplies and sends the buff's
 * id; Bought books the purchase in KingRichesModel when the server agrees, and the rows are drawn
 * again from that model.
 */
#include "features/star_mansion/treasure/PanelKingBuff.h"

#include "features/star_mansion/model/KingRichesModel.h"
#include "net/Requests.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

constexpr TextId kBuffIsBought{2086}, kTooFewSupplies{2095};

}  // namespace

void ItemKingBuff::Show(const TreasureBuffInfo& buff, int bought) {
  icon->SetSpriteName(Format("label_kingBuff_{0}", buff.id));
  title->SetText(buff.name);
  content->SetText(buff.desc);
  price->SetText(buff.need);
  boughtMark->SetActive(buff.id == bought);
  btnAttach->SetActive(buff.id != bought);
  // With buff 2 bought, row 2 shows its mark in place of the button, and the other rows keep a
  // button that looks disabled. With 0 no row is marked and the buttons look normal.
  SetLook(btnAttach, "btn_3", bought != 0 ? ButtonLook::Disabled : ButtonLook::Normal);
}

void PanelKingBuff::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.OnAny(Msg::Resstreasurebuybuff_Pb,
               [this](const Rescommon_Pb* reply, const Answer& answer) {
                 // The id of the buff is read from the request that this reply answers.
                 Bought(reply, answer.Asked<Reqonlyidint_Pb>().id());
               });
  buffs.Show(TreasureBuffInfoList::GetTreasureBuffInfoList(),
             [this](ItemKingBuff& row, const TreasureBuffInfo& buff) {
               row.Show(buff, GetModel<KingRichesModel>().buffID);
               // The tap handler keeps its own copy of the buff, because it runs after the row has
               // been filled.
               row.OnTap(row.btnAttach, [this, buff] { Buy(buff); });
             });
}

void PanelKingBuff::Buy(const TreasureBuffInfo& buff) {
  if (GetModel<KingRichesModel>().supply < buff.need) return Warn(kTooFewSupplies);
  server.Send(Msg::Reqstreasurebuybuff_Pb, OnlyId(buff.id));
}

void PanelKingBuff::Bought(const Rescommon_Pb* reply, int buffId) {
  if (!reply) {
    return Log::Error(
        Format("PanelKingBuff.OnReceiveData,空回包！ resId={0}", int(Msg::Resstreasurebuybuff_Pb)));
  }
  // An id that the table lacks books nothing, even if the server agreed.
  const auto buff = TreasureBuffInfoList::GetTreasureBuffById(buffId);
  if (reply->is_ok() == 1 && buff) {
    KingRichesModel& hunt = GetModel<KingRichesModel>();
    hunt.buffID = buff->id;
    hunt.supply -= buff->need;
    Done(kBuffIsBought);
  }
  buffs.Refresh();
}

}  // namespace game
