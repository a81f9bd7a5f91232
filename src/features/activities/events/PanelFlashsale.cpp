/*
 * Shows today's flash sale and keeps its stock current. The full list comes at the start and on
 * each new day and replaces `curRush`; the smaller stock reply only updates counts in it.
 * Purchases mark their goods in the same vector, and `FillGoods` derives each cell from it.
 * Tomorrow's goods are kept as plain items and handed to a second panel.
 */
#include "features/activities/events/PanelFlashsale.h"

#include "features/activities/LogicActivity.h"
#include "features/shared/events/ActivityView.h"
#include "net/Requests.h"
#include "player/LogicUser.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kFlashSaleDate{4173};
constexpr TextId<1> kStockLeft{9202};

// A template, because today's and tomorrow's goods are different message types with the same three
// getters.
ItemData ItemOfSale(const auto& goods) {
  return {goods.item_type(), goods.item_id(), goods.item_num()};
}

}  // namespace

void PanelFlashsale::OnInitDone() {
  ShowPeriod();
  OnButton("BtnTomorrow", [this] { Open<PanelTomorrowGoods>(nexRush); });
  server.On(Msg::Resgetrushinfo, [this](const auto& reply) { TakeGoods(reply); });
  server.On(Msg::Resgetrushcurnum, [this](const auto& reply) { TakeStock(reply); });
  server.Send(Msg::Reqgetrushinfo);
  On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::Reqgetrushinfo); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { ShowPeriod(); });
  // Other players' purchases lower the stock too, so it is polled at the seconds 0 and 30.
  Service<TimeMgr>().OnTimePoint(*this, {.second = std::vector{0, 30}},
                                 [this] { server.Send(Msg::Reqgetrushcurnum); });
}

void PanelFlashsale::ShowPeriod() {
  if (const ActivityView sale{ActivityId::FlashSale})
    period->SetText(sale.Period(Text(kFlashSaleDate), " - "));
}

void PanelFlashsale::TakeGoods(const Resgetrushinfo_Pb& reply) {
  curRush.assign(reply.rushcur().begin(), reply.rushcur().end());
  nexRush.clear();
  for (const Rushnext& goods : reply.rushnext()) nexRush.push_back(ItemOfSale(goods));
  btnTomorrow->SetActive(!nexRush.empty());
  wrap.Show(&curRush, [this](GoodsCell& cell, const Rushcur& goods) { FillGoods(cell, goods); });
}

void PanelFlashsale::TakeStock(const Resgetrushcurnum_Pb& reply) {
  for (const Rushcurnum& stock : reply.rushcurnum()) {
    for (Rushcur& goods : curRush) {
      // Goods that the reply does not mention keep their count, and a stock with an unknown id is
      // dropped.
      if (goods.id() == stock.id()) goods.set_count_num(stock.count_num());
    }
  }
  wrap.Refresh();
}

void PanelFlashsale::FillGoods(GoodsCell& cell, const Rushcur& goods) {
  cell.GetObject().SetName(Format("Goods_{0}", goods.id()));
  cell.ShowItem(ItemOfSale(goods));
  cell.ShowPrice(ItemType::Gold, std::to_string(goods.cur_price()), goods.price());
  cell.limit->SetText(Text(kStockLeft, goods.count_num()));
  // Tested before the purchase mark: goods with a count of 0 read as sold out even if the player
  // has bought them.
  if (goods.count_num() < 1) return cell.ShowStock(GoodsCell::kSoldOut, {});
  if (goods.is_buy() == 1) return cell.ShowStock(GoodsCell::kBought, {});
  cell.ShowStock(GoodsCell::kOnSale, [this, id = goods.id()] { Buy(id); });
}

void PanelFlashsale::Buy(int id) {
  server.Ask(Msg::Reqdobuyrushprop, OnlyId(id), [this, id](const Rescommon_Pb& reply) {
    // The list may have been replaced while the request was under way, so the goods are looked up
    // by id.
    const auto goods = std::ranges::find(curRush, id, &Rushcur::id);
    if (reply.is_ok() == 1 && goods != curRush.end()) {
      goods->set_is_buy(1);
      ShowRewards({ItemOfSale(*goods)});
      wrap.Refresh();
    }
    // Sent after a refusal too, so that the cell catches up with the real stock.
    server.Send(Msg::Reqgetrushcurnum);
  });
}

void PanelTomorrowGoods::OnSetArgs(const Args& args) {
  wrap.Show(args.Value<Items>(0),
            [](ItemTomorrowGoods& cell, const ItemData& item) { cell.item.Show(Items{item}); });
}

}  // namespace game
