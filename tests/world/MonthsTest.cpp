// How a player fares over months. It is run by hand: see docs/local-world.md.
#include "support/EngineTest.h"
#include "support/InSources.h"
#include "world/months/Player.h"
#include "world/rules/Calendar.h"

namespace game::world {
namespace {

class Months : public engine::EngineTest {
 protected:
  static constexpr int kFirstMidnight = 1'600'012'800;  // of a Monday, in the servers' zone

  /// Lives so many days in a zone, with sessions of some minutes at these hours of each `every`th
  /// day, and prints how the player stands after each. Money is in thousands.
  void Live(const std::string& zone, const std::vector<int>& hours, int minutes, int every) {
    constexpr int kTwoWeeks = 14;
    const auto setting = [](const char* name, int usual) {
      return std::getenv(name) ? std::atoi(std::getenv(name)) : usual;
    };
    const int days = setting("DAYS", 92);
    Player player(realm, zone, setting("LUCK", 0));
    std::map<std::pair<ItemType, int>, int64_t> gained;
    realm.hooks.gains.push_back([&](const ItemData& item, const Visit&) {
      if (item.num > 0) gained[{item.type, item.id}] += item.num;
    });
    std::vector<int64_t> spent;  // coins, up to each day
    Print("day", "level", "power", "stage", "coins", "growth", "gold", "hell", "tower", "stars",
          "ladder", "cities", "buns");
    for (int day = 0; day < days; ++day) {
      for (const int hour : hours) {
        if (day % every == 0) player.Play(kFirstMidnight + day * kDay + hour * kHour, minutes);
      }
      spent.push_back(player.CoinsSpent());
      const int64_t before = day < kTwoWeeks ? 0 : spent[size_t(day - kTwoWeeks)];
      if (day % every != 0) continue;
      Print(day, player.Level(), player.Power(), player.LastStage(), player.Coins() / 1000,
            (spent.back() - before) / 1000, player.Gold(), player.HellStages(),
            player.TowerFloors(), player.Stars(), player.LadderTier(), player.CitiesLeft(),
            player.Buns());
    }
    std::cout << "Coins came from these requests, by their numbers:";
    for (const auto& [request, coins] : player.Income())
      std::cout << engine::Format(" {0}: {1}", request, coins / 1000);
    std::cout << std::endl << "What he was given, and what is left of it:" << std::endl;
    for (const auto& [item, count] : gained) {
      const auto& [type, id] = item;
      const auto row = ItemData::IDValid(type) ? realm.rows.Item(type, id) : std::nullopt;
      if (type != ItemType::Card)
        Print(count, player.Has(type, id), row ? row->Text("name") : NameOf(type));
    }
  }

  static void Print(const auto&... columns) {
    ((std::cout << " " << std::setw(8) << columns), ...) << std::endl;
  }

  Realm realm{InSources("world"), data.Path() + "/world"};
};

TEST_F(Months, DISABLED_Diligent) { Live("s1", {8, 13, 20}, 20, 1); }
TEST_F(Months, DISABLED_Casual) { Live("s1", {20}, 10, 3); }
TEST_F(Months, DISABLED_Veteran) { Live("s2", {8, 13, 20}, 20, 1); }

}  // namespace
}  // namespace game::world
