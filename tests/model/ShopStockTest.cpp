#include "features/activities/model/ShopStock.h"
#include "model/PlayerTest.h"
#include "net/messages/Shops.pb.h"

namespace game {
namespace {

using ShopStockTest = PlayerTest;

ShopInfo Goods(int id, int sellType, int sort, int bestLevel = 10) {
  ShopInfo goods;
  goods.id = id, goods.sell_type = sellType, goods.sort = sort, goods.best_lv = bestLevel;
  goods.sell_num = "2", goods.price = "30", goods.show_type = NormalShopType::Material;
  return goods;
}

std::vector<int> IdsOf(const std::vector<ShopInfo>& goods) {
  std::vector<int> ids;
  for (const ShopInfo& one : goods) ids.push_back(one.id);
  return ids;
}

TEST_F(ShopStockTest, LimitsFollowTheVipLevel) {
  for (const auto& [limits, vip, expected] :
       {std::tuple("7", 3, 7), std::tuple("0:2|1:3|2:9", 1, 3), std::tuple("0:2|1:3", 15, 3)}) {
    EXPECT_EQ(PurchaseLimit(limits, vip), expected) << limits << " at " << vip;
  }
}

TEST_F(ShopStockTest, OnlyDailyGoodsForgetPurchasesFromBeforeTheReset) {
  const std::vector goods{Goods(1, SellDaily, 1), Goods(2, SellInAll, 2), Goods(3, SellDaily, 3),
                          Goods(4, SellUnlimited, 4)};
  Resupshopitem_Pb told;
  for (const auto& [id, moment] : {std::pair(1, 999), {2, 999}, {3, 1000}, {77, 1000}}) {
    Shopitem& bought = *told.add_shopitem();
    bought.set_s_id(id);
    bought.set_num(2);
    bought.set_buy_time(moment);
  }
  ShopStock stock(goods, 10, 0);
  stock.TakeCounts(told, 1000);
  EXPECT_EQ(stock.Left(goods[0]), 2);
  EXPECT_TRUE(stock.IsSoldOut(goods[1]));
  EXPECT_TRUE(stock.IsSoldOut(goods[2]));

  EXPECT_EQ(stock.CountPurchase(goods[0], 1, 45), 30);
  stock.TakeCounts(told, 1000);
  EXPECT_EQ(stock.Left(goods[0]), 1) << "a late list does not undo a purchase";
  EXPECT_EQ(stock.PriceOf(goods[0]), 45);
}

TEST_F(ShopStockTest, TabsPutSoldOutGoodsLastAndRecommendTheNearestLevels) {
  const std::vector goods{Goods(1, SellDaily, 1, 15), Goods(2, SellDaily, 2, 25),
                          Goods(3, SellUnlimited, 3, 40)};
  ShopStock stock(goods, 20, 0);
  stock.CountPurchase(goods[0], 2, 30);
  EXPECT_EQ(IdsOf(stock.Tab(NormalShopType::Material)), (std::vector{3, 2, 1}));
  EXPECT_EQ(IdsOf(stock.Tab(NormalShopType::Hot)), (std::vector{2, 1}));
}

}  // namespace
}  // namespace game
