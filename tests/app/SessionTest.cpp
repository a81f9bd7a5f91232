#include "app/session/Session.h"
#include "app/session/Watched.h"
#include "support/EngineTest.h"

namespace game {
namespace {

using Pairs = std::vector<std::pair<int, int>>;

class Purse final : public BaseModel {
 public:
  Watched<int, Clamped> gold{this, "gold", -1};
  Watched<std::string> name{this, "name"};
  Watched<int, Always> fights{this, "fights", 0, [this] { hints.push_back(fights); }};
  Watched<int, Quiet> letters{this, "letters", 0, [this] { hints.push_back(letters); }};
  Watched<int> level{this, "level", 1, {}, [this] { limit = level * 10; }};
  std::vector<int> hints;
  int limit = 0;
};

class LogicTrade final : public Controller {
 public:
  LogicTrade() {
    On(GetModel<Purse>().gold, [this] { ++changes; });
    After(1, [this] { ++changes; });
  }
  int changes = 0;
};
class LogicEgg final : public Controller {
 public:
  LogicEgg();
};
class LogicHen final : public Controller {
 public:
  LogicHen() { GetLogic<LogicEgg>(); }
};
LogicEgg::LogicEgg() { GetLogic<LogicHen>(); }

struct Screen : Referable {};

class SessionTest : public EngineTest {
 protected:
  Purse& purse = GetModel<Purse>();
  Screen screen;
  Pairs news;
  template <class Source>
  void Watch(Source& field) {
    field.News().Add(screen, [this](int before, int now) { news.emplace_back(before, now); });
  }
};

TEST_F(SessionTest, AFieldTellsItsNewsByItsRule) {
  Watch(purse.gold);
  purse.gold = -3;  // compared before it is cut
  purse.gold = -3;  // 0 is stored, so this is news again
  purse.gold = 5;
  purse.gold = 5;
  purse.gold += 2;
  EXPECT_EQ(news, (Pairs{{-1, 0}, {0, 0}, {0, 5}, {5, 7}}));

  news.clear();
  Watch(purse.fights);
  Watch(purse.letters);
  purse.fights = 0;
  purse.letters = 4;
  EXPECT_EQ(news, (Pairs{{0, 0}}));
  EXPECT_EQ(purse.hints, (std::vector{0, 4}));
}

TEST_F(SessionTest, DerivedValuesAreRightWhenTheNewsArrive) {
  int seen = 0;
  purse.level.News().Add(screen, [&](int, int) { seen = purse.limit; });
  purse.level = 7;
  EXPECT_EQ(seen, 70);
}

TEST_F(SessionTest, AModelTellsAllItsChangesWithTheirKeys) {
  std::string told;
  purse.ValueUpdateEvent.Add(screen, [&](const ValueUpdateEventArgs& change) {
    told += change.key;
    if (change.key == "name") told += ":" + std::any_cast<std::string>(change.newValue);
  });
  purse.gold = 1;
  purse.name = "Cao";
  purse.letters = 2;
  EXPECT_EQ(told, "goldname:Cao");
}

TEST_F(SessionTest, ControllersAndModelsAreMadeOnceAndEndWithTheSession) {
  EXPECT_EQ(Alive<LogicTrade>(), nullptr);
  LogicTrade* trade = &GetLogic<LogicTrade>();
  EXPECT_EQ(trade, &GetLogic<LogicTrade>());
  EXPECT_EQ(trade, Alive<LogicTrade>());
  purse.gold = 1;
  game.Step(1);
  EXPECT_EQ(trade->changes, 2);

  const Ref<LogicTrade> old = *trade;
  const Ref<Purse> oldPurse = purse;
  Service<LogicMgr>().Destroy();
  EXPECT_FALSE(old);
  EXPECT_EQ(Alive<LogicTrade>(), nullptr);
  GetLogic<LogicTrade>();
  Service<ModelMgr>().Clear();
  EXPECT_FALSE(oldPurse);
  EXPECT_EQ(GetModel<Purse>().gold, -1);
  Service<ModelMgr>().DestroyModel<Purse>();
  EXPECT_EQ(Alive<Purse>(), nullptr);
}

TEST_F(SessionTest, ControllersThatNeedEachOtherToBeginAreAnError) {
  EXPECT_THROW(GetLogic<LogicHen>(), std::logic_error);
}

TEST_F(SessionTest, NoControllerIsMadeWhileTheClientEnds) {
  game.End();
  EXPECT_EQ(Alive<LogicTrade>(), nullptr);
  EXPECT_THROW(GetLogic<LogicTrade>(), std::logic_error);
}

}  // namespace
}  // namespace game
