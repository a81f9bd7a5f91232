#include "features/rewards/welfare/PanelFestiveExchange.h"

#include "net/messages/Exploration.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/PropWarehouseModel.h"

namespace game {

void PanelFestiveExchange::OnInitDone() {
  OnButton("BtnHelp", [this] {
    if (activity) Open(PanelName::PanelHelpDescription, activity.Content());
  });
  if (!activity) return;

  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { rows.Refresh(); });
  server.On(Msg::resgetuserexchange, [this](const Resgetuserexchange_Pb& reply) {
    for (const auto& made : reply.exchange()) {
      for (FestiveExchangeInfo& offer : list) {
        if (offer.pos == made.pos()) offer.getnum = made.num();
      }
    }
    rows.Show(&list, [this](ItemFestiveExchange& row, const auto& offer) { Fill(row, offer); });
  });
  AskEachDay([this] {
    activity = ActivityView(ActivityId::IdFestiveExchange);
    list = FestiveExchangeInfo::AllOf(activity.Value());
    AskForTrades();
  });
  AskForTrades();
}

void PanelFestiveExchange::AskForTrades() {
  namedesc->SetText(activity.Name());
  time->SetText(activity.Period("yyyy-MM-dd HH:mm:ss"));
  server.Send(Msg::reqgetuserexchange);
}

void PanelFestiveExchange::Fill(ItemFestiveExchange& row, const FestiveExchangeInfo& offer) {
  constexpr float kFirstCost = -370, kCostWidth = 84;
  row.costs.Show(offer.needItems);
  row.deng->SetPosition({kFirstCost + kCostWidth * float(offer.needItems.size()), 0, 0});
  row.gain.Show(offer.getItems);
  row.allnum->SetText(Format("{0}/{1}", offer.getnum, offer.allnum));
  SetLook(row.btnGet, "btn_6",
          offer.getnum < offer.allnum ? ButtonLook::Normal : ButtonLook::Disabled);
  row.OnTap(row.btnGet, [this, offer] { Trade(offer); });
}

void PanelFestiveExchange::Trade(const FestiveExchangeInfo& traded) {
  Reqoverexplore_Pb request;
  request.set_pos(traded.pos);
  server.Ask(Msg::reqoverexplore, request, [this, traded](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    ShowRewards(traded.getItems);
    const auto offer = std::ranges::find(list, traded.pos, &FestiveExchangeInfo::pos);
    if (offer != list.end()) ++offer->getnum;  // a new round may have other offers
    rows.Refresh();
  });
}

}  // namespace game
