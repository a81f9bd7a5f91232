/*
 * Lists the helps against the star boss and sells them. `showView` fills the rows from a
 * `StarHelps`, and a tap leads through `Buy` to `Send`. The answer isn't handled here: whoever
 * keeps the tally calls `showView` again with new numbers.
 */
#include "features/star_mansion/boss/PanelLotBuff.h"

#include "app/text/ButtonTexts.h"
#include "engine/base/WhileAlive.h"
#include "net/messages/Stars.pb.h"
#include "player/model/PropWarehouseModel.h"

namespace game {
namespace {

constexpr TextId kNoHelpsLeft{4456}, kHelpsLeft{4457};
constexpr TextId<1> kHelpMinutesLeft{4438}, kAskHelpForGold{4439};

}  // namespace

void ItemLotBuff::SetData(const StarSoulHelpInfo& sinfo, int64_t nowTime, int buyNum) {
  icon->SetSpriteName(sinfo.pic);
  nameText->SetText(sinfo.name);
  // Whole minutes, rounded down: 150 seconds read as 2, and the last 59 as 0.
  descText->SetText(nowTime > 0 ? Text(kHelpMinutesLeft, nowTime / 60) : Text(kNotActivated));
  buyText->SetText(Text(kHelpsLeft) + Format("{0}/{1}", sinfo.max_num - buyNum, sinfo.max_num));
  itemGridView.Show({sinfo.need_prop});
}

void PanelLotBuff::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelLotBuff::showView(const StarHelps& helps) {
  wrap.Show(StarSoulHelpInfoList::GetAllStarSoulHelpList(),
            [this, helps](ItemLotBuff& row, const StarSoulHelpInfo& help) {
              const int purchases = helps.Purchases(help.id);
              row.SetData(help, helps.SecondsLeft(help.id), purchases);
              row.OnTap(row.sendBtn, [this, help, purchases] { Buy(help, purchases); });
            });
}

// Checks the limit first, then pays with the prop if there is enough of it. Only without it is
// gold offered, at a price that depends on the purchases so far, and nothing is sent until the
// player agrees.
void PanelLotBuff::Buy(const StarSoulHelpInfo& help, int purchases) {
  if (purchases >= help.max_num) return Warn(kNoHelpsLeft);
  const ItemData& prop = help.need_prop;
  if (GetModel<PropWarehouseModel>().ItemEnough(prop.type, prop.id, prop.num)) {
    return Send(help.id, PaidWith::Prop);
  }
  const std::optional<int> price = help.GoldPrice(purchases);
  if (!price) return Log::Error(Format("the star help {0} has no price in gold", help.id));
  const auto pay = WhileAlive(this, [this, id = help.id] { Send(id, PaidWith::Gold); });
  PanelMgr::GetInstance().Alert(Text(kAskHelpForGold, *price), Text(kYesDoIt), false, pay, {});
}

void PanelLotBuff::Send(int helpId, PaidWith money) {
  Reqbuystarhelp_Pb request;
  request.set_id(helpId);
  request.set_type(int(money));
  server.Send(Msg::Reqbuystarhelp, request);
}

}  // namespace game
