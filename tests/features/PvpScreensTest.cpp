/*
 * Checks that two arena screens ignore messages which do not belong to what they show. A prepared
 * answer fills the screen, then a stray message of the same id is repeated through the game
 * server, and the screen must look as before.
 */
#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/BestKingModel.h"
#include "net/Requests.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Shops.pb.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

/// Messages that answer an earlier question than the one on the screen.
class PvpScreensTest : public ScreenTest {
 protected:
  PvpScreensTest() {
    AddHonorShop(Screens::All());
    AddLadderLists(Screens::All());
    GetModel<BestKingModel>().s_lv = 1;
  }
};

TEST_F(PvpScreensTest, TheHonorShopDoesNotTakeTheCountsOfAnotherShop) {
  const auto bought = [](int num) {
    // The counts of a shop with one article, bought this many times just now, so that the
    // purchases belong to the current period.
    Resupshopitem_Pb counts;
    counts.set_is_new(1);
    Shopitem& goods = *counts.add_shopitem();
    goods.set_s_id(1);
    goods.set_num(num);
    goods.set_buy_time(int(ServerNow().value));
    return counts;
  };
  constexpr int kLimit = 10;
  const int counts = Msg::Resupshopitem_Pb;
  // The shop's own answer leaves one purchase of ten. The stray message has the same id but no
  // request, and reports the article as sold out.
  answers[Msg::Reqgetsportsshop] = ReplyOf({{counts, bought(kLimit - 1).SerializeAsString()}});
  SceneMgr::GetInstance().SwitchingScene(SceneType::SceneBestKingMall);
  GameServer::GetInstance().Repeat(
      {.id = counts, .reply = std::make_shared<Resupshopitem_Pb>(bought(kLimit))});
  Pass(0.3);
  const Object& shop = *SceneMgr::GetInstance().Current()->skin();
  // Sold out, they would have gone to the end.
  EXPECT_EQ(WordsOf(shop, "PanelScrollView/Child/0/item0/newMoney/money"), "20");
}

TEST_F(PvpScreensTest, TheLaddersRankingShowsThePageThatWasTurnedToLast) {
  const auto page = [](int number) {
    Resmultsportsranklist_Pb ranking;
    ranking.set_page(number);
    ranking.set_rank(1);
    ranking.set_s_lv(1);
    // 25 entries are what makes the three pages in 1/3.
    ranking.set_count(25);
    return ranking;
  };
  const auto turnTo = [&](int number) {
    answers[Msg::Reqgetmultsportranklist] =
        ReplyOf({{Msg::Resgetmultsportranklist, page(number).SerializeAsString()}});
  };
  turnTo(1);
  const Object& dialog = OpenScreen(PanelName::PanelBestKingLvRank);
  EXPECT_EQ(WordsOf(dialog, "PageNum"), "1/3");
  turnTo(2);
  Click("BtnNext");
  EXPECT_EQ(WordsOf(dialog, "PageNum"), "2/3");
  // A late answer for page 1. The request that comes with it shows which page it was for, and
  // since page 2 was asked for last, it must not turn the list back.
  GameServer::GetInstance().Repeat({.id = Msg::Resgetmultsportranklist,
                                    .reply = std::make_shared<Resmultsportsranklist_Pb>(page(1)),
                                    .request = std::make_shared<Reqonlyidint_Pb>(OnlyId(1))});
  EXPECT_EQ(WordsOf(dialog, "PageNum"), "2/3");
}

}  // namespace
}  // namespace game
