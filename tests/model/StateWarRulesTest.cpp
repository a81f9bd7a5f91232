#include "app/tables/Settings.h"
#include "features/state_war/model/ExploitStock.h"
#include "features/state_war/model/MapScenery.h"
#include "features/state_war/model/StateWarConfig.h"
#include "features/state_war/model/WarMap.h"
#include "features/state_war/model/WarRules.h"
#include "model/PlayerTest.h"
#include "net/messages/Shops.pb.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

class StateWarRules : public PlayerTest {
 protected:
  StateWarRules() { PutWorldTables(); }

  /// Cities from 1, each with its neighbours. The player, of country 1, stands in the first.
  WarMap MapOf(const std::vector<std::vector<int>>& around, const std::vector<int>& owners) {
    std::vector<const CityInfo*> table;
    for (int id = 0; const std::vector<int>& neighbours : around) {
      table.push_back(&rows.emplace_back(CityInfo{.id = ++id, .max_hp = 9, .around = neighbours}));
    }
    std::vector<LiveCity> live;
    for (int id = 0; const int owner : owners) live.push_back({++id, owner, 9, 100});
    WarMap map(table);
    map.SetCities(live);
    map.country = map.currentCity = 1;
    return map;
  }

  std::deque<CityInfo> rows;
};

TEST_F(StateWarRules, RoutesLeadThroughOwnCities) {
  const std::vector<std::vector<int>> ring{{2, 3}, {1, 4}, {1, 4}, {3, 2, 5}, {4}};
  const struct {
    const char* why;
    std::vector<std::vector<int>> around;
    std::vector<int> owners;
    int to;
    WarMap::Route route;
  } cases[] = {
      {"a neighbour, whoever holds it", ring, {1, 2, 1, 1, 1}, 2, {2}},
      {"of two ways, the first from the end", ring, {1, 1, 1, 1, 1}, 5, {3, 4, 5}},
      {"round an enemy", ring, {1, 1, 2, 1, 1}, 5, {2, 4, 5}},
      {"cut off", ring, {1, 2, 2, 1, 1}, 5, {}},
      {"a circle that leads nowhere", {{2}, {3}, {1}, {}}, {1, 1, 1, 1}, 4, {}},
      {"a road listed one way only", {{2}, {1, 3}, {}}, {1, 1, 1}, 3, {}},
      {"a neighbour that the table lacks", {{9, 2}, {1, 9, 3}, {2}}, {1, 1, 1}, 3, {2, 3}},
      {"a city that the server lacks", ring, {1, 1, 1}, 5, {}},
  };
  for (const auto& one : cases) {
    EXPECT_EQ(MapOf(one.around, one.owners).StartMoveFind(1, one.to), one.route) << one.why;
  }
}

TEST_F(StateWarRules, ACityShowsWhatCanBeDoneThere) {
  using enum CityStatus;
  WarMap map = MapOf({{2}, {1, 3}, {2, 4}, {3, 5}, {4}}, {1, 1, 2, 1, 2});
  map.Live(5)->hp = 8;
  for (const auto& [city, now, status] :
       {std::tuple(3, 99, Rebuilding), std::tuple(3, 100, Quiet), std::tuple(3, 101, CanAttack),
        std::tuple(2, 101, Quiet), std::tuple(5, 101, UnderAttack), std::tuple(7, 101, Quiet)}) {
    EXPECT_EQ(map.StatusOf(city, now), status) << city << " at " << now;
  }
}

TEST_F(StateWarRules, TheShippedRoadsRunBothWays) {
  ASSERT_EQ(All<CityInfo>().size(), 13u);
  for (const CityInfo* city : All<CityInfo>()) {
    for (const int next : city->around) EXPECT_TRUE(Find<CityInfo>(next)->Borders(city->id));
  }
}

TEST_F(StateWarRules, TheServerChargesWhatTheClientShows) {
  for (const char* name : {"action_formula", "move_formula", "move_need"}) {
    EXPECT_EQ(StateWarConfig::GetString(name), ClientConfig::GetString(name));
  }
  EXPECT_EQ(WarPointsPrice(WarPoints::Action, "10,2,5,3", 8, 3), 93);
  EXPECT_EQ(WarPointsPrice(WarPoints::Move, "5", 0, 4), 50);
  EXPECT_EQ(WarPointsPrice(WarPoints::Move, "5", 3, 0), 0);
}

TEST_F(StateWarRules, TheMapAlwaysCoversTheScreen) {
  EXPECT_FLOAT_EQ(WholeMapScale({2048, 1024}), 0.625f);
  EXPECT_FLOAT_EQ(WholeMapScale({2272, 2000}), 0.5f);
  EXPECT_EQ(ClampMap({-500, 40}, {1280, 640}), Vector2(-72, 0));
  EXPECT_EQ(ClampMap({30, -400}, {1280, 800}), Vector2(30, -80));
  EXPECT_NEAR(MarchAngle({0, 0}, {0, 5}), 11.31f, 0.01f);
}

TEST_F(StateWarRules, ErrandsOnlyMoveForward) {
  const auto orderOf = [](const std::vector<StateWarsTaskData>& errands) {
    std::vector<int> ids;
    for (const StateWarsTaskData& errand : errands) ids.push_back(errand.info.id);
    return ids;
  };
  std::vector<StateWarsTaskData> errands = ListWarErrands();
  PBCountry::Resgeterrandinfo_Pb progress;
  progress.set_beat_office_num(7);
  progress.set_day_medal(100);
  progress.set_over_errand_id("1");
  AdvanceWarErrands(errands, progress);
  EXPECT_EQ(orderOf(errands), std::vector({3, 7, 2, 4, 5, 6, 1}));
  AdvanceWarErrands(errands, {});
  EXPECT_EQ(orderOf(errands), std::vector({3, 7, 2, 4, 5, 6, 1}));
}

TEST_F(StateWarRules, YesterdaysPurchasesDoNotCountAndSoldOutGoodsComeLast) {
  Resupshopitem_Pb bought;
  for (const auto& [id, moment] : {std::pair(1, 1000), {2, 999}}) {
    Shopitem& record = *bought.add_shopitem();
    record.set_s_id(id);
    record.set_num(2);
    record.set_buy_time(moment);
  }
  const auto stock = ExploitStock({{{.id = 1, .sell_type = 2, .sell_num = 2}},
                                   {{.id = 2, .sell_type = 2, .sell_num = 2}, /*need_post=*/3},
                                   {{.id = 3, .sell_type = 1}}},
                                  bought, 1000);
  std::vector<std::pair<int, int>> left;
  for (const StateWarsExploitData& goods : stock) left.emplace_back(goods.row.id, goods.buyNum);
  EXPECT_EQ(left, (std::vector<std::pair<int, int>>{{2, 2}, {3, 9999}, {1, 0}}));
  for (const auto& [post, isOpen] : {std::pair(0, false), {3, true}, {4, false}, {1, true}}) {
    EXPECT_EQ(stock[0].IsOpenTo(post), isOpen) << post;
  }
}

TEST_F(StateWarRules, Wordings) {
  const std::pair<std::string, const char*> cases[] = {
      {CityEffectsText("3:10|99:1|6:5"), "攻城伤害+10%,我军攻击-5%"},
      {MinutesText(65), "01:05"},
      {MinutesText(6000), "100:00"},
      {WarLogLine::OfWar("2|12|3|0").content, "长沙陷落，吴军败退"},
      {WarLogLine::OfWar("7|12|3|0").content, ""},
      {WarLogLine::OfPlayer("2||甲|15|ios||5|1|20|0").content,
       "主公在魏国的襄阳不敌甲.S5，摧毁城防20"},
      {WarLogLine::OfJingZhou("0|1|甲|9|乙|0", true).content, "甲前来挑战，被主公击退"},
      {WarLogLine::OfJingZhou("0|0|甲|9|乙|0", false).content, "甲获得战功9，但败给了乙"},
      {WarLogLine::OfJingZhou("1|1|甲|9|乙|0", false).content, "乙击败了甲，获得战功9"},
  };
  for (const auto& [shown, expected] : cases) EXPECT_EQ(shown, expected);
}

}  // namespace
}  // namespace game
