#include "features/equipment/pieces/SceneEquipShop.h"

#include "app/log/Debugger.h"
#include "app/text/ListTexts.h"
#include "engine/input/Pointer.h"
#include "features/activities/model/BatchOffer.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kEquipShopTitle{2245};
constexpr int kDebris = 305;

}  // namespace

void SceneEquipShop::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kEquipShopTitle));
  PointerEvents::Of(debris->GetObject()).onPress = [this](bool down) { ShowDebrisTip(down); };
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { ShowDebris(); });
  server.On(Msg::Resupshopitem_Pb, [this](const Resupshopitem_Pb& reply) {
    tally.TakeCounts(reply);
    wrap.Refresh();
  });
  server.On(Msg::Restequippropprice_Pb, [this](const Resshoppropprice_Pb& reply) {
    tally.ForgetPrices();
    tally.TakePrices(reply);
    wrap.Refresh();
  });
  server.OnAny(Msg::Resshopbuy_Pb, [this](const Resshopbuy_Pb* reply, const Answer& answer) {
    if (!reply || reply->is_ok() == 0) return Debugger::Log("购买失败！");
    TakePurchase(*reply, answer.Asked<Reqshopbuy_Pb>());
  });
  ShowDebris();
  if (!tagList.empty()) ShowTab(0);
  AskForStock();
  On(GetLogic<LogicUser>().onNewDay, [this] {
    tally.BeginDay();
    AskForStock();
  });
}

void SceneEquipShop::AskForStock() {
  server.Send(Msg::Reqtequippropprice_Pb);
  server.Send(Msg::Requpequipprop);
}

void SceneEquipShop::ShowTab(int index) {
  if (std::exchange(pageIndex, index) == index) return;
  pages.Show(tagList, [this](SideItem& tab, const EquipShopTagInfo& tag) {
    tab.GetObject().SetName(Format("Tab{0}", tab.index + 1));
    tab.Show(tag.tag_name, tab.index == pageIndex);
    tab.OnTap(&tab, [this, &tab] { After(0, [this, &tab] { ShowTab(tab.index); }); });
  });
  wrap.Show(Where(&EquipShopPropInfo::tag_id, tagList[size_t(index)].tag_id),
            [this](GoodsCell& cell, const EquipShopPropInfo& goods) { Fill(cell, goods); });
}

void SceneEquipShop::Fill(GoodsCell& cell, const EquipShopPropInfo& goods) {
  const bool isSoldOut = goods.sell_num >= 1 && tally.Bought(goods) >= goods.sell_num;
  cell.GetObject().SetName(Format("Goods_{0}", goods.id));
  cell.ShowItem({goods.item_type, goods.item_id, 0});
  cell.ShowPrice({ItemType::Prop, kDebris, 0}, std::to_string(tally.PriceOf(goods)));
  if (!isSoldOut) return cell.ShowStock(GoodsCell::kOnSale, [this, goods] { Offer(goods); });
  cell.ShowStock(goods.sell_type == SellDaily ? GoodsCell::kSoldOut : GoodsCell::kBought, {});
}

void SceneEquipShop::ShowDebris() {
  debris->SetText(GetModel<PropWarehouseModel>().GetPropNumByItemIds(ItemType::Prop, kDebris));
}

void SceneEquipShop::ShowDebrisTip(bool shows) {
  const PropInfo* row = Find<PropInfo>(kDebris);
  pressLabel->SetActive(shows && row);
  if (!row) return;
  tipTitle->SetText(row->name);
  tipDesc->SetText(row->desc);
  tipValue->SetText(Text(kOwned) + debris->Text());
}

void SceneEquipShop::Offer(const EquipShopPropInfo& goods) {
  const BatchOffer offer{.shop = BatchOffer::kEquipmentShop,
                         .goods_id = goods.id,
                         .item = {goods.item_type, goods.item_id, 0},
                         .sell_type = goods.sell_num < 1 ? int(SellUnlimited) : goods.sell_type,
                         .price = tally.PriceOf(goods),
                         .price_formula = goods.price_type == 1 ? "" : goods.m7b_price_formula,
                         .need = goods.buy_use};
  Open(PanelName::PanelShopBatch, offer, goods.sell_num - tally.Bought(goods), tally.Bought(goods));
}

void SceneEquipShop::TakePurchase(const Resshopbuy_Pb& reply, const Reqshopbuy_Pb& asked) {
  const auto goods = Find<EquipShopPropInfo>(asked.id());
  if (!goods || asked.type() != BatchOffer::kEquipmentShop.buy_type) return;
  tally.NotePurchase(goods->id, asked.num(), reply.next_price());
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelShopBatch);
  ShowRewards({{goods->item_type, goods->item_id, asked.num()}});
  wrap.Refresh();
}

}  // namespace game
